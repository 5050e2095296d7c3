namespace Membership;

/// <summary>The Lamplighters' Club: the member "membership" of curves.json.</summary>
public sealed class MembershipDataConfig
{
    public string ProductId { get; init; } = "";
    /// <summary>Seconds for which a card is valid.</summary>
    public long Seconds { get; init; }
    /// <summary>Number of additional times that members can replace the cards offered on a floor of the forge.</summary>
    public int RingFreeRefresh { get; init; }
    /// <summary>Additional levels of the rings that members forge.</summary>
    public int RingLevel { get; init; }
    /// <summary>First floor of the tower on which members can let the game play automatically.</summary>
    public int TowerFloor { get; init; }
    public List<ResourceItem> Daily { get; init; } = [];
}
