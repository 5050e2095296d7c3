namespace Kit;

/// <summary>
/// A rounded label with the time that is left, for example of an offer. When the time is over, the label shrinks away, and then the callback is
/// called.
/// </summary>
public sealed class TimePill : Widget
{
    const float Folding = 0.2f;

    readonly TimeRemainUI _time;

    /// <param name="isPressing">Whether the text turns red on the last day. False if the player loses nothing at the end, for example because
    /// new offers come.</param>
    /// <param name="icon">Icon before the time. It can show what the player gets at the end.</param>
    public TimePill(bool isPressing = true, string icon = "icons/hourglass")
    {
        this.Sized(230, 56);
        Add(new Image("ui/pill").Fill());
        Add(new Image(icon) { KeepShape = true }.Anchored(0, 0.5f, 48, 48, 34, 1));
        _time = Add(new TimeRemainUI(Styles.Body with { Weight = Weight.Bold }, Align.Center) { Units = 2, IsPressing = isPressing }.Fill(56, 0, 16, 2));
    }

    /// <inheritdoc cref="TimeRemainUI.IsOfPlay"/>
    public bool IsOfPlay { set => _time.IsOfPlay = value; }

    public TimePill Start(TimeSpan time, Action? over = null)
    {
        Object.Scale = Vector2.One;
        Visible = true;
        _time.SetData(time, () => this.ScaleTo(0, Folding, realTime: true).Then(() =>
        {
            Visible = false;
            over?.Invoke();
        }), removeWhenDisable: false);
        return this;
    }
}
