namespace TimeManager;

/// <summary>
/// Time for which the player has something, such as a card or a season. It ends after a number of seconds. If the clock shows a date before the
/// beginning, it was or is wrong, and the days on which the player comes count instead. A wrong clock changes nothing that is stored. What the
/// player pays for while the clock shows an earlier day than it once did gets no date.
/// </summary>
/// <param name="EndByVisits">End by a calendar that advances only on days on which the player comes. Unknown for sales of older versions.</param>
public readonly record struct LastingTime(DateTime Begin, long Seconds, DateTime EndByVisits)
{
    static readonly DateTime s_noDate = new(9000, 1, 1, 0, 0, 0, DateTimeKind.Utc);

    /// <param name="begin">Some time of today.</param>
    public LastingTime(DateTime begin, long seconds) : this(begin, seconds, ByVisits(begin).AddSeconds(seconds))
    {
    }

    /// <summary>Beginning of what the player pays for now; a date far in the future while the clock is behind.</summary>
    public static DateTime PaidFrom => PlayerService.TrackingService.IsClockBehind ? s_noDate : TimeService.CurrentTime;

    public DateTime End => Begin.AddSeconds(Seconds);

    public bool HasBegun => Begin <= TimeService.CurrentTime;

    /// <summary>Time that is left; negative after the end.</summary>
    public TimeSpan TimeLeft => HasBegun ? End - TimeService.CurrentTime
        : EndByVisits == default ? TimeSpan.FromSeconds(Seconds) : EndByVisits - ByVisits(TimeService.CurrentTime);

    public TimeSpan Passed => TimeSpan.FromSeconds(Seconds) - TimeLeft;

    /// <summary>Adds seconds that were paid for. If the time is over, it begins again.</summary>
    public LastingTime Longer(long more)
    {
        var (from, visits) = (PaidFrom, ByVisits(TimeService.CurrentTime));
        double left = Math.Max((EndByVisits - visits).TotalSeconds, TimeLeft.TotalSeconds);
        // Perhaps the time has ended only because the clock is ahead, which has also counted one visit day too many.
        if (End <= TimeService.CurrentTime) left = Math.Min(left + TimeConstant.SECONDS_OF_ONE_DAY, Seconds);
        visits = visits.AddSeconds(Math.Max(0, left) + more);
        return End > from ? new(Begin, Seconds + more, visits) : new(from, more, visits);
    }

    /// <param name="least">The fewest seconds that a record may hold.</param>
    public LastingTime Mend(long least = 0) =>
        new(Mend(Begin), Math.Clamp(Seconds, least, TimeConstant.SECONDS_OF_ONE_CENTURY), Mend(EndByVisits));

    /// <summary>Removes a date that is too late to add anything to it. The game never writes such dates.</summary>
    public static DateTime Mend(DateTime date) => date > s_noDate.AddYears(500) ? default : date;

    static DateTime ByVisits(DateTime today) => PlayerService.TrackingService.VisitDay + today.TimeOfDay;
}
