using Boot;

namespace TimeManager;

/// <summary>
/// Keeps the end of something right that takes its time, also while the game is closed. A clock that is set back takes the end with it. One
/// that jumps on does not: the computer may have slept.
/// </summary>
public sealed class StoredEnd
{
    /// <summary>Less is only a clock that is put right little by little.</summary>
    static readonly TimeSpan s_leastJump = TimeSpan.FromSeconds(1);

    DateTime _end, _lastTime;
    long _lastTimestamp;

    /// <summary>To be asked every second.</summary>
    /// <param name="end">As the record has it.</param>
    /// <param name="whole">It takes no longer than from its beginning, however far the clock went back while the game was closed.</param>
    /// <returns>What the record should have.</returns>
    public DateTime Follow(DateTime end, TimeSpan whole)
    {
        var now = TimeService.CurrentTime;
        var back = _lastTime + Host.Clock.GetElapsedTime(_lastTimestamp) - now;
        // Another end has seen nothing of the time before.
        if (end == _end && back >= s_leastJump) end -= back;
        (_lastTime, _lastTimestamp) = (now, Host.Clock.GetTimestamp());
        return _end = end < now + whole ? end : now + whole;
    }
}
