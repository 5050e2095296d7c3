using System.Numerics;
using Microsoft.Xna.Framework.Graphics;
using Pixel = Microsoft.Xna.Framework.Color;
using Vertex = Microsoft.Xna.Framework.Graphics.VertexPositionColorTexture;

namespace Engine;

/// <summary>
/// Draws in the order of the calls. Measures are in units with y up; the matrix `place` converts the caller's units to those of the view.
/// Pictures that stand still are put on whole pixels, so that they are sharp.
/// </summary>
public sealed partial class Painter
{
    const double LongestWait = 1, ShortWait = 0.4;
    const int LongestStop = 30_000, ShortStop = 3000;   // milliseconds for which Await stops the game at most

    static readonly Color s_ink = Color.Parse("#1E1433");
    static readonly TextStyle s_first = new(28, Weight.Medium, s_ink, Outline: 1);

    readonly GraphicsDevice _device;
    readonly Batch _batch;
    readonly Sheets _sheets;
    readonly GlyphCache _glyphs;
    Matrix3x2 _view;
    bool _isClipped, _isRehearsal, _isComplete, _hasGaps;

    public Painter(GraphicsDevice device)
    {
        _device = device;
        _batch = new Batch(device);
        _sheets = new Sheets(device);
        _glyphs = new GlyphCache(_sheets);
        DrawFirst();
    }

    // Lets the graphics driver compile its code for each kind of shape before the first frame, since that is slow.
    void DrawFirst()
    {
        var text = new TextLayout();
        text.Set("A", s_first);
        Begin();
        DrawQuad(Matrix3x2.Identity, new Rect(0, 0, 1, 1), s_ink, s_ink, s_ink, s_ink);
        DrawText(text, Matrix3x2.Identity, Vector2.One);
        _batch.Use(_sheets.Main, isSharp: true);
        DrawQuad(Matrix3x2.Identity, new Rect(0, 0, 1, 1), s_ink, s_ink, s_ink, s_ink);
        End();
    }

    /// <summary>The window's painter; null without a window.</summary>
    public static Painter? OfWindow { get; set; }

    /// <summary>Whether the game stops until its pictures are drawn, so that screenshots are the same on all machines.</summary>
    public bool WaitsForPictures { get; init; }

    /// <summary>Draw calls in the last frame.</summary>
    public int DrawCalls { get; private set; }

    /// <summary>Quads in the last frame.</summary>
    public int Quads { get; private set; }

    /// <summary>Waits for all pictures of a widget, so that it appears without gaps, but usually no longer than a second.</summary>
    public static Task Ready(Widget widget)
    {
        if (OfWindow is not { } painter || painter.WaitsForPictures && painter.Await(widget)) return Task.CompletedTask;
        double latest = Loop.RealTime + LongestWait;
        return Wait.Until(() => painter.IsReady(widget) || Loop.RealTime > latest, widget.Lifetime);
    }

    /// <summary>Waits until no picture is missing in the last frame, but only for a moment.</summary>
    public static Task Settled(CancellationToken cancel)
    {
        if (OfWindow is not { WaitsForPictures: false } painter) return Task.CompletedTask;
        double latest = Loop.RealTime + ShortWait;
        return Wait.Until(() => !painter._hasGaps || Loop.RealTime > latest, cancel);
    }

    /// <summary>Whether all pictures of the widget are drawn. Orders missing ones, so ask again until this is true.</summary>
    public bool IsReady(Widget widget)
    {
        bool isShown = widget.IsShown;
        widget.LayoutNow();
        Start();
        (_isRehearsal, _isComplete, widget.IsShown) = (true, true, true);
        try { widget.DrawTree(this, 1); }
        finally { (_isRehearsal, widget.IsShown) = (false, isShown); }
        return _isComplete;
    }

    /// <summary>Stops the game until a widget is ready. Returns false if that takes too long.</summary>
    public bool Await(Widget widget)
    {
        for (long end = Environment.TickCount64 + (WaitsForPictures ? LongestStop : ShortStop);
            !IsReady(widget) || Rasteriser.IsBusy; Thread.Sleep(1))
            if (Environment.TickCount64 > end) return false;
        return true;
    }

