namespace Ads;

/// <summary>Static data of the advertisements: the member "ads" of curves.json.</summary>
public sealed class AdsConfigData
{
    public DoubleSpeed X2 { get; init; } = new(1, 0);

    public FlyingGift Movable { get; init; } = new(1, 1, 0, 0, 0);
    public HeroForFilms FirstBonus { get; init; } = new(1, 0);

    /// <param name="Duration">Seconds that one advertisement brings.</param>
    public sealed record DoubleSpeed(float TimeScale, float Duration);

    /// <param name="Cooldown">Seconds from one flying gift to the next.</param>
    /// <param name="Leg">Seconds of flight from one side of the sky to the other.</param>
    /// <param name="GoldIdleSeconds">Seconds of idle rewards that bring as much gold as the gift.</param>
    public sealed record FlyingGift(float Cooldown, float Leg, int PerDay, int Gem, float GoldIdleSeconds);

    /// <param name="Ads">Number of advertisements before the hero joins.</param>
    public sealed record HeroForFilms(int Ads, int Hero);
}
