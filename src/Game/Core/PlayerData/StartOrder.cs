namespace PlayerData;

/// <summary>
/// The order in which the game makes its services when it starts, so that each finds those that it needs. Those that share a hundred
/// are made in one frame. A service that is not in it is made by whoever asks first.
/// </summary>
public enum StartOrder
{
    ads, tracking,
    hero = 100,
    gear = 200, ring,
    skill = 300, item_linking,
    gacha = 400, orchards,
    shop = 500,
    campaign = 600,
    dungeon = 700,
    alchemy = 800,
    mail = 900, roulette, membership, segment,
    mastery = 1000, trait,
    relic = 1100,
    miner = 1200,
    zodiac = 1300, world_land,
    artifact = 1400,
    battle_pass = 1500,
    booster = 1600, booster_vip,
    /// <summary>Gathers what all before it grant to the hero.</summary>
    effect = 1700,
    mini_game = 1800,
    pet = 1900,
    /// <summary>Relics and artifacts begin to help, some of them only beside their pets.</summary>
    treasures,
    player_stats = 2000,
    quest = 2100,
    diary = 2200,
    newbie_gift = 2300,
    endless_treasure = 2400,

    // These are begun rather than made, and the game waits for them.
    idle_reward = 2500,
    events = 2600,
    rate_us = 2700,
    /// <summary>From here on the player is told what opens.</summary>
    unlock_feature,
    /// <summary>The lessons wait for the main screen.</summary>
    tutorial,
}
