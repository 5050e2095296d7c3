namespace UI;

/// <summary>The places along the journey's road, as the lessons name them.</summary>
public enum ExpeditionType { tower, alchemy, mine, world_land, zodiac }

/// <summary>One of them, entered by the wing that has it.</summary>
/// <param name="Feature">What has to be open; the drawing places/ and the name on the sign are its own.</param>
/// <param name="Enter">Done when it stands open.</param>
public sealed record ExpeditionHouse(FeatureType Feature, NotificationType Mark, Func<Task> Enter)
{
    /// <summary>One thing to know of it, below its sign.</summary>
    public required Func<(Sprite Icon, string Text)> Fact { get; init; }

    /// <summary>What is to be done there, or how long the next thing takes, in 26 letters at most.</summary>
    public required Func<string> News { get; init; }

    /// <summary>Its news are told before those of all others.</summary>
    public Func<bool> ComesFirst { get; init; } = () => false;
}
