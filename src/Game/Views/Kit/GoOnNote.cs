namespace Kit;

/// <summary>Asks the player to tap anywhere to go on. The note appears as soon as such a tap counts.</summary>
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
