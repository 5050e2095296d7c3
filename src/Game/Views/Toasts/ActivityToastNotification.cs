namespace UI;

/// <summary>Short lines for the player, which fade without interrupting the game.</summary>
public sealed class ActivityToastNotification : Activity
{
    const float DELAY_TIME = 1.5f;

    readonly ToastNotificationItem _item = new() { Visible = false };
    string _last = "";
    double _nextShow;
    bool _isOfRoad;

    public ActivityToastNotification() => Add(_item);

    /// <summary>Shows a line in place of the last one. A line that the player is still reading doesn't start again.</summary>
    public void ShowToastNotification(string content, bool isOfRoad)
    {
        if (content == _last && Loop.RealTime < _nextShow) return;
        (_last, _nextShow, _isOfRoad) = (content, Loop.RealTime + DELAY_TIME + ToastNotificationItem.TimeToRead(content), isOfRoad);
        _item.Visible = true;
        _item.InitData(content);
    }

    protected override void OnUpdate(float seconds)
    {
        if (_isOfRoad && _item.Visible && !UIService.IsWatchingRoad) _item.Visible = false;
    }
}

public sealed class ToastNotificationItem : Widget
{
    /// <summary>Distance from the window's top to the middle of the line, below the sign with the stage's name.</summary>
    const float Top = 352;
    const float TimeShow = 1, TimeFadeIn = 0.25f, TimeFadeOut = 1, Way = 50;

    readonly Label _content;
    float _above;

    public ToastNotificationItem()
    {
        this.Anchored(0.5f, 1, 0, 0);
        Add(new Image("ui/toast").Fill());
        _content = Add(Pieces.Text(Styles.Name, "", Align.Center).Fill(48, 0, 48, 2));
        _content.FullWidthChanged += width => SizeDelta = new Vector2(Math.Clamp(width + 112, 360, 1000), 84);
    }

    public void InitData(string content)
    {
        _content.Text = content;
        Tween.Run(this, "fade", TimeFadeIn, t =>
        {
            (Alpha, _above) = (t, Way * (1 - t));
            Follow();
        }).Then(() => Tween.Run(this, "fade", TimeFadeOut, t => Alpha = 1 - t, delay: TimeShow + TimeToRead(content)).Then(() => Visible = false));
    }

    public static float TimeToRead(string content) => 0.04f * content.Length;

    protected override void OnUpdate(float seconds) => Follow();

    /// <summary>Places the line, below a speech bubble if one is in its way.</summary>
    void Follow()
    {
        var window = Boot.Application.Canvas.Rect;
        var place = Rect.Around(new(window.Center.X, window.Top - Top), SizeDelta.X, SizeDelta.Y);
        bool isTaken = UIService.Words is { } words && !words.CanvasRect.Intersect(place).IsEmpty;
        AnchoredPosition = new Vector2(0, _above - Top - (isTaken ? place.Top - UIService.Words!.CanvasRect.Bottom : 0));
    }
}
