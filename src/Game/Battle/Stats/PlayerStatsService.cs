namespace Player;

/// <summary>Payload of <see cref="MessageId.player_stat_enhance_success"/>.</summary>
public readonly record struct PlayerStatEnhanceMessage(StatType StatType, BigNumber currentStat);

/// <summary>
/// The stats of the player's hero: base stats, trained with gold, and changed by all features that grant effects. A feature's change is published as
/// <see cref="MessageId.player_stat_change"/>, a training as <see cref="MessageId.player_stat_enhance_success"/> for each changed stat.
/// </summary>
public sealed class PlayerStatsService : PlayerServiceBase<PlayerStatsCollection>, IUpdateRealTime
{
    readonly HeroConfigData _heroConfigData;
    /// <summary>The stats that can be trained, in the order of their rows.</summary>
    readonly OrderedDictionary<StatType, HeroStatConfigData> _training;
    /// <summary>Amount by which each stat grows when its base grows by one, cached until the effects change.</summary>
    readonly Dictionary<StatType, BigNumber> _growth = [];

    /// <summary>Stats without training and effects.</summary>
    Stats _untrainedStats = new();
    /// <summary>Stats with training, but without effects.</summary>
    Stats _basePlayerStatsWithLevel = new();
    Stats _currentPlayerStats = new();
    List<EffectData> _baseEffects = [];
    List<EffectData> _statEffects = [];

    BigNumber _totalGoldEnhanceSpend;
    float _timerTrackingGoldEnhance;

    public PlayerStatsService()
    {
        CreateOrLoadPlayerCollection();
        var tables = Singleton.Of<LoadResourceService>();
        _heroConfigData = tables.LoadCsv<HeroConfigData>();
        _training = new()
        {
            [StatType.attack] = tables.LoadCsv<HeroAttackStatConfigData>(),
            [StatType.health] = tables.LoadCsv<HeroHealthStatConfig>(),
            [StatType.health_regen] = tables.LoadCsv<HeroHealthRegenStatConfigData>(),
            [StatType.attack_speed] = tables.LoadCsv<HeroAttackSpeedStatConfigData>(),
            [StatType.critical_chance] = tables.LoadCsv<HeroCritChanceStatConfigData>(),
            [StatType.critical_damage] = tables.LoadCsv<HeroCritDamageStatConfigData>(),
            [StatType.double_shot] = tables.LoadCsv<HeroDoubleShotStatConfigData>(),
            [StatType.triple_shot] = tables.LoadCsv<HeroTripleShotStatConfigData>(),
            [StatType.adv_atk] = tables.LoadCsv<HeroAdvAttackStatConfigData>(),
            [StatType.damage_bonus_enemy] = tables.LoadCsv<HeroDamageBonusEnemyStatConfigData>(),
        };
        InitializePlayerStats();

        foreach (var change in EffectSources.ChangesOf(EffectSources.Items)) this.Sub(change, OnUpdateStats);
        // Highest priority, since fighters and pets read the new stats on the same messages.
        this.Sub(MessageId.hero_change, InitializePlayerStats, MessagePriority.HIGHEST);
        this.Sub(MessageId.effect_passive_changed, () =>
        {
            ReloadPassiveEffect();
            OnUpdateStats();
        }, MessagePriority.HIGHEST);
        Singleton.Of<TimeUpdateService>().RegisterUpdateRealTime(this);
    }

    public override void UpdatePlayerCollection()
    {
        base.UpdatePlayerCollection();
        InitializePlayerStats();
        this.Pub(MessageId.player_stat_change, true);
    }

    /// <summary>Callers must not change these stats, only a copy.</summary>
    public Stats GetPlayerStats() => _currentPlayerStats;

    public BigNumber GetPlayerStat(StatType statType) => _currentPlayerStats.GetStat(statType);

    /// <summary>Level of a stat, limited since an older save may hold more levels than there are now.</summary>
    public int GetStatLevel(StatType statType)
    {
        int level = Collection.GetStatLevel(statType);
        return _training.TryGetValue(statType, out var table) ? Math.Min(level, Math.Max(1, table.TopLevel)) : level;
    }

