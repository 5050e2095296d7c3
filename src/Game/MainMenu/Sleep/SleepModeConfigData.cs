namespace SleepMode;

public sealed class SleepModeConfigData
{
    /// <summary>Seconds without a touch after which the sleep mode begins.</summary>
    public int TimeSleep { get; init; }
}
