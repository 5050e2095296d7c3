/*
 * Supplies the line colours for the three states of a star and draws a single line as a stretched
 * sprite.
 */
namespace Zodiac;

/// <summary>The lines between the stars of a sign.</summary>
static class Constellation
{
    static readonly Sprite s_line = Art.Sprite("zodiac/line");
    static readonly Color s_pale = Color.Parse("#C9C5FA");

    public static Color Unfound { get; } = s_pale.Fade(0.45f);
    public static Color Found { get; } = s_pale;
    public static Color Pinned => Palette.Accent;

    public static void DrawLine(Painter painter, in Matrix3x2 sky, Vector2 from, Vector2 to, float width, Color color)
    {
        var way = to - from;
        // The matrices apply from left to right: turn, move to the start, then enter the sky's
        // space. From (0, 0) to (3, 4) the sprite is 5 long, and it reaches `width` to either
        // side, so 11 gives a band of 22.
        painter.Draw(s_line, Matrix3x2.CreateRotation(MathF.Atan2(way.Y, way.X)) * Matrix3x2.CreateTranslation(from) * sky,
            new Rect(0, -width, way.Length(), 2 * width), color);
    }
}
