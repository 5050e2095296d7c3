using Microsoft.Xna.Framework;
using Microsoft.Xna.Framework.Graphics;
using Vector2 = System.Numerics.Vector2;

namespace Engine;

/// <summary>A texture that holds many pictures. They are piled up from its upper edge, each where the pile is lowest.</summary>
sealed class Sheet : IDisposable
{
    readonly List<(int X, int Width, int Top)> _pile = [];   // from left to right, without gaps

    public Sheet(GraphicsDevice device, int width, int height)
    {
        Image = new Texture2D(device, width, height, false, SurfaceFormat.Color);
        _pile.Add((0, width, 0));
    }

    public Texture2D Image { get; }

    /// <summary>A spot amid white pixels, for plain colours; null on a sheet for one picture.</summary>
    public Vector2? White { get; private set; }

    public int LastFrame;

    public void AddWhite()
    {
        uint[] white = new uint[16];
        Array.Fill(white, uint.MaxValue);
        TryAdd(2, 2, white, out var place);
        White = Texture(place, 1, 1);
    }

    /// <summary>Texture coordinates of a point so many pixels from a place.</summary>
    public Vector2 Texture(Point place, float x, float y) => new((place.X + x) / Image.Width, (place.Y + y) / Image.Height);

    /// <summary>Takes a picture with a rim of one pixel.</summary>
    public bool TryAdd(int width, int height, uint[] pixels, out Point place)
    {
        (width, height) = (width + 2, height + 2);
        if (!TryPile(width, height, out place)) return false;
        Image.SetData(0, new Rectangle(place.X, place.Y, width, height), pixels, 0, width * height);
        place += new Point(1, 1);
        return true;
    }

    bool TryPile(int width, int height, out Point place)
    {
        var (best, bestTop) = (-1, Image.Height - height + 1);
        for (int i = 0; i < _pile.Count && _pile[i].X + width <= Image.Width; i++)
        {
            int top = 0;
            for (int j = i; j < _pile.Count && _pile[j].X < _pile[i].X + width; j++) top = Math.Max(top, _pile[j].Top);
            if (top < bestTop) (best, bestTop) = (i, top);
        }
        place = default;
        if (best < 0) return false;
        place = new Point(_pile[best].X, bestTop);
        int end = place.X + width;
        while (best < _pile.Count && _pile[best].X + _pile[best].Width <= end) _pile.RemoveAt(best);
        if (best < _pile.Count) _pile[best] = (end, _pile[best].X + _pile[best].Width - end, _pile[best].Top);
        _pile.Insert(best, (place.X, width, bestTop + height));
        return true;
    }

    public void Dispose() => Image.Dispose();
}

/// <summary>All sheets of a painter. Pictures that are shown together lie together, which saves draw calls.</summary>
sealed class Sheets(GraphicsDevice device) : IDisposable
{
    const int ForgetAfter = 1200;   // frames in which a large picture was not shown
    readonly List<Sheet> _screen = [], _moving = [];
    readonly List<Raster> _large = [];   // each on a sheet of its own
    int _generation = -1;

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
        while ((isFresh || Environment.TickCount64 - start < 3) && Rasteriser.TryTake(out var raster))
        {
            if (raster.Generation == _generation) Add(raster);
        }
        if (Rasteriser.Frame % 60 == 0) ForgetLarge();
    }

    public (Sheet Sheet, Point Place) Add(int width, int height, uint[] pixels, bool isMoving = false)
    {
        var sheets = isMoving ? _moving : _screen;
        foreach (var sheet in sheets)
            if (sheet.TryAdd(width, height, pixels, out var place)) return (sheet, place);
        var fresh = New(sheets);
        return fresh.TryAdd(width, height, pixels, out var spot) ? (fresh, spot)
            : throw new ArtException($"A picture of {width} x {height} pixels is too large for a sheet of {fresh.Image.Width}");
    }

    void Add(Raster raster)
    {
        raster.IsReady = true;
        if (raster.Drawn.IsEmpty) return;
        if (raster.Sprite.Kind == SpriteKind.Land || Math.Max(raster.Drawn.Width, raster.Drawn.Height) > Side / 2)
        {
            raster.Sheet = new Sheet(device, raster.Drawn.Width + 2, raster.Drawn.Height + 2) { LastFrame = Rasteriser.Frame };
            raster.Sheet.TryAdd(raster.Drawn.Width, raster.Drawn.Height, raster.Pixels!, out raster.Place);
            _large.Add(raster);
        }
        else
        {
            bool isMoving = raster.Sprite.Kind == SpriteKind.Moving;
            (raster.Sheet, raster.Place) = Add(raster.Drawn.Width, raster.Drawn.Height, raster.Pixels!, isMoving);
        }
        raster.Pixels = null;
    }

    void ForgetLarge()
    {
        for (int i = _large.Count - 1; i >= 0; i--)
        {
            if (_large[i].Sheet!.LastFrame > Rasteriser.Frame - ForgetAfter) continue;
            _large[i].Sheet!.Dispose();
            _large[i].Forget();
            _large.RemoveAt(i);
        }
    }

    Sheet New(List<Sheet> sheets)
    {
        var sheet = new Sheet(device, Side, Side);
        sheet.AddWhite();
        sheets.Add(sheet);
        return sheet;
    }

    void Clear()
    {
        foreach (var sheet in _screen.Concat(_moving).Concat(_large.Select(raster => raster.Sheet!))) sheet.Dispose();
        _screen.Clear();
        _moving.Clear();
        _large.Clear();
    }

    public void Dispose() => Clear();
}
