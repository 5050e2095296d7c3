namespace Battle;

/// <summary>A way without corners through several points.</summary>
public sealed class SmoothPath(params Vector2[] points)
{
    /// <param name="part">0 to 1; from each point to the next it takes as long.</param>
    public Vector2 At(float part)
    {
        var (last, way) = (points.Length - 1, Math.Clamp(part, 0, 1) * (points.Length - 1));
        int i = Math.Min((int)way, last - 1);
        var (from, to, t) = (points[i], points[i + 1], way - i);
        // Beyond the ends it would go straight on.
        var before = i > 0 ? points[i - 1] : 2 * from - to;
        var after = i + 2 <= last ? points[i + 2] : 2 * to - from;
        return 0.5f * (2 * from + (to - before) * t + (2 * before - 5 * from + 4 * to - after) * t * t
            + (3 * from - before - 3 * to + after) * t * t * t);
    }
}
