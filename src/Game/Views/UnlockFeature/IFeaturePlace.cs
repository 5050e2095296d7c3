namespace UnlockFeature;

/// <summary>A widget of the main screen in which a feature lives. When that opens, the player is shown the place.</summary>
public interface IFeaturePlace
{
    FeatureType Feature { get; }
}
