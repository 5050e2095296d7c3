using Skills;

namespace Campaign;

/// <summary>What gets past a lost boss soonest.</summary>
public enum Remedy
{
    another_try, training, boosters,
    /// <summary>Whatever makes the hero stronger, but not within minutes.</summary>
    patience,
}

/// <summary>How near a boss fight was that was lost, and what would win it by now.</summary>
/// <param name="HealthLeft">Of the boss, from 0 to 1.</param>
/// <param name="Stood">For what share of his time the hero has fought: all of it, if only the clock has beaten him.</param>
public sealed record LostBoss(string EnemyType, float HealthLeft, float Stood)
{
    /// <summary>Luck has its part in each fight. Who is that near wins every other time, and who is that strong nearly always.</summary>
    const double Even = 0.96, Sure = 1.08;

    /// <summary>By how much a stat has to grow for the player to feel it.</summary>
    const double Felt = 0.02;

    readonly double _damage = Damage, _health = Health;

    /// <summary>The player has seen what would have helped, or how near it was.</summary>
    public bool IsTold { get; set; }

    /// <summary>What would help most by now: whoever would fall to blows needs health, unless he was even further from winning in time.</summary>
    public StatType Missing => Stands >= 1 || Does < Stood ? StatType.attack : StatType.health;

    public Remedy Remedy => IsWithinReach ? Remedy.another_try
        : IsTrainedSoon ? Remedy.training
        : PlayerService.BoosterService.ForFight.Any() ? Remedy.boosters
        : Remedy.patience;

    /// <summary>
    /// Whoever deals more wins sooner, and whoever was beaten by blows can also stand them for longer, until his time is over. Where training is
    /// cheap, a little more of it makes sure; elsewhere another try is the sooner way.
    /// </summary>
    public bool IsWithinReach => Does * Math.Min(Stands, 1) > (IsTrainedSoon ? Sure : Even);

    /// <summary>What share of the boss he would wear down by now, if he stood to the end.</summary>
    double Does => Math.Max(0.01, 1 - HealthLeft) / Stood * Damage / _damage;
    /// <summary>For what share of his time he would stand by now.</summary>
    double Stands => Stood * Health / _health;

    /// <summary>The player has, or earns within a minute, what it costs to feel a difference.</summary>
    bool IsTrainedSoon
    {
        get
        {
            var gold = PlayerService.MoneyService.GetMoney(MoneyType.gold)
                + Singleton.Of<LoadResourceService>().LoadCsv<CampaignConfigData>().GetGoldPerMinute(PlayerService.CampaignService.GetCurrentStage());
            return !Stats.IsMaxLevel(Missing) && gold >= Stats.GetCostEnhance(Missing).Amount * (Stats.GetStatLevel(Missing) * Felt);
        }
    }

    static PlayerStatsService Stats => PlayerService.PlayerStatsService;

    static double Health => Stats.GetPlayerStat(StatType.health).GetValueInDouble();
    /// <summary>With his skills, which come the more often the sooner they are ready.</summary>
    static double Damage => Stats.GetDamagePower()
        * EffectHelper.CalculateEffectValue(1, PlayerService.EffectService.GetEffectData(EffectType.boss_damaged_change))
        / Math.Max(SkillConstant.SHORTEST_COOLDOWN, PlayerService.EffectService.GetAllSkillsCooldownChange(1));
}
