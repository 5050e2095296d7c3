namespace Ads;

/// <summary>The member "ads" of the economy.</summary>
public sealed class AdsConfigData
{
    public DoubleSpeed X2 { get; init; } = new(1, 0);

    /// <param name="Duration">Seconds that one advertisement pays for.</param>
    public sealed record DoubleSpeed(float TimeScale, float Duration);
}
