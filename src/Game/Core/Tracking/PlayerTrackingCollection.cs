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
    [CloudField("last_seen_time")] public DateTime LastSeenTime { get; set; } = TimeService.ClockTime;

    /// <summary>And before it was last set back.</summary>
    [CloudField("set_back_from")] public DateTime SetBackFrom { get; set; } = TimeConstant.FirstDay;

    /// <summary>It has been slow, and was put right since then.</summary>
    [CloudField("was_slow")] public bool WasSlow { get; set; }

    /// <summary>Days that never were: those over which it leapt when it was put right.</summary>
    [CloudField("days_leapt")] public int DaysLeapt { get; set; }

    /// <summary>Completed store purchases.</summary>
    [CloudField(TrackingTag.IAP_COUNT_TAG)] public int IAPCount { get; set; }

    /// <summary>Purchases that the player has got while the store does not know of it yet.</summary>
    public HashSet<string> Delivered { get; set; } = [];

    /// <summary>Gift codes that may be used up while the player has not got their gifts yet, and what is in those.</summary>
    public Dictionary<string, string> Claims { get; set; } = [];

    protected override void Mend()
    {
        if (!(OnlineTime >= 0 && OnlineTime <= TimeConstant.SECONDS_OF_ONE_CENTURY)) OnlineTime = 0;
        DaysLeapt = Math.Clamp(DaysLeapt, -36600, 36600);
        IAPCount = Math.Max(0, IAPCount);
    }
}