    /// <summary>The levels of all stats that can be trained, in the order of their rows.</summary>
    public Dictionary<StatType, int> GetStatLevel() => GetSortedStatTypes().ToDictionary(stat => stat, GetStatLevel);

    /// <summary>All stats that can be trained, in the order of their rows: those at their top level come last.</summary>
    public List<StatType> GetSortedStatTypes() => [.. _training.Keys.OrderBy(IsMaxLevel)];

    public bool IsMaxLevel(StatType statType) => GetStatLevel(statType) >= TopLevelOf(statType);

    /// <summary>Stat and level that open this stat; null if it is always open.</summary>
    public TrainingNeed? GetNeed(StatType statType) => _training[statType].Needs;

    public bool IsUnlockStat(StatType statType) => GetNeed(statType) is not { } need || GetStatLevel(need.Stat) >= need.Level;

    /// <summary>The stat to train next so that this one opens; for an open stat, the stat itself.</summary>
    public StatType GetStatToTrainFor(StatType statType) => IsUnlockStat(statType) ? statType : GetStatToTrainFor(GetNeed(statType)!.Stat);

    IEnumerable<StatType> GetOpenedBy(StatType statType) =>
        _training.Keys.Where(next => GetNeed(next)?.Stat == statType && IsUnlockStat(next));

    public int TopLevelOf(StatType statType) => _training[statType].TopLevel;

    public int GetLevelEnhance(StatType statType, int currentLevel, int levelAdd) =>
        Math.Min(currentLevel + levelAdd, TopLevelOf(statType));

    public Price GetCostEnhance(StatType statType) => new(MoneyType.gold, _training[statType].GetCost(GetStatLevel(statType)));

    public string GetValueText(StatType statType) => Stats.TextOf(statType, GetPlayerStat(statType));

    public bool IsCheatMaxDamage { get; set; }

    /// <summary>The one number by which players compare themselves. It counts adv_atk twice: the attack already includes it.</summary>
    public BigNumber GetPower() => new(UnitType.normal,
        GetDamagePower() * (1 + _basePlayerStatsWithLevel.GetAdvAtk()) + _currentPlayerStats.GetStat(StatType.health).GetValueInDouble());

    /// <summary>Measure of the hero's damage over time.</summary>
    public double GetDamagePower()
    {
        var stats = _currentPlayerStats;
        return stats.GetStat(StatType.attack).GetValueInDouble() * stats.GetAttackSpeed()
            * (stats.GetStat(StatType.critical_damage).GetValueInDouble() * stats.GetCriticalChance() + 1)
            * (1 + stats.GetDoubleShot()) * (1 + stats.GetTripleShot());
    }

    public void InitializePlayerStats()
    {
        ReloadPassiveEffect();
        _untrainedStats = new Stats(_heroConfigData.GetHeroBaseStats(PlayerService.HeroService.GetHeroUsing()).stats);
        _basePlayerStatsWithLevel = new Stats(_untrainedStats);
        foreach (var stat in _training.Keys)
            if (_basePlayerStatsWithLevel.allStats.ContainsKey(stat)) ReckonTraining(stat);
        UpdateCurrentPlayerStats();
    }

    public void ReloadPassiveEffect()
    {
        _baseEffects = PlayerService.EffectService.GetEffectData(EffectTarget.hero, EffectType.base_stat_change);
        _statEffects = PlayerService.EffectService.GetEffectData(EffectTarget.hero, EffectType.stat_change);
    }

    public void UpdateCurrentPlayerStats()
    {
        _growth.Clear();
        _currentPlayerStats = CalculatedStatsAfterAddFromAllSources(_basePlayerStatsWithLevel);
        UIService.ShowToastPowerChange(GetPower());
    }

    void OnUpdateStats()
    {
        UpdateCurrentPlayerStats();
        this.Pub(MessageId.player_stat_change, true);
    }

