namespace Kit;

/// <summary>A button beside the battle: a picture on a plate and its name below.</summary>
public sealed class FeatureButton : BaseButtonUI
{
    public FeatureButton(Sprite icon, string name) : base("ui/feature")
    {
        this.Sized(96, 96);
        Add(new Image(icon) { KeepShape = true }.Fill(12, 12, 12, 12));
        Add(Pieces.Text(Styles.OnBattleSmall with { Size = 22 }, name, Align.Center).Anchored(0.5f, 0, 136, 32, 0, -14));
    }
}
