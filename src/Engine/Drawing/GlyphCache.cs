using System.Runtime.InteropServices;
using Microsoft.Xna.Framework;
using SkiaSharp;

namespace Engine;

/// <summary>A letter on a sheet. Offset: from its pen position to its upper left pixel.</summary>
readonly record struct GlyphPicture(Sheet? Sheet, Point Place, Point Size, Point Offset);

/// <summary>Draws letters when they first appear, white, either filled or as the broad shape that lies behind as an outline.</summary>
sealed class GlyphCache(Sheets sheets) : IDisposable
{
    public const int Phases = 4;   // steps between two pixels at which a letter may stand
    const int Steps = 8;           // to a pixel, in sizes
    const int MostAtOnce = 40;     // letters

    readonly Dictionary<(ushort Id, Weight Weight, int Phase, int Size, int Outline, int Drop), GlyphPicture> _pictures = [];
    readonly SKPaint _fill = new() { Color = SKColors.White, IsAntialias = true };
    readonly SKPaint _line = new()
    { Color = SKColors.White, IsAntialias = true, Style = SKPaintStyle.StrokeAndFill, StrokeJoin = SKStrokeJoin.Round };
    int _generation = -1, _drawn;

    /// <summary>So many letters are new that the frame would be late.</summary>
    public bool IsTired => _drawn > MostAtOnce;

    /// <summary>All sizes in pixels.</summary>
    public GlyphPicture Find(ushort id, Weight weight, int phase, float size, float outline, float drop)
    {
        var key = (id, weight, phase, InSteps(size), InSteps(outline), InSteps(drop));
        return _pictures.TryGetValue(key, out var picture) && picture.Sheet is not { IsGone: true } ? picture : _pictures[key] = Draw(id, weight, phase, size, outline, drop);
    }

    public void Update()
    {
        if (_generation != Rasteriser.Generation) _pictures.Clear();
        (_generation, _drawn) = (Rasteriser.Generation, 0);
    }

    GlyphPicture Draw(ushort id, Weight weight, int phase, float size, float outline, float drop)
    {
        _drawn++;
        using var font = new SKFont(Font.Of(weight).Typeface, size) { Subpixel = true, Hinting = SKFontHinting.Slight };
        using var path = font.GetGlyphPath(id);
        if (path == null || path.IsEmpty) return default;
        var bounds = path.Bounds;
        bounds.Inflate(outline + 1, outline + 1);
        bounds.Bottom += drop;
        var area = SKRectI.Ceiling(bounds, true);
        using var bitmap = new SKBitmap(new SKImageInfo(area.Width + 1, area.Height, SKColorType.Rgba8888, SKAlphaType.Premul));
        using var canvas = new SKCanvas(bitmap);
        canvas.Clear();
        canvas.Translate((float)phase / Phases - area.Left, -area.Top);
        _line.StrokeWidth = outline * 2;
        if (outline > 0) canvas.DrawPath(path, _line);
        else
        {
            using var letter = SKTextBlob.Create(MemoryMarshal.AsBytes([id]), SKTextEncoding.GlyphId, font);
            canvas.DrawText(letter, 0, 0, _fill);
        }
        if (drop > 0)
        {
            canvas.Translate(0, drop);
            canvas.DrawPath(path, _line);
        }
        canvas.Flush();
        var (drawn, pixels) = Rasteriser.Trim(bitmap);
        if (drawn.IsEmpty) return default;
        var (sheet, place) = sheets.Add(drawn.Width, drawn.Height, pixels);
        return new GlyphPicture(sheet, place, drawn.Size, drawn.Location + new Point(area.Left, area.Top));
    }

    static int InSteps(float length) => (int)MathF.Round(length * Steps);

    public void Dispose()
    {
        _fill.Dispose();
        _line.Dispose();
    }
}