    public void Begin()
    {
        _hasGaps = false;
        if (Rasteriser.Frame % Rasteriser.Second == 0) _sheets.Tidy(_batch);
        Begin(s_ink);
    }

    void Begin(Color behind)
    {
        Rasteriser.Frame++;
        _batch.Begin();
        _device.Clear(behind.Premultiplied);
        Start();
    }

    void Start()
    {
        _sheets.Update();
        _glyphs.Update();
        float scale = Rasteriser.PixelsPerUnit;
        View(new Matrix3x2(scale, 0, 0, -scale, 0, _device.Viewport.Height));
        Clip = null;
    }

    public void End()
    {
        _batch.End();
        (DrawCalls, Quads) = (_batch.Calls, _batch.Quads);
    }

    /// <summary>Sets the matrix from units, y up, to pixels, y down. The clip stays where it is on the screen.</summary>
    public void View(in Matrix3x2 unitsToPixels) => _view = unitsToPixels;

    /// <summary>The rectangle outside which nothing is drawn, in units of the view; null for the whole window.</summary>
    public Rect? Clip
    {
        get
        {
            if (!_isClipped) return null;
            Matrix3x2.Invert(_view, out var back);
            var low = Vector2.Transform(new(_batch.Left, _batch.Bottom), back);
            var high = Vector2.Transform(new(_batch.Right, _batch.Top), back);
            return Rect.Between(low.X, low.Y, high.X, high.Y);
        }
        set
        {
            (_batch.Left, _batch.Top, _batch.Right, _batch.Bottom) = (0, 0, _device.Viewport.Width, _device.Viewport.Height);
            _isClipped = value != null;
            if (value is not { } clip) return;
            var low = Vector2.Transform(new(clip.Left, clip.Bottom), _view);
            var high = Vector2.Transform(new(clip.Right, clip.Top), _view);
            (_batch.Left, _batch.Right) = (MathF.Max(_batch.Left, MathF.Round(low.X)), MathF.Min(_batch.Right, MathF.Round(high.X)));
            (_batch.Top, _batch.Bottom) = (MathF.Max(_batch.Top, MathF.Round(high.Y)), MathF.Min(_batch.Bottom, MathF.Round(low.Y)));
        }
    }

    public void Draw(Sprite sprite, in Matrix3x2 place, in Rect rect, Color tint) => DrawWhole(sprite, place, rect, tint, 0, 1);

    /// <summary>Draws a part of a figure at the resolution of the whole figure, even while an animation stretches the part.</summary>
    /// <param name="detail">Pixels per unit of the drawing, from <see cref="PixelsOf"/>.</param>
    public void DrawLimb(Sprite sprite, in Matrix3x2 place, in Rect rect, Color tint, float detail)
    {
        var (spot, size) = (new Spot(place * _view, rect), sprite.Size * detail);
        if (tint.A == 0 || spot.IsEmpty || Find(sprite, size.X, size.Y, isStill: false, ref tint) is not { } raster) return;
        _batch.Use(raster);
        DrawPiece(raster, spot, tint.Premultiplied, new Stretch(0, raster.Width, 0, spot.Width), new Stretch(0, raster.Height, 0, spot.Height));
    }

    /// <summary>Returns the number of pixels per unit of the caller.</summary>
    public float PixelsOf(in Matrix3x2 place) => MathF.Sqrt(MathF.Abs((place * _view).GetDeterminant()));

    public void Draw(Sprite sprite, Vector2 middle, float width, Color tint)
    {
        var size = new Vector2(width, width * sprite.Size.Y / sprite.Size.X);
        Draw(sprite, Matrix3x2.Identity, new Rect(middle.X - size.X / 2, middle.Y - size.Y / 2, size.X, size.Y), tint);
    }

    /// <summary>Draws a picture whose borders keep their size, while the rest is stretched.</summary>
    public void DrawSliced(Sprite sprite, in Matrix3x2 place, in Rect rect, Color tint) => DrawSliced(sprite, place, rect, tint, 0, 1);

