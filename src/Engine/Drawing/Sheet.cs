using Microsoft.Xna.Framework;
using Microsoft.Xna.Framework.Graphics;
using Pixel = Microsoft.Xna.Framework.Color;
using Vector2 = System.Numerics.Vector2;
using Vertex = Microsoft.Xna.Framework.Graphics.VertexPositionColorTexture;

namespace Engine;

/// <summary>A texture with many pictures, each put at the highest place that has room for it.</summary>
sealed class Sheet : IDisposable
{
    readonly List<(int X, int Width, int Top)> _pile = [];   // how far down the sheet is filled, from left to right
    readonly List<Piece> _pieces = [];

    public Sheet(GraphicsDevice device, int width, int height)
    {
        Image = new RenderTarget2D(device, width, height, false, SurfaceFormat.Color, DepthFormat.None, 0, RenderTargetUsage.PreserveContents);
        _pile.Add((0, width, 0));
    }

    public RenderTarget2D Image { get; }

    /// <summary>Texture coordinates of a white pixel, for plain colours; null on a sheet for one picture.</summary>
    public Vector2? White { get; private set; }

    public int LastFrame = Rasteriser.Frame;

    public int Pixels => Image.Width * Image.Height;

    /// <summary>Number of pixels of the pictures seen after this frame.</summary>
    public int SeenSince(int frame)
    {
        int pixels = 0;
        foreach (var piece in _pieces)
            if (piece.LastFrame > frame) pixels += piece.Area.Width * piece.Area.Height;
        return pixels;
    }

    public void AddWhite()
    {
        uint[] pixels = new uint[16];
        Array.Fill(pixels, uint.MaxValue);
        var white = new Piece { Drawn = new Rectangle(0, 0, 2, 2), Pixels = pixels };
        TryAdd([white]);
        White = white.Texture(1, 1);
    }

    /// <summary>Texture coordinates of a place on the sheet, moved by x and y pixels.</summary>
    public Vector2 Texture(Point place, float x, float y) => new((place.X + x) / Image.Width, (place.Y + y) / Image.Height);

    /// <summary>Adds either all pieces or none.</summary>
    public bool TryAdd(Piece[] together)
    {
        var before = _pile.ToArray();
        foreach (var piece in together)
        {
            if (TryPile(piece.Drawn.Width, piece.Drawn.Height, out piece.Place)) continue;
            _pile.Clear();
            _pile.AddRange(before);
            return false;
        }
        foreach (var piece in together)
        {
            Image.SetData(0, piece.Area, piece.Pixels, 0, piece.Area.Width * piece.Area.Height);
            (piece.Sheet, piece.Pixels) = (this, null);
            _pieces.Add(piece);
        }
        LastFrame = Rasteriser.Frame;   // the new pictures will soon be seen
        return true;
    }

    /// <summary>Moves the pictures seen after this frame to another sheet, as far as it has room.</summary>
    public void MoveSeenSince(int frame, Sheet next, Batch copier)
    {
        copier.Use(this, isSharp: true);
        _pieces.RemoveAll(piece => piece.LastFrame > frame && next.TryTake(piece, copier));
        LastFrame = _pieces.Max(piece => piece.LastFrame);
    }

    bool TryTake(Piece piece, Batch copier)
    {
        if (!TryPile(piece.Drawn.Width, piece.Drawn.Height, out var place)) return false;
        var (old, from) = (piece.Sheet!, piece.Area);
        (piece.Sheet, piece.Place) = (this, place);
        _pieces.Add(piece);
        var to = piece.Area;
        copier.Add([Corner(0, 0), Corner(1, 0), Corner(1, 1), Corner(0, 1)]);
        return true;

        Vertex Corner(int x, int y)
        {
            var source = old.Texture(from.Location, x * from.Width, y * from.Height);
            return new(new(to.X + x * to.Width, to.Y + y * to.Height, 0), Pixel.White, new(source.X, source.Y));
        }
    }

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

    /// <summary>The pictures are drawn again when they are next needed.</summary>
    public void Dispose()
    {
        foreach (var piece in _pieces) piece.Forget();
        Image.Dispose();
    }
}

/// <summary>All sheets of a painter. Pictures shown together are gathered on one sheet, which saves draw calls.</summary>
sealed class Sheets
{
    const int Most = 8;          // full-sized sheets that may usually be kept
    const int MostForNow = 12;   // full-sized sheets that may be kept while a view is opening
    // Seconds between two regular calls of Gather.
    const int Often = 10;

