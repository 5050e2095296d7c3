using System.Numerics;

namespace Engine;

/// <summary>A rectangle with y up: X and Y are its lower left corner.</summary>
public readonly record struct Rect(float X, float Y, float Width, float Height)
{
    public static Rect Between(float left, float bottom, float right, float top) => new(left, bottom, right - left, top - bottom);

    public static Rect Around(Vector2 middle, float width, float height) => new(middle.X - width / 2, middle.Y - height / 2, width, height);

    public float Left => X;
    public float Right => X + Width;
    public float Bottom => Y;
    public float Top => Y + Height;
    public Vector2 Center => new(X + Width / 2, Y + Height / 2);
    public Vector2 Size => new(Width, Height);
    public bool IsEmpty => Width <= 0 || Height <= 0;

    public bool Contains(Vector2 point) => point.X >= Left && point.X < Right && point.Y >= Bottom && point.Y < Top;

    public Rect Inflate(float x, float y) => new(X - x, Y - y, Width + 2 * x, Height + 2 * y);

    /// <summary>The area that both rectangles share; empty if there is none.</summary>
    public Rect Intersect(Rect other)
    {
        float left = MathF.Max(Left, other.Left), bottom = MathF.Max(Bottom, other.Bottom);
        return new Rect(left, bottom, MathF.Max(0, MathF.Min(Right, other.Right) - left), MathF.Max(0, MathF.Min(Top, other.Top) - bottom));
    }
}

/// <summary>Distances from the four sides of a rectangle, usually inwards.</summary>
public readonly record struct Insets(float Left, float Top, float Right, float Bottom);
