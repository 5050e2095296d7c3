namespace UI;

/// <summary>The places on the expedition page. Tutorials use these names.</summary>
public enum ExpeditionType { tower, alchemy, mine, world_land, zodiac }

/// <summary>A house on the expedition page, registered by the wing of its feature.</summary>
/// <param name="Feature">The feature that unlocks the house. The picture in places/ and the text on the sign have its name.</param>
/// <param name="Enter">Opens the feature's view, and waits until it is open.</param>
public sealed record ExpeditionHouse(FeatureType Feature, NotificationType Mark, Func<Task> Enter)
{
    /// <summary>A fact about the feature, shown below the sign.</summary>
    public required Func<(Sprite Icon, string Text)> Fact { get; init; }

    /// <summary>What Maren says about the house, in two short lines at most: what there is to do, or how long to wait.</summary>
    public required Func<string> News { get; init; }

    /// <summary>Whether Maren speaks of this house before all others.</summary>
    public Func<bool> ComesFirst { get; init; } = () => false;
}
