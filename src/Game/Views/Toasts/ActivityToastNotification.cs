namespace UI;

/// <summary>Short lines for the player that come out from under the stage's sign and fade without stopping play.</summary>
public sealed class ActivityToastNotification : Activity
{
    const float DELAY_TIME = 1.5f;

    double _nextShow;

    /// <summary>What comes too soon after the last one is left out.</summary>
    public void ShowToastNotification(string content)
    {
        if (Loop.GameTime < _nextShow) return;
        _nextShow = Loop.GameTime + DELAY_TIME;
        foreach (var before in Object.Children) (before.Widget as ToastNotificationItem)?.MakeRoom();
        this.Spare(() => new ToastNotificationItem()).InitData(content);
    }
}

public sealed class ToastNotificationItem : Widget
{
    /// <summary>Of its middle, below the sign and what hangs from it.</summary>
    public const float Top = 352;
    const float TimeShow = 1, TimeFadeIn = 0.25f, TimeFadeOut = 1, Way = 50;

    readonly Label _content;

    public ToastNotificationItem()
    {
        this.Anchored(0.5f, 1, 0, 0);
        Add(new Image("ui/toast").Fill());
        _content = Add(Pieces.Text(Styles.Name, "", Align.Center).Fill(48, 0, 48, 2));
    }

    public void InitData(string content)
    {
        _content.Text = content;
        SizeDelta = new Vector2(Math.Clamp(_content.FullWidth + 112, 360, 1000), 84);
        Tween.Run(this, "fade", TimeFadeIn, t =>
        {
            Alpha = t;
            AnchoredPosition = new Vector2(0, -Top + Way * (1 - t));
        }).Then(() => FadeOut(TimeFadeOut, TimeShow));
    }

    /// <summary>Another one comes to the same place.</summary>
    public void MakeRoom()
    {
        if (Visible) FadeOut(TimeFadeIn);
    }

    void FadeOut(float seconds, float delay = 0)
    {
        float from = Alpha;
        Tween.Run(this, "fade", seconds, t => Alpha = from * (1 - t), delay: delay).Then(() => Visible = false);
    }
}
