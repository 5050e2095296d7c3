namespace Miner;

/// <summary>Something in the ground. Places are cells from the upper left corner of the earth, y down.</summary>
public sealed class MineThing(MineKind kind, Vector2 place)
{
    public MineKind Kind { get; set; } = kind;
    public Vector2 Place { get; set; } = place;
    /// <summary>It stays as heavy as it was, whatever baking powder makes of it.</summary>
    public float Weight { get; } = kind.Weight;
    /// <summary>In a block of ice.</summary>
    public MineThing? Holds { get; init; }
    /// <summary>The next hook gets what the ice holds.</summary>
    public bool IsCracked { get; internal set; }
    public bool FacesLeft { get; internal set; }
    /// <summary>Of a bomb that was touched: seconds until the bang. Of a block: until it is somewhere else.</summary>
    public float Time { get; internal set; }
    /// <summary>Where a block will be in a moment.</summary>
    public Vector2? Next { get; internal set; }

    /// <summary>From its edge, in cells.</summary>
    public float DistanceTo(Vector2 place)
    {
        var away = Vector2.Abs(place - Place);
        return new Vector2(Math.Max(0, away.X - Kind.Long), away.Y).Length() - Kind.Radius;
    }
}
