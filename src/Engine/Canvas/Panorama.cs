using System.Numerics;

namespace Engine;

/// <summary>A wide picture in its own size, hung up in the middle. Where there is room beside it, it goes on, mirrored each time.</summary>
public sealed class Panorama(Sprite picture) : Widget
{
    public Sprite Picture { get; set; } = picture;
    public Color Tint { get; set; } = Color.White;
    public float Zoom { get; init; } = 1;

    protected override void OnDraw(Painter painter, float alpha)
    {
        var (size, room, tint) = (Picture.Size * Zoom, LaidOut, Tint.Fade(alpha));
        int beside = (int)MathF.Ceiling((room.Width / size.X - 1) / 2);
        for (int i = -beside; i <= beside; i++)
        {
            var rect = new Rect(room.Center.X + (i - 0.5f) * size.X, room.Top - size.Y, size.X, size.Y);
            bool isMirrored = i % 2 != 0;
            painter.Draw(Picture, isMirrored ? new Matrix3x2(-1, 0, 0, 1, rect.Center.X * 2, 0) * Object.World : Object.World, rect, tint);
        }
    }
}
