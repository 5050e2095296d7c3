/*
 * Supplies the keys by which the game's sounds and music are played. AudioUtil turns a member of
 * the enum into its key with ToString, so the spelling of a member is exactly what AudioManager
 * receives, and renaming one changes which clip is asked for. The string constants are keys
 * already and fit the overloads that take a string.
 */
namespace Sound;

/// <summary>Sounds and music, named like their files in content/sounds and content/music.</summary>
public enum AudioClipName
{
    bgm_prologue,
    bgm_normal_stage,
    bgm_boss_stage,
    button_click,
    hit_enemy,
    pickup_gold,
    enhance_stat,
    equip,
    congratulation,
    find_relic,
    gacha,
    roulette,
    skill_1,
    skill_2,
    skill_3,
    skill_4,
    skill_5,
    skill_6,
    skill_7,
    skill_8,
    skill_9,
    skill_9_1,
    skill_10,
    skill_11,
    skill_12,
    /// <summary>
    /// The numbers have gaps, 13 and 14 among them, so a name built from a skill's number may have
    /// no member.
    /// </summary>
    skill_15,
    hero_1_attack,
    hero_1_get_hurt,
    hero_1_skill,
    hero_1_die,
    hero_2_attack,
    hero_2_get_hurt,
    hero_2_skill,
    hero_2_die,
    hero_3_attack,
    hero_3_get_hurt,
    hero_3_skill,
    hero_3_die,
    hero_4_attack,
    hero_4_get_hurt,
    hero_4_skill,
    hero_4_die,
    hero_5_attack,
    hero_5_get_hurt,
    hero_5_skill,
    hero_5_die,
    hero_6_attack,
    hero_6_get_hurt,
    hero_6_skill,
    hero_6_die,
    hero_7_attack,
    hero_7_get_hurt,
    hero_7_skill,
    hero_7_die,
    hero_8_attack,
    hero_8_get_hurt,
    hero_8_skill,
    hero_8_die,
    timer,
}

/// <summary>Keys of a few more sounds.</summary>
public static class ConstantAudio
{
    public const string SFX_DASH = "dash_common";
    public const string SFX_JUMP = "jump_common";
    public const string SFX_POPUP_OPEN = "sfx_transition_open";
    public const string SFX_POPUP_CLOSE = "sfx_transition_close";
    public const string SFX_COIN = "sfx_coin";
    public const string SFX_UPGRADE = "sfx_upgrade";
    public const string SFX_STAR_UP_BOX = "sfx_star_up_box";
}
