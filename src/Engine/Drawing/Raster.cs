using Microsoft.Xna.Framework;

namespace Engine;

/// <summary>The pixels of a sprite at one size: first wanted, then drawn by a worker, then on a sheet.</summary>
sealed class Raster(Sprite sprite, int width, int height)
{
    public readonly Sprite Sprite = sprite;
    public readonly int Width = width, Height = height, Generation = Rasteriser.Generation;

    /// <summary>The part of the picture that holds more than nothing; only this is stored.</summary>
    public Rectangle Drawn;

    /// <summary>That part with a rim of one pixel, until it is on its sheet.</summary>
    public uint[]? Pixels;

    public Sheet? Sheet;
    public Point Place;   // of the upper left pixel of Drawn on the sheet
    public bool IsReady;

    /// <summary>Since when it has been asked for in every frame.</summary>
    public int FirstFrame, LastFrame;

    int _claims;

    public bool IsOrdered => _claims > 0;

    /// <summary>True for the first who wants to draw it.</summary>
    public bool TryClaim() => Interlocked.Exchange(ref _claims, 1) == 0;

    public void Forget() => (Sheet, IsReady, _claims) = (null, false, 0);

    /// <summary>The place on the sheet of a point of the picture.</summary>
    public System.Numerics.Vector2 Texture(float x, float y) => Sheet!.Texture(Place, x - Drawn.X, y - Drawn.Y);
}

/// <summary>The rasters of one sprite. A size that is asked for longer than an animation would is drawn exactly.</summary>
sealed class RasterSet(Sprite sprite)
{
    const int Patience = 8, MostSizes = 8, LargestSide = 1024;   // in frames, rasters, pixels

    readonly List<Raster> _rasters = [];
    int _generation = -1, _lastFrame = int.MinValue;

    /// <summary>Whether it was drawn a moment ago.</summary>
    public bool IsInView => _lastFrame >= Rasteriser.Frame - 60;

    /// <summary>The raster for the size at which the sprite is usually shown.</summary>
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

    /// <summary>The best there is for a picture of so many pixels; null if there is nothing yet.</summary>
    public Raster? Find(float width, float height, bool isStill)
    {
        var usual = Usual;
        int frame = _lastFrame = Rasteriser.Frame;
        if (sprite.Kind == SpriteKind.Land) return Ask(usual, frame) ? usual : null;
        if (!isStill)
        {
            float step = Rasteriser.Step(MathF.Max(width / usual.Width, height / usual.Height));
            (width, height) = (usual.Width * step, usual.Height * step);
        }
        int wholeWidth = Whole(width), wholeHeight = Whole(height);
        Raster? wanted = null, best = null;
        foreach (var raster in _rasters)
        {
            if (raster.Width == wholeWidth && raster.Height == wholeHeight) wanted = raster;
            if (raster.IsReady && (best == null || Distance(raster, width) < Distance(best, width))) best = raster;
        }
        if (wanted == null && MathF.Max(width, height) <= LargestSide)
        {
            for (int i = _rasters.Count - 1; i > 0 && _rasters.Count >= MostSizes; i--)
                if (!_rasters[i].IsOrdered) _rasters.RemoveAt(i);
            if (_rasters.Count < MostSizes) _rasters.Add(wanted = new Raster(sprite, wholeWidth, wholeHeight));
        }
        if (wanted != null && Ask(wanted, frame, best == null ? 0 : Patience)) return wanted;
        if (wanted == null && best == null) Ask(usual, frame);
        return best;
    }

    /// <summary>Has it drawn in its usual size; true when that is done.</summary>
    public bool Prepare() => Ask(Usual, Rasteriser.Frame);

    static bool Ask(Raster raster, int frame, int patience = 0)
    {
        if (raster.IsReady || raster.IsOrdered) return raster.IsReady;
        if (raster.LastFrame < frame - 1) raster.FirstFrame = frame;
        raster.LastFrame = frame;
        if (frame - raster.FirstFrame < patience) return false;
        if (raster.TryClaim()) Rasteriser.Order(raster);
        return false;
    }

    static float Distance(Raster raster, float width) => MathF.Abs(MathF.Log2(raster.Width / width));

    static int Whole(float length) => Math.Max(1, (int)MathF.Round(length));
}
