using Shop;

namespace ServerAdminDatabase;

/// <summary>Times at which the packs of one type are on sale. Durations are in seconds.</summary>
public sealed class BundleTime
{
    [CloudField("pack_type"), CloudKey] public PackType PackType { get; set; }
    [CloudField("duration")] public long Duration { get; set; }
    [CloudField("is_loop")] public bool IsLoop { get; set; } = true;
    [CloudField("interval")] public long Interval { get; set; }
    [CloudField("start_time")] public DateTime StartTime { get; set; }

    /// <summary>Returns whether the packs are on sale. Times are in seconds since 1970.</summary>
    /// <param name="startTime">Start of the latest sale; before the first one, a time in the future.</param>
    public bool GetStartTime(long currentTime, out long startTime)
    {
        DateTime now = TimeConstant.TimeBase.AddSeconds(currentTime), start = SeasonHelper.GetStartTime(IsLoop, StartTime, Interval, now);
        startTime = start.TimeInSeconds();
        return SeasonHelper.IsWithin(now, start, Duration);
    }
}
