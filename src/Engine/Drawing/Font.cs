using System.Collections.Concurrent;
using System.Reflection;
using System.Text;
using SkiaSharp;

namespace Engine;

public enum Weight { Medium, SemiBold, Bold }

/// <summary>One weight of Inter: which glyph a character has and how wide it is.</summary>
internal sealed class Font
{
    public readonly record struct Glyph(ushort Id, float Advance);   // the advance for a text of size 1

    static readonly Font[] fonts = LoadAll();
    readonly ConcurrentDictionary<int, Glyph> glyphs = [];
    readonly SKFont ruler;

    public SKTypeface Typeface { get; }

    /// <summary>Heights above and below the base line, for a text of size 1.</summary>
    public static readonly float Ascent = -fonts[0].ruler.Metrics.Ascent / RulerSize, Descent = fonts[0].ruler.Metrics.Descent / RulerSize;

    const int RulerSize = 1024;   // large, so that no width is rounded

    Font(byte[] file)
    {
        Typeface = SKTypeface.FromData(SKData.CreateCopy(file));
        ruler = new SKFont(Typeface, RulerSize) { Hinting = SKFontHinting.None, Subpixel = true, LinearMetrics = true };
    }

    public static Font Of(Weight weight) => fonts[(int)weight];

    public Glyph this[Rune character] => glyphs.TryGetValue(character.Value, out var glyph) ? glyph : Find(character);

    Glyph Find(Rune character)
    {
        ushort id = ruler.GetGlyph(character.Value);
        if (Rune.IsControl(character)) return glyphs[character.Value] = default;
        var glyph = new Glyph(id, ruler.GetGlyphWidths([id])[0] / RulerSize);
        if (glyphs.TryAdd(character.Value, glyph) && id == 0)
            Art.Log($"The font has no picture for '{character}' (U+{character.Value:X4}): a box is shown. Use another character in that text.");
        return glyph;
    }

    // The fonts lie in a resource of the embedded assembly: an index of names, places and sizes, then the files.
    static Font[] LoadAll()
    {
        using var embedded = typeof(Font).Assembly.GetManifestResourceStream("Inter")!;
        byte[] assembly = new byte[embedded.Length];
        embedded.ReadExactly(assembly);
        using var reader = new BinaryReader(Assembly.Load(assembly).GetManifestResourceStream("!AvaloniaResources")!);
        int start = reader.ReadInt32() + sizeof(int);
        reader.ReadInt32();   // version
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
