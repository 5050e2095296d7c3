namespace Kit;

/// <summary>Says that a tap anywhere goes on. It comes when that is so: what has just come is read first.</summary>
public sealed class GoOnNote : Widget
{
    public GoOnNote(string key = "tap_to_go_on", Color? color = null) =>
        Add(Pieces.Text(Styles.OnBattle with { Color = color ?? Styles.OnBattle.Color }, GetLocalizedString(key), Align.Center).Fill());

    protected override void OnEnabled()
    {
        Alpha = 0;
        Tween.Run(this, "come", 0.1f, t => Alpha = t, realTime: true, delay: Attention.Pause);
    }
}
