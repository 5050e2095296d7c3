using System.Numerics;

namespace Engine;

/// <summary>A picture. Its size is known at once; its pixels are drawn when a painter needs them.</summary>
public sealed class Sprite
{
    readonly bool isWhite;
    Sprite? white;

    internal Sprite(string name, Svg svg, bool isWhite = false)
    {
        (Name, Svg, this.isWhite) = (name, svg, isWhite);
        Size = svg.Size;
        Slice = svg.Slice;
    }

    public string Name { get; }

    /// <summary>In units.</summary>
    public Vector2 Size { get; }

    /// <summary>The borders that keep their size when the picture is drawn sliced.</summary>
    public Insets Slice { get; }

    /// <summary>The same shape, all white.</summary>
    public Sprite White => isWhite ? this : white ??= new Sprite(Name, Svg, true);

    internal Svg Svg { get; }

    public override string ToString() => Name;
}
