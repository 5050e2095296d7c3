namespace Kit;

/// <summary>A rounded label with a countdown. It shrinks away when the time is over.</summary>
public sealed class TimePill : Widget
{
    const float Folding = 0.2f;

    readonly TimeRemainUI _time;

    /// <param name="isPressing">Whether the text turns red on the last day, since the player could miss something.</param>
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
