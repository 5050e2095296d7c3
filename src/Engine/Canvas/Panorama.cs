using System.Numerics;

namespace Engine;

/// <summary>
/// A wide picture in its own size, centred at the upper edge. Room beside it is filled with copies, each the mirror image of the one before. They
/// lack what is drawn only once, such as the moon.
/// </summary>
public sealed class Panorama(Sprite picture) : Widget
{
    public Sprite Picture { get; set; } = picture;
    public Color Tint { get; set; } = Color.White;
    public float Zoom { get; set; } = 1;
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
        int beside = (int)MathF.Ceiling((LaidOut.Width / rect.Width - 1) / 2);
        for (int i = -beside; i <= beside; i++)
        {
            var tile = rect with { X = rect.X + i * rect.Width };
            var place = i % 2 == 0 ? world : new Matrix3x2(-1, 0, 0, 1, tile.Center.X * 2, 0) * world;
            painter.DrawTile(i == 0 ? Picture : Picture.Beside, place, tile, tint);
        }
    }
}