    /// <summary>Returns a copy of the stats with the effects of all features.</summary>
    public Stats CalculatedStatsAfterAddFromAllSources(Stats statBase)
    {
        var based = EffectHelper.GetStatChangeFromEffects(_baseEffects, statBase);
        // Pets, gear and skills multiply the attack one after the other, and what adv_atk adds grows with them.
        var attack = CalculateAttackWithSpecialEffect(based.GetStat(StatType.attack));
        var effects = On(StatType.attack, _statEffects).ToLookup(effect => effect.effectCalculation == CalculationType.multiply_each);
        var attackWithEffects = EffectHelper.CalculateEffectValue(attack, [.. effects[false]]);
        var added = attack * based.GetStat(StatType.adv_atk);

        var result = EffectHelper.GetStatChangeFromEffects([.. EffectSources.Items.SelectMany(EffectSources.Read), .. _statEffects], based);
        // Effects of the kind multiply_each also apply to the part from adv_atk.
        result.ReplaceStat(StatType.attack, EffectHelper.CalculateEffectValue(attackWithEffects + added, [.. effects[true]]));
        // The player sees adv_atk as a share of the attack with its effects.
        result.ReplaceStat(StatType.adv_atk, BigNumber.Normal(added / attackWithEffects));
        var regenFactor = result.GetStat(StatType.health) * StatConstant.HEALTH_REGEN_BASE_HEALTH_PERCENT + BigNumber.One;
        result.ReplaceStat(StatType.health_regen, result.GetStat(StatType.health_regen) * regenFactor);
        return result;
    }

    static BigNumber CalculateAttackWithSpecialEffect(BigNumber attack)
    {
        foreach (var source in EffectSources.Items)
            attack = EffectHelper.CalculateEffectValue(attack, On(StatType.attack, EffectSources.Read(source)));
        return attack;
    }

    static List<EffectData> On(StatType statType, IEnumerable<EffectData> effects) =>
        [.. effects.Where(effect => effect.effectTargetId == (int)statType)];

    /// <summary>Effects on a stat that grow with its base, unlike fixed amounts.</summary>
    static List<EffectData> Multiplying(StatType statType, IEnumerable<EffectData> effects) =>
        On(statType, effects.Where(effect => effect.effectCalculation is not (CalculationType.add or CalculationType.sub)));

    public BigNumber GetAddStatFromCsvWithLevelEnhance(StatType statType, int level)
    {
        var (unit, value) = _heroConfigData.GetHeroStatEnhanceCost(statType).unitAddPerLevel;
        return new BigNumber(unit, value) * (float)level;
    }

    /// <summary>Amount by which the current stat grows when its base grows by <paramref name="statBase"/>.</summary>
    public BigNumber ModifyAddStatFromAllSourcesWithLevelEnhance(StatType statType, in BigNumber statBase)
    {
        if (!_growth.TryGetValue(statType, out var growth)) _growth[statType] = growth = GetGrowth(statType);
        return statBase * growth;
    }

    BigNumber GetGrowth(StatType statType)
    {
        var value = EffectHelper.CalculateEffectValue(BigNumber.One, Multiplying(statType, _baseEffects));
        if (statType == StatType.attack)
            return EffectHelper.CalculateEffectValue(CalculateAttackWithSpecialEffect(value), Multiplying(statType, _statEffects));
        var effects = EffectSources.Items.SelectMany(EffectSources.Read).Concat(_statEffects);
        return EffectHelper.CalculateEffectValue(value, Multiplying(statType, effects));
    }

    public BigNumber GetAddStatFromAllSourceWithLevelEnhance(StatType statType, int level) =>
        ModifyAddStatFromAllSourcesWithLevelEnhance(statType, GetAddStatFromCsvWithLevelEnhance(statType, level));

