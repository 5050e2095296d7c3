namespace Campaign;

/// <summary>What gets past a lost boss soonest.</summary>
public enum Remedy { another_try, training, boosters }

/// <summary>How near a boss fight was that was lost, and what would win it by now.</summary>
/// <param name="HealthLeft">Of the boss, from 0 to 1.</param>
/// <param name="Stood">For what share of his time the hero has fought: all of it, if only the clock has beaten him.</param>
public sealed record LostBoss(string EnemyType, float HealthLeft, float Stood)
{
    /// <summary>Who is that strong wins nearly always.</summary>
    const double Sure = 1.08;
    /// <summary>Luck has its part in each fight, but each loss shows that it takes more.</summary>
    const double Lucky = 0.88, LessLucky = 0.04;
    /// <summary>By how much a stat has to grow for the player to feel it.</summary>
    const double Felt = 0.02;
    /// <summary>Minutes of the road's plain gold. Double speed and all that adds to it bring as much in one.</summary>
    const int Soon = 3;

    static readonly StatType[] s_damage = [StatType.attack, StatType.attack_speed, StatType.critical_chance, StatType.critical_damage];

    readonly double _damage = Damage, _health = Health;

    /// <summary>The player has seen what would have helped, or how near it was.</summary>
    public bool IsTold { get; set; }

    /// <summary>What would help most by now: whoever would fall to blows needs health, unless he was even further from winning in time.</summary>
    public StatType Missing => Stands >= 1 || Does < Stood ? TrainingAdvice.Choose(s_damage) ?? StatType.attack : StatType.health;

    public Remedy Remedy => Reach > Sure ? Remedy.another_try
        : IsTrainedSoon(Sure / Reach - 1) ? Remedy.training
        : Boosters.Strength is > 1 and double more && Reach * more > Near ? Remedy.boosters
        : Reach > Near && !IsTrainedSoon(Felt) ? Remedy.another_try
        : Remedy.training;

    /// <summary>The player has, or soon earns, what makes a difference for this stat.</summary>
    public bool AsksFor(StatType stat) => Missing == stat && Remedy == Remedy.training && IsTrainedSoon(Felt);

    /// <summary>Where luck may do the rest.</summary>
    static double Near => Math.Min(Sure, Lucky + LessLucky * PlayerService.CampaignService.Losses);
    /// <summary>What share of the boss he would wear down by now, before he falls or his time is over.</summary>
    double Reach => Does * Math.Min(Stands, 1);
    /// <summary>The same if he stood to the end.</summary>
    double Does => Math.Max(0.01, 1 - HealthLeft) / Stood * Damage / _damage;
    /// <summary>For what share of his time he would stand by now.</summary>
    double Stands => Stood * Health / _health;

    /// <summary>The player has, or soon earns, what so much more of the missing stat costs by now.</summary>
    bool IsTrainedSoon(double growth)
    {
        var perMinute = Singleton.Of<LoadResourceService>().LoadCsv<CampaignConfigData>().GetGoldPerMinute(PlayerService.CampaignService.GetCurrentStage());
        var missing = Missing;
        return !Stats.IsMaxLevel(missing) && PlayerService.MoneyService.GetMoney(MoneyType.gold) + perMinute * Soon
            >= Stats.GetCostEnhance(missing).Amount * (growth / TrainingAdvice.GetGain(missing));
    }

    static Booster.BoosterService Boosters => PlayerService.BoosterService;
    static PlayerStatsService Stats => PlayerService.PlayerStatsService;

    static double Health => Stats.GetPlayerStat(StatType.health).GetValueInDouble();
    /// <summary>About half of it is done by skills: they are as quick as they are ready, and not as he strikes.</summary>
    static double Damage => Stats.GetDamagePower()
        * EffectHelper.CalculateEffectValue(1, PlayerService.EffectService.GetEffectData(EffectType.boss_damaged_change))
        / Math.Sqrt(Stats.GetPlayerStats().GetAttackSpeed()
            * Math.Max(Skills.SkillConstant.SHORTEST_COOLDOWN, PlayerService.EffectService.GetAllSkillsCooldownChange(1)));
}
