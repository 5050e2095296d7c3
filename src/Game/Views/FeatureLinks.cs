using UnlockFeature;

namespace UI;

/// <summary>What the shared views want of features that come after them. The wing that has the answer enters it in its Wiring.cs.</summary>
public static class FeatureLinks
{
    /// <summary>The player needs to watch no advertisements.</summary>
    public static Func<bool> CanActiveRemoveAd { get; set; } = () => false;

    /// <summary>Opens what there is to tell about a reward; heroes only when the last argument says so.</summary>
    public static Action<ResourceType, int, bool> ShowPreview { get; set; } = (_, _, _) => { };

    /// <summary>Leads the player to where a feature is. Nothing as long as no wing has a place to lead to.</summary>
    public static Action<FeatureType>? GotoFeature { get; set; }
}
