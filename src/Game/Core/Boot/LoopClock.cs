namespace Boot;

/// <summary>A clock that goes with the loop, for play without a window: a day passes as fast as its frames are worked off.</summary>
public sealed class LoopClock(DateTimeOffset start) : TimeProvider
{
    /// <summary>By how much somebody has set the clock.</summary>
    public TimeSpan Shift { get; set; }

    public override DateTimeOffset GetUtcNow() => start + Shift + TimeSpan.FromSeconds(Loop.RealTime);
    public override long GetTimestamp() => (long)(Loop.RealTime * TimestampFrequency);
    public override long TimestampFrequency => TimeSpan.TicksPerSecond;
}
