namespace Ads;

/// <summary>Static data of the advertisements: the member "ads" of curves.json.</summary>
public sealed class AdsConfigData
{
    public DoubleSpeed X2 { get; init; } = new(1, 0);

    public FlyingGift Movable { get; init; } = new(1, 1, 0, 0, 0);
    public HeroForFilms FirstBonus { get; init; } = new(1, 0);

    /// <param name="Duration">Seconds that one advertisement pays for.</param>
    public sealed record DoubleSpeed(float TimeScale, float Duration);

    /// <param name="Cooldown">Seconds from one gift to the next.</param>
    /// <param name="Leg">Seconds from one side of the sky to the other.</param>
    /// <param name="GoldIdleSeconds">Seconds that the company would need to collect the gold.</param>
    public sealed record FlyingGift(float Cooldown, float Leg, int PerDay, int Gem, float GoldIdleSeconds);

    /// <param name="Ads">Number of advertisements to watch before the hero comes along.</param>
    public sealed record HeroForFilms(int Ads, int Hero);
}
