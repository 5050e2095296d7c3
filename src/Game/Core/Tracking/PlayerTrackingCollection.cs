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

    /// <summary>What the clock told when the game last ran.</summary>
    [CloudField("last_seen_time")] public DateTime LastSeenTime { get; set; } = TimeService.CurrentTime;

    /// <summary>The latest that it has ever told.</summary>
    [CloudField("latest_time")] public DateTime LatestTime { get; set; } = TimeConstant.FirstDay;

    /// <summary>How many days it has leapt over in all, whenever it had been slow and was put right.</summary>
    [CloudField("days_leapt")] public int DaysLeapt { get; set; }

    /// <summary>Completed store purchases.</summary>
    [CloudField(TrackingTag.IAP_COUNT_TAG)] public int IAPCount { get; set; }

    /// <summary>Purchases that the player has got while the store does not know of it yet.</summary>
    public HashSet<string> Delivered { get; set; } = [];

    /// <summary>Gift codes that may be used up while the player has not got their gifts yet, and what is in those.</summary>
    public Dictionary<string, string> Claims { get; set; } = [];

    protected override void Mend() => DaysLeapt = Math.Clamp(DaysLeapt, 0, 100 * 366);
}
