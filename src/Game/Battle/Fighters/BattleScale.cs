namespace Battle;

/// <summary>Scale of the drawn battle. Ranges and speeds are in world units, and the figures have to meet at those ranges.</summary>
public static class BattleScale
{
    /// <summary>Canvas units for one unit of the world.</summary>
    public const float Zoom = 140;
    /// <summary>World units for one unit of the drawings, so that these appear on the canvas as large as they are drawn.</summary>
    public const float Unit = 1 / Zoom;
    /// <summary>Size for sprites and figures, which the engine already scales by <see cref="SpriteView.Unit"/>.</summary>
    public const float Figure = Unit / SpriteView.Unit;
    /// <summary>Gravity at which the highest jumps stay in the picture, and the higher half of them is high enough for a slam.</summary>
    public const float Gravity = -24;
}

/// <summary>Layers of the battle. The land is behind everything, its dusk over it, its grass in front of the fighters.</summary>
public static class DrawOrder
{
    public const int Land = -10, Dusk = -9, Behind = -8, Fighters = 0, Effects = 5, Grass = 10, Numbers = 20;
    /// <summary>Order within the layer of the fighters: enemies never hide the hero, and nobody hides a health bar.</summary>
    public const int Hero = 10, Bars = 20;
    /// <summary>Order within the layer of the effects: the trail of a hero's weapon is drawn over the stars of its hits.</summary>
    public const int Trails = 1;
}
