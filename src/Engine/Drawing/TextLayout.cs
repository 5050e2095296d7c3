using System.Numerics;
using System.Runtime.InteropServices;
using System.Text;

namespace Engine;

/// <summary>How a text looks. Size is the em size of its font. With a Drop, the outline is drawn again, lower by that distance.</summary>
public sealed record TextStyle(float Size, Weight Weight, Color Color, float Outline = 0, Color? OutlineColor = null, float Drop = 0);

public enum Align { Left, Center, Right }

/// <summary>Box of a character. X and Y are its upper left corner, measured from that of the text, with y up.</summary>
public readonly record struct CharBox(float X, float Y, float Width, int Line);

/// <summary>
/// A text broken into lines and measured. Understands &lt;color=#rrggbb&gt;..&lt;/color&gt; and &lt;b&gt;..&lt;/b&gt;.
/// Lines are aligned within the width of the widest one.
/// </summary>
public sealed class TextLayout
{
    internal record struct Glyph(ushort Id, Weight Weight, Color? Color, float X, float Baseline);   // a null Color means the style's colour

    record struct Letter(int Index, Font.Glyph Glyph, Weight Weight, Color? Color, bool IsSpace, bool IsBreak);

    static readonly TextStyle s_plain = new(28, Weight.Medium, Color.White);
    static readonly Rune s_serifI = new('ɪ');

    readonly List<CharBox> _characters = [new CharBox()];
    readonly List<Letter> _letters = [];
    readonly List<(int First, int End, float Width)> _lines = [];
    readonly List<Glyph> _glyphs = [];
    readonly Stack<Color> _colors = [];
    (float MaxWidth, Align Align, float LineSpacing, bool Markup, bool Shrink) _options;

    float _lastScale;
    int _sameFrames;

    public string Text { get; private set; } = "";
    public TextStyle Style { get; private set; } = s_plain;

    /// <summary>Size of the text, without its outline.</summary>
    public Vector2 Size { get; private set; }

    /// <summary>One box for each character of <see cref="Text"/>, mark-up included, and one for the end.</summary>
    public IReadOnlyList<CharBox> Characters => _characters;

    /// <summary>Factor by which the text was shrunk to fit.</summary>
    public float Scale { get; private set; } = 1;

    /// <summary>
    /// Returns the scale at which letters are drawn: one of few steps while the text is turned or changes its size, otherwise the exact one.
    /// </summary>
    internal float DrawnScale(float scale, bool isUpright)
    {
        bool isSame = MathF.Abs(scale - _lastScale) < scale * 0.001f;
        (_lastScale, _sameFrames) = isSame ? (_lastScale, _sameFrames + 1) : (scale, 0);
        float drawn = Rasteriser.PixelsPerUnit * Rasteriser.Step(scale / Rasteriser.PixelsPerUnit);
        return isUpright && _sameFrames > 8 || MathF.Abs(scale - drawn) < scale * 0.001f ? scale : drawn;
    }

    internal ReadOnlySpan<Glyph> Glyphs => CollectionsMarshal.AsSpan(_glyphs);

    /// <summary>Lays out a text. Costs nothing if nothing has changed.</summary>
    /// <param name="maxWidth">Longer lines are broken, if possible between words; 0 = never.</param>
    /// <param name="shrink">Shrinks the text to maxWidth instead of breaking it.</param>
    public void Set(string text, TextStyle style, float maxWidth = 0, Align align = Align.Left, float lineSpacing = 1, bool markup = true,
        bool shrink = false)
    {
        var wanted = (maxWidth, align, lineSpacing, markup, shrink);
        if (text == Text && wanted == _options && style == Style) return;
        (Text, Style, _options) = (text, style, wanted);
        Read();
        BreakLines();
        Place();
    }

