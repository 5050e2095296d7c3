namespace SleepMode;

/// <summary>A road along which the player pushes a lantern to end the sleep mode.</summary>
public sealed class SlideToUnlock : Widget
{
    const float PADDING_LEFT = 15, PADDING_RIGHT = 50, Width = 936, Height = 148;

    public SlideToUnlock()
    {
        this.Sized(Width, Height);
        Add(new Image("sleep/track").Fill());
        Add(new Image("icons/house") { Tint = Color.White.Fade(0.62f) }.Anchored(1, 0.5f, 96, 96, -74, 0));
        var style = new TextStyle(40, Weight.SemiBold, Color.Parse("#C9B9DC"));
        Add(Pieces.Text(style, GetLocalizedString("slide_to_wake"), Align.Center).Fill(170, 0, 140, 4));
        Handle = Add(new SliderUnlock(PADDING_LEFT, Width - PADDING_RIGHT - SliderUnlock.Side));
    }

    public SliderUnlock Handle { get; }
}

/// <summary>The lantern. If the player lets go too early, it rolls back.</summary>
public sealed class SliderUnlock : Widget
{
    public const float Side = 132;
    const float RollingBack = 0.2f, Light = 390;

    readonly float _leftPos, _rightPos;
    float _grip;

    /// <param name="leftPos">Position of the lantern's left edge at the start.</param>
    /// <param name="rightPos">Position of the same edge at the end.</param>
    public SliderUnlock(float leftPos, float rightPos)
    {
        (_leftPos, _rightPos, IsTouchTarget) = (leftPos, rightPos, true);
        this.Anchored(0, 0.5f, Side, Side, leftPos).Named("handle");
        Pivot = new(0, 0.5f);
        Add(new Image("fx/glow") { Tint = Color.Parse("#FFC766").Fade(0.75f) }.Anchored(0.5f, 0.5f, Light, Light));
        Add(new Image("sleep/lantern").Fill(-8, -8, -8, -8));
    }

    public bool IsDragged { get; private set; }

    /// <summary>Raised with the share of the way that the lantern has covered.</summary>
    public event Action<float>? Dragged;
    public event Action? Arrived;

    protected override bool TakesDrags => true;

    protected override void OnDragStart(Vector2 point)
    {
        Tween.Kill(this, "roll");
        (_grip, IsDragged) = (point.X - AnchoredPosition.X, true);
    }

    protected override void OnDrag(Vector2 point, Vector2 step) => Move(point.X - _grip);

    protected override void OnDragEnd(Vector2 point)
    {
        IsDragged = false;
        float from = AnchoredPosition.X;
        if (from >= _rightPos) Arrived?.Invoke();
        else if (from > _leftPos) Tween.Run(this, "roll", RollingBack, t => Move(from + (_leftPos - from) * t), realTime: true);
    }

    void Move(float x)
    {
        x = Math.Clamp(x, _leftPos, _rightPos);
        AnchoredPosition = new Vector2(x, 0);
        Dragged?.Invoke((x - _leftPos) / (_rightPos - _leftPos));
    }
}
