namespace UnlockFeature;

/// <summary>A widget of the main screen that leads to features. A modal that announces one of them points at this widget.</summary>
public interface IFeaturePlace
{
    bool Holds(FeatureType feature);

    void Open(FeatureType feature) => ((Widget)this).Object.GetInChildren<Button>()?.Click();
}
