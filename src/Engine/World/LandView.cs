using System.Numerics;

namespace Engine;

/// <summary>A landscape behind the fighters, and with <see cref="IsFront"/> the grass before them.</summary>
public sealed class LandView(Camera camera) : Drawable
{
    /// <summary>Where the fighters' ground lies in the drawing, from its top.</summary>
    const float GroundLine = 746;
    const string Front = "front";

    LandArt? _land;

    public string Land { get; set { field = value; _land = Art.Land(value); } } = "";
    public bool IsFront { get; init; }

    protected internal override void OnDraw(Painter painter)
    {
        if (_land == null) return;
        var seen = camera.Seen;
        float unit = 1 / camera.Zoom;
        foreach (var layer in _land.Layers)
        {
            if (layer.Name == Front != IsFront) continue;
            // A layer of speed 1 stays with the ground, one of speed 0 with the camera.
            Vector2 size = layer.Sprite.Size * unit;
            float start = seen.Center.X * (1 - layer.Speed);
            start += MathF.Floor((seen.Left - start) / size.X) * size.X;
            for (float x = start; x < seen.Right; x += size.X)
                painter.Draw(layer.Sprite, Matrix3x2.Identity, new Rect(x, GroundLine * unit - size.Y, size.X, size.Y), Tint);
        }
    }
}
