using Microsoft.Xna.Framework;
using Microsoft.Xna.Framework.Graphics;
using Vector2 = System.Numerics.Vector2;

namespace Engine;

/// <summary>A texture that holds many pictures. They are piled up from its upper edge, each where the pile is lowest.</summary>
sealed class Sheet : IDisposable
{
    readonly List<(int X, int Width, int Top)> _pile = [];   // from left to right, without gaps
    readonly List<Raster> _rasters = [];

    public Sheet(GraphicsDevice device, int width, int height)
    {
        Image = new Texture2D(device, width, height, false, SurfaceFormat.Color);
        _pile.Add((0, width, 0));
    }

    public Texture2D Image { get; }

    /// <summary>A spot amid white pixels, for plain colours; null on a sheet for one picture.</summary>
    public Vector2? White { get; private set; }

    public int LastFrame = Rasteriser.Frame;

    public int Pixels => Image.Width * Image.Height;
    public bool IsGone { get; private set; }

    public void AddWhite()
    {
        uint[] white = new uint[16];
        Array.Fill(white, uint.MaxValue);
        TryAdd(2, 2, white, out var place);
        White = Texture(place, 1, 1);
    }

    /// <summary>Texture coordinates of a point so many pixels from a place.</summary>
    public Vector2 Texture(Point place, float x, float y) => new((place.X + x) / Image.Width, (place.Y + y) / Image.Height);

    /// <summary>Takes all of them or none.</summary>
    public bool TryAdd(Raster[] together)
    {
        var before = _pile.ToArray();
        foreach (var raster in together)
        {
            if (TryPile(raster.Drawn.Width, raster.Drawn.Height, out raster.Place)) continue;
            _pile.Clear();
            _pile.AddRange(before);
            return false;
        }
        foreach (var raster in together)
        {
            Fill(raster.Place, raster.Drawn.Width, raster.Drawn.Height, raster.Pixels!);
            (raster.Sheet, raster.Pixels) = (this, null);
            _rasters.Add(raster);
        }
        return true;
    }

    /// <summary>Takes a picture with a rim of one pixel.</summary>
    public bool TryAdd(int width, int height, uint[] pixels, out Point place)
    {
        if (!TryPile(width, height, out place)) return false;
        Fill(place, width, height, pixels);
        return true;
    }

    void Fill(Point place, int width, int height, uint[] pixels) =>
        Image.SetData(0, new Rectangle(place.X - 1, place.Y - 1, width + 2, height + 2), pixels, 0, (width + 2) * (height + 2));

    bool TryPile(int width, int height, out Point place)
    {
        (width, height) = (width + 2, height + 2);
        var (best, bestTop) = (-1, Image.Height - height + 1);
        for (int i = 0; i < _pile.Count && _pile[i].X + width <= Image.Width; i++)
        {
            int top = 0;
            for (int j = i; j < _pile.Count && _pile[j].X < _pile[i].X + width; j++) top = Math.Max(top, _pile[j].Top);
            if (top < bestTop) (best, bestTop) = (i, top);
        }
        place = default;
        if (best < 0) return false;
        int left = _pile[best].X, end = left + width;
        place = new Point(left + 1, bestTop + 1);
        while (best < _pile.Count && _pile[best].X + _pile[best].Width <= end) _pile.RemoveAt(best);
        if (best < _pile.Count) _pile[best] = (end, _pile[best].X + _pile[best].Width - end, _pile[best].Top);
        _pile.Insert(best, (left, width, bestTop + height));
        return true;
    }

    /// <summary>Its pictures are drawn again when they are next needed.</summary>
    public void Dispose()
    {
        IsGone = true;
        foreach (var raster in _rasters) raster.Forget();
        Image.Dispose();
    }
}

/// <summary>All sheets of a painter. Pictures that are shown together lie together, which saves draw calls.</summary>
sealed class Sheets : IDisposable
{
    const int Most = 8;   // usual ones, or as much in others

    readonly List<Sheet> _screen = [], _moving = [], _single = [];   // the last for one large picture each
    readonly List<Sheet>[] _kinds;
    readonly GraphicsDevice _device;
    int _generation = -1;

    public Sheets(GraphicsDevice device) => (_device, _kinds) = (device, [_screen, _moving, _single]);

    // Pixels of a sheet in width and height. What is larger than half of it has a sheet of its own.
    static int Side => Rasteriser.PixelsPerUnit > 0.7f ? 2048 : 1024;

    /// <summary>The sheet with the pictures of the screens and the letters.</summary>
    public Sheet Main => _screen.Count > 0 ? _screen[0] : New(_screen);

    /// <summary>Puts what the workers have drawn on sheets; stops after a while so that the frame is not late.</summary>
    public void Update()
    {
        bool isFresh = _generation != Rasteriser.Generation;
        if (isFresh) Clear();
        _generation = Rasteriser.Generation;
        long start = Environment.TickCount64;
        while ((isFresh || Environment.TickCount64 - start < 3) && Rasteriser.TryTake(out var together))
        {
            if (together[0].Generation == _generation) Add(together);
        }
        if (Rasteriser.Frame % 60 == 0) ForgetUnseen();
    }

    /// <summary>Takes a letter.</summary>
    public (Sheet Sheet, Point Place) Add(int width, int height, uint[] pixels)
    {
        foreach (var sheet in _screen)
            if (sheet.TryAdd(width, height, pixels, out var place)) return (sheet, place);
        var fresh = New(_screen);
        return fresh.TryAdd(width, height, pixels, out var spot) ? (fresh, spot)
            : throw new ArtException($"A letter of {width} x {height} pixels is too large for a sheet of {fresh.Image.Width}");
    }

    void Add(Raster[] together)
    {
        foreach (var raster in together) raster.IsReady = true;
        Raster[] seen = [.. together.Where(raster => !raster.Drawn.IsEmpty)];
        if (seen is []) return;
        if (seen is [var only] && (only.Sprite.Kind == SpriteKind.Land || Math.Max(only.Drawn.Width, only.Drawn.Height) > Side / 2))
        {
            var single = new Sheet(_device, only.Drawn.Width + 2, only.Drawn.Height + 2);
            single.TryAdd(seen);
            _single.Add(single);
            return;
        }
        var sheets = seen[0].Sprite.Kind == SpriteKind.Moving ? _moving : _screen;
        foreach (var sheet in sheets)
            if (sheet.TryAdd(seen)) return;
        if (New(sheets).TryAdd(seen)) return;
        foreach (var raster in seen) Add([raster]);   // a giant, too large for one sheet
    }

    // What was seen long ago goes first, so that memory does not grow with all that a player visits.
    void ForgetUnseen()
    {
        long pixels = 0;
        foreach (var sheets in _kinds)
            foreach (var sheet in sheets) pixels += sheet.Pixels;
        while (pixels > (long)Most * Side * Side)
        {
            var oldest = _kinds.SelectMany(sheets => sheets).MinBy(sheet => sheet.LastFrame)!;
            if (oldest.LastFrame > Rasteriser.Frame - 60) return;
            pixels -= oldest.Pixels;
            oldest.Dispose();
            foreach (var sheets in _kinds) sheets.Remove(oldest);
        }
    }

    Sheet New(List<Sheet> sheets)
    {
        var sheet = new Sheet(_device, Side, Side);
        sheet.AddWhite();
        sheets.Add(sheet);
        return sheet;
    }

    void Clear()
    {
        foreach (var sheets in _kinds)
        {
            foreach (var sheet in sheets) sheet.Dispose();
            sheets.Clear();
        }
    }

    public void Dispose() => Clear();
}
