using System.Collections.Concurrent;
using System.Reflection;
using System.Text;
using SkiaSharp;

namespace Engine;

public enum Weight { Medium, SemiBold, Bold }

/// <summary>One weight of the font Inter.</summary>
sealed class Font
{
    public readonly record struct Glyph(ushort Id, float Advance);   // Advance is the width in a text of size 1

    static readonly Font[] s_fonts = LoadAll();
    readonly ConcurrentDictionary<int, Glyph> _glyphs = [];
    readonly SKFont _ruler;

    public SKTypeface Typeface { get; }

    /// <summary>Heights above and below the base line, for a text of size 1.</summary>
    public static readonly float Ascent = -s_fonts[0]._ruler.Metrics.Ascent / RulerSize;
    public static readonly float Descent = s_fonts[0]._ruler.Metrics.Descent / RulerSize;

    const int RulerSize = 1024;   // letters are measured this large, so that no width is rounded

    Font(byte[] file)
    {
        Typeface = SKTypeface.FromData(SKData.CreateCopy(file));
        _ruler = new SKFont(Typeface, RulerSize) { Hinting = SKFontHinting.None, Subpixel = true, LinearMetrics = true };
    }

    public static Font Of(Weight weight) => s_fonts[(int)weight];

    public Glyph this[Rune character] => _glyphs.TryGetValue(character.Value, out var glyph) ? glyph : Find(character);

    Glyph Find(Rune character)
    {
        ushort id = _ruler.GetGlyph(character.Value);
        if (Rune.IsControl(character)) return _glyphs[character.Value] = default;
        var glyph = new Glyph(id, _ruler.GetGlyphWidths([id])[0] / RulerSize);
        if (_glyphs.TryAdd(character.Value, glyph) && id == 0)
            Art.Log($"The font has no '{character}' (U+{character.Value:X4}) and shows a box. Use another character in that text.");
        return glyph;
    }

    // The resource "Inter" is the assembly of the package Avalonia.Fonts.Inter. It has all fonts in one resource of its own: an index of names,
    // places and sizes, then the files.
    static Font[] LoadAll()
    {
        using var embedded = typeof(Font).Assembly.GetManifestResourceStream("Inter")!;
        byte[] assembly = new byte[embedded.Length];
        embedded.ReadExactly(assembly);
        using var reader = new BinaryReader(Assembly.Load(assembly).GetManifestResourceStream("!AvaloniaResources")!);
        int start = reader.ReadInt32() + sizeof(int);
        reader.ReadInt32();   // skips the version
        var files = new Dictionary<string, (int Offset, int Size)>();
        for (int count = reader.ReadInt32(); count > 0; count--) files[reader.ReadString()] = (reader.ReadInt32(), reader.ReadInt32());
        return [.. Enum.GetNames<Weight>().Select(weight =>
        {
            var (offset, size) = files[$"/Assets/Inter-{weight}.ttf"];
            reader.BaseStream.Position = start + offset;
            return new Font(reader.ReadBytes(size));
        })];
    }
}
