using System.Numerics;
using Vertex = Microsoft.Xna.Framework.Graphics.VertexPositionColorTexture;

namespace Engine;

/// <summary>A rectangle on the screen, perhaps turned, in pixels with y down.</summary>
struct Spot
{
    public Vector2 Origin;   // the rectangle's own upper left corner, which a turn may have moved
    public readonly Vector2 Across, Down;
    public float Width, Height;
    public readonly bool IsUpright;   // not turned, but perhaps mirrored

    public Spot(in Matrix3x2 toPixels, in Rect rect)
    {
        Origin = Vector2.Transform(new Vector2(rect.Left, rect.Top), toPixels);
        var (across, down) = (new Vector2(toPixels.M11, toPixels.M12), -new Vector2(toPixels.M21, toPixels.M22));
        var (unitWidth, unitHeight) = (across.Length(), down.Length());
        (Width, Height) = (rect.Width * unitWidth, rect.Height * unitHeight);
        if (IsEmpty) return;
        (Across, Down) = (across / unitWidth, down / unitHeight);
        IsUpright = MathF.Abs(Across.X) > 0.99999f && Down.Y > 0.99999f;
    }

    public readonly bool IsEmpty => !(Width > 0.01f && Height > 0.01f);

    /// <summary>Puts the edges on whole pixels, so that neighbours meet exactly.</summary>
    public void SnapEdges()
    {
        // An edge halfway between two pixels would go left or right by rounding errors alone, and leave a gap beside its neighbour.
        Origin += new Vector2(0.01f);
        var (x, y) = (MathF.Round(Origin.X), MathF.Round(Origin.Y));
        (Width, Height) = (MathF.Abs(MathF.Round(Origin.X + Across.X * Width) - x), MathF.Round(Origin.Y + Height) - y);
        Origin = new Vector2(x, y);
    }

    /// <summary>Puts a picture of about this size on whole pixels, so that its pixels match those of the screen.</summary>
    public void SnapTo(int width, int height)
    {
        if (MathF.Abs(Width - width) > 0.51f || MathF.Abs(Height - height) > 0.51f) return;
        (Width, Height) = (width, height);
        Origin = new Vector2(MathF.Round(Origin.X), MathF.Round(Origin.Y));
    }

    public readonly Vertex Corner(float x, float y, Microsoft.Xna.Framework.Color color, Vector2 texture)
    {
        var place = Origin + Across * x + Down * y;
        return new Vertex(new(place.X, place.Y, 0), color, new(texture.X, texture.Y));
    }
}

/// <summary>A part of a picture and the part of the screen that it fills, either across or down.</summary>
readonly record struct Stretch(float SourceFrom, float SourceTo, float From, float To)
{
    public Stretch WithinSource(float low, float high)
    {
        var cut = new Stretch(From, To, SourceFrom, SourceTo).WithinTarget(low, high);
        return new Stretch(cut.From, cut.To, cut.SourceFrom, cut.SourceTo);
    }

    public Stretch WithinTarget(float low, float high)
    {
        if (low <= From && high >= To) return this;
        if (high <= From || low >= To) return default;
        float ratio = (SourceTo - SourceFrom) / (To - From);
        var (from, to) = (MathF.Max(From, low), MathF.Min(To, high));
        return new Stretch(SourceFrom + (from - From) * ratio, SourceFrom + (to - From) * ratio, from, to);
    }
}
