namespace Campaign;

/// <summary>How near a boss fight was that was lost, and whether the hero has grown since by what was missing.</summary>
/// <param name="HealthLeft">Of the boss, from 0 to 1.</param>
/// <param name="IsByTime">The hero still stood.</param>
public sealed record LostBoss(string EnemyType, float HealthLeft, bool IsByTime)
{
    /// <summary>
    /// Luck has its part in each fight, and what glows ought to go well: without a reserve, whoever trained only attack lost to one boss eleven
    /// times in a first evening.
    /// </summary>
    const double Reserve = 1.1;

    readonly double _damage = Stats.GetDamagePower(), _health = Health;

    /// <summary>The player has seen what would have helped, or how near it was.</summary>
    public bool IsTold { get; set; }

    static PlayerStatsService Stats => PlayerService.PlayerStatsService;
    static double Health => Stats.GetPlayerStat(StatType.health).GetValueInDouble();

    /// <summary>Whoever deals more wins sooner, and whoever was beaten by blows can also stand them for longer.</summary>
    public bool IsWithinReach
    {
        get
        {
            double growth = Stats.GetDamagePower() / _damage * (IsByTime ? 1 : Health / _health);
            return growth * Math.Max(0.01, 1 - HealthLeft) > Reserve;
        }
    }
}
