/*
 * Names the features that can be locked, with none for no lock. The announcing modal builds sprite
 * paths and text keys from the member names, so renaming a member also changes which art and text
 * it looks up.
 */
namespace UnlockFeature;

/// <summary>The features that the player has to unlock.</summary>
public enum FeatureType
{
    none, shop, item, ring, skill, auto_skill, skill_slot1, skill_slot2, skill_slot3, skill_slot4, skill_slot5, skill_slot6, pet,
    pet_slot1, pet_slot2, pet_slot3, pet_slot4, pet_slot5, mastery, relic, trait, change_hero, battle_pass, booster, idle_reward,
    gem_dungeon, gold_dungeon, relic_dungeon, trait_dungeon, ring_dungeon, daily_quest, events, item_linking, mini_game, research,
    diary, event_angry_giant, event_7days_login, dungeon, expedition, roulette, membership, mine, event_halloween_login, world_land,
    zodiac, x2_speed, event_new_year, event_thanksgiving, event_lunar_new_year, event_login, artifact, event_summon, event_letter,
    /// <summary>
    /// Counting from none = 0, mail is 57; 58 is left out, and endless_treasure is 60.
    /// </summary>
    leader_board, first_purchase, event_bundles, mail, newbie_gift = 59, endless_treasure,
}
