namespace TimeManager;

/// <summary>
/// The one rule for the dates in the player's records. Any clock may have been wrong when it wrote them, and then nothing may stand still,
/// be paid twice or end early. A service says in its <c>KeepDates</c> of which kind its dates are. That is asked whenever a record is taken
/// up, and when the clock is set back while the game runs.
/// <list type="bullet">
/// <item>What was (last paid, begun) never lies ahead: <see cref="Was"/>, and <see cref="AtMost"/> for a whole day.</item>
/// <item>What the player waits for lies at most its whole length ahead: <see cref="Ends"/>.</item>
/// <item>What he has for some days stays as it is: <see cref="LastingTime"/>.</item>
/// <item>A season that is over is kept aside, and goes on if the date is back in it: <c>SeasonServiceBase</c>.</item>
/// </list>
/// A clock that goes on too far is like a player who was away, and gives what that brings.
/// </summary>
/// <param name="back">By how much the clock has just been set back, as far as somebody saw it.</param>
public sealed class StoredDates(TimeSpan back)
{
    readonly DateTime _now = TimeService.CurrentTime;

    /// <summary>The record has other dates now.</summary>
    public bool HaveChanged { get; private set; }

    public DateTime Was(DateTime date) => AtMost(date, _now);

    /// <summary>What has been waited stays so: a clock that is set back takes the end with it.</summary>
    /// <param name="whole">How long it takes from its beginning.</param>
    public DateTime Ends(DateTime end, TimeSpan whole) => AtMost(end, Earlier(end > _now + back ? end - back : end, _now + whole));

    public DateTime AtMost(DateTime date, DateTime latest)
    {
        HaveChanged |= date > latest;
        return Earlier(date, latest);
    }

    static DateTime Earlier(DateTime one, DateTime other) => one < other ? one : other;
}
