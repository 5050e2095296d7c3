namespace ServerAdminDatabase;

/// <summary>Computes when repeated seasons begin and end. Durations are in seconds.</summary>
public static class SeasonHelper
{
    /// <summary>Interval of a calendar year: seasons begin on the same date every year.</summary>
    public const long Year = 31_557_600;

    /// <summary>Returns the start of the latest season; before the first one, a time in the future.</summary>
    /// <param name="interval">Seconds from one start to the next; 0 for a single season.</param>
    public static DateTime GetStartTime(bool isLoop, DateTime firstSeason, long interval, DateTime now)
    {
        if (!isLoop || interval == 0) return firstSeason;
        if (interval != Year) return firstSeason.AddSeconds((long)(now - firstSeason).Duration().TotalSeconds / interval * interval);
        int years = Math.Max(0, now.Year - firstSeason.Year);
        return years > 0 && firstSeason.AddYears(years) > now ? firstSeason.AddYears(years - 1) : firstSeason.AddYears(years);
    }

    public static bool IsOpen(EventTime eventTime)
    {
        var now = TimeService.CurrentTime;
        return eventTime.IsActive && IsWithin(now, eventTime.GetStartTime(now), eventTime.SeasonDuration);
    }

    internal static bool IsWithin(DateTime now, DateTime start, long duration) => start <= now && (now - start).TotalSeconds < duration;

    /// <summary>Returns the number of a season, counted from 0. Seasons follow each other without a break.</summary>
    public static int GetSeason(DateTime moment, DateTime firstSeason, long seasonDuration) =>
        seasonDuration > 0 ? (int)Math.Max(0, Math.Floor((moment - firstSeason).TotalSeconds / seasonDuration)) : 0;

    public static TimeSpan GetRemainTimeInCurrentSeason(DateTime firstSeason, long seasonDuration)
    {
        var now = TimeService.CurrentTime;
        return firstSeason.AddSeconds((GetSeason(now, firstSeason, seasonDuration) + 1) * seasonDuration) - now;
    }

    public static int GetSeasonDurationByDays(long seasonDuration) => (int)(seasonDuration / TimeConstant.SECONDS_OF_ONE_DAY);

    /// <summary>Returns the days since the season began, such as 2.5 in the middle of its third day.</summary>
    public static float GetCurrentDayInCurrentSeason(DateTime firstSeason, long seasonDuration) =>
        (float)((TimeService.CurrentTime - firstSeason).TotalSeconds % seasonDuration / TimeConstant.SECONDS_OF_ONE_DAY);
}