    /// <summary>Amount by which the next level raises the shown value of a stat.</summary>
    public BigNumber GetGain(StatType statType)
    {
        // A single level would be lost in the rounding of large numbers, so the gain is an average over many.
        int levels = GetStatLevel(statType);
        var trained = new Stats(_basePlayerStatsWithLevel);
        trained.AddStat(statType, GetAddStatFromCsvWithLevelEnhance(statType, levels));
        return (CalculatedStatsAfterAddFromAllSources(trained).GetStat(statType) - GetPlayerStat(statType)) / levels;
    }

    /// <summary>Calculates a stat from its level, since adding up purchases would collect rounding errors.</summary>
    void ReckonTraining(StatType statType) => _basePlayerStatsWithLevel.ReplaceStat(
        statType, _untrainedStats.GetStat(statType) + GetAddStatFromCsvWithLevelEnhance(statType, GetStatLevel(statType) - 1));

    /// <summary>Trains a stat by as many of the wanted levels as the gold pays for.</summary>
    /// <returns>False only if the stat is already at its top level.</returns>
    public bool OnStatEnhance(StatType statType, int levelAdd, out int totalLevelAdd)
    {
        totalLevelAdd = 0;
        if (IsMaxLevel(statType)) return false;

        int current = GetStatLevel(statType);
        int target = GetLevelEnhance(statType, current, levelAdd);
        var total = new Price(MoneyType.gold, BigNumber.Zero);
        for (int level = current; level < target; level++)
        {
            var withThis = total with { Amount = total.Amount + _training[statType].GetCost(level) };
            if (!withThis.CanPay) break;
            total = withThis;
            totalLevelAdd++;
        }

        total.Pay(SpendSource.none, statType.ToString());
        _totalGoldEnhanceSpend += total.Amount;
        Collection.AddStatLevel(statType, totalLevelAdd);
        SavePlayerCollection();
        ReckonTraining(statType);
        Rebuild(statType);
        Announce(statType);
        if (IsMaxLevel(statType)) this.Pub(MessageId.player_stat_reach_max_level);
        else foreach (var next in GetOpenedBy(statType)) this.Pub(MessageId.player_stat_reach_level_condition, next);
        AfterEnhance(statType);
        return true;
    }

    /// <summary>Recalculates the stat whose formula contains the trained one.</summary>
    void AfterEnhance(StatType statType)
    {
        switch (statType)
        {
            case StatType.adv_atk:
                Rebuild(StatType.attack);
                Announce(StatType.attack);
                break;
            case StatType.health or StatType.health_regen:
                Rebuild(StatType.health_regen);
                Announce(StatType.health_regen);
                break;
        }
    }

    public void CheatStatLevel(StatType statType, int level)
    {
        Collection.CheatStatLevel(statType, level);
        SavePlayerCollection();
        InitializePlayerStats();
        Announce(statType);
        // Any stat may have been locked or unlocked, so the main screen sets up all rows again.
        this.Pub(MessageId.player_stat_reach_max_level);
    }

    void Rebuild(StatType statType) =>
        _currentPlayerStats.ReplaceStat(statType, CalculatedStatsAfterAddFromAllSources(_basePlayerStatsWithLevel).GetStat(statType));

    void Announce(StatType statType) =>
        this.Pub(MessageId.player_stat_enhance_success, new PlayerStatEnhanceMessage(statType, GetPlayerStat(statType)));

    /// <summary>Reports the gold spent on training to analytics, many small purchases at once.</summary>
    public void UpdateRealTime(float deltaTime)
    {
        _timerTrackingGoldEnhance += deltaTime;
        if (_timerTrackingGoldEnhance <= StatConstant.TRACKING_ENHANCE_COST_TIME) return;
        _timerTrackingGoldEnhance = 0;
        if (!_totalGoldEnhanceSpend.IsGreaterThanZero()) return;
        Singleton.Of<FirebaseResourceTracker>().LogSpendResource(
            new ResourceItem(ResourceType.money, (int)MoneyType.gold, _totalGoldEnhanceSpend), SpendSource.enhance_stat, null);
        _totalGoldEnhanceSpend = BigNumber.Zero;
    }
}
