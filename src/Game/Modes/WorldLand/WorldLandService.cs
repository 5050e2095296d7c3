namespace WorldLand;

/// <summary>Collected soul, and the world's experience from it.</summary>
public sealed record WorldLandRewardMessage(ResourceItem reward, long expReceive);

/// <param name="LevelRewards">Rewards of the levels that the world has just reached.</param>
public sealed record WorldLandClaimResultCode(
    int LogicCode, WorldLandRewardMessage? Collected = null, List<ResourceItem>? LevelRewards = null)
    : ResultCode(LogicCode);

/// <summary>
/// Lands with a hero gather soul, even while the game is closed, until their store is full. Collected soul also raises the world's level, which opens
/// the next lands.
/// </summary>
public sealed class WorldLandService : DailyServiceBase<PlayerWorldLandCollection>, IUpdateRealTime
{
    /// <summary>Greatest number of advertisements whose time adds up.</summary>
    const int MostAds = 3;

    public WorldLandConfigData Config { get; } = Singleton.Of<LoadResourceService>().LoadCsv<WorldLandConfigData>();
    float _idleTimer;

    public WorldLandService()
    {
        CreateOrLoadPlayerCollection();
        BeginRecord();
        Singleton.Of<TimeUpdateService>().RegisterUpdateRealTime(this);
        this.Sub<int>(MessageId.on_world_quest_update, _ => SavePlayerCollection());
    }

    public override void UpdatePlayerCollection()
    {
        Collection.WorldQuest.Detach();
        base.UpdatePlayerCollection();
        BeginRecord();
    }

    void BeginRecord()
    {
        if (!IsHaveLand(WorldLandConstant.LAND_ID_UNLOCK_DEFAULT)) OnUnlockLand(WorldLandConstant.LAND_ID_UNLOCK_DEFAULT);
        CalculateAddIdleSoulReward();
    }

    protected override void OnNewDay() => Collection.WatchedAdNumber = 0;

    protected override void KeepDates(StoredDates dates)
    {
        Collection.LastTimeUpdateIdleSoul = dates.NotInFuture(Collection.LastTimeUpdateIdleSoul);
        Collection.AdBuffEndTime = dates.AtMost(Collection.AdBuffEndTime, TimeService.CurrentTime.AddSeconds(MostAds * Config.adConfig.timePerAd));
    }

    public bool HasWorkers => Collection.Lands.Values.Any(land => land.HasHero);

    // --- Gathering ---

    public void UpdateRealTime(float deltaTime)
    {
        _idleTimer += deltaTime;
        if (_idleTimer < WorldLandConstant.IDLE_REWARD_TIME_LOOP) return;
        _idleTimer = 0;
        var changed = CalculateAddIdleSoulReward();
        if (changed.Count > 0) this.Pub(MessageId.world_land_update_idle_soul, changed);
    }

    /// <summary>Adds the soul gathered since the last call. An advertisement's bonus may have ended meanwhile.</summary>
    /// <returns>Ids of the lands that have gathered soul or, since the bonus ended, can hold less.</returns>
    List<int> CalculateAddIdleSoulReward()
    {
        // If the table could not be read, the lands gather the soul of this time later.
        if (Config.landDataMap.Count == 0) return [];
        var (from, now, buffEnd) = (Collection.LastTimeUpdateIdleSoul, TimeService.CurrentTime, Collection.AdBuffEndTime);
        Collection.LastTimeUpdateIdleSoul = now;
        if (!HasWorkers) return [];
        var lit = buffEnd >= now ? now - from : buffEnd > from ? buffEnd - from : TimeSpan.Zero;
        var (litRounds, plainRounds) = (RoundsIn(lit), RoundsIn(now - from - lit));
        bool hasBuffEnded = buffEnd > from && buffEnd <= now;
        var changed = new List<int>();
        foreach (var land in Collection.Lands.Values.Where(land => land.HasHero))
        {
            // The advertisement's bonus also enlarges the store. Soul above the usual size is kept afterwards.
            bool isChanged = Gather(land, litRounds, withAdBuff: true) || hasBuffEnded;
            if (Gather(land, plainRounds, withAdBuff: false) || isChanged) changed.Add(land.LandId);
        }
        SavePlayerCollection();
        return changed;
    }

    static int RoundsIn(TimeSpan time) =>
        (int)Math.Round(time.TotalSeconds / WorldLandConstant.IDLE_REWARD_TIME_LOOP, MidpointRounding.ToEven);

    bool Gather(PlayerLand land, int rounds, bool withAdBuff)
    {
        var perRound = GetSoulPerRound(land, withAdBuff);
        var (gathered, room) = (perRound * (float)rounds, GetMaxStorage(perRound));
        if (land.IdleSoul >= room || !gathered.IsGreaterThanZero()) return false;
        land.IdleSoul += gathered;
        if (land.IdleSoul > room) land.IdleSoul = room;
        return true;
    }

