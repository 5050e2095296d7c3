namespace UI;

/// <summary>The places on the expedition page. Tutorials refer to them by these names.</summary>
public enum ExpeditionType { tower, alchemy, mine, world_land, zodiac }

/// <summary>A house on the expedition page, registered by the wing of its feature.</summary>
/// <param name="Feature">The feature that has to be unlocked. The picture in places/ and the text on the sign have its name.</param>
/// <param name="Enter">Opens the feature's view. The task is done when the view is open.</param>
public sealed record ExpeditionHouse(FeatureType Feature, NotificationType Mark, Func<Task> Enter)
{
    /// <summary>A fact about the feature, shown below the sign.</summary>
    public required Func<(Sprite Icon, string Text)> Fact { get; init; }

    /// <summary>
    /// What Maren says about the house, in two short lines at most: what the player can do there now, or the time until there is something to do.
    /// </summary>
    public required Func<string> News { get; init; }

    /// <summary>Whether Maren speaks of this house before all others.</summary>
    public Func<bool> ComesFirst { get; init; } = () => false;
}
