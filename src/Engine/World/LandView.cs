using System.Numerics;

namespace Engine;

/// <summary>A landscape behind the fighters or, with <see cref="IsFront"/>, the grass in front of them.</summary>
public sealed class LandView(Camera camera) : Drawable, IFindable
{
    /// <summary>Distance from the drawing's top to the fighters' ground.</summary>
    const float GroundLine = 746;
    /// <summary>Width of the drawing that a window of the usual width shows.</summary>
    const float UsualWidth = 1080;
    const string Front = "front", Near = "near";
    static readonly LandLight s_plain = new();

    LandArt? _land;

    public string Land { get; set { field = value; _land = Art.Land(value); } } = "";
    public bool IsFront { get; init; }
    public LandLight Light { get; init; } = s_plain;
    /// <summary>Height to which the layer right behind the road has jumped, in world units.</summary>
    public float Hop { get; set; }

    protected internal override void OnDraw(Painter painter)
    {
        if (_land == null) return;
        var seen = camera.Seen;
        float unit = 1 / camera.Zoom;
        Span<float> bends = stackalloc float[4];
        Light.Bends(bends);
        for (int i = 0; i < _land.Layers.Count; i++)
        {
            var layer = _land.Layers[i];
            if (layer.Name == Front != IsFront) continue;
            var size = layer.Sprite.Size * unit;
            // If the drawing is too short for the window, the grass moves down to the window's edge.
            float bottom = IsFront ? Math.Min(GroundLine * unit - size.Y, seen.Bottom) : GroundLine * unit - size.Y;
            if (layer.Name == Near) bottom += Hop;
            // A layer of speed 1 stays with the ground, one of speed 0 with the camera.
            float start = seen.Center.X * (1 - layer.Speed) - UsualWidth / 2 * unit, end = start + 0.5f * size.X;
            if (!layer.IsOnce) (start, end) = (start + MathF.Floor((seen.Left - start) / size.X) * size.X, seen.Right);
            for (float x = start; x < end; x += size.X)
                Draw(painter, layer, new Rect(x, bottom, size.X, size.Y), bends);
        }
    }

    // Draws a layer in pieces, since the light can only change evenly within each.
    void Draw(Painter painter, LandLayer layer, in Rect place, ReadOnlySpan<float> bends)
    {
        float from = place.Left;
        foreach (float bend in bends)
        {
            if (bend <= from) continue;
            if (bend >= place.Right) break;
            DrawPart(painter, layer, place, from, bend);
            from = bend;
        }
        DrawPart(painter, layer, place, from, place.Right);
    }

    void DrawPart(Painter painter, LandLayer layer, in Rect place, float from, float to) => painter.DrawShaded(
        layer.Sprite, Matrix3x2.Identity, place, (from - place.X) / place.Width, (to - place.X) / place.Width,
        Light.Tint(from, layer.Speed), Light.Tint(to, layer.Speed));
}