    /// <summary>Draws the part between two fractions of the width, for bars.</summary>
    public void DrawPart(Sprite sprite, in Matrix3x2 place, in Rect rect, Color tint, float fromX, float toX)
    {
        if (sprite.Slice == default) DrawWhole(sprite, place, rect, tint, fromX, toX);
        else DrawSliced(sprite, place, rect, tint, fromX, toX);
    }

    /// <summary>Draws one of several pictures side by side, on whole pixels, so that no gap is seen.</summary>
    public void DrawTile(Sprite sprite, in Matrix3x2 place, in Rect rect, Color tint) =>
        DrawWhole(sprite, place, rect, tint, 0, 1, isTile: true);

    /// <summary>Draws the part between two fractions of the width, with a tint that changes from left to right.</summary>
    public void DrawShaded(Sprite sprite, in Matrix3x2 place, in Rect rect, float fromX, float toX, Color left, Color right)
    {
        var spot = new Spot(place * _view, rect);
        var seen = Color.White;
        if (Prepare(sprite, ref seen, ref spot) is not { } raster) return;
        float from = fromX * spot.Width, to = toX * spot.Width, opacity = seen.A / 255f;
        var across = new Stretch(0, raster.Width, 0, spot.Width).WithinTarget(from, to);
        Pixel low = left.Fade(opacity).Premultiplied, high = right.Fade(opacity).Premultiplied;
        DrawPiece(raster, spot, low, across, new Stretch(0, raster.Height, 0, spot.Height), high);
    }

    void DrawWhole(Sprite sprite, in Matrix3x2 place, in Rect rect, Color tint, float fromX, float toX, bool isTile = false)
    {
        var spot = new Spot(place * _view, rect);
        if (Prepare(sprite, ref tint, ref spot, isTile) is not { } raster) return;
        var across = new Stretch(0, raster.Width, 0, spot.Width).WithinTarget(fromX * spot.Width, toX * spot.Width);
        DrawPiece(raster, spot, tint.Premultiplied, across, new Stretch(0, raster.Height, 0, spot.Height));
    }

    void DrawSliced(Sprite sprite, in Matrix3x2 place, in Rect rect, Color tint, float fromX, float toX)
    {
        var spot = new Spot(place * _view, rect);
        if (tint.A == 0 || spot.IsEmpty) return;
        var (size, slice) = (sprite.Size, sprite.Slice);
        // Size in pixels if the picture were not stretched.
        float width = size.X * spot.Width / rect.Width, height = size.Y * spot.Height / rect.Height;
        if (Find(sprite, width, height, spot.IsUpright, ref tint) is not { } raster) return;
        if (spot.IsUpright) spot.SnapEdges();
        _batch.Use(raster);
        float from = fromX * spot.Width, to = toX * spot.Width;
        var color = tint.Premultiplied;
        for (int row = 0; row < 3; row++)
        {
            var down = Third(row, raster.Height, size.Y, height, slice.Top, slice.Bottom, spot.Height);
            for (int column = 0; column < 3; column++)
            {
                var across = Third(column, raster.Width, size.X, width, slice.Left, slice.Right, spot.Width);
                DrawPiece(raster, spot, color, across.WithinTarget(from, to), down);
            }
        }
    }

    // Returns the first border, the middle or the last border of a sliced picture in one direction. `length` is the picture's size on the screen
    // before it is stretched to `target`.
    static Stretch Third(int index, int pixels, float units, float length, float first, float last, float target)
    {
        (first, last) = (MathF.Round(first * pixels / units), MathF.Round(last * pixels / units));
        float scale = MathF.Abs(length - pixels) < 0.51f ? 1 : length / pixels;
        scale = MathF.Min(scale, target / MathF.Max(first + last, 0.001f));
        return index switch
        {
            0 => new Stretch(0, first, 0, first * scale),
            1 => new Stretch(first, pixels - last, first * scale, target - last * scale),
            _ => new Stretch(pixels - last, pixels, target - last * scale, target)
        };
    }

