namespace TimeManager;

/// <summary>
/// Period for which the player has something, such as a club membership or a season. If the clock shows a date before the beginning, the clock was or
/// is wrong. The period is then measured by the days on which the player opens the game. So is a period bought while the clock is behind
/// (<see cref="TrackingService.IsClockBehind"/>).
/// </summary>
/// <param name="EndByVisits">End by the calendar of <see cref="TrackingService.VisitDay"/>. Unknown for old purchases.</param>
public readonly record struct LastingTime(DateTime Begin, long Seconds, DateTime EndByVisits)
{
    static readonly DateTime s_noDate = new(9000, 1, 1, 0, 0, 0, DateTimeKind.Utc);

    /// <param name="begin">Beginning of the period, which must be today.</param>
    public LastingTime(DateTime begin, long seconds) : this(begin, seconds, ByVisits(begin).AddSeconds(seconds))
    {
    }

    /// <summary>Beginning of a period that is bought now; far in the future while the clock is behind.</summary>
    public static DateTime PaidFrom => PlayerService.TrackingService.IsClockBehind ? s_noDate : TimeService.CurrentTime;

    public DateTime End => Begin.AddSeconds(Seconds);

    public bool HasBegun => Begin <= TimeService.CurrentTime;

    /// <summary>Negative after the end.</summary>
    public TimeSpan TimeLeft => HasBegun ? End - TimeService.CurrentTime
        : EndByVisits == default ? TimeSpan.FromSeconds(Seconds) : EndByVisits - ByVisits(TimeService.CurrentTime);

    public TimeSpan Passed => TimeSpan.FromSeconds(Seconds) - TimeLeft;

    /// <summary>Adds bought seconds to the period, or begins a new one if it is over.</summary>
    public LastingTime Longer(long more)
    {
        var (from, visits) = (PaidFrom, ByVisits(TimeService.CurrentTime));
        double left = Math.Max((EndByVisits - visits).TotalSeconds, TimeLeft.TotalSeconds);
        // A clock that is ahead may have ended the period, and counted a visit day too many.
        if (End <= TimeService.CurrentTime) left = Math.Min(left + TimeConstant.SECONDS_OF_ONE_DAY, Seconds);
        visits = visits.AddSeconds(Math.Max(0, left) + more);
        return End > from ? new(Begin, Seconds + more, visits) : new(from, more, visits);
    }

    /// <param name="least">Fewest seconds that a stored period may have.</param>
    public LastingTime Mend(long least = 0) =>
        new(Mend(Begin), Math.Clamp(Seconds, least, TimeConstant.SECONDS_OF_ONE_CENTURY), Mend(EndByVisits));

    /// <summary>Removes a date that is so late that adding to it could fail.</summary>
    public static DateTime Mend(DateTime date) => date > s_noDate.AddYears(500) ? default : date;

    static DateTime ByVisits(DateTime today) => PlayerService.TrackingService.VisitDay + today.TimeOfDay;
}
