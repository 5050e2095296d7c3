namespace Miner;

/// <summary>A thing in the ground. Places are measured in cells from the upper left corner of the earth, y down.</summary>
public sealed class MineThing(MineKind kind, Vector2 place)
{
    public MineKind Kind { get; set; } = kind;
    public Vector2 Place { get; set; } = place;
    /// <summary>Miracle dust makes the thing larger, but not heavier.</summary>
    public float Weight { get; } = kind.Weight;
    /// <summary>The thing in a block of ice.</summary>
    public MineThing? Holds { get; init; }
    /// <summary>Whether the next hit of the hook breaks the ice.</summary>
    public bool IsCracked { get; internal set; }
    public bool FacesLeft { get; internal set; }
    /// <summary>Seconds until a touched bomb goes off, or until a magic block jumps.</summary>
    public float Time { get; internal set; }
    /// <summary>Place to which a magic block is about to jump.</summary>
    public Vector2? Next { get; internal set; }

    /// <summary>Distance from a place to the thing's edge, in cells.</summary>
    public float DistanceTo(Vector2 place)
    {
        var away = Vector2.Abs(place - Place);
        return new Vector2(Math.Max(0, away.X - Kind.Long), away.Y).Length() - Kind.Radius;
    }
}
