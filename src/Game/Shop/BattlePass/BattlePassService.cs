namespace BattlePass;

/// <summary>
/// The Road Book: thirty pages with rewards, and tasks that lead from one page to the next. The golden page, bought for one season, adds a second
/// reward to every page. Each player has seasons of their own.
/// </summary>
public sealed class BattlePassService : SeasonServiceBase<PlayerBattlePassCollection>
{
    public BattlePassService()
    {
        Quests = new QuestList(MessageId.battle_pass_quest_update, SavePlayerCollection);
        CreateOrLoadPlayerCollection();
        // Tasks count even before the player opens the book. Views listen with a lower priority, so they find the season begun.
        foreach (var moment in new[] { MessageId.can_play_game, MessageId.new_day, MessageId.unlock_feature_has_new_unlocked })
            this.Sub(moment, FollowSeason, MessagePriority.NORMAL);
    }

    public BattlePassConfigData Config { get; } = Singleton.Of<LoadResourceService>().LoadCsv<BattlePassConfigData>();

    /// <summary>The tasks of the season. Empty between two seasons.</summary>
    public QuestList Quests { get; }

    // --- The season ---

    public bool IsInSeason => GetRemainTimeToEndSeason() > TimeSpan.Zero;

    public TimeSpan GetRemainTimeToEndSeason() => Collection.Time.TimeLeft;

    /// <summary>After a wrong clock, continues the kept season if today is in it. If today is in both seasons, the earlier one continues.</summary>
    bool ResumeSeason() => ResumeSeason(season => season.Time is { HasBegun: true, TimeLeft.Ticks: > 0 }
        && (!IsInSeason || season.SeasonEndByVisits <= Collection.SeasonEndByVisits));

    void FollowSeason()
    {
        if (!PlayerService.UnlockFeatureService.IsUnlocked(FeatureType.battle_pass)) return;
        bool isOver = !IsInSeason;
        OnEnterBattlePassCalculate();
        if (isOver) this.Pub(MessageId.battle_pass_new_season);
    }

    /// <summary>Has to be called before the book opens. Begins the next season if the last one is over, unless the player has all heroes.</summary>
    public ResultCode OnEnterBattlePassCalculate()
    {
        if (IsInSeason || ResumeSeason())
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
        KeepSeason();
        Collection.OnNewSeason(Config.GetNextHeroSeason(Collection.LastSeasonShowHero, PlayerService.HeroService.IsHeroOwned));
        InitQuests();
        SavePlayerCollection();
    }

    /// <summary>Unclaimed rewards of the last season, already granted but not yet shown.</summary>
    public List<ResourceItem> Forgotten { get; } = [];

    void PayForgotten()
    {
        // There was no season before the first.
        if (Collection.HeroShowing == 0) return;
        // Finished tasks count first, except those that would have begun again before the season's end.
        var end = TimeService.CurrentTime + GetRemainTimeToEndSeason();
        foreach (var row in Config.Quests)
            if (Collection.GetPlayerQuest(row.id) is var quest && quest.GetResetTime(row.resetType) >= end) Claim(quest, row);
        for (int level = BattlePassConstant.DEFAULT_LEVEL; level <= Collection.Level; level++)
            foreach (bool isPremium in new[] { false, true })
                if (OnClaimBattlePassReward(level, isPremium, out var paid).IsSuccess) Forgotten.AddRange(paid);
    }

    protected override void OnNewDay() => InitQuests();

    protected override void KeepDates(StoredDates dates)
    {
        if (!Collection.Time.HasBegun && ResumeSeason()) return;
        foreach (var quest in Collection.Quests.Values) quest.QuestCreateTime = dates.NotInFuture(quest.QuestCreateTime);
        InitQuests();
    }

    /// <summary>Keeps a golden page that was bought while the clock was ahead, and its claimed rewards.</summary>
    protected override void CarryOver(PlayerBattlePassCollection season)
    {
        if (season.PurchasedPacks.Count == 0 && !Collection.Time.HasBegun)
            (season.PurchasedPacks, season.PremiumRewardClaimed) = (Collection.PurchasedPacks, Collection.PremiumRewardClaimed);
    }

    // --- Levels and their rewards ---

    public int GetLevel() => Collection.Level;
    public int GetExp() => Collection.Exp;

    public bool IsLastPageReached => Collection.Level >= BattlePassConstant.MAX_LEVEL;

    /// <summary>Returns the reward of a level. A hero in the table stands for the hero of the season.</summary>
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

