using Boot;

namespace TimeManager;

/// <summary>The game's clock: that of the device, corrected by the time server. Days are UTC days.</summary>
public static class TimeService
{
    static TimeSyncService Sync => Singleton.Of<TimeSyncService>();

    public static DateTime CurrentTime => Host.Clock.GetUtcNow().UtcDateTime.AddSeconds(Sync.ServerTimeDeltaInSeconds + Math.Max(0, Sync.CheatTime));

    /// <summary>Seconds by which a developer has moved the clock forward.</summary>
    public static double CheatTime
    {
        get => Sync.CheatTime;
        set => Sync.CheatTime = value;
    }

    public static DateTime TodayMidnight => CurrentTime.Date;
    public static DateTime NextDayMidNight => TodayMidnight.AddDays(1);
    public static TimeSpan GetTimeRemainEndOfDay()
    {
        var now = CurrentTime;
        return now.Date.AddDays(1) - now;
    }

    public static DateTime GetMidNightOfTime(DateTime time) => time.Date;
    public static DateTime GetNextDayMidNightOfTime(DateTime time) => time.Date.AddDays(1);
    public static DateTime GetNextWeekMidNightOfTime(DateTime time) => time.Date.AddDays(7);

    public static bool IsOnNewDay(DateTime lastTimeSave) => lastTimeSave.Date < TodayMidnight;

    /// <summary>Whether seven days have passed since the stored day. Calendar weeks do not matter.</summary>
    public static bool IsOnNewWeek(DateTime lastTimeSave) => (TodayMidnight - lastTimeSave.Date).TotalDays >= 7;

    public static Task LoadSyncTimeServer() => Sync.IsReachable ? Sync.UpdateDeltaTimeFromServer() : Task.CompletedTask;

    public static void CheckUpdateSyncTimeServer()
    {
        if (Sync.IsReachable && Sync.IsDue) Sync.UpdateDeltaTimeFromServer().Forget();
    }

    public static Task<ServerTimeOutBound> GetServerTime() => Sync.GetCurrentServerTime();
}
