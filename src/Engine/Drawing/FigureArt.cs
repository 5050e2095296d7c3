using System.Numerics;

namespace Engine;

/// <summary>The drawings of one figure, in units with y up; the origin is the point where it stands.</summary>
public sealed class FigureArt
{
    /// <summary>In drawing order.</summary>
    public required IReadOnlyList<FigurePart> Parts { get; init; }

    /// <summary>The place of the origin in the drawing, from its lower left corner.</summary>
    public required Vector2 Ground { get; init; }

    /// <summary>How the part "body" is stretched.</summary>
    public required Vector2 Stretch { get; init; }

    public required float Scale { get; init; }

    /// <summary>The body plan whose poses fit.</summary>
    public required string Plan { get; init; }
}

/// <param name="Parent">Index of the part that it moves with; -1 = the whole figure.</param>
/// <param name="Pivot">The joint that it turns about.</param>
/// <param name="Place">Where its picture lies in the rest pose.</param>
public sealed record FigurePart(string Name, int Parent, Vector2 Pivot, Sprite Sprite, Rect Place);
