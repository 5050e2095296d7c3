using System.Numerics;

namespace Engine;

/// <summary>
/// A circle, or a box without rotation, that the queries of <see cref="Physics"/> find. With a <see cref="TriggerMask"/>, it is a trigger and reports
/// the colliders that enter and leave it.
/// </summary>
public sealed class Collider : SceneComponent
{
    /// <summary>Number of the layer, 0 to 31.</summary>
    public int Layer { get; set; }
    public Vector2 Offset { get; set; }
    /// <summary>Radius of the circle; if 0, the collider is a box of <see cref="Size"/>.</summary>
    public float Radius { get; set; }
    public Vector2 Size { get; set; }
    /// <summary>Mask of the layers whose colliders cause <see cref="Entered"/> and <see cref="Exited"/>.</summary>
    public int TriggerMask { get; set; }
    public Action<Collider>? Entered { get; set; }
    public Action<Collider>? Exited { get; set; }

    /// <summary>The id by which damage finds its target. It stays the same when a pool reuses the object.</summary>
    public int InstanceId => Object.InstanceId;
    public Vector2 Center => Vector2.Transform(Offset, Object.World);
    Vector2 HalfSize => (Radius > 0 ? new Vector2(Radius) : Size / 2) * Vector2.Abs(new Vector2(Object.World.M11, Object.World.M22));

    protected override void OnEnabled() => Physics.Add(this);
    protected override void OnDisabled() => Physics.Remove(this);

    internal bool IsIn(int mask) => (mask & 1 << Layer) != 0;

    internal float DistanceTo(Vector2 point)
    {
        var away = point - Center;
        if (Radius > 0) return Math.Max(0, away.Length() - HalfSize.X);
        return (away - Vector2.Clamp(away, -HalfSize, HalfSize)).Length();
    }

    internal bool Touches(Vector2 center, Vector2 half)
    {
        if (Radius > 0) return (Center - Vector2.Clamp(Center, center - half, center + half)).LengthSquared() <= HalfSize.X * HalfSize.X;
        var away = Vector2.Abs(center - Center);
        return away.X <= half.X + HalfSize.X && away.Y <= half.Y + HalfSize.Y;
    }

    internal bool Touches(Collider other) =>
        other.Radius > 0 ? DistanceTo(other.Center) <= other.HalfSize.X : Touches(other.Center, other.HalfSize);

    /// <summary>Distance along a ray at which it meets this collider; null if it misses.</summary>
    internal float? Hit(Vector2 from, Vector2 direction)
    {
        if (DistanceTo(from) <= 0) return 0;
        if (Radius > 0)
        {
            var to = Center - from;
            float along = Vector2.Dot(to, direction), off = to.LengthSquared() - along * along, radius = HalfSize.X;
            return along < 0 || off > radius * radius ? null : along - MathF.Sqrt(radius * radius - off);
        }
        float near = 0, far = float.MaxValue;
        for (int axis = 0; axis < 2; axis++)
        {
            float low = Center[axis] - HalfSize[axis] - from[axis], high = Center[axis] + HalfSize[axis] - from[axis];
            if (Math.Abs(direction[axis]) < 1e-6f)
            {
                if (low > 0 || high < 0) return null;
                continue;
            }
            float enter = low / direction[axis], leave = high / direction[axis];
            if (enter > leave) (enter, leave) = (leave, enter);
            near = Math.Max(near, enter);
            far = Math.Min(far, leave);
        }
        return near <= far ? near : null;
    }
}
