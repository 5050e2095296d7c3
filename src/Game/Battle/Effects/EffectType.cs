namespace Effects;

/// <summary>Each name is also the text key of the effect's description.</summary>
public enum EffectType
{
    /// <summary>The target id is a <see cref="Player.StatType"/>.</summary>
    stat_change = 0,
    /// <summary>Changes a stat before all other effects are applied. The target id is a <see cref="Player.StatType"/>.</summary>
    base_stat_change = 1,
    /// <summary>The target id is a <see cref="Player.StatType"/>.</summary>
    pet_stat_change = 2,
    cooldown_all_skills = 3,
    regen_health = 4,
    move_speed = 5,
    attack_range = 6,
    campaign_gold_earn = 7,
    hero_dodge = 8,
    boss_battle_time = 9,
    hero_exp_acquisition = 10,
    all_skill_change_attack = 11,
    boss_damaged_change = 12,
    mini_game_key_replenish = 13,
    mini_game_key_limit = 14,
    ore_obtain_amount = 15,
    research_speed = 16,
    ring_rarity_up = 17,
    all_skills_cooldown_change = 18,
    /// <summary>The target id is the id of the skill.</summary>
    skill_damage_change = 19,
    /// <summary>Changes the longest remaining cooldown on the skill bar. The skill with the target id is ignored.</summary>
    cooldown_longest_skill = 20,
    use_skill = 21,
    /// <summary>The target id is a <see cref="Pet.PetType"/>.</summary>
    pet_type_attack_speed_change = 22,
    use_skill_type = 23,
    /// <summary>The target id is a <see cref="Pet.PetType"/>.</summary>
    pet_type_attack_change = 24,
}

public enum EffectTarget
{
    self = 0,
    hero = 1,
    enemy = 2,
    other = 3,
}

/// <summary>How an effect's amount changes a value. Several types are applied in this order.</summary>
public enum CalculationType
{
    none = 0,
    add = 1,
    sub = 2,
    /// <summary>An amount of 1.2 makes 120 % of the value.</summary>
    multiply_percent = 3,
    /// <summary>An amount of 0.2 adds 20 % of the value. Two such effects add 40 %, not 44 %.</summary>
    multiply_add = 4,
    /// <summary>An amount of 0.2 takes away 20 % of the value. The result is never below 0.</summary>
    multiply_sub = 5,
    /// <summary>An amount of 0.2 adds 20 % to the result of all other effects, including those of this type.</summary>
    multiply_each = 6,
}

public static class EffectConstant
{
    public const float DURATION_ENDLESS = -1;
}
