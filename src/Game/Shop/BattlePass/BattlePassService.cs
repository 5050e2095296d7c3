using Quests;

namespace BattlePass;

/// <summary>
/// The Road Book: thirty days, thirty pages, and tasks that lead on from one to the next. A page pays everybody, and once more whoever has the
/// golden page. The player's season begins with a midnight and is the only one there is: what was paid for lasts as long as it.
/// </summary>
public sealed class BattlePassService : SeasonServiceBase<PlayerBattlePassCollection>
{
    public BattlePassService()
    {
        Quests = new QuestList(MessageId.battle_pass_quest_update, SavePlayerCollection);
        CreateOrLoadPlayerCollection();
        // Tasks count for whoever doesn't open the book, too. The views ask afterwards.
        foreach (var moment in new[] { MessageId.can_play_game, MessageId.new_day, MessageId.unlock_feature_has_new_unlocked })
            this.Sub(moment, FollowSeason, MessagePriority.NORMAL);
    }

    public BattlePassConfigData Config { get; } = Singleton.Of<LoadResourceService>().LoadCsv<BattlePassConfigData>();

    /// <summary>None between two seasons.</summary>
    public QuestList Quests { get; }

    // --- The season ---

    /// <summary>There is a book to open.</summary>
    public bool IsInSeason => GetRemainTimeToEndSeason() > TimeSpan.Zero;

    public TimeSpan GetRemainTimeToEndSeason() => Collection.Time.Left;

    /// <summary>Whatever a wrong clock has done, the season is the one in which the date is, and of two the one that began first.</summary>
    bool GoBack() => GoBack(season => season.Time is { HasBegun: true, Left.Ticks: > 0 }
        && (!IsInSeason || season.SeasonEndByVisits <= Collection.SeasonEndByVisits));

    void FollowSeason()
    {
        if (!PlayerService.UnlockFeatureService.IsUnlocked(FeatureType.battle_pass)) return;
        bool isOver = !IsInSeason;
        OnEnterBattlePassCalculate();
        if (isOver) this.Pub(MessageId.battle_pass_new_season);
    }

    /// <summary>To be asked before the book is opened. Once a season is over, the next one begins with it.</summary>
    public ResultCode OnEnterBattlePassCalculate()
    {
        if (IsInSeason || GoBack())
        {
            CheckAutoChangeHero();
            return LogicCode.SUCCESS;
        }
        PayForgotten();
        if (CheckIsHaveAllHeroes()) return LogicCode.EVENT_BATTLE_PASS_ALREADY_OWNED_ALL_HEROES;
        StartSeason();
        return LogicCode.SUCCESS;
    }

    void StartSeason()
    {
        PutAside();
        Collection.OnNewSeason(Config.GetNextHeroSeason(Collection.LastSeasonShowHero, PlayerService.HeroService.IsHeroOwned));
        InitQuests();
        SavePlayerCollection();
    }

    /// <summary>What was reached in the last season and not taken. The player has it, and has yet to see it.</summary>
    public List<ResourceItem> Forgotten { get; } = [];

    void PayForgotten()
    {
        // There was no season before the first.
        if (Collection.HeroShowing == 0) return;
        for (int level = BattlePassConstant.DEFAULT_LEVEL; level <= Collection.Level; level++)
            foreach (bool isPremium in new[] { false, true })
                if (OnClaimBattlePassReward(level, isPremium, out var paid).IsSuccess) Forgotten.AddRange(paid);
    }

    protected override void OnNewDay() => InitQuests();

    protected override void KeepDates(StoredDates dates)
    {
        if (!Collection.Time.HasBegun && GoBack()) return;
        foreach (var quest in Collection.Quests.Values) quest.QuestCreateTime = dates.Was(quest.QuestCreateTime);
        InitQuests();
    }

    /// <summary>Who has bought the golden page while the clock was ahead has it now too, with what it has paid by then.</summary>
    protected override void HandOn(PlayerBattlePassCollection season)
    {
        if (season.PurchasedPacks.Count == 0 && !Collection.Time.HasBegun)
            (season.PurchasedPacks, season.PremiumRewardClaimed) = (Collection.PurchasedPacks, Collection.PremiumRewardClaimed);
    }

    // --- Levels and what they pay ---

    public int GetLevel() => Collection.Level;
    public int GetExp() => Collection.Exp;

    /// <summary>The last page is reached. What is done from now on leads no further.</summary>
    public bool IsRead => Collection.Level >= BattlePassConstant.MAX_LEVEL;

    /// <summary>What the level pays. The hero in the table stands for the one whom the player meets this season.</summary>
    public ResourceItem? GetReward(int level, bool isPremium)
    {
        if (level < BattlePassConstant.DEFAULT_LEVEL || level > Config.Rewards.Count) return null;
        var row = Config.Rewards[level - 1];
        var reward = isPremium ? row.premiumReward : row.normalReward;
        return reward.ResourceType == ResourceType.hero ? new ResourceItem(ResourceType.hero, GetCurrentHeroShow(), 1) : ResourceService.FromTable([reward])[0];
    }

