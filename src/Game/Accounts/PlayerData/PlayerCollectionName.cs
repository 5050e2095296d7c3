/*
 * Fixes the name under which each record is stored, and the order in which the records are
 * handled. PlayerSaveLoadService walks LoadOrder once when it is created and builds a record for
 * each name that has been registered; names without a registration are skipped. AddCollection
 * throws for a name that is missing from LoadOrder. A constant's text is therefore part of the
 * stored data: if it changes, progress saved under the old text is no longer found.
 */
namespace PlayerData;

/// <summary>Names of the player's records. The save files and the collections in the cloud have the same names.</summary>
public static class PlayerCollectionName
{
    /// <summary>
    /// Stands first in LoadOrder, so this record is loaded and handed over for saving before the
    /// others.
    /// </summary>
    public const string PLAYER_AUTH = "player_auth";
    public const string PLAYER_HEROES = "player_heroes";
    public const string PLAYER_STATS = "player_stats";
    public const string PLAYER_PETS = "player_pets";
    public const string PLAYER_GEARS = "player_gears";
    public const string PLAYER_SKILLS = "player_skills";
    public const string PLAYER_CAMPAIGN = "player_campaign";
    /// <summary>
    /// Eighth in LoadOrder. The save service reads eight records a frame, so with all names
    /// registered the first frame ends here and the next begins with PLAYER_MONEYS.
    /// </summary>
    public const string PLAYER_DUNGEONS = "player_dungeons";
    public const string PLAYER_MONEYS = "player_moneys";
    /// <summary>
    /// The text has no underscore between "mini" and "game", unlike the constant. Making them match
    /// would cut players off from their saved record.
    /// </summary>
    public const string PLAYER_MINI_GAME = "player_minigame";
    public const string PLAYER_MASTERY = "player_mastery";
    public const string PLAYER_RELICS = "player_relics";
    public const string PLAYER_TRAITS = "player_traits";
    public const string PLAYER_QUESTS = "player_quests";
    public const string PLAYER_GACHA = "player_gacha";
    public const string PLAYER_ITEM_LINKING = "player_item_linking";
    public const string PLAYER_RESEARCH = "player_research";
    public const string PLAYER_IDLE_REWARD = "player_idle_reward";
    public const string PLAYER_RINGS = "player_rings";
    public const string PLAYER_DIARY = "player_diary";
    public const string PLAYER_BOOSTER = "player_booster";
    public const string PLAYER_ROULETTE = "player_roulette";
    public const string PLAYER_SETTING = "player_setting";
    public const string PLAYER_TUTORIALS = "player_tutorials";
    public const string PLAYER_BATTLE_PASS = "player_battle_pass";
    public const string PLAYER_ADS = "player_ads";
    public const string PLAYER_SHOP = "player_shop";
    public const string PLAYER_TRACKING = "player_tracking";
    public const string PLAYER_SEVEN_DAY_LOGIN = "player_seven_day_login";
    public const string PLAYER_RATE_US = "player_rate_us";
    public const string PLAYER_MAIL = "player_mail";
    public const string PLAYER_MEMBERSHIP = "player_membership";
    public const string PLAYER_MINER = "player_miner";
    public const string PLAYER_ARTIFACT = "player_artifact";
    public const string PLAYER_WORLD_LAND = "player_world_land";
    public const string PLAYER_ZODIAC = "player_zodiac";
    public const string PLAYER_SEGMENT = "player_segment";
    public const string PLAYER_NEWBIE_GIFT = "player_newbie_gift";
    /// <summary>
    /// A further record needs three things: a constant, a place in LoadOrder and a call of
    /// AddCollection before PlayerSaveLoadService is created, because later registrations are not
    /// picked up.
    /// </summary>
    public const string PLAYER_ENDLESS_TREASURE = "player_endless_treasure";

    // Records of the live events.
    public const string PLAYER_EVENT_ANGRY_GIANT = "player_event_angry_giant";
    public const string PLAYER_EVENT_HALLOWEEN = "player_event_halloween";
    /// <summary>
    /// Belongs to the events although neither the constant nor its text says "event", so a search
    /// for that prefix misses it.
    /// </summary>
    public const string PLAYER_THANKSGIVING = "player_thanksgiving";
    public const string PLAYER_EVENT_NEW_YEAR = "player_event_new_year";
    public const string PLAYER_EVENT_LUNAR_NEW_YEAR = "player_event_lunar_new_year";
    /// <summary>
    /// LoadOrder puts this record and the next two before those of the new year, Halloween and
    /// Thanksgiving. The order of the constants has no effect.
    /// </summary>
    public const string PLAYER_EVENT_LOGIN = "player_event_login";
    public const string PLAYER_EVENT_SUMMON = "player_event_summon";
    public const string PLAYER_EVENT_LETTER = "player_event_letter";

    /// <summary>Not a record: the log of purchases in the cloud.</summary>
    public const string IAP_TRANSACTION = "iap_transaction";

    /// <summary>The order in which the records are loaded and saved.</summary>
    public static IReadOnlyList<string> LoadOrder { get; } =
    [
        PLAYER_AUTH, PLAYER_HEROES, PLAYER_STATS, PLAYER_PETS, PLAYER_GEARS, PLAYER_SKILLS, PLAYER_CAMPAIGN, PLAYER_DUNGEONS,
        PLAYER_MONEYS, PLAYER_MINI_GAME, PLAYER_MASTERY, PLAYER_RELICS, PLAYER_TRAITS, PLAYER_QUESTS, PLAYER_GACHA,
        PLAYER_ITEM_LINKING, PLAYER_RESEARCH, PLAYER_IDLE_REWARD, PLAYER_RINGS, PLAYER_DIARY, PLAYER_BOOSTER, PLAYER_ROULETTE,
        PLAYER_SETTING, PLAYER_TUTORIALS, PLAYER_BATTLE_PASS, PLAYER_ADS, PLAYER_SHOP, PLAYER_TRACKING, PLAYER_SEVEN_DAY_LOGIN,
        PLAYER_RATE_US, PLAYER_MAIL, PLAYER_MEMBERSHIP, PLAYER_MINER, PLAYER_ARTIFACT, PLAYER_WORLD_LAND, PLAYER_ZODIAC,
        PLAYER_SEGMENT, PLAYER_NEWBIE_GIFT, PLAYER_ENDLESS_TREASURE,
        PLAYER_EVENT_ANGRY_GIANT, PLAYER_EVENT_LOGIN, PLAYER_EVENT_SUMMON, PLAYER_EVENT_LETTER, PLAYER_EVENT_NEW_YEAR,
        PLAYER_EVENT_LUNAR_NEW_YEAR, PLAYER_EVENT_HALLOWEEN, PLAYER_THANKSGIVING,
    ];
}
