namespace UI;

/// <summary>A button that repeats its action while the player holds it. A drag that begins on it doesn't scroll the page.</summary>
public class ButtonHold : Widget
{
    const float FIRST_WAIT = 0.5f, NEXT_WAIT = 0.05f;

    CancellationTokenSource? _holdingC;
    bool _isPointerDown;

    public ButtonHold() => IsTouchTarget = true;

    /// <summary>The widget that the player sees. An invisible button lies on another one.</summary>
    Widget Face => Parent is BaseButtonUI button ? button : this;

    /// <summary>Raised for each press: at once, after half a second, then twenty times a second.</summary>
    public event Action? OnClick;
    public event Action? OnPointerUp;

    public bool IsPressing() => IsEnabled && _isPointerDown;

    public void StopHolding()
    {
        _holdingC?.Cancel();
        _holdingC = null;
    }

    public void Press()
    {
        if (!IsEnabled) return;
        var face = Face;
        Tween.Run(face, "scale", 0.1f, t => face.Object.Scale = new Vector2(0.95f + 0.05f * t), realTime: true);
        OnClick?.Invoke();
    }

    public override void ShowNotReady(bool isNotReady)
    {
        if (Face == this) Alpha = isNotReady ? BaseButtonUI.NotReadyAlpha : 1;
        else Face.ShowNotReady(isNotReady);
    }

    protected override bool TakesClicks => true;
    protected override bool TakesDrags => true;

    protected override void OnTouchDown(Vector2 point)
    {
        _isPointerDown = true;
        if (_holdingC != null) return;
        _holdingC = new CancellationTokenSource();
        Hold(_holdingC.Token).Forget();
    }

    protected override void OnTouchUp(Vector2 point)
    {
        _isPointerDown = false;
        StopHolding();
        OnPointerUp?.Invoke();
    }

    protected override void OnDrag(Vector2 point, Vector2 step)
    {
        if (!CanvasRect.Contains(point)) StopHolding();
    }

    protected override void OnDisabled()
    {
        _isPointerDown = false;
        StopHolding();
        Object.Scale = Vector2.One;
    }

    async Task Hold(CancellationToken cancel)
    {
        Press();
        // Each pause is counted from the time when the last press was due. After a long frame, the missed presses are left out.
        for (double due = Loop.RealTime + FIRST_WAIT; ; due = Math.Max(due + NEXT_WAIT, Loop.RealTime))
        {
            await Wait.RealSeconds((float)(due - Loop.RealTime), cancel);
            if (!IsPressing()) return;
            Press();
        }
    }
}
