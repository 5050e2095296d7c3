using System.Numerics;

namespace Engine;

/// <summary>A picture. Its size is known at once; its pixels are drawn when a painter needs them.</summary>
public sealed class Sprite
{
    Sprite? white;

    internal Sprite(string name, Svg svg, SpriteKind kind = SpriteKind.Screen, float scale = 1, bool isWhite = false)
    {
        (Name, Svg, Kind, Scale, IsWhite) = (name, svg, kind, scale, isWhite);
        Rasters = new RasterSet(this);
    }

    public string Name { get; }

    /// <summary>In units.</summary>
    public Vector2 Size => Svg.Size;

    /// <summary>The borders that keep their size when the picture is drawn sliced.</summary>
    public Insets Slice => Svg.Slice;

    /// <summary>The same shape, all white.</summary>
    public Sprite White => IsWhite ? this : white ??= new Sprite(Name, Svg, Kind, Scale, true);

    internal Svg Svg { get; private set; }
    internal SpriteKind Kind { get; }
    internal bool IsWhite { get; }
    internal RasterSet Rasters { get; }

    /// <summary>How large it is usually shown.</summary>
    internal float Scale { get; }

    /// <summary>Shows another drawing from now on, wherever the sprite is in use.</summary>
    internal void Become(Svg svg)
    {
        Svg = svg;
        white?.Become(svg);
    }

    public override string ToString() => Name;
}

internal enum SpriteKind
{
    Screen,   // stands still at one size: drawn for just that size and put on whole pixels
    Moving,   // parts of figures and effects, which turn and stretch all the time
    Land      // a wide tile with neighbours on both sides
}