    public BigNumber CalculateIdleSoulOfLandPerRound(int landId, int landLevel, int heroId, bool withAdBuff)
    {
        if (!Config.landDataMap.TryGetValue(landId, out var land)) return BigNumber.Zero;
        if (!Config.heroConfigMap.TryGetValue(heroId, out var hero)) return BigNumber.Zero;
        float factor = 1 + hero.bonusRarity;
        if (hero.heroClass == land.landClass) factor += hero.bonusSameClass;
        if (Collection.PackBuffBought) factor += Config.adConfig.packIdleSoulMultiplier;
        if (withAdBuff) factor += Config.adConfig.idleSoulMultiplier;
        return (BigNumber.Normal(land.idleSoulBase) + BigNumber.Normal(land.idleSoulUp * landLevel)) * factor;
    }

    BigNumber GetSoulPerRound(PlayerLand land, bool withAdBuff) =>
        CalculateIdleSoulOfLandPerRound(land.LandId, land.Level, land.HeroBinding, withAdBuff);

    /// <summary>Returns a land's soul per round, with the advertisement's bonus while it runs.</summary>
    public BigNumber GetCurrentIdleSoulAddOfLand(int landId, int landLevel, int heroId) =>
        CalculateIdleSoulOfLandPerRound(landId, landLevel, heroId, Collection.AdBuffEndTime > TimeService.CurrentTime);

    public BigNumber GetMaxStorage(in BigNumber soulPerRound) =>
        soulPerRound * (WorldLandConstant.MAX_STORAGE_ROUND * (Collection.PackBuffBought ? Config.adConfig.packMaxStorageMultiplier : 1f));

    /// <summary>Returns the total size of the stores, however full they are.</summary>
    public BigNumber GetRoomForSoul() => Collection.Lands.Values.Where(land => land.HasHero).Aggregate(BigNumber.Zero, (sum, land) =>
        sum + GetMaxStorage(GetSoulPerRound(land, withAdBuff: false)));

    // --- Collecting ---

    public WorldLandClaimResultCode OnClaimIdleRewardOneLand(int landId) => GetPlayerLand(landId) is { } land
        ? Collect([land], $"{landId}", () => this.Pub(MessageId.land_idle_reward_claimed, landId))
        : new WorldLandClaimResultCode(LogicCode.WORLD_LAND_LAND_NOT_UNLOCKED_YET);

    public WorldLandClaimResultCode OnClaimIdleRewardAll() =>
        Collect(Collection.Lands.Values, "-1", () => this.Pub(MessageId.all_land_idle_reward_claimed));

    WorldLandClaimResultCode Collect(IReadOnlyCollection<PlayerLand> lands, string source, Action tell)
    {
        var soul = SoulIn(lands);
        if (!soul.IsGreaterThanZero()) return new WorldLandClaimResultCode(LogicCode.WORLD_LAND_NOT_HAVE_SOUL_TO_COLLECT);
        foreach (var land in lands) land.IdleSoul = BigNumber.Zero;
        long exp = IsWorldInMaxLevel() ? 0 : (long)(soul.GetValueInDouble() / WorldLandConstant.SOUL_CONVERT_MULTIPLIER);
        var reward = new ResourceItem(ResourceType.money, (int)MoneyType.soul, soul);
        ResourceService.Add(reward, EarnSource.idle_land, source, ResourceFromType.normal);
        var levelRewards = OnReceiveWorldExp(exp);
        SavePlayerCollection();
        tell();
        return new WorldLandClaimResultCode(LogicCode.SUCCESS, new WorldLandRewardMessage(reward, exp), levelRewards);
    }

    // --- The world's level ---

    /// <returns>The rewards of the reached levels, already paid.</returns>
    public List<ResourceItem> OnReceiveWorldExp(long amount)
    {
        if (IsWorldInMaxLevel()) return [];
        long exp = amount > long.MaxValue - Collection.WorldExp ? long.MaxValue : Collection.WorldExp + amount;
        var (before, (level, left)) = (Collection.WorldLevel,
            Levels.Climb(Collection.WorldLevel, exp, next => Config.worldLevelMap.GetValueOrDefault(next)?.expRequire));
        (Collection.WorldExp, Collection.WorldLevel) = (left, level);
        SavePlayerCollection();
        this.Pub(MessageId.world_exp_received);
        if (level == before) return [];
        var reached = Enumerable.Range(before + 1, level - before).Select(each => Config.worldLevelMap[each].reward);
        return ResourceService.AddAll(ResourceService.FromTable(reached), EarnSource.world_level_up, $"{level}", ResourceFromType.normal);
    }