    public BattlePassRewardState GetRewardState(int level, bool isPremium)
    {
        if (Collection.ClaimedOf(isPremium).Contains(level)) return BattlePassRewardState.claimed;
        if (isPremium && !IsUnlockPremium) return BattlePassRewardState.locked;
        return level > Collection.Level ? BattlePassRewardState.not_claimable : BattlePassRewardState.claimable;
    }

    /// <param name="paid">What the player has got.</param>
    public ResultCode OnClaimBattlePassReward(int level, bool isPremium, out List<ResourceItem> paid)
    {
        paid = [];
        if (level > Collection.Level) return LogicCode.EVENT_BATTLE_PASS_NOT_UNLOCK_ENOUGH_LEVEL;
        if (isPremium && !IsUnlockPremium) return LogicCode.EVENT_BATTLE_PASS_NOT_PURCHASE_PREMIUM;
        if (Collection.ClaimedOf(isPremium).Contains(level)) return LogicCode.EVENT_BATTLE_PASS_ALREADY_CLAIMED_REWARD;
        if (GetReward(level, isPremium) is not { } reward) return LogicCode.EVENT_BATTLE_PASS_NOT_HAVE_DATA_BATTLE_PASS_ID;
        Collection.ClaimedOf(isPremium).Add(level);
        SavePlayerCollection();
        paid = ResourceService.AddAll([reward], EarnSource.battle_pass, $"{level}", isPremium ? ResourceFromType.iap : ResourceFromType.normal);
        return LogicCode.SUCCESS;
    }

    /// <summary>Where the book opens: the first page with something to take, or the last one that was reached.</summary>
    public int GetFirstRewardClaimableAtLevel()
    {
        for (int level = BattlePassConstant.DEFAULT_LEVEL; level < Collection.Level; level++)
            if (IsClaimable(level)) return level;
        return Collection.Level;
    }

    public bool IsHaveClaimableReward() => IsInSeason && IsClaimable(GetFirstRewardClaimableAtLevel());

    bool IsClaimable(int level) =>
        GetRewardState(level, isPremium: false) == BattlePassRewardState.claimable || GetRewardState(level, isPremium: true) == BattlePassRewardState.claimable;

    // --- The golden page ---

    /// <summary>All seasons have the same products, so that one bought in this season opens it until its end.</summary>
    public bool IsUnlockPremium => Collection.PurchasedPacks.Count > 0;

    public string GetFirstPremiumPack() => Config.Packs[0].productId;

    /// <summary>Opens the golden pages of the season.</summary>
    /// <returns>What the player has got on top.</returns>
    public List<ResourceItem> OnPurchaseBattlePassPremiumPack(string gameProductId)
    {
        // Who pays when the last season is just over, has the next one, and all of it.
        if (!IsInSeason && !GoBack())
        {
            PayForgotten();
            StartSeason();
        }
        // Maybe it is a slow clock that has begun this season, and would end it when it is put right.
        if (PlayerService.TrackingService.IsClockBehind) Collection.TimeRefreshNewSeason = LastingTime.PaidFrom;
        Collection.PurchasedPacks.Add(gameProductId);
        SavePlayerCollection();
        var rewards = Config.Packs.FirstOrDefault(pack => pack.productId == gameProductId)?.rewards ?? [];
        var paid = ResourceService.AddAll(ResourceService.FromTable(rewards), EarnSource.battle_pass, gameProductId, ResourceFromType.iap);
        this.Pub(MessageId.battle_pass_premium_pack_purchase_success);
        return paid;
    }

    // --- Tasks ---

    /// <summary>What can be taken comes first. Without the golden page its tasks stand behind all that is still to be done.</summary>
    public List<PlayerQuestBase> GetAllPlayerQuests()
    {
        var sorted = QuestHelper.GetSortedQuests(Quests.All);
        return IsUnlockPremium ? sorted : [.. sorted.OrderBy(quest => GetQuestData(quest.QuestId).isPremium ? 1 : quest.QuestState == QuestState.done ? 2 : 0)];
    }

    public BattlePassQuestCsv GetQuestData(int questId) => (BattlePassQuestCsv)Quests.GetConfig(questId)!;

    /// <summary>Until the task begins anew, or ends with the season.</summary>
    public TimeSpan GetTimeToReset(int questId)
    {
        var reset = GetQuestData(questId).resetType;
        var season = GetRemainTimeToEndSeason();
        if (reset == QuestResetType.none) return season;
        var anew = Collection.GetPlayerQuest(questId).GetResetTime(reset) - TimeService.CurrentTime;
        return anew < season ? anew : season;
    }

    /// <summary>Nobody can take it without the golden page, however far he is with it.</summary>
    public bool IsLocked(int questId) => GetQuestData(questId).isPremium && !IsUnlockPremium;

