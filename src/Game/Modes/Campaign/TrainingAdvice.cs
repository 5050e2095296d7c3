namespace Campaign;

/// <summary>Finds the stat that helps most for its price.</summary>
static class TrainingAdvice
{
    /// <summary>Weight of health compared with the other stats. Few fights are lost because the hero falls.</summary>
    const double HealthCounts = 0.5;

    static PlayerStatsService Stats => PlayerService.PlayerStatsService;

    /// <returns>Null if none of the stats can be trained.</returns>
    public static StatType? Choose(params IEnumerable<StatType> stats) => stats
        .Where(stat => Stats.IsUnlockStat(stat) && !Stats.IsMaxLevel(stat)).Cast<StatType?>()
        .MaxBy(stat => GetGain(stat!.Value) * (stat == StatType.health ? HealthCounts : 1) / Stats.GetCostEnhance(stat.Value).Amount.GetValueInDouble());

    /// <summary>
    /// Returns roughly the share by which one more level of this stat raises the hero's damage or survival time. Attack speed counts half, since
    /// skills ignore it.
    /// </summary>
    public static double GetGain(StatType stat)
    {
        double more = Stats.GetAddStatFromAllSourceWithLevelEnhance(stat, 1).GetValueInDouble();
        double share = more / Stats.GetPlayerStat(stat).GetValueInDouble();
        float chance = Stats.GetPlayerStats().GetCriticalChance();
        double extra = Stats.GetPlayerStat(StatType.critical_damage).GetValueInDouble() - 1;
        return stat switch
        {
            StatType.attack or StatType.health => share,
            StatType.attack_speed => share / 2,
            StatType.health_regen => share / 16,
            StatType.critical_chance => more * extra / (1 + chance * extra),
            StatType.critical_damage => more * chance / (1 + chance * extra),
            _ => 0.0006,
        };
    }
}
