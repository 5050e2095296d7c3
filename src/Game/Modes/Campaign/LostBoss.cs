namespace Campaign;

/// <summary>How near a boss fight was that was lost, and whether the hero has grown since by what was missing.</summary>
/// <param name="HealthLeft">Of the boss, from 0 to 1.</param>
/// <param name="Stood">For what share of his time the hero has fought: all of it, if only the clock has beaten him.</param>
public sealed record LostBoss(string EnemyType, float HealthLeft, float Stood)
{
    /// <summary>
    /// Luck has its part in each fight, and what glows ought to go well: without a reserve, whoever trained only attack lost to one boss eleven
    /// times in a first evening.
    /// </summary>
    const double Reserve = 1.1;

    readonly double _damage = Damage, _health = Health;

    /// <summary>The player has seen what would have helped, or how near it was.</summary>
    public bool IsTold { get; set; }

    /// <summary>What would have helped: whoever is beaten by blows, and too slow as well, needs more than to stand longer.</summary>
    public StatType Missing => (1 - HealthLeft) / Stood <= Reserve ? StatType.attack : StatType.health;

    static double Health => PlayerService.PlayerStatsService.GetPlayerStat(StatType.health).GetValueInDouble();
    static double Damage => PlayerService.PlayerStatsService.GetDamagePower()
        * EffectHelper.CalculateEffectValue(1, PlayerService.EffectService.GetEffectData(EffectType.boss_damaged_change));

    /// <summary>Whoever deals more wins sooner, and whoever was beaten by blows can also stand them for longer, until his time is over.</summary>
    public bool IsWithinReach
    {
        get
        {
            double longer = Stood < 1 ? Math.Min(Health / _health, 1 / Stood) : 1;
            return Damage / _damage * longer * Math.Max(0.01, 1 - HealthLeft) > Reserve;
        }
    }
}
