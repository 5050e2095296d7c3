using System.Numerics;

namespace Engine;

/// <summary>
/// A wide picture in its own size, centred at the upper edge. Room beside it is filled with copies, each the mirror image of the one before.
/// </summary>
public sealed class Panorama(Sprite picture) : Widget
{
    public Sprite Picture { get; set; } = picture;
    public Color Tint { get; set; } = Color.White;
    public float Zoom { get; set; } = 1;
    /// <summary>Width of the part that is repeated at each side, in units of the picture; the whole picture if null.</summary>
    public float? Side { get; set; }
    /// <summary>Repeats the picture below as well, upside down.</summary>
    public bool GoesDown { get; set; }

    protected override void OnDraw(Painter painter, float alpha)
    {
        var (size, room, tint) = (Picture.Size * Zoom, LaidOut, Tint.Fade(alpha));
        var rect = new Rect(room.Center.X - size.X / 2, room.Top - size.Y, size.X, size.Y);
        DrawRow(painter, Object.World, rect, tint);
        if (GoesDown) DrawRow(painter, new Matrix3x2(1, 0, 0, -1, 0, rect.Bottom * 2) * Object.World, rect, tint);
    }

    void DrawRow(Painter painter, Matrix3x2 world, Rect rect, Color tint)
    {
        painter.DrawTile(Picture, world, rect, tint);
        float side = Side * Zoom ?? rect.Width, share = side / rect.Width;
        int beside = (int)MathF.Ceiling((LaidOut.Width - rect.Width) / 2 / side);
        for (int i = 0; i < beside; i++)
        {
            float moved = (i + 1) * side;
            bool isMirrored = i % 2 == 0;
            DrawSide(rect.Left - moved, 0, share);
            DrawSide(rect.Right + moved - side, 1 - share, 1);

            void DrawSide(float left, float from, float to)
            {
                var whole = rect with { X = left - (isMirrored ? 1 - to : from) * rect.Width };
                var place = isMirrored ? new Matrix3x2(-1, 0, 0, 1, whole.Center.X * 2, 0) * world : world;
                painter.DrawTile(Picture, place, whole, tint, from, to);
            }
        }
    }
}
