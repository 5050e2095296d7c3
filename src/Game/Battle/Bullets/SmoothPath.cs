namespace Battle;

/// <summary>A smooth curve through several points.</summary>
public sealed class SmoothPath(params Vector2[] points)
{
    /// <param name="part">Position on the curve, from 0 to 1. Each section between two points takes an equal share.</param>
    public Vector2 At(float part)
    {
        var (last, way) = (points.Length - 1, Math.Clamp(part, 0, 1) * (points.Length - 1));
        int i = Math.Min((int)way, last - 1);
        var (from, to, t) = (points[i], points[i + 1], way - i);
        // The curve behaves as if it went straight on beyond its ends.
        var before = i > 0 ? points[i - 1] : 2 * from - to;
        var after = i + 2 <= last ? points[i + 2] : 2 * to - from;
        return 0.5f * (2 * from + (to - before) * t + (2 * before - 5 * from + 4 * to - after) * t * t
            + (3 * from - before - 3 * to + after) * t * t * t);
    }
}
