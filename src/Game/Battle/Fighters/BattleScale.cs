namespace Battle;

/// <summary>Scale at which the battle is drawn. Ranges and speeds are in world units.</summary>
public static class BattleScale
{
    /// <summary>Canvas units for each world unit.</summary>
    public const float Zoom = 140;
    /// <summary>World units for each unit of a drawing, which then appears as large as in its file.</summary>
    public const float Unit = 1 / Zoom;
    /// <summary>Size at which sprites and figures, which the engine already scales, appear as large as in their files.</summary>
    public const float Figure = Unit / SpriteView.Unit;
    /// <summary>Gravity at which almost a third of the hero's jumps are high enough for a slam.</summary>
    public const float Gravity = -24;
}

/// <summary>Layers of the battle, from back to front. Dusk darkens only the land.</summary>
public static class DrawOrder
{
    public const int Land = -10, Dusk = -9, Behind = -8, Fighters = 0, Effects = 5, Grass = 10, Numbers = 20;
    /// <summary>Order within the layer of the fighters: enemies never cover the hero, and no fighter covers a health bar.</summary>
    public const int Hero = 10, Bars = 20;
    /// <summary>Order within the layer of the effects: the trail of a hero's weapon covers the stars of its hits.</summary>
    public const int Trails = 1;
}
