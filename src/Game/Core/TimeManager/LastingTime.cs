namespace TimeManager;

/// <summary>
/// What the player has for some days, such as a card or a season, is over when those have passed since he got it. As long as the clock tells an
/// earlier date than that, it was wrong or is, and the days on which he comes count instead. A wrong clock changes nothing that is stored, and what
/// he pays for while it tells an earlier day than it once did has no date.
/// </summary>
/// <param name="EndByVisits">By a calendar of his own, which turns over only on the days on which he comes. Not known of what older games have sold.</param>
public readonly record struct LastingTime(DateTime Begin, long Seconds, DateTime EndByVisits)
{
    static readonly DateTime s_noDate = new(9000, 1, 1, 0, 0, 0, DateTimeKind.Utc);

    /// <param name="begin">Some time of today.</param>
    public LastingTime(DateTime begin, long seconds) : this(begin, seconds, ByVisits(begin).AddSeconds(seconds))
    {
    }

    /// <summary>From when on the clock counts for what he pays for now.</summary>
    public static DateTime PaidFrom => PlayerService.TrackingService.IsClockBehind ? s_noDate : TimeService.CurrentTime;

    public DateTime End => Begin.AddSeconds(Seconds);

    public bool HasBegun => Begin <= TimeService.CurrentTime;

    /// <summary>Negative once it is over.</summary>
    public TimeSpan Left => HasBegun ? End - TimeService.CurrentTime
        : EndByVisits == default ? TimeSpan.FromSeconds(Seconds) : EndByVisits - ByVisits(TimeService.CurrentTime);

    public TimeSpan Passed => TimeSpan.FromSeconds(Seconds) - Left;

    /// <summary>With some seconds more that were paid for, or begun anew.</summary>
    public LastingTime Longer(long more)
    {
        var (from, visits) = (PaidFrom, ByVisits(TimeService.CurrentTime));
        double left = Math.Max((EndByVisits - visits).TotalSeconds, Left.TotalSeconds);
        // Maybe only a clock that is ahead has ended it, and begun a day too many.
        if (End <= TimeService.CurrentTime) left = Math.Min(left + TimeConstant.SECONDS_OF_ONE_DAY, Seconds);
        visits = visits.AddSeconds(Math.Max(0, left) + more);
        return End > from ? new(Begin, Seconds + more, visits) : new(from, more, visits);
    }

    /// <param name="least">The fewest seconds that a record may hold.</param>
    public LastingTime Mend(long least = 0) =>
        new(Mend(Begin), Math.Clamp(Seconds, least, TimeConstant.SECONDS_OF_ONE_CENTURY), Mend(EndByVisits));

    /// <summary>Nothing can be added to the last years there are, and no game has written them.</summary>
    public static DateTime Mend(DateTime date) => date > s_noDate.AddYears(500) ? default : date;

    static DateTime ByVisits(DateTime today) => PlayerService.TrackingService.VisitDay + today.TimeOfDay;
}
