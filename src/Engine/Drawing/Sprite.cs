using System.Numerics;

namespace Engine;

/// <summary>A picture. Its size is known at once; its pixels are drawn when a painter needs them.</summary>
public sealed class Sprite
{
    readonly Func<Svg> _load;
    Svg? _svg;
    int _edition = -1;
    Sprite? _white, _fine, _beside;

    internal Sprite(string name, Func<Svg> load, SpriteKind kind = SpriteKind.Screen, float scale = 1, bool isWhite = false)
    {
        (Name, _load, Kind, Scale, IsWhite) = (name, load, kind, scale, isWhite);
        Rasters = new RasterSet(this);
    }

    public string Name { get; }

    /// <summary>Size in units.</summary>
    public Vector2 Size => Svg.Size;

    /// <summary>The borders that keep their size when the picture is drawn sliced.</summary>
    public Insets Slice => Svg.Slice;

    /// <summary>The same shape, all white.</summary>
    public Sprite White => IsWhite ? this : _white ??= new Sprite(Name, () => Svg, Kind, Scale, true);

    /// <summary>An icon with finer lines, for sizes above 200 units.</summary>
    public Sprite Fine => _fine ??= new Sprite(Name, () => Svg.Fine(), Kind, Scale);

    /// <summary>The picture that continues this one to both sides: the same, but without what is drawn only once, such as the moon.</summary>
    public Sprite Beside => Svg.IsRepeatable ? this : _beside ??= new Sprite(Name, () => Svg.Beside(), Kind, Scale);

    /// <summary>Starts drawing the sprite ahead of time, so that it can be shown at once.</summary>
    public void Prepare()
    {
        if (Rasteriser.IsNeeded) Rasters.Prepare();
    }

    /// <summary>The drawing. It is read again after another call of <see cref="Art.Open"/>.</summary>
    internal Svg Svg
    {
        get
        {
            if (_edition != Art.Edition) (_svg, _edition) = (_load(), Art.Edition);
            return _svg!;
        }
    }

    internal SpriteKind Kind { get; }
    internal bool IsWhite { get; }
    internal RasterSet Rasters { get; }

    /// <summary>This sprite and those always seen with it. They are drawn together and lie on one sheet.</summary>
    internal Sprite[] Company { get => field ??= [this]; private set; }

    internal static void Unite(Sprite[] company)
    {
        foreach (var sprite in company) sprite.Company = company;
    }

    /// <summary>Scale at which the sprite is usually shown.</summary>
    internal float Scale { get; }

    public override string ToString() => Name;
}

enum SpriteKind
{
    Screen,   // stands still at one size: drawn for just that size and put on whole pixels
    Moving,   // parts of figures and effects, which turn and stretch all the time
    Land      // a wide tile with neighbours on both sides
}
