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

    /// <summary>The latest that a clock has ever told.</summary>
    [CloudField("latest_day")] public DateTime LatestDay { get; set; } = TimeConstant.FirstDay;

    /// <summary>What day it would be if there were only those on which the player comes.</summary>
    [CloudField("visit_day")] public DateTime VisitDay { get; set; } = TimeService.TodayMidnight;

    /// <summary>The last one that counted was told by a clock that was behind. A clock that is right tells the same day once more.</summary>
    [CloudField("counted_behind")] public bool CountedBehind { get; set; }

    /// <summary>Completed store purchases.</summary>
    [CloudField(TrackingTag.IAP_COUNT_TAG)] public int IAPCount { get; set; }

    /// <summary>Purchases that the player has got while the store does not know of it yet.</summary>
    public HashSet<string> Delivered { get; set; } = [];

    /// <summary>Gift codes that may be used up while the player has not got their gifts yet, and what is in those.</summary>
    public Dictionary<string, string> Claims { get; set; } = [];

    protected override void Mend()
    {
        if (!(OnlineTime >= 0 && OnlineTime <= TimeConstant.SECONDS_OF_ONE_CENTURY)) OnlineTime = 0;
        VisitDay = LastingTime.Mend(VisitDay);
        IAPCount = Math.Max(0, IAPCount);
    }
}
