namespace Segment;

/// <summary>The personal offers that the player has bought and seen.</summary>
public sealed class PlayerSegmentCollection : BasePlayerComponent
{
    [CloudField("purchased_packages")] public List<string> PurchasedPackages { get; set; } = [];

    /// <summary>Ids of the offers that have opened by themselves. Each does so only once.</summary>
    [CloudField("shown_packages")] public List<string> ShownPackages { get; set; } = [];

    /// <summary>Rewards that the player has chosen, by offer, part and place, until the offer is bought.</summary>
    [CloudField("chosen_rewards")] public Dictionary<string, string> ChosenRewards { get; set; } = [];
}
