namespace Campaign;

/// <summary>The quickest way to win after a lost boss fight.</summary>
public enum Remedy { another_try, training, boosters }

/// <summary>A lost boss fight: how close it was, and what the player needs to win it now.</summary>
/// <param name="HealthLeft">Share of the boss's health that was left.</param>
/// <param name="Stood">Share of the fight's time for which the hero survived.</param>
public sealed record LostBoss(string EnemyType, float HealthLeft, float Stood)
{
    /// <summary><see cref="WinShare"/> above which the player wins nearly always.</summary>
    const double Sure = 1.08;
    /// <summary><see cref="WinShare"/> above which the player may win by luck, and the step by which each loss raises this limit.</summary>
    const double Lucky = 0.88, LessLucky = 0.04;
    /// <summary>Share by which a stat has to grow for the player to feel it.</summary>
    const double Felt = 0.02;
    /// <summary>Minutes of fighting whose gold, without bonuses, counts as earned soon.</summary>
    const int Soon = 3;

    static readonly StatType[] s_damage = [StatType.attack, StatType.attack_speed, StatType.critical_chance, StatType.critical_damage];

    readonly double _damage = Damage, _health = Health;

    /// <summary>Whether the tip about this defeat, or only its result, was shown. Opening a sheet during the tip resets this.</summary>
    public bool IsTipShown { get; set; }

    /// <summary>The stat that would help most now. A hero who would still fall needs health, unless damage is lacking even more.</summary>
    public StatType Missing => TimeShare >= 1 || DamageShare < Stood ? TrainingAdvice.Choose(s_damage) ?? StatType.attack : StatType.health;

    public Remedy Remedy => WinShare > Sure ? Remedy.another_try
        : IsTrainedSoon(Sure / WinShare - 1) ? Remedy.training
        : Boosters.Strength is > 1 and double more && WinShare * more > Near ? Remedy.boosters
        : WinShare > Near && !IsTrainedSoon(Felt) ? Remedy.another_try
        : Remedy.training;

    /// <summary>Whether the player should train this stat, and soon has the gold for a noticeable gain.</summary>
    public bool SuggestsTraining(StatType stat) => Missing == stat && Remedy == Remedy.training && IsTrainedSoon(Felt);

    static double Near => Math.Min(Sure, Lucky + LessLucky * PlayerService.CampaignService.Losses);
    /// <summary>Share of the boss's health that the hero would now take on average; 1 is just enough.</summary>
    double WinShare => DamageShare * Math.Min(TimeShare, 1);
    /// <summary><see cref="WinShare"/> of a hero who survives until the time runs out.</summary>
    double DamageShare => Math.Max(0.01, 1 - HealthLeft) / Stood * Damage / _damage;
    /// <summary>Share of the fight's time for which the hero would now survive.</summary>
    double TimeShare => Stood * Health / _health;

    /// <summary>Whether the player soon has the gold to raise <see cref="Missing"/> by this share.</summary>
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
    /// <summary>Skills do about half of the damage. They depend on their own bonuses and cooldown instead of the attack speed.</summary>
    static double Damage => Stats.GetDamagePower() * Times(EffectType.boss_damaged_change) * Math.Sqrt(Times(EffectType.all_skill_change_attack)
        / (Stats.GetPlayerStats().GetAttackSpeed()
            * Math.Max(Skills.SkillConstant.SHORTEST_COOLDOWN, PlayerService.EffectService.GetAllSkillsCooldownChange(1))));

    static float Times(EffectType bonus) => EffectHelper.CalculateEffectValue(1, PlayerService.EffectService.GetEffectData(bonus));
}
