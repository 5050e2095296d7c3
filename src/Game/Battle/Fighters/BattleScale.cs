namespace Battle;

/// <summary>How large the battle is shown: reaches and speeds are in world units, and figures must meet where those say.</summary>
public static class BattleScale
{
    /// <summary>Canvas units for one unit of the world.</summary>
    public const float Zoom = 140;
    /// <summary>World units for one unit of the drawings, so that these appear on the canvas as large as they are drawn.</summary>
    public const float Unit = 1 / Zoom;
    /// <summary>The same for what the engine scales by itself.</summary>
    public const float Figure = Unit / SpriteView.Unit;
    /// <summary>The highest jumps stay in the picture, and the better half of them is high enough for a slam.</summary>
    public const float Gravity = -24;
}

/// <summary>What lies over what. The land is behind all, its dusk over it, its grass in front of the fighters.</summary>
public static class DrawOrder
{
    public const int Land = -10, Dusk = -9, Behind = -8, Fighters = 0, Effects = 5, Grass = 10, Numbers = 20;
    /// <summary>Within the layer of the fighters: the hero is never hidden by its enemies, and no bar by anybody.</summary>
    public const int Hero = 10, Bars = 20;
    /// <summary>Within the layer of the effects: what a hero's weapon leaves in the air, over the stars of those that it hits.</summary>
    public const int Trails = 1;
}
