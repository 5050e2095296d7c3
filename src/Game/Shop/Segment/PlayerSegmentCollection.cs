namespace Segment;

/// <summary>What the player has made of the offers to him.</summary>
public sealed class PlayerSegmentCollection : BasePlayerComponent
{
    [CloudField("purchased_packages")] public List<string> PurchasedPackages { get; set; } = [];

    /// <summary>Those that have opened by themselves. They do so once.</summary>
    [CloudField("shown_packages")] public List<string> ShownPackages { get; set; } = [];

    /// <summary>What he wants where he has the choice, until he has bought it.</summary>
    [CloudField("chosen_rewards")] public Dictionary<string, string> ChosenRewards { get; set; } = [];
}