    /// <summary>Draws a share of the picture as a sector, clockwise from the top.</summary>
    public void DrawPie(Sprite sprite, in Matrix3x2 place, in Rect rect, Color tint, float amount)
    {
        var spot = new Spot(place * _view, rect);
        if (amount <= 0 || Prepare(sprite, ref tint, ref spot) is not { } raster) return;
        // Points on the edge of the picture's box, clockwise from the top, each with its share of the whole turn.
        ReadOnlySpan<(float Turn, float X, float Y)> edge =
            [(0, 0.5f, 0), (0.125f, 1, 0), (0.375f, 1, 1), (0.625f, 0, 1), (0.875f, 0, 0), (1, 0.5f, 0)];
        var color = tint.Premultiplied;
        var drawn = raster.Drawn;
        Span<Vertex> sector = stackalloc Vertex[3], shape = stackalloc Vertex[16];
        for (int i = 1; i < edge.Length && edge[i - 1].Turn < amount; i++)
        {
            var (from, to) = (edge[i - 1], edge[i]);
            if (amount < to.Turn)
            {
                var (sin, cos) = MathF.SinCos(amount * MathF.Tau);
                float reach = 0.5f / MathF.Max(MathF.Abs(sin), MathF.Abs(cos));
                (to.X, to.Y) = (0.5f + sin * reach, 0.5f - cos * reach);
            }
            sector[0] = new Vertex(new(raster.Width * 0.5f, raster.Height * 0.5f, 0), color, default);
            sector[1] = new Vertex(new(raster.Width * from.X, raster.Height * from.Y, 0), color, default);
            sector[2] = new Vertex(new(raster.Width * to.X, raster.Height * to.Y, 0), color, default);
            int corners = Batch.Cut(sector, shape, drawn.Left, drawn.Top, drawn.Right, drawn.Bottom);
            foreach (ref var corner in shape[..corners])
            {
                var (x, y) = (corner.Position.X, corner.Position.Y);
                corner = spot.Corner(x * spot.Width / raster.Width, y * spot.Height / raster.Height, color, raster.Texture(x, y));
            }
            _batch.Add(shape[..corners]);
        }
    }

    /// <summary>Draws a rectangle whose corner colours run into each other.</summary>
    public void DrawQuad(in Matrix3x2 place, in Rect rect, Color topLeft, Color topRight, Color bottomLeft, Color bottomRight)
    {
        var spot = new Spot(place * _view, rect);
        if (_isRehearsal || spot.IsEmpty) return;
        if (spot.IsUpright) spot.SnapEdges();
        if (_batch.Sheet?.White == null) _batch.Use(_sheets.Main);
        var white = _batch.Sheet!.White!.Value;
        _batch.Add([
            spot.Corner(0, 0, topLeft.Premultiplied, white),
            spot.Corner(spot.Width, 0, topRight.Premultiplied, white),
            spot.Corner(spot.Width, spot.Height, bottomRight.Premultiplied, white),
            spot.Corner(0, spot.Height, bottomLeft.Premultiplied, white)]);
    }

    public void DrawText(TextLayout text, in Matrix3x2 place, Vector2 topLeft, float alpha = 1)
    {
        var spot = new Spot(place * _view, new Rect(topLeft.X, topLeft.Y - 1, 1, 1));   // a square of one unit, whose size in pixels is the scale
        if (alpha <= 0 || spot.IsEmpty) return;
        if (_isRehearsal && _glyphs.HasDrawnTooMany)
        {
            _isComplete = false;
            return;
        }
        var style = text.Style;
        float drawnScale = text.DrawnScale(spot.Width, spot.IsUpright);
        float pixels = text.Scale * drawnScale, size = style.Size * pixels, outline = style.Outline * pixels, drop = style.Drop * pixels;
        if (outline > 0)
        {
            var color = (style.OutlineColor ?? s_ink).Fade(alpha).Premultiplied;
            foreach (ref readonly var glyph in text.Glyphs) DrawGlyph(glyph, spot, color, drawnScale, size, outline, drop);
        }
        var usual = style.Color.Fade(alpha).Premultiplied;
        foreach (ref readonly var glyph in text.Glyphs)
            DrawGlyph(glyph, spot, glyph.Color is { } own ? own.Fade(alpha).Premultiplied : usual, drawnScale, size, 0, 0);
    }

