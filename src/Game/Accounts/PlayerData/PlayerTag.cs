/*
 * Constant strings that serve as field keys, fixed at compile time so that attributes can use them
 * too; changing a value changes the key, and data stored under the old one no longer matches.
 */
namespace PlayerData;

/// <summary>Names of fields in the cloud documents of the player's records.</summary>
public static class PlayerTag
{
    /// <summary>
    /// Differs from ID by the leading underscore, so the two are separate keys.
    /// </summary>
    public const string _ID = "_id";
    public const string ID = "id";
    public const string SNAPSHOT_TIME = "snapshot_time";
    public const string LAST_SAVE_TIME = "last_save_time";
    public const string TYPE = "type";
    public const string NUMBER = "number";
    public const string STATS_LEVEL = "stats_level";
    public const string STAT_TYPE = "stat_type";
    public const string LEVEL = "level";
    public const string HERO_USING = "hero_using";
    public const string HERO_OWNED = "hero_owned";
    public const string HERO_TYPE = "hero_type";
    public const string HERO_EXP_OWNED = "hero_exp_owned";
    public const string NUMBER_OF_WATCH_AD = "number_of_watch_ad";
    public const string TIME_REFRESH = "time_refresh";
    public const string PREVIEW_HERO_GIFT_ID = "preview_hero_gift_id";
}
