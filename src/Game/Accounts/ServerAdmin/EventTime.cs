using Events;

namespace ServerAdminDatabase;

/// <summary>Times at which a live event runs. Durations are in seconds.</summary>
public sealed class EventTime
{
    [CloudField("event_type")] public EventType EventType { get; set; }
    [CloudField("is_active")] public bool IsActive { get; set; } = true;
    [CloudField("is_loop_new")] public bool IsLoopNew { get; set; } = true;
    [CloudField("season_duration")] public long SeasonDuration { get; set; }
    [CloudField("interval")] public long Interval { get; set; }
    [CloudField("first_season")] public DateTime FirstSeason { get; set; } = Boot.Host.Clock.GetUtcNow().UtcDateTime;

    public DateTime StartTime { get; private set; }
    public DateTime EndTime { get; private set; }

    public void CalculateEventTime()
    {
        StartTime = GetStartTime(TimeService.CurrentTime);
        EndTime = StartTime.AddSeconds(SeasonDuration);
    }

    /// <summary>Time until the season ends; negative after its end.</summary>
    public TimeSpan GetRemainTimeInCurrentSeason() => EndTime - TimeService.CurrentTime;

    // For the giant's league, whose seasons follow each other without a break.
    public int GetSeason(DateTime moment) => SeasonHelper.GetSeason(moment, FirstSeason, SeasonDuration);
    public TimeSpan GetRemainTimeInCurrentSeasonAngryGiant() => SeasonHelper.GetRemainTimeInCurrentSeason(FirstSeason, SeasonDuration);
    public int GetSeasonDurationByDays() => SeasonHelper.GetSeasonDurationByDays(SeasonDuration);
    public float GetCurrentDayInCurrentSeason() => SeasonHelper.GetCurrentDayInCurrentSeason(FirstSeason, SeasonDuration);

    internal DateTime GetStartTime(DateTime now) => SeasonHelper.GetStartTime(IsLoopNew, FirstSeason, Interval, now);
}
