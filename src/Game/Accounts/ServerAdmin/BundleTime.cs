using Shop;

namespace ServerAdminDatabase;

/// <summary>When packs of a kind are on sale. Lengths are seconds.</summary>
public sealed class BundleTime
{
    [CloudField("pack_type"), CloudKey] public PackType PackType { get; set; }
    [CloudField("duration")] public long Duration { get; set; }
    [CloudField("is_loop")] public bool IsLoop { get; set; } = true;
    [CloudField("interval")] public long Interval { get; set; }
    [CloudField("start_time")] public DateTime StartTime { get; set; }

    /// <summary>Whether they are on sale at that time. Both times are seconds since 1970.</summary>
    /// <param name="startTime">Since when, or when they were last.</param>
    public bool GetStartTime(long currentTime, out long startTime)
    {
        DateTime now = TimeConstant.TimeBase.AddSeconds(currentTime), start = SeasonHelper.GetStartTime(IsLoop, StartTime, Interval, now);
        startTime = start.TimeInSeconds();
        return SeasonHelper.IsWithin(now, start, Duration);
    }
}