    void Read()
    {
        _letters.Clear();
        _colors.Clear();
        int bold = 0;
        Rune last = default;
        for (int i = 0; i < Text.Length;)
        {
            if (_options.Markup && Text[i] == '<' && ReadTag(Text.AsSpan(i), ref bold) is var length and > 0)
            {
                i += length;
                continue;
            }
            Rune.DecodeFromUtf16(Text.AsSpan(i), out var rune, out int used);
            // Without serifs, the unit I looks like another 1: "3.23I".
            if (rune.Value == 'I' && (Rune.IsDigit(last) || last == s_serifI)) rune = s_serifI;
            last = rune;
            var weight = bold > 0 ? Weight.Bold : Style.Weight;
            _letters.Add(new Letter(i, Font.Of(weight)[rune], weight, _colors.TryPeek(out var color) ? color : null,
                Rune.IsWhiteSpace(rune) && rune.Value != 0xA0, rune.Value == '\n'));
            i += used;
        }
    }

    // Returns the length of the tag at the beginning of the text; 0 if there is none.
    int ReadTag(ReadOnlySpan<char> text, ref int bold)
    {
        int end = text.IndexOf('>') + 1;
        switch (text[..end])
        {
            case "<b>": bold++; return end;
            case "</b>": bold--; return end;
            case "</color>": _colors.TryPop(out _); return end;
            case var tag when tag.StartsWith("<color=") && Color.TryParse(tag[7..^1], out var color): _colors.Push(color); return end;
            default: return 0;
        }
    }

    void BreakLines()
    {
        _lines.Clear();
        float room = _options.MaxWidth > 0 && !_options.Shrink ? _options.MaxWidth / Style.Size + 0.001f : float.MaxValue;
        int first = 0, lastSpace = -1;
        float width = 0, solid = 0, untilSpace = 0;   // solid: width without the spaces at the end
        for (int i = 0; i < _letters.Count; i++)
        {
            var letter = _letters[i];
            if (letter.IsBreak)
            {
                _lines.Add((first, i + 1, solid));
                (first, lastSpace, width, solid) = (i + 1, -1, 0, 0);
                continue;
            }
            if (letter.IsSpace) (lastSpace, untilSpace) = (i, solid);
            else if (width + letter.Glyph.Advance > room && i > first)
            {
                bool betweenWords = lastSpace >= 0;
                int next = betweenWords ? lastSpace + 1 : i;
                _lines.Add((first, next, betweenWords ? untilSpace : solid));
                (first, i, lastSpace, width, solid) = (next, next - 1, -1, 0, 0);
                continue;
            }
            width += letter.Glyph.Advance;
            if (!letter.IsSpace) solid = width;
        }
        _lines.Add((first, _letters.Count, solid));
    }

    void Place()
    {
        _characters.Clear();
        _glyphs.Clear();
        float widest = 0;
        foreach (var line in _lines) widest = MathF.Max(widest, line.Width);
        Scale = _options.Shrink && _options.MaxWidth > 0 ? MathF.Min(1, _options.MaxWidth / MathF.Max(widest * Style.Size, 0.001f)) : 1;
        float size = Style.Size * Scale, height = (Font.Ascent + Font.Descent) * size, step = height * _options.LineSpacing;
        float x = 0, y = 0;
        for (int i = 0; i < _lines.Count; i++)
        {
            var (first, end, width) = _lines[i];
            x = (widest - width) * size * (_options.Align switch { Align.Left => 0, Align.Center => 0.5f, _ => 1 });
            y = -i * step;
            foreach (var letter in CollectionsMarshal.AsSpan(_letters)[first..end])
            {
                while (_characters.Count < letter.Index) _characters.Add(new CharBox(x, y, 0, i));   // mark-up before the letter has no width
                float advance = letter.Glyph.Advance * size;
                _characters.Add(new CharBox(x, y, advance, i));
                if (!letter.IsSpace) _glyphs.Add(new Glyph(letter.Glyph.Id, letter.Weight, letter.Color, x, y - Font.Ascent * size));
                x += advance;
            }
        }
        while (_characters.Count <= Text.Length) _characters.Add(new CharBox(x, y, 0, _lines.Count - 1));
        Size = new Vector2(widest * size, height - y);
    }
}
