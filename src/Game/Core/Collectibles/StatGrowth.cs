namespace Collectibles;

/// <summary>Amount of a stat at each level of a collectible or a link.</summary>
/// <param name="PerLevel">Amount that each level above the first adds.</param>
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

    /// <summary>Adds up effects on the hero's stats. All effects on one stat must have the same calculation.</summary>
    public static Stats Total(this IEnumerable<EffectData> effects) =>
        new(effects.GroupBy(effect => (StatType)effect.effectTargetId).Select(same =>
            new StatData(same.Key, BigNumber.Normal(new EffectSum([.. same])[same.First().effectCalculation]))));
}
