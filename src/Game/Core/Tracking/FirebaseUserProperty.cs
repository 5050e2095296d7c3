/*
 * Holds the names under which Wiring registers its readers and by which Analytics looks them up
 * whenever it updates the player's properties.
 */
namespace Tracking;

/// <summary>Names of the properties that describe the player to the analytics.</summary>
public static class FirebaseUserProperty
{
    public const string PLAYER_ID = "player_id";
    public const string SERVER_ID = "server_id";
    public const string APPSFLYER_ID = "appsflyer_id";
    public const string CREATED_TIMESTAMP = "created_timestamp";
    public const string ONLINE_TIME = "online_time";
    public const string MAX_STAGE = "max_stage";
    public const string MAX_QUEST = "max_quest";
    public const string IAP_COUNT = "iap_count";
    public const string IAA_COUNT = "iaa_count";
    public const string REMAINING_COIN = "remaining_coin";
    public const string REMAINING_GEM = "remaining_gem";

    /// <summary>
    /// Analytics goes through this list only, so a name missing here is not sent even if a reader
    /// is registered. A listed name without a reader is set to null.
    /// </summary>
    internal static readonly string[] All =
    [
        PLAYER_ID, SERVER_ID, APPSFLYER_ID, CREATED_TIMESTAMP, ONLINE_TIME, MAX_STAGE, MAX_QUEST, IAP_COUNT, IAA_COUNT, REMAINING_COIN,
        REMAINING_GEM,
    ];
}
