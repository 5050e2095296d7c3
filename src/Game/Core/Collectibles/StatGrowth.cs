namespace Collectibles;

/// <summary>What a thing adds to one of the hero's stats.</summary>
/// <param name="PerLevel">Added with every level above the first.</param>
public readonly record struct StatGrowth(
    StatType Stat, float First, float PerLevel, CalculationType Calculation = CalculationType.multiply_add)
{
    public float At(int level) => level <= CollectibleKind.FirstLevel ? First : First + PerLevel * (level - CollectibleKind.FirstLevel);

    public EffectData ToEffect(int level) =>
        new(EffectType.stat_change, At(level), Calculation, EffectTarget.hero, effectTargetId: (int)Stat);
}

public static class StatGrowths
{
    public static IEnumerable<EffectData> ToEffects(this IEnumerable<StatGrowth> growths, int level) =>
        growths.Select(growth => growth.ToEffect(level));

    public static Stats ToStats(this IEnumerable<StatGrowth> growths, int level) =>
        new(growths.Select(growth => new StatData(growth.Stat, BigNumber.Normal(growth.At(level)))));

    public static Stats Sum(this IEnumerable<Stats> parts)
    {
        var total = new Stats();
        foreach (var part in parts)
            foreach (var (type, value) in part.allStats) total.AddStat(type, value);
        return total;
    }
}
