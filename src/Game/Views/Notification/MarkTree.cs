/*
 * Maps a badge type to the types directly below it, in a fixed table that a lookup reads one level
 * at a time, so reaching deeper badges takes repeated calls: hero gives hero_info, which in turn
 * gives weapon.
 */
using static Notification.NotificationType;

namespace Notification;

/// <summary>The badges below each badge, for all wings. A badge is also shown if one below it is.</summary>
static class MarkTree
{
    /// <summary>
    /// No type may end up below itself, or a walk down the table would never finish. A key entered
    /// twice raises no error; the later list replaces the earlier.
    /// </summary>
    static readonly Dictionary<NotificationType, NotificationType[]> s_below = new()
    {
        [hero] = [hero_info, hero_change, mastery],
        [hero_info] = [weapon, armor, ring],
        [hero_change] = [enhance_hero_notification],
        [mastery] = [mastery_normal, mastery_ascension],
        [skill] = [skill_slot_1, skill_slot_2, skill_slot_3, skill_slot_4, skill_slot_5, skill_slot_6, skill_enhance],
        [pet] = [pet_enhance, pet_slot_1, pet_slot_2, pet_slot_3, pet_slot_4, pet_slot_5],
        [event_battle_pass] = [event_battle_pass_quest, event_battle_pass_reward],
        [item_linking] = [item_linking_weapon, item_linking_skill, item_linking_pet],
        [expedition] = [expedition_tower, expedition_alchemy, mine, expedition_world_land, zodiac],
        [expedition_world_land] = [world_land_idle_soul_max, artifact_can_equip],
        [shop] = [shop_summon, shop_limited],
        [events] =
        [
            event_halloween_login_reward, thanksgiving, event_new_year, event_lunar_new_year, event_login, event_summon, event_letter,
            event_angry_giant,
        ],
    };

    /// <summary>
    /// A type without an entry, such as weapon, yields an empty array instead of null. Otherwise
    /// this is the table's own array, so callers must not change it.
    /// </summary>
    public static NotificationType[] Below(NotificationType type) => s_below.GetValueOrDefault(type) ?? [];
}
