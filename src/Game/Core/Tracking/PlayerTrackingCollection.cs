namespace Tracking;

public static class TrackingTag
{
    public const string ONLINE_TIME_TAG = "online_time";
    public const string IAP_COUNT_TAG = "iap_count";
}

public sealed class PlayerTrackingCollection : BasePlayerComponent
{
    /// <summary>Seconds of play.</summary>
    [CloudField(TrackingTag.ONLINE_TIME_TAG)] public double OnlineTime { get; set; }

    /// <summary>Completed store purchases.</summary>
    [CloudField(TrackingTag.IAP_COUNT_TAG)] public int IAPCount { get; set; }

    /// <summary>Purchases that the player has got while the store does not know of it yet.</summary>
    public HashSet<string> Delivered { get; set; } = [];

    /// <summary>Gift codes that may be used up while the player has not got their gifts yet, and what is in those.</summary>
    public Dictionary<string, string> Claims { get; set; } = [];
}
