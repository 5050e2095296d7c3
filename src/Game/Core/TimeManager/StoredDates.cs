namespace TimeManager;

/// <summary>
/// Corrects stored dates that a wrong clock may have written, so that no feature stops for good, pays twice or ends early. Each service does so
/// in <c>KeepDates</c>, which is called whenever its record is loaded or replaced, or the clock is set back. There are four kinds of dates:
/// <list type="bullet">
/// <item>A past date (last paid, begun) never lies in the future: <see cref="NotInFuture"/>, or <see cref="AtMost"/> for a day without a time.</item>
/// <item>The end of a wait is at most the full wait ahead: <see cref="EndOfWait"/>.</item>
/// <item>The period for which the player has something stays as it is: <see cref="LastingTime"/>.</item>
/// <item>The last season is kept as a copy, and continues if the date turns out to be within it: <c>SeasonServiceBase</c>.</item>
/// </list>
/// A clock that is ahead has the same effect as a player who was away.
/// </summary>
/// <param name="back">Time by which the clock was set back just now; zero if unknown.</param>
public sealed class StoredDates(TimeSpan back)
{
    readonly DateTime _now = TimeService.CurrentTime;

    public bool HaveChanged { get; private set; }

    public DateTime NotInFuture(DateTime date) => AtMost(date, _now);

    /// <summary>If the clock is set back, the end moves with it, so that the time already waited still counts.</summary>
    /// <param name="whole">Length of the full wait.</param>
    public DateTime EndOfWait(DateTime end, TimeSpan whole) => AtMost(end, Earlier(end > _now + back ? end - back : end, _now + whole));

    public DateTime AtMost(DateTime date, DateTime latest)
    {
        HaveChanged |= date > latest;
        return Earlier(date, latest);
    }

    static DateTime Earlier(DateTime one, DateTime other) => one < other ? one : other;
}
