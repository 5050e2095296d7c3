namespace Player;

/// <summary>The player's heroes.</summary>
public sealed partial class HeroService
{
    /// <summary>The first hero, whom everybody has.</summary>
    private const int FirstHero = 101;

    public int GetHeroUsing() => FirstHero;
}
