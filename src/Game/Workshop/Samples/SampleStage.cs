namespace Workshop;

/// <summary>An example of a <see cref="StageFrame"/>: a new place has opened.</summary>
public sealed class SampleStage : StageFrame
{
    public SampleStage() : base(Palette.Accent)
    {
        Stage.Add(new Image("places/tower") { KeepShape = true }.At(300, 350, 480, 600));
        Stage.Add(new Sign("Tower", 116, 500).At(290, 940, 500, 116));
        Stage.Add(Pieces.Text(Styles.OnBattle, "There is a tower without light. Up you go!", Align.Center).At(60, 1090, 960, 60));
    }
}
