namespace TimeManager;

/// <summary>
/// What the player has for some days, such as a card or a season, is over when those have passed since he got it. As long as the clock tells an
/// earlier date than that, it was wrong or is, and the days on which he comes count instead. A wrong clock changes nothing that is stored, and what
/// he pays for while it tells an earlier day than it once did has no date.
/// </summary>
public static class LastingTime
{
    static readonly DateTime s_noDate = new(9000, 1, 1, 0, 0, 0, DateTimeKind.Utc);

    /// <summary>A calendar of his own, which turns over only on the days on which he comes.</summary>
    public static DateTime Visits => PlayerService.TrackingService.VisitDay + TimeService.CurrentTime.TimeOfDay;

    /// <summary>From when on the clock counts for what he pays for now.</summary>
    public static DateTime PaidFrom => PlayerService.TrackingService.IsClockBehind ? s_noDate : TimeService.CurrentTime;

    /// <summary>Negative once it is over.</summary>
    /// <param name="endByVisits">Not known of what older games have sold.</param>
    public static TimeSpan Left(DateTime begin, TimeSpan whole, DateTime endByVisits) =>
        begin <= TimeService.CurrentTime ? begin - TimeService.CurrentTime + whole : endByVisits == default ? whole : endByVisits - Visits;

    /// <summary>Adds some seconds to a time that was paid for, or begins it anew.</summary>
    public static (DateTime Begin, long Seconds, DateTime EndByVisits) Longer(DateTime begin, long seconds, DateTime endByVisits, long more)
    {
        var whole = TimeSpan.FromSeconds(seconds);
        var (from, end, visits) = (PaidFrom, begin + whole, Visits);
        double left = Math.Max((endByVisits - visits).TotalSeconds, Left(begin, whole, endByVisits).TotalSeconds);
        // Maybe only a clock that is ahead has ended it, and begun a day too many.
        if (end <= TimeService.CurrentTime) left = Math.Min(left + TimeConstant.SECONDS_OF_ONE_DAY, seconds);
        visits = visits.AddSeconds(Math.Max(0, left) + more);
        return end > from ? (begin, seconds + more, visits) : (from, more, visits);
    }

    /// <summary>Nothing can be added to the last years there are, and no game has written them.</summary>
    public static DateTime Mend(DateTime date) => date > s_noDate.AddYears(500) ? default : date;
}
