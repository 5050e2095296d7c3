/*
 * Identifies currencies by name and number: RewardKey parses the names in reward keys and casts
 * the value to the resource id, so "gem" becomes money with id 1.
 */
namespace Money;

/// <summary>The currencies of the wallet.</summary>
public enum MoneyType
{
    none = -1,
    gold = 0,
    gem = 1,
    relic = 2,
    exp_shard = 3,
    dungeon_gold_key = 5,
    dungeon_gem_key = 6,
    dungeon_relic_key = 7,
    dungeon_trait_key = 8,
    trait_key = 9,
    ore = 10,
    mini_game_torch = 11,
    mini_game_light_sphere = 12,
    mini_game_magic_wand = 13,
    ring_dust = 14,
    dungeon_ring_key = 15,
    candy = 16,
    event_angry_giant_key = 17,
    elder_stone = 18,
    crystal = 19,
    soul = 20,
    zodiac_exp = 21,
    zodiac_ticket = 22,
}