    public int GetWorldLevel() => Collection.WorldLevel;

    public bool IsWorldInMaxLevel() => Collection.WorldLevel > 0 && !Config.worldLevelMap.Keys.Knows(Collection.WorldLevel + 1);

    /// <summary>Returns the world's experience, and what its next level needs (0 after the last one).</summary>
    public (long Held, long Needed) GetWorldExpByWorldMaxExp() =>
        (Collection.WorldExp, Config.worldLevelMap.GetValueOrDefault(Collection.WorldLevel + 1)?.expRequire ?? 0);

    // --- The lands ---

    public PlayerLand? GetPlayerLand(int landId) => Collection.GetPlayerLand(landId);

    public bool IsHaveLand(int landId) => Collection.IsHaveLand(landId);

    public int GetNewestLand() => Math.Max(WorldLandConstant.LAND_ID_UNLOCK_DEFAULT, Collection.Lands.Keys.DefaultIfEmpty().Max());

    public BigNumber GetAllIdleSoul() => SoulIn(Collection.Lands.Values);

    static BigNumber SoulIn(IEnumerable<PlayerLand> lands) => lands.Aggregate(BigNumber.Zero, (sum, land) => sum + land.IdleSoul);

    public ResultCode OnUnlockLand(int landId)
    {
        if (!Config.landDataMap.ContainsKey(landId)) return LogicCode.WORLD_LAND_NOT_HAVE_LAND_DATA;
        Collection.OnUnlockNewLand(landId);
        SavePlayerCollection();
        this.Pub(MessageId.land_unlocked_success, landId);
        return LogicCode.SUCCESS;
    }

    public Price GetLandEnhanceCost(int landId) => new(MoneyType.soul, Config.landDataMap.TryGetValue(landId, out var land)
        ? land.GetEnhanceCost((GetPlayerLand(landId)?.Level ?? 0) + 1) : BigNumber.Zero);

    public ResultCode OnEnhanceLand(int landId)
    {
        if (GetPlayerLand(landId) is not { } land) return LogicCode.WORLD_LAND_LAND_NOT_UNLOCKED_YET;
        if (land.Level >= WorldLandConstant.LAND_LEVEL_MAX) return LogicCode.WORLD_LAND_LAND_REACHED_MAX_LEVEL;
        if (!Config.landDataMap.ContainsKey(landId)) return LogicCode.WORLD_LAND_NOT_HAVE_LAND_DATA;
        var cost = GetLandEnhanceCost(landId);
        var paid = cost.Pay(SpendSource.none, $"{landId}");
        if (!paid.IsSuccess) return paid;
        Collection.OnEnhanceLand(landId);
        SavePlayerCollection();
        Singleton.Of<FirebaseWorldLandTracker>().LogLandLevelUp(land.Level, cost.Amount, landId);
        this.Pub(MessageId.land_enhanced_success, landId);
        return paid;
    }

    public bool IsHeroEquippedInAnyLand(int heroId) => GetLandOf(heroId) != null;

    public PlayerLand? GetLandOf(int heroId) => Collection.Lands.Values.FirstOrDefault(land => land.HeroBinding == heroId);

    /// <summary>Returns the hero who should work in a land, so that all lands together gather most.</summary>
    /// <returns>The land's present hero, or -1 for none, if no change helps.</returns>
    public int GetBestHero(PlayerLand land)
    {
        return PlayerService.HeroService.GetAllHeroesOwned().Prepend(land.HeroBinding).MaxBy(GetGain);

        double GetGain(int hero)
        {
            // The advertisement's bonus doesn't count, or heroes would have to move back when it ends.
            var here = CalculateIdleSoulOfLandPerRound(land.LandId, land.Level, hero, withAdBuff: false);
            var lost = GetLandOf(hero) is { } now && now != land ? GetSoulPerRound(now, withAdBuff: false) : BigNumber.Zero;
            return here.GetValueInDouble() - lost.GetValueInDouble();
        }
    }

    /// <summary>Moves a hero to a land, where the hero replaces any other.</summary>
    public ResultCode OnBindingHeroToLand(int heroId, int landId)
    {
        if (heroId == WorldLandConstant.HERO_BINDING_NONE) return LogicCode.WORLD_LAND_HERO_IS_NOT_SELECTED;
        if (!PlayerService.HeroService.IsHeroOwned(heroId)) return LogicCode.HERO_NOT_OWNED;
        if (!IsHaveLand(landId)) return LogicCode.WORLD_LAND_LAND_NOT_UNLOCKED_YET;
        if (GetLandOf(heroId) is { } before) Collection.OnBindingHeroToLand(WorldLandConstant.HERO_BINDING_NONE, before.LandId);
        Collection.OnBindingHeroToLand(heroId, landId);
        SavePlayerCollection();
        this.Pub(MessageId.world_land_binding_hero_success);
        Singleton.Of<FirebaseWorldLandTracker>().LogLandChange(LandActionType.equip_hero, landId, heroId);
        return LogicCode.SUCCESS;
    }

