namespace Campaign;

/// <summary>How near a boss fight was that was lost, and whether the hero has grown since by what was missing.</summary>
/// <param name="HealthLeft">Of the boss, from 0 to 1.</param>
/// <param name="Stood">For what share of his time the hero has fought: all of it, if only the clock has beaten him.</param>
public sealed record LostBoss(string EnemyType, float HealthLeft, float Stood)
{
    /// <summary>Luck has its part in each fight: who was this near wins every other time, without any help.</summary>
    const double Even = 0.96;
    /// <summary>
    /// What makes sure of it: so many levels of training, an eighth at most. They are soon bought on the first evening, but bring next to nothing
    /// far along the road, where another try is the sooner way.
    /// </summary>
    const double SureLevels = 50, Sure = 0.12;

    readonly double _damage = Damage, _health = Health;

    /// <summary>The player has seen what would have helped, or how near it was.</summary>
    public bool IsTold { get; set; }

    /// <summary>What would help most by now: whoever would fall to blows needs health, unless he was even further from winning in time.</summary>
    public StatType Missing => Stands >= 1 || Does < Stood ? StatType.attack : StatType.health;

    /// <summary>Whoever deals more wins sooner, and whoever was beaten by blows can also stand them for longer, until his time is over.</summary>
    public bool IsWithinReach => Does * Math.Min(Stands, 1) > Even + Math.Min(Sure, SureLevels / Level);

    /// <summary>What share of the boss he would wear down by now, if he stood to the end.</summary>
    double Does => Math.Max(0.01, 1 - HealthLeft) / Stood * Damage / _damage;
    /// <summary>For what share of his time he would stand by now.</summary>
    double Stands => Stood * Health / _health;

    static int Level => PlayerService.PlayerStatsService.GetStatLevel(StatType.attack);
    static double Health => PlayerService.PlayerStatsService.GetPlayerStat(StatType.health).GetValueInDouble();
    static double Damage => PlayerService.PlayerStatsService.GetDamagePower()
        * EffectHelper.CalculateEffectValue(1, PlayerService.EffectService.GetEffectData(EffectType.boss_damaged_change));
}
