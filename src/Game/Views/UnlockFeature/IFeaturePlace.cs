namespace UnlockFeature;

/// <summary>A widget of the main screen in which features live. When one opens, the player is shown the place.</summary>
public interface IFeaturePlace
{
    bool Holds(FeatureType feature);

    /// <summary>Takes the player to it.</summary>
    void Open(FeatureType feature) => ((Widget)this).Object.GetInChildren<Button>()?.Click();
}