    // --- More soul ---

    public bool CanWatchAd() => (Collection.AdBuffEndTime - TimeService.CurrentTime).TotalSeconds / Config.adConfig.timePerAd <= MostAds - 1;

    /// <summary>Extends the bonus after a watched advertisement.</summary>
    public ResultCode OnWatchAdGetBuff()
    {
        var now = TimeService.CurrentTime;
        Collection.AdBuffEndTime = (Collection.AdBuffEndTime > now ? Collection.AdBuffEndTime : now).AddSeconds(Config.adConfig.timePerAd);
        Collection.WatchedAdNumber++;
        SavePlayerCollection();
        return LogicCode.SUCCESS;
    }

    public DateTime GetEndTimeAdBuff() => Collection.AdBuffEndTime;

    public bool IsBuffPackBought() => Collection.PackBuffBought;

    public void OnPurchasePackBuff()
    {
        Collection.PackBuffBought = true;
        SavePlayerCollection();
    }

    // --- The tasks, one after the other ---

    /// <summary>Returns the current task; after the last one, a task that can't be finished.</summary>
    public PlayerQuestBase GetWorldQuest()
    {
        if (Collection.WorldQuest.BaseQuest == null && Config.worldQuestMap.TryGetValue(Collection.WorldQuest.QuestId, out var row))
            Collection.WorldQuest.Attach(row.questData, MessageId.on_world_quest_update);
        return Collection.WorldQuest;
    }

    public ResultCode ClaimWorldQuest()
    {
        var quest = GetWorldQuest();
        if (!quest.IsClaimable || !Config.worldQuestMap.TryGetValue(quest.QuestId, out var row))
            return LogicCode.WORLD_LAND_QUEST_IS_NOT_FINISH;
        quest.QuestState = QuestState.done;
        ResourceService.Add(row.reward.Clone(), EarnSource.land_quest, $"{quest.QuestId}", ResourceFromType.normal);
        Collection.SetNewWorldQuest(quest.QuestId + 1);
        SavePlayerCollection();
        return LogicCode.SUCCESS;
    }

    // --- Badges ---

    public bool IsHaveAnyLandReachMaxIdleSoul() => Collection.Lands.Values.Any(IsFull);

    public bool IsFull(PlayerLand land) => land.HasHero && land.IdleSoul.IsGreaterThanZero()
        && land.IdleSoul >= GetMaxStorage(GetCurrentIdleSoulAddOfLand(land.LandId, land.Level, land.HeroBinding));

    /// <summary>Returns the time until a land's store is full; zero without a hero.</summary>
    public TimeSpan GetTimeUntilFull(PlayerLand land)
    {
        var (lit, plain) = (GetSoulPerRound(land, withAdBuff: true), GetSoulPerRound(land, withAdBuff: false));
        double litRounds = Math.Max(0, RoundsIn(Collection.AdBuffEndTime - TimeService.CurrentTime));
        double rounds = (GetMaxStorage(lit) - land.IdleSoul) / lit;
        // The store becomes smaller when the advertisement's bonus ends, and may be full at that moment.
        if (rounds > litRounds) rounds = litRounds + (GetMaxStorage(plain) - (land.IdleSoul + lit * litRounds)) / plain;
        return TimeSpan.FromSeconds(rounds * WorldLandConstant.IDLE_REWARD_TIME_LOOP);
    }

    public TimeSpan GetTimeUntilFirstFull() =>
        Collection.Lands.Values.Where(land => land.HasHero).Select(GetTimeUntilFull).DefaultIfEmpty().Min();

    /// <summary>Whether all lands together would gather more with another hero in one of them.</summary>
    public bool CanSendHero() => Collection.Lands.Values.Any(CanSendHero);

    public bool CanSendHero(PlayerLand land) => GetBestHero(land) != land.HeroBinding;

    public bool HasBadge(PlayerLand land) => IsFull(land) || CanSendHero(land);

    /// <summary>Returns the newest land with a badge or, without any, the newest land.</summary>
    public int GetLandToVisit() =>
        Collection.Lands.Values.Where(HasBadge).Select(land => land.LandId).DefaultIfEmpty(GetNewestLand()).Max();

    // --- For developers ---

    public void CheatUnlockAllLands()
    {
        foreach (int land in Config.landDataMap.Keys)
        {
            OnUnlockLand(land);
            Collection.Lands[land].Level = WorldLandConstant.LAND_LEVEL_MAX;
            this.Pub(MessageId.land_enhanced_success, land);
        }
    }
}
