using Microsoft.Xna.Framework;

namespace Engine;

/// <summary>A picture or a letter on a sheet.</summary>
class Piece
{
    /// <summary>The stored part of the picture, without its empty edges.</summary>
    public Rectangle Drawn;

    /// <summary>Pixels of <see cref="Drawn"/> with a rim of one pixel; null once they are on the sheet.</summary>
    public uint[]? Pixels;

    public Sheet? Sheet;
    public Point Place;   // of the upper left pixel of Drawn on the sheet

    /// <summary>Frame in which the piece was last drawn or asked for.</summary>
    public int LastFrame;

    /// <summary>Place of <see cref="Drawn"/> with its rim on the sheet.</summary>
    public Rectangle Area => new(Place.X - 1, Place.Y - 1, Drawn.Width + 2, Drawn.Height + 2);

    /// <summary>Marks the piece as in use.</summary>
    public void Keep()
    {
        LastFrame = Rasteriser.Frame;
        if (Sheet != null) Sheet.LastFrame = Rasteriser.Frame;
    }

    /// <summary>Causes the piece to be drawn again when it is next needed.</summary>
    public virtual void Forget() => Sheet = null;

    /// <summary>Texture coordinates of a point of the picture.</summary>
    public System.Numerics.Vector2 Texture(float x, float y) => Sheet!.Texture(Place, x - Drawn.X, y - Drawn.Y);
}

/// <summary>The pixels of a sprite at one size. A worker thread draws them when they are first needed.</summary>
sealed class Raster(Sprite sprite, int width, int height) : Piece
{
    public readonly Sprite Sprite = sprite;
    public readonly int Width = width, Height = height, Generation = Rasteriser.Generation;

    public bool IsReady;

    /// <summary>Frame since which the raster has been asked for without a break.</summary>
    public int FirstFrame;

    int _claims;

    public bool IsOrdered => _claims > 0;

    /// <summary>Returns true only for the first caller, which must then order the raster.</summary>
    public bool TryClaim() => Interlocked.Exchange(ref _claims, 1) == 0;

    public override void Forget() => (Sheet, IsReady, _claims) = (null, false, 0);
}

/// <summary>
/// The rasters of one sprite. While another size can be shown, a missing one is ordered only after some frames, so that an animation does not order
/// each of its sizes.
/// </summary>
sealed class RasterSet(Sprite sprite)
{
    const int Patience = 8;         // frames before another size is ordered
    const int MostSizes = 8;
    const int LargestSide = 1024;   // pixels
    const int FadeIn = 6;           // frames
    const float Close = 0.06f;   // Prepare accepts rasters up to 4 % larger or smaller, since 2 ^ 0.06 is 1.04

    readonly List<Raster> _rasters = [];
    int _generation = -1, _lastGap = int.MinValue / 2;

    /// <summary>The raster in the sprite's usual size.</summary>
    public Raster Usual
    {
        get
        {
            if (_generation != Rasteriser.Generation)
            {
                _generation = Rasteriser.Generation;
                _rasters.Clear();
                var size = sprite.Size * sprite.Scale * Rasteriser.PixelsPerUnit;
                _rasters.Add(new Raster(sprite, Whole(size.X), Whole(size.Y)));
            }
            return _rasters[0];
        }
    }

    /// <summary>A sprite fades in after it was missing on the screen.</summary>
    public float Opacity => Math.Min(1, (float)(Rasteriser.Frame - _lastGap) / FadeIn);

    /// <summary>Returns the best finished raster for this size in pixels, if there is any.</summary>
    public Raster? Find(float width, float height, bool isStill)
    {
        var wanted = Fitting(width, height, isStill);
        if (wanted.IsReady) return wanted;
        var best = Nearest(width, mustBeReady: true);
        Ask(wanted, best == null ? 0 : Patience);
        if (best == null) _lastGap = Rasteriser.Frame;
        return best;
    }

    /// <summary>Orders a raster for this size in pixels. Returns true once it is ready.</summary>
    public bool Prepare(float width, float height, bool isStill)
    {
        var wanted = Fitting(width, height, isStill);
        if (wanted.IsReady)
        {
            wanted.Keep();
            return true;
        }
        foreach (var raster in _rasters)
            if (raster.IsOrdered && Distance(raster, wanted.Width) < Close) return Ask(raster);
        return Ask(wanted);
    }

    /// <summary>Orders the <see cref="Usual"/> raster. Returns true once it is ready.</summary>
    public bool Prepare() => Ask(Usual);

    Raster Fitting(float width, float height, bool isStill)
    {
        var usual = Usual;
        if (sprite.Kind == SpriteKind.Land) return usual;
        return isStill ? OfSize(width, height) : OfStep(Rasteriser.Step(MathF.Max(width / usual.Width, height / usual.Height)));
    }

    Raster OfStep(float step) => OfSize(Usual.Width * step, Usual.Height * step);

    Raster OfSize(float width, float height)
    {
        if (MathF.Max(width, height) > LargestSide) return Usual;
        int wholeWidth = Whole(width), wholeHeight = Whole(height);
        foreach (var raster in _rasters)
            if (raster.Width == wholeWidth && raster.Height == wholeHeight) return raster;
        if (_rasters.Count >= MostSizes && !TryMakeRoom()) return Nearest(width, mustBeReady: false)!;
        var fresh = new Raster(sprite, wholeWidth, wholeHeight);
        _rasters.Add(fresh);
        return fresh;
    }

    /// <summary>
    /// Removes the size that was asked for longest ago. The usual size stays, and so do all sizes that are wanted now. Otherwise they would push
    /// each other out in every frame.
    /// </summary>
    bool TryMakeRoom()
    {
        Raster? oldest = null;
        foreach (var raster in _rasters)
            if (raster != _rasters[0] && raster.LastFrame < Rasteriser.Frame - 1 && (oldest == null || Age(raster) > Age(oldest))) oldest = raster;
        return oldest != null && _rasters.Remove(oldest);

        // A size that was never ordered, since an animation only passed it, goes first.
        static int Age(Raster raster) => raster.IsOrdered ? Rasteriser.Frame - raster.LastFrame : int.MaxValue;
    }

    Raster? Nearest(float width, bool mustBeReady)
    {
        Raster? best = null;
        foreach (var raster in _rasters)
            if ((raster.IsReady || !mustBeReady) && (best == null || Distance(raster, width) < Distance(best, width))) best = raster;
        return best;
    }

    bool Ask(Raster raster, int patience = 0)
    {
        int frame = Rasteriser.Frame;
        if (raster.LastFrame < frame - 1) raster.FirstFrame = frame;
        raster.LastFrame = frame;
        if (!raster.IsReady && !raster.IsOrdered && frame - raster.FirstFrame >= patience) Order(raster);
        return raster.IsReady;
    }

    void Order(Raster raster)
    {
        float step = Rasteriser.Step((float)raster.Width / Usual.Width);
        var all = sprite.Company.Length == 1 ? [raster] : sprite.Company.Select(each => each.Rasters.OfStep(step));
        if (all.Where(each => each.TryClaim()).ToArray() is [_, ..] claimed) Rasteriser.Order(claimed);
    }

    static float Distance(Raster raster, float width) => MathF.Abs(MathF.Log2(raster.Width / width));

    static int Whole(float length) => Math.Max(1, (int)MathF.Round(length));
}
