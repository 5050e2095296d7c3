/*
 * Holds a colour as four bytes and converts it to and from hex text, and to the premultiplied form
 * for drawing. Channels are multiplied through Product and mixed through Lerp, both rounding to
 * the nearest byte. Each operation returns a new value.
 */
using System.Globalization;

namespace Engine;

/// <summary>A colour with straight alpha; the painter premultiplies it.</summary>
public readonly record struct Color(byte R, byte G, byte B, byte A = 255)
{
    public static readonly Color White = new(255, 255, 255);
    /// <summary>
    /// White rather than black, so that a mix with White changes only the alpha.
    /// </summary>
    public static readonly Color Clear = new(255, 255, 255, 0);

    /// <summary>Reads "#RRGGBB" or "#RRGGBBAA".</summary>
    public static Color Parse(string text) => TryParse(text, out var color) ? color
        : throw new FormatException($"'{text}' is no colour: it must look like #RRGGBB or #RRGGBBAA");

    public static bool TryParse(ReadOnlySpan<char> text, out Color color)
    {
        color = White;
        if (text.Length is not (7 or 9) || text[0] != '#'
            || !uint.TryParse(text[1..], NumberStyles.AllowHexSpecifier, CultureInfo.InvariantCulture, out uint value)) return false;
        // Six digits get an opaque alpha as the lowest byte: 1E1433 becomes 1E1433FF.
        if (text.Length == 7) value = value << 8 | 0xFF;
        color = new Color((byte)(value >> 24), (byte)(value >> 16), (byte)(value >> 8), (byte)value);
        return true;
    }

    /// <summary>The same colour with its alpha multiplied.</summary>
    public Color Fade(float alpha) => this with { A = (byte)MathF.Round(A * Math.Clamp(alpha, 0, 1)) };

    public Color Times(Color other) => new(Product(R, other.R), Product(G, other.G), Product(B, other.B), Product(A, other.A));

    public static Color Lerp(Color from, Color to, float amount)
    {
        amount = Math.Clamp(amount, 0, 1);
        byte Mix(byte a, byte b) => (byte)MathF.Round(a + (b - a) * amount);
        return new Color(Mix(from.R, to.R), Mix(from.G, to.G), Mix(from.B, to.B), Mix(from.A, to.A));
    }

    internal Microsoft.Xna.Framework.Color Premultiplied => new(Product(R, A), Product(G, A), Product(B, A), A);

    public override string ToString() => A == 255 ? $"#{R:X2}{G:X2}{B:X2}" : $"#{R:X2}{G:X2}{B:X2}{A:X2}";

    /// <summary>
    /// Adding 127 rounds to the nearest: 200 * 200 gives 40,127 / 255 = 157, where plain division
    /// gives 156. A factor of 255 changes nothing.
    /// </summary>
    static byte Product(int a, int b) => (byte)((a * b + 127) / 255);
}
