namespace SleepMode;

public sealed class SleepModeConfigData
{
    /// <summary>Seconds without a touch after which the game goes to sleep.</summary>
    public int TimeSleep { get; init; }
}
