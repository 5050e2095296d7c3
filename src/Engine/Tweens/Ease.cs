/*
 * Maps linear progress to eased progress. At pins both ends, then derives the three sides from the
 * one ease-in curve in In: Out is that curve turned by 180 degrees, InOut joins half-size copies
 * of both. A new kind thus needs only an arm in In, without which it runs linearly.
 */
namespace Engine;

public enum EaseKind { Linear, Quad, Cubic, Quart, Quint, Sine, Circ, Expo, Elastic, Back, Bounce }
public enum EaseSide { In, Out, InOut }

/// <summary>Curve by which a change runs from 0 to 1.</summary>
public readonly record struct Ease(EaseKind Kind, EaseSide Side = EaseSide.Out)
{
    public static readonly Ease Linear = new(EaseKind.Linear), QuadIn = new(EaseKind.Quad, EaseSide.In), QuadOut = new(EaseKind.Quad),
        QuadInOut = new(EaseKind.Quad, EaseSide.InOut), CubicOut = new(EaseKind.Cubic),
        BackOut = new(EaseKind.Back), BounceOut = new(EaseKind.Bounce), SineInOut = new(EaseKind.Sine, EaseSide.InOut);

    public float At(float t)
    {
        // Expo starts at 2^-10, not 0, and Circ gives NaN outside 0 to 1.
        if (t <= 0) return 0;
        if (t >= 1) return 1;
        return Side switch
        {
            EaseSide.In => In(t),
            EaseSide.Out => 1 - In(1 - t),
            _ => t < 0.5f ? In(t * 2) / 2 : 1 - In(2 - t * 2) / 2
        };
    }

    /// <summary>
    /// Back dips below 0, so its Out side overshoots: at 0.5, In gives -0.088 and At 1.088.
    /// </summary>
    float In(float t) => Kind switch
    {
        EaseKind.Quad => t * t,
        EaseKind.Cubic => t * t * t,
        EaseKind.Quart => t * t * t * t,
        EaseKind.Quint => t * t * t * t * t,
        EaseKind.Sine => 1 - MathF.Cos(t * MathF.PI / 2),
        EaseKind.Circ => 1 - MathF.Sqrt(1 - t * t),
        EaseKind.Expo => MathF.Pow(2, 10 * (t - 1)),
        EaseKind.Elastic => -MathF.Pow(2, 10 * (t - 1)) * MathF.Sin((t - 1.075f) * 2 * MathF.PI / 0.3f),
        EaseKind.Back => t * t * (2.70158f * t - 1.70158f),
        EaseKind.Bounce => 1 - BounceOut01(1 - t),
        _ => t
    };

    static float BounceOut01(float t)
    {
        // Height is width squared, so each parabola meets the next at exactly 1.
        const float width = 2.75f, height = 7.5625f;
        if (t < 1 / width) return height * t * t;
        if (t < 2 / width) { t -= 1.5f / width; return height * t * t + 0.75f; }
        if (t < 2.5f / width) { t -= 2.25f / width; return height * t * t + 0.9375f; }
        t -= 2.625f / width;
        return height * t * t + 0.984375f;
    }
}
