namespace TimeManager;

/// <summary>
/// Corrects the dates in the player's records, since the clock may have been wrong when they were written. Even then, no feature may stop for
/// good, pay twice or end early. Each service corrects its dates in its method <c>KeepDates</c>, which is called whenever a record is loaded or
/// replaced, and when the clock is set back during the game. There are four kinds of dates:
/// <list type="bullet">
/// <item>A past date (last paid, begun) never lies in the future: <see cref="NotInFuture"/>, or <see cref="AtMost"/> for a day without a time.</item>
/// <item>The end of a wait is at most the full wait ahead: <see cref="EndOfWait"/>.</item>
/// <item>The period for which the player has something stays as it is: <see cref="LastingTime"/>.</item>
/// <item>The last season is kept as a copy, and continues if the date turns out to be within it: <c>SeasonServiceBase</c>.</item>
/// </list>
/// A clock that is ahead has the same effect as a player who was away, with the same rewards.
/// </summary>
/// <param name="back">Time by which the clock was set back just now; zero if that is not known.</param>
public sealed class StoredDates(TimeSpan back)
{
    readonly DateTime _now = TimeService.CurrentTime;

    /// <summary>Whether a date of the record was changed.</summary>
    public bool HaveChanged { get; private set; }

    public DateTime NotInFuture(DateTime date) => AtMost(date, _now);

    /// <summary>Corrects the end of a wait. If the clock is set back, the end moves with it, so that the time already waited still counts.</summary>
    /// <param name="whole">Length of the full wait.</param>
    public DateTime EndOfWait(DateTime end, TimeSpan whole) => AtMost(end, Earlier(end > _now + back ? end - back : end, _now + whole));

    public DateTime AtMost(DateTime date, DateTime latest)
    {
        HaveChanged |= date > latest;
        return Earlier(date, latest);
    }

    static DateTime Earlier(DateTime one, DateTime other) => one < other ? one : other;
}
