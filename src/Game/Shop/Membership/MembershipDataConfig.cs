namespace Membership;

/// <summary>The member "membership" of the economy.</summary>
public sealed class MembershipDataConfig
{
    /// <summary>What the store sells.</summary>
    public string ProductId { get; init; } = "";
    /// <summary>How long a card is valid.</summary>
    public long Seconds { get; init; }
    /// <summary>How often members see other cards in the forge, beyond the usual.</summary>
    public int RingFreeRefresh { get; init; }
    /// <summary>By how many levels their rings start higher.</summary>
    public int RingLevel { get; init; }
    /// <summary>From this floor on the tower goes by itself for them.</summary>
    public int TowerFloor { get; init; }
    public List<ResourceItem> Daily { get; init; } = [];
}
