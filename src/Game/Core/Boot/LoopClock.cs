namespace Boot;

/// <summary>Clock that advances with each frame. Without a window, a day passes as fast as its frames are computed.</summary>
public sealed class LoopClock(DateTimeOffset start) : TimeProvider
{
    /// <summary>Time by which the clock was set forward, or back if negative.</summary>
    public TimeSpan Shift { get; set; }

    public override DateTimeOffset GetUtcNow() => start + Shift + TimeSpan.FromSeconds(Loop.RealTime);
    public override long GetTimestamp() => (long)(Loop.RealTime * TimestampFrequency);
    public override long TimestampFrequency => TimeSpan.TicksPerSecond;
}
