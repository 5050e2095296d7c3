namespace UI;

/// <summary>Short lines for the player that float up and fade without stopping play.</summary>
public sealed class ActivityToastNotification : Activity
{
    const float DELAY_TIME = 1.5f;

    double _nextShow;

    /// <summary>What comes too soon after the last one is left out.</summary>
    public void ShowToastNotification(string content)
    {
        if (Loop.GameTime < _nextShow) return;
        _nextShow = Loop.GameTime + DELAY_TIME;
        this.Spare(() => new ToastNotificationItem()).InitData(content);
    }
}

public sealed class ToastNotificationItem : Widget
{
    const float TimeShow = 1, TimeFadeIn = 0.25f, TimeFadeOut = 1, EndValueY = 300;

    readonly Label _content;

    public ToastNotificationItem()
    {
        this.Anchored(0.5f, 0.5f, 0, 0);
        Add(new Image("ui/toast").Fill());
        _content = Add(Pieces.Text(Styles.Name, "", Align.Center).Fill(48, 0, 48, 2));
    }

    public void InitData(string content)
    {
        _content.Text = content;
        SizeDelta = new Vector2(Math.Clamp(_content.FullWidth + 112, 360, 1000), 84);
        Alpha = 1;
        Tween.Run(this, "rise", TimeFadeIn, t => AnchoredPosition = new Vector2(0, EndValueY * t)).Then(FadeOut);
    }

    void FadeOut() => Tween.Run(this, "fade", TimeFadeOut, t => Alpha = 1 - t, delay: TimeShow).Then(() => Visible = false);
}