    public bool IsHaveClaimableQuest()
    {
        if (IsRead) return false;
        foreach (var quest in Quests.All)
            if (quest.IsClaimable && !IsLocked(quest.QuestId)) return true;
        return false;
    }

    public ResultCode OnClaimQuest(int questId)
    {
        if (Quests.Find(questId) is not { } quest) return LogicCode.EVENT_BATTLE_PASS_NOT_HAVE_PLAYER_QUEST;
        if (!quest.IsClaimable) return LogicCode.EVENT_BATTLE_PASS_QUEST_IS_NOT_CLAIMABLE;
        if (IsLocked(questId)) return LogicCode.EVENT_BATTLE_PASS_NOT_PURCHASE_PREMIUM;
        quest.QuestState = QuestState.done;
        OnReceiveBattlePassExp(GetQuestData(questId).expReward);
        this.Pub(MessageId.battle_pass_quest_claimed, questId);
        return LogicCode.SUCCESS;
    }

    public void OnReceiveBattlePassExp(int exp)
    {
        int total = Collection.Exp + exp;
        Collection.Level = Math.Min(Collection.Level + total / BattlePassConstant.EXP_PER_LEVEL, BattlePassConstant.MAX_LEVEL);
        Collection.Exp = total % BattlePassConstant.EXP_PER_LEVEL;
        SavePlayerCollection();
    }

    void InitQuests()
    {
        var rows = IsInSeason ? Config.Quests : [];
        foreach (var row in rows) Collection.GetPlayerQuest(row.id).Refresh(row.resetType);
        Quests.Begin(rows, Collection.GetPlayerQuest);
    }

    // --- The hero of the season ---

    public int GetCurrentHeroShow() => Collection.HeroShowing > 0 ? Collection.HeroShowing
        : Config.GetNextHeroSeason(Collection.LastSeasonShowHero, PlayerService.HeroService.IsHeroOwned).hero;

    /// <summary>Only the golden page is between the player and this hero, and nobody hears a price before he has met him.</summary>
    public bool IsOffered(int heroId) => IsInSeason && IsShowPreviewHero && !IsUnlockPremium && heroId == GetCurrentHeroShow();

    /// <summary>The player can meet this hero in the book now, maybe after choosing him.</summary>
    public bool IsHeroInCurrentSeason(int heroId) => heroId == GetCurrentHeroShow() || GetHeroListToSwap().Contains(heroId);

    public bool CheckIsHaveAllHeroes() => Config.Heroes.All(season => PlayerService.HeroService.IsHeroOwned(season.hero));

    /// <summary>Who can be chosen. What was paid for stays.</summary>
    public List<int> GetHeroListToSwap() => IsUnlockPremium ? []
        : [.. Config.Heroes.Select(season => season.hero).Where(hero => !PlayerService.HeroService.IsHeroOwned(hero))];

    public bool CanShowSwapHero() => GetHeroListToSwap().Count > 1;

    public ResultCode OnChangeHero(int heroId)
    {
        if (IsUnlockPremium) return LogicCode.EVENT_BATTLE_PASS_CAN_NOT_CHANGE_HERO;
        if (!Config.Heroes.Any(season => season.hero == heroId)) return LogicCode.EVENT_BATTLE_PASS_HERO_NOT_HAVE_TO_CHANGE;
        ShowHero(heroId);
        return LogicCode.SUCCESS;
    }

    /// <summary>Who has joined in another way meanwhile makes room for the next, unless the player has met him here.</summary>
    void CheckAutoChangeHero()
    {
        var heroes = PlayerService.HeroService;
        if (!heroes.IsHeroOwned(Collection.HeroShowing) || IsHeroClaimed()) return;
        int next = Config.GetNextHeroSeason(Collection.LastSeasonShowHero, heroes.IsHeroOwned).hero;
        if (!heroes.IsHeroOwned(next)) ShowHero(next);
    }

    bool IsHeroClaimed() =>
        Config.Rewards.Any(page => page.premiumReward.ResourceType == ResourceType.hero && Collection.PremiumRewardClaimed.Contains(page.level));

    void ShowHero(int heroId)
    {
        if (Collection.HeroShowing == heroId) return;
        Collection.HeroShowing = heroId;
        SavePlayerCollection();
        this.Pub(MessageId.battle_pass_swap_hero);
    }

    /// <summary>This season's hero has been introduced.</summary>
    public bool IsShowPreviewHero => Collection.IsShowPreviewHero;

    public void OnShowPreviewHero()
    {
        Collection.IsShowPreviewHero = true;
        SavePlayerCollection();
    }

    // --- For developers ---

    public void CheatLevelBp(int level)
    {
        Collection.Level = Math.Clamp(level, BattlePassConstant.DEFAULT_LEVEL, BattlePassConstant.MAX_LEVEL);
        SavePlayerCollection();
    }
}