    readonly List<Sheet> _screen = [], _moving = [], _single = [];   // each sheet of _single holds one large picture
    readonly List<Sheet>[] _kinds;
    readonly GraphicsDevice _device;
    int _generation = -1, _addedAt, _gatheredAt;

    public Sheets(GraphicsDevice device) => (_device, _kinds) = (device, [_screen, _moving, _single]);

    // Width and height in pixels of a sheet for many pictures.
    static int Side => Rasteriser.PixelsPerUnit > 0.7f ? 2048 : 1024;

    /// <summary>The newest sheet for letters and for pictures of the interface.</summary>
    public Sheet Main => _screen.Count > 0 ? _screen[0] : New(_screen);

    /// <summary>Puts finished pictures on sheets, for some milliseconds at most, so that the frame is not late.</summary>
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
    }

    public void Add(Piece letter)
    {
        if (!TryAdd(_screen, [letter]))
            throw new ArtException($"A letter of {letter.Drawn.Width} x {letter.Drawn.Height} pixels is too large for a sheet of {Side}");
    }

    void Add(Raster[] together)
    {
        _addedAt = Rasteriser.Frame;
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
        if (TryAdd(seen[0].Sprite.Kind == SpriteKind.Moving ? _moving : _screen, seen)) return;
        foreach (var raster in seen) Add([raster]);   // together, these pictures don't fit on one sheet
    }

    bool TryAdd(List<Sheet> sheets, Piece[] together)
    {
        foreach (var sheet in sheets)
            if (sheet.TryAdd(together)) return true;
        return New(sheets).TryAdd(together);
    }

    /// <summary>Gathers scattered pictures, and frees surplus sheets. Call this between two frames.</summary>
    public void Tidy(Batch copier)
    {
        // Gathering takes time, and frames are slow already while pictures arrive.
        bool isQuiet = Rasteriser.Frame - _addedAt > Rasteriser.Second;
        if (isQuiet && Rasteriser.Frame - _gatheredAt >= Often * Rasteriser.Second)
        {
            _gatheredAt = Rasteriser.Frame;
            Gather(Often, copier);
        }
        // If every sheet has a visible picture, none can be freed until these pictures are gathered.
        if (ForgetUnseen(Most) || !isQuiet && ForgetUnseen(MostForNow)) return;
        Gather(1, copier);
        ForgetUnseen(Most);
    }

    // Views that open and close scatter the visible pictures over the sheets, which takes up to twenty times as many draw calls. So the pictures seen
    // in the last seconds are moved to a new sheet.
    void Gather(int seconds, Batch copier)
    {
        int since = Rasteriser.Frame - seconds * Rasteriser.Second;
        foreach (var sheets in new[] { _screen, _moving })
        {
            double room = 0.7 * Side * Side;   // the rest is lost in gaps between the pictures
            Sheet[] used = [.. sheets.Where(sheet => sheet.SeenSince(since) > 0).OrderBy(sheet => sheet.SeenSince(since))
                .TakeWhile(sheet => (room -= sheet.SeenSince(since)) > 0)];
            if (used.Length < 2) continue;
            var next = New(sheets);
            _device.SetRenderTarget(next.Image);
            copier.Begin();
            (copier.Left, copier.Top, copier.Right, copier.Bottom) = (0, 0, Side, Side);
            foreach (var sheet in used) sheet.MoveSeenSince(since, next, copier);
            copier.End(isCopy: true);
            _device.SetRenderTarget(null);
        }
    }

    // Frees the sheets seen longest ago. Returns false if more than `most` are in use.
    bool ForgetUnseen(int most)
    {
        long pixels = 0;
        foreach (var sheets in _kinds)
            foreach (var sheet in sheets) pixels += sheet.Pixels;
        while (pixels > (long)most * Side * Side)
        {
            var oldest = _kinds.SelectMany(sheets => sheets).MinBy(sheet => sheet.LastFrame)!;
            if (oldest.LastFrame > Rasteriser.Frame - Rasteriser.Second) return false;
            pixels -= oldest.Pixels;
            oldest.Dispose();
            foreach (var sheets in _kinds) sheets.Remove(oldest);
        }
        return true;
    }

    Sheet New(List<Sheet> sheets)
    {
        var sheet = new Sheet(_device, Side, Side);
        sheet.AddWhite();
        sheets.Insert(0, sheet);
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
}
