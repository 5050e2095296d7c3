namespace Player;

/// <summary>The stats of a fighter. The names are also the keys of the texts and of the icons.</summary>
public enum StatType
{
    none = 0,
    attack_speed = 1,
    health = 2,
    health_regen = 3,
    attack = 4,
    critical_chance = 5,
    critical_damage = 6,
    double_shot = 7,
    triple_shot = 8,
    /// <summary>Extra attack as a fraction of the attack.</summary>
    adv_atk = 9,
    /// <summary>Extra damage to all enemies but bosses, as a fraction of the damage.</summary>
    damage_bonus_enemy = 10,
}

public static class StatConstant
{
    /// <summary>Seconds between two reports of the gold spent on training.</summary>
    public const float TRACKING_ENHANCE_COST_TIME = 120;
    public const int NUMBER_DOUBLE_SHOOT = 2;
    public const int NUMBER_TRIPLE_SHOOT = 3;
    /// <summary>Share by which the regeneration grows with each point of maximum health.</summary>
    public const float HEALTH_REGEN_BASE_HEALTH_PERCENT = 0.00005f;

    public static IReadOnlyList<StatType> StatTypeViewByPercent { get; } =
    [
        StatType.critical_chance, StatType.double_shot, StatType.triple_shot, StatType.critical_damage, StatType.adv_atk,
        StatType.damage_bonus_enemy,
    ];
}