    void DrawGlyph(in TextLayout.Glyph glyph, in Spot unit, Pixel color, float drawnScale, float size, float outline, float drop)
    {
        bool isExact = unit.IsUpright && unit.Across.X > 0 && drawnScale == unit.Width;
        float x = glyph.X * unit.Width, y = -glyph.Baseline * unit.Height, scale = unit.Width / drawnScale;
        var spot = unit;
        int phase = 0;
        if (isExact)
        {
            // Vertically, the letter is put on a whole pixel; horizontally, on a fraction of one.
            float pen = MathF.Round((unit.Origin.X + x) * GlyphCache.Phases) / GlyphCache.Phases;
            x = MathF.Floor(pen);
            y = MathF.Round(unit.Origin.Y + y);
            phase = (int)((pen - x) * GlyphCache.Phases);
            spot.Origin = Vector2.Zero;
        }
        var letter = _glyphs.Find(glyph.Id, glyph.Weight, phase, size, outline, drop);
        letter.Keep();
        if (letter.Sheet == null || _isRehearsal) return;
        _batch.Use(letter.Sheet);
        var drawn = letter.Drawn;
        DrawRectangle(spot, color, x + drawn.Left * scale, y + drawn.Top * scale, x + drawn.Right * scale, y + drawn.Bottom * scale,
            letter.Texture(drawn.Left, drawn.Top), letter.Texture(drawn.Right, drawn.Bottom));
    }

    // Returns the best raster for a spot. Moves the spot to whole pixels if this keeps the picture sharp or closes a gap.
    Raster? Prepare(Sprite sprite, ref Color tint, ref Spot spot, bool isTile = false)
    {
        if (tint.A == 0 || spot.IsEmpty) return null;
        if (Find(sprite, spot.Width, spot.Height, spot.IsUpright && sprite.Kind == SpriteKind.Screen, ref tint) is not { } raster) return null;
        if (spot.IsUpright && (isTile || sprite.Kind == SpriteKind.Land)) spot.SnapEdges();
        else if (spot.IsUpright && sprite.Kind == SpriteKind.Screen) spot.SnapTo(raster.Width, raster.Height);
        _batch.Use(raster, isSharp: sprite.Kind == SpriteKind.Land && spot.Width == raster.Width && spot.Height == raster.Height);
        return raster;
    }

    // Returns null if the picture is missing or empty. While IsReady only checks and orders pictures, it returns null for all.
    Raster? Find(Sprite sprite, float width, float height, bool isStill, ref Color tint)
    {
        var rasters = sprite.Rasters;
        if (_isRehearsal)
        {
            _isComplete &= rasters.Prepare(width, height, isStill);
            return null;
        }
        var raster = rasters.Find(width, height, isStill);
        float opacity = rasters.Opacity;
        _hasGaps |= opacity < 1;
        tint = tint.Fade(opacity);
        return raster?.Sheet == null ? null : raster;
    }

    // The colour `right` is that of the right edge, if it differs.
    void DrawPiece(Raster raster, in Spot spot, Pixel color, Stretch across, Stretch down, Pixel? right = null)
    {
        var (whole, end) = (across, right ?? color);
        across = across.WithinSource(raster.Drawn.Left, raster.Drawn.Right);
        down = down.WithinSource(raster.Drawn.Top, raster.Drawn.Bottom);
        if (across.To <= across.From || down.To <= down.From) return;
        if (color != end)
        {
            // The picture's empty sides are not drawn, so the rest may begin or end with a mixed colour.
            float width = whole.To - whole.From, low = (across.From - whole.From) / width, high = (across.To - whole.From) / width;
            (color, end) = (Pixel.Lerp(color, end, low), Pixel.Lerp(color, end, high));
        }
        DrawRectangle(spot, color, across.From, down.From, across.To, down.To,
            raster.Texture(across.SourceFrom, down.SourceFrom), raster.Texture(across.SourceTo, down.SourceTo), end);
    }

    void DrawRectangle(
        in Spot spot, Pixel color, float left, float top, float right, float bottom, Vector2 low, Vector2 high, Pixel? end = null) =>
        _batch.Add([
            spot.Corner(left, top, color, low), spot.Corner(right, top, end ?? color, new Vector2(high.X, low.Y)),
            spot.Corner(right, bottom, end ?? color, high), spot.Corner(left, bottom, color, new Vector2(low.X, high.Y))]);
}
