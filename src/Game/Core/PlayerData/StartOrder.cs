namespace PlayerData;

/// <summary>
/// Order in which the services are made when the game starts, so that each finds those that it needs. Services in the same hundred are made in one
/// frame, unlisted ones on first use.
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
    /// <summary>Collects the passive effects of the services above, except those of items.</summary>
    effect = 1700,
    mini_game = 1800,
    pet = 1900,
    /// <summary>Relics and artifacts begin to help the hero. Some need a certain pet, so they come after the pets.</summary>
    treasures,
    player_stats = 2000,
    quest = 2100,
    diary = 2200,
    newbie_gift = 2300,
    endless_treasure = 2400,
    idle_reward = 2500,
    rate_us = 2700,
    /// <summary>From here on, newly unlocked features are announced.</summary>
    unlock_feature,
    /// <summary>The lessons, which begin on the main screen.</summary>
    tutorial,
}
