namespace UnlockFeature;

/// <summary>A widget of the main screen that leads to features. When one of them is unlocked, the player is shown this widget.</summary>
public interface IFeaturePlace
{
    bool Holds(FeatureType feature);

    /// <summary>Opens the feature.</summary>
    void Open(FeatureType feature) => ((Widget)this).Object.GetInChildren<Button>()?.Click();
}
