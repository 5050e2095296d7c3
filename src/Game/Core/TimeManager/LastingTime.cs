namespace TimeManager;

/// <summary>
/// Period for which the player has something, such as a club membership or a season. It ends after a number of seconds. If the clock shows a date
/// before the beginning, the clock was or is wrong. The period is then measured by the days on which the player opens the game, so a wrong clock
/// changes nothing that is stored. A purchase made while the clock is behind (<see cref="TrackingService.IsClockBehind"/>) is measured in the same
/// way: its beginning is far in the future.
/// </summary>
/// <param name="EndByVisits">End by a calendar that advances only on days on which the player opens the game. Unknown for old purchases.</param>
public readonly record struct LastingTime(DateTime Begin, long Seconds, DateTime EndByVisits)
{
    static readonly DateTime s_noDate = new(9000, 1, 1, 0, 0, 0, DateTimeKind.Utc);

    /// <param name="begin">Beginning of the period, at any time of today.</param>
    public LastingTime(DateTime begin, long seconds) : this(begin, seconds, ByVisits(begin).AddSeconds(seconds))
    {
    }

    /// <summary>Beginning of a period that the player buys now; a date far in the future while the clock is behind.</summary>
    public static DateTime PaidFrom => PlayerService.TrackingService.IsClockBehind ? s_noDate : TimeService.CurrentTime;

    public DateTime End => Begin.AddSeconds(Seconds);

    public bool HasBegun => Begin <= TimeService.CurrentTime;

    /// <summary>Time that is left; negative after the end.</summary>
    public TimeSpan TimeLeft => HasBegun ? End - TimeService.CurrentTime
        : EndByVisits == default ? TimeSpan.FromSeconds(Seconds) : EndByVisits - ByVisits(TimeService.CurrentTime);

    public TimeSpan Passed => TimeSpan.FromSeconds(Seconds) - TimeLeft;

    /// <summary>Returns the period with the bought seconds added. If it is over, a new period begins.</summary>
    public LastingTime Longer(long more)
    {
        var (from, visits) = (PaidFrom, ByVisits(TimeService.CurrentTime));
        double left = Math.Max((EndByVisits - visits).TotalSeconds, TimeLeft.TotalSeconds);
        // The period may have ended only because the clock is ahead. Then a visit day too many was counted, which is given back here.
        if (End <= TimeService.CurrentTime) left = Math.Min(left + TimeConstant.SECONDS_OF_ONE_DAY, Seconds);
        visits = visits.AddSeconds(Math.Max(0, left) + more);
        return End > from ? new(Begin, Seconds + more, visits) : new(from, more, visits);
    }

    /// <param name="least">Fewest seconds that a stored period may have.</param>
    public LastingTime Mend(long least = 0) =>
        new(Mend(Begin), Math.Clamp(Seconds, least, TimeConstant.SECONDS_OF_ONE_CENTURY), Mend(EndByVisits));

    /// <summary>Removes a date that is so late that adding to it could fail. The game never writes such dates.</summary>
    public static DateTime Mend(DateTime date) => date > s_noDate.AddYears(500) ? default : date;

    static DateTime ByVisits(DateTime today) => PlayerService.TrackingService.VisitDay + today.TimeOfDay;
}
