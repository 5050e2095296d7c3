namespace Player;

/// <summary>A stat in a row of a table. Its value is held as the digits of a <see cref="BigNumber"/>.</summary>
public readonly struct StatData(StatType statType, IEnumerable<Unit> allValues)
{
    public readonly StatType statType = statType;
    public readonly Unit[] allValues = [.. allValues];

    public StatData(StatType statType, in BigNumber value) : this(statType, value.ToUnits())
    {
    }
}

/// <summary>The stats of a fighter, an item or a table row. A stat that is absent counts as 0.</summary>
public sealed partial class Stats
{
    readonly Dictionary<StatType, BigNumber> _allStats;

    public Stats() => _allStats = [];

    public Stats(IEnumerable<StatData> statDataList) : this()
    {
        foreach (var stat in statDataList) _allStats[stat.statType] = new BigNumber(stat.allValues);
    }

    public Stats(Stats stats) => _allStats = new(stats._allStats);

    public IReadOnlyDictionary<StatType, BigNumber> allStats => _allStats;

    public void AddStat(StatType statType, in BigNumber bigNumberAdd) => _allStats[statType] = GetStat(statType) + bigNumberAdd;

    public void ReplaceStat(StatType statType, in BigNumber bigNumberReplace) => _allStats[statType] = bigNumberReplace;

    /// <summary>Replaces all stats with those of another object.</summary>
    public void Copy(Stats stats)
    {
        _allStats.Clear();
        foreach (var (type, value) in stats._allStats) _allStats[type] = value;
    }

    public BigNumber GetStat(StatType statType) => _allStats.TryGetValue(statType, out var value) ? value : BigNumber.Zero;

    /// <summary>Value of a stat that stays below 1000, such as a factor or a chance.</summary>
    public float GetUnScalableStat(StatType statType) => GetStat(statType).GetUnit(UnitType.normal);

    public float GetAttackSpeed() => GetUnScalableStat(StatType.attack_speed);
    public float GetCriticalChance() => GetUnScalableStat(StatType.critical_chance);
    public float GetDoubleShot() => GetUnScalableStat(StatType.double_shot);
    public float GetTripleShot() => GetUnScalableStat(StatType.triple_shot);
    public float GetAdvAtk() => GetUnScalableStat(StatType.adv_atk);
}
