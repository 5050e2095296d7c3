/*
 * These names are the keys under which NotificationService looks up badge states. A name without a
 * registered state, or whose own state is none, takes its badge from the names that MarkTree puts
 * below it.
 */
namespace Notification;

/// <summary>The places that can have a badge.</summary>
public enum NotificationType
{
    /// <summary>
    /// Numbers follow position: none is 0, daily_quest 1, weapon 2. A name inserted in between
    /// shifts all later numbers.
    /// </summary>
    none, daily_quest, weapon, armor, hero_info, hero, skill, pet, roulette, diary, event_battle_pass, event_battle_pass_reward,
    event_battle_pass_quest, item_linking, item_linking_weapon, item_linking_skill, item_linking_pet, expedition, expedition_tower,
    expedition_alchemy, dungeon, hero_change, skill_slot_1, skill_slot_2, skill_slot_3, skill_slot_4, skill_slot_5, skill_slot_6,
    skill_enhance, pet_enhance, pet_slot_1, pet_slot_2, pet_slot_3, pet_slot_4, pet_slot_5, booster, shop, shop_summon, shop_limited,
    mail, mastery, mastery_normal, mastery_ascension, event_halloween_login_reward, events, mine, thanksgiving,
    world_land_idle_soul_max, expedition_world_land, zodiac, event_new_year, event_lunar_new_year, first_ad_bonus,
    enhance_hero_notification, event_login, artifact_can_equip, event_summon, event_letter, leaderboard, event_angry_giant, newbie_gift,
    endless_treasure, support, ring,
}
