namespace Membership;

/// <summary>Static data of the club: the member "membership" of curves.json.</summary>
public sealed class MembershipDataConfig
{
    /// <summary>Id of the card in the store.</summary>
    public string ProductId { get; init; } = "";
    /// <summary>Seconds for which a card is valid.</summary>
    public long Seconds { get; init; }
    /// <summary>Number of times that members can change the forge's cards for free, beyond the usual.</summary>
    public int RingFreeRefresh { get; init; }
    /// <summary>Number of levels by which members' rings start higher.</summary>
    public int RingLevel { get; init; }
    /// <summary>Floor from which on the tower is played automatically for members.</summary>
    public int TowerFloor { get; init; }
    public List<ResourceItem> Daily { get; init; } = [];
}
