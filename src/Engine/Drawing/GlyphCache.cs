using System.Runtime.InteropServices;
using SkiaSharp;

namespace Engine;

/// <summary>
/// Draws each letter in white when it is first needed: filled, or as the broader outline behind it. The origin of its
/// picture is where the letter begins on the base line.
/// </summary>
sealed class GlyphCache(Sheets sheets)
{
    public const int Phases = 4;   // places between two pixels at which a letter may begin
    const int Steps = 8;           // steps per pixel to which sizes are rounded
    const int MostAtOnce = 40;     // new letters for which a frame has time

    readonly Dictionary<(ushort Id, Weight Weight, int Phase, int Size, int Outline, int Drop), Piece> _letters = [];
    readonly SKPaint _fill = new() { Color = SKColors.White, IsAntialias = true };
    readonly SKPaint _line = new()
    { Color = SKColors.White, IsAntialias = true, Style = SKPaintStyle.StrokeAndFill, StrokeJoin = SKStrokeJoin.Round };
    int _generation = -1, _drawn;

    /// <summary>Whether more new letters would make this frame late.</summary>
    public bool HasDrawnTooMany => _drawn > MostAtOnce;

    /// <summary>Finds or draws a letter. All sizes are in pixels.</summary>
    public Piece Find(ushort id, Weight weight, int phase, float size, float outline, float drop)
    {
        var key = (id, weight, phase, InSteps(size), InSteps(outline), InSteps(drop));
        if (!_letters.TryGetValue(key, out var letter)) _letters[key] = letter = new Piece();
        else if (letter.Sheet != null || letter.Drawn.IsEmpty) return letter;
        Draw(letter, id, weight, phase, size, outline, drop);
        return letter;
    }

    public void Update()
    {
        if (_generation != Rasteriser.Generation) _letters.Clear();
        (_generation, _drawn) = (Rasteriser.Generation, 0);
    }

    void Draw(Piece letter, ushort id, Weight weight, int phase, float size, float outline, float drop)
    {
        _drawn++;
        using var font = new SKFont(Font.Of(weight).Typeface, size) { Subpixel = true, Hinting = SKFontHinting.Slight };
        using var path = font.GetGlyphPath(id);
        if (path == null || path.IsEmpty) return;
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
            using var text = SKTextBlob.Create(MemoryMarshal.AsBytes([id]), SKTextEncoding.GlyphId, font);
            canvas.DrawText(text, 0, 0, _fill);
        }
        if (drop > 0)
        {
            canvas.Translate(0, drop);
            canvas.DrawPath(path, _line);
        }
        canvas.Flush();
        (letter.Drawn, letter.Pixels) = Rasteriser.Trim(bitmap);
        if (letter.Drawn.IsEmpty) return;
        letter.Drawn.Offset(area.Left, area.Top);
        sheets.Add(letter);
    }

    static int InSteps(float length) => (int)MathF.Round(length * Steps);
}
