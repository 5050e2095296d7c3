namespace Tracking;

public static class TrackingTag
{
    public const string ONLINE_TIME_TAG = "online_time";
    public const string IAP_COUNT_TAG = "iap_count";
}

public sealed class PlayerTrackingCollection : BasePlayerComponent, IDailyRecord
{
    /// <summary>Seconds of play.</summary>
    [CloudField(TrackingTag.ONLINE_TIME_TAG)] public double OnlineTime { get; set; }

    [CloudField("day")] public DateTime Day { get; set; }

    /// <summary>Latest day that the clock has ever shown.</summary>
    [CloudField("latest_day")] public DateTime LatestDay { get; set; } = TimeConstant.FirstDay;

    /// <summary>Date by a calendar that counts only the days on which the player opens the game.</summary>
    [CloudField("visit_day")] public DateTime VisitDay { get; set; } = TimeService.TodayMidnight;

    /// <summary>
    /// Whether the last visit day was counted while the clock was behind <see cref="LatestDay"/>. If so, the first new day after the clock's
    /// correction is not counted.
    /// </summary>
    [CloudField("counted_behind")] public bool CountedBehind { get; set; }

    /// <summary>Completed purchases in the store.</summary>
    [CloudField(TrackingTag.IAP_COUNT_TAG)] public int IAPCount { get; set; }

    /// <summary>Ids of purchases that the player has got, but that the store may deliver again.</summary>
    public HashSet<string> Delivered { get; set; } = [];

    /// <summary>Gift codes that may be used up although their gifts have not arrived yet, with the gifts' contents.</summary>
    public Dictionary<string, string> Claims { get; set; } = [];

    protected override void Mend()
    {
        if (!(OnlineTime >= 0 && OnlineTime <= TimeConstant.SECONDS_OF_ONE_CENTURY)) OnlineTime = 0;
        VisitDay = LastingTime.Mend(VisitDay);
        IAPCount = Math.Max(0, IAPCount);
    }
}