    /// <summary>Level that the book shows first: the first with a reward to claim, or else the last one reached.</summary>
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

    /// <summary>Whether the golden page is open. Any product bought this season opens it.</summary>
    public bool IsUnlockPremium => Collection.PurchasedPacks.Count > 0;

    public string GetFirstPremiumPack() => Config.Packs[0].productId;

    /// <summary>Opens the golden page of the season.</summary>
    /// <returns>The product's other rewards, already granted.</returns>
    public List<ResourceItem> OnPurchaseBattlePassPremiumPack(string gameProductId)
    {
        // A purchase after the end of a season counts for the whole next one.
        if (!IsInSeason && !ResumeSeason())
        {
            PayForgotten();
            StartSeason();
        }
        // If the clock is behind, the season would end too early once the clock is right.
        if (PlayerService.TrackingService.IsClockBehind) Collection.TimeRefreshNewSeason = LastingTime.PaidFrom;
        Collection.PurchasedPacks.Add(gameProductId);
        SavePlayerCollection();
        var rewards = Config.Packs.FirstOrDefault(pack => pack.productId == gameProductId)?.rewards ?? [];
        var paid = ResourceService.AddAll(ResourceService.FromTable(rewards), EarnSource.battle_pass, gameProductId, ResourceFromType.iap);
        this.Pub(MessageId.battle_pass_premium_pack_purchase_success);
        return paid;
    }

    // --- Tasks ---

    /// <summary>Returns the tasks, the claimable ones first. Without the golden page, its tasks come after the other open ones.</summary>
    public List<PlayerQuestBase> GetAllPlayerQuests()
    {
        var sorted = QuestHelper.GetSortedQuests(Quests.All);
        return IsUnlockPremium ? sorted : [.. sorted.OrderBy(quest => GetQuestData(quest.QuestId).isPremium ? 1 : quest.QuestState == QuestState.done ? 2 : 0)];
    }

    public BattlePassQuestCsv GetQuestData(int questId) => (BattlePassQuestCsv)Quests.GetConfig(questId)!;

    /// <summary>Time until the task begins again or the season ends.</summary>
    public TimeSpan GetTimeToReset(int questId)
    {
        var season = GetRemainTimeToEndSeason();
        var anew = Collection.GetPlayerQuest(questId).GetResetTime(GetQuestData(questId).resetType) - TimeService.CurrentTime;
        return anew < season ? anew : season;
    }

    public bool IsLocked(BattlePassQuestCsv quest) => quest.isPremium && !IsUnlockPremium;

    public bool IsHaveClaimableQuest()
    {
        if (IsLastPageReached) return false;
        foreach (var quest in Quests.All)
            if (quest.IsClaimable && !IsLocked(GetQuestData(quest.QuestId))) return true;
        return false;
    }

    public ResultCode OnClaimQuest(int questId) =>
        Quests.Find(questId) is { } quest ? Claim(quest, GetQuestData(questId)) : LogicCode.EVENT_BATTLE_PASS_NOT_HAVE_PLAYER_QUEST;

    ResultCode Claim(PlayerQuestBase quest, BattlePassQuestCsv row)
    {
        if (!quest.IsClaimable) return LogicCode.EVENT_BATTLE_PASS_QUEST_IS_NOT_CLAIMABLE;
        if (IsLocked(row)) return LogicCode.EVENT_BATTLE_PASS_NOT_PURCHASE_PREMIUM;
        quest.QuestState = QuestState.done;
        OnReceiveBattlePassExp(row.expReward);
        this.Pub(MessageId.battle_pass_quest_claimed, row.id);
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

    /// <summary>Whether the golden page would bring this hero. No hero is offered before being introduced.</summary>
    public bool IsOffered(int heroId) => IsInSeason && IsShowPreviewHero && !IsUnlockPremium && heroId == GetCurrentHeroShow();

    /// <summary>Whether this is the hero of the season, or can be chosen instead.</summary>
    public bool IsHeroInCurrentSeason(int heroId) => heroId == GetCurrentHeroShow() || GetHeroListToSwap().Contains(heroId);

    public bool CheckIsHaveAllHeroes() => Config.Heroes.All(season => PlayerService.HeroService.IsHeroOwned(season.hero));

    /// <summary>The heroes that can be chosen for the season. Buying the golden page ends the choice.</summary>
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

    /// <summary>Replaces the season's hero if the player has got this hero elsewhere.</summary>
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

    /// <summary>Whether this season's hero has been introduced.</summary>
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
