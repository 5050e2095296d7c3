namespace TimeManager;

/// <summary>
/// The one rule for the dates in the player's records. The clock may have been wrong when it wrote them, and then nothing may stop for good,
/// be paid twice or end early. A service says in its <c>KeepDates</c> of which kind its dates are. It is called whenever a record is loaded or
/// replaced, and when the clock is set back while the game runs.
/// <list type="bullet">
/// <item>A past date (last paid, begun) never lies in the future: <see cref="NotInFuture"/>, and <see cref="AtMost"/> for a whole day.</item>
/// <item>The end of a wait is at most the full wait ahead: <see cref="EndOfWait"/>.</item>
/// <item>Something that the player has for some days stays as it is: <see cref="LastingTime"/>.</item>
/// <item>A season that is over is kept aside, and continues if the date is back in it: <c>SeasonServiceBase</c>.</item>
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
