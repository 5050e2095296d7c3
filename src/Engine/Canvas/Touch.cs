using System.Numerics;

namespace Engine;

/// <summary>Passes the player's taps, drags and keys to the widgets that they are meant for.</summary>
public sealed class Touch
{
    const float DragThreshold = 14;
    /// <summary>Seconds without a tap or a movement after which a view may open by itself.</summary>
    const float Rest = 2;
    static readonly Vector2 s_nowhere = new(-10_000);
    /// <summary>Point at which the last press began.</summary>
    static Vector2 s_start = s_nowhere;
    /// <summary>Point at which the pointer rests. A shaking hand doesn't change it.</summary>
    static Vector2 s_rest = s_nowhere;

    /// <summary>Time at which the pointer last moved to another place.</summary>
    static double s_moved = double.NegativeInfinity;
    readonly Attention _attention;
    Widget? _pressed, _dragged;
    Vector2 _last = s_nowhere;
    bool _isDragging, _isStray;

    public Touch(Canvas canvas)
    {
        _attention = new Attention(canvas);
        canvas.Finger = this;
    }

    /// <summary>The text field that the keyboard writes into.</summary>
    public static InputField? Focus { get; internal set; }
    /// <summary>Real time at which the player last did anything.</summary>
    public static double LastUsed { get; private set; }
    /// <summary>Whether the pointer is pressed.</summary>
    public static bool IsHeld { get; private set; }
    /// <summary>Time at which a press last began or ended, whether it counted or not.</summary>
    internal static double Tapped { get; private set; } = double.NegativeInfinity;
    /// <summary>Seconds between the current press and the last one on a ready widget, if that was the same one; otherwise infinite.</summary>
    public static double Pause { get; private set; } = double.PositiveInfinity;
    /// <summary>Raised by every press, with its point on the canvas.</summary>
    public static event Action<Vector2>? Down;
    /// <summary>Raised by Escape, unless the key only leaves a text field.</summary>
    public static event Action? Back;
    /// <summary>Raised with a typed character if no text field takes it.</summary>
    public static event Action<char>? Typed;

    public void Move(Vector2 point)
    {
        if (point == _last) return;
        var step = point - _last;
        _last = point;
        LastUsed = Loop.RealTime;
        if ((point - s_rest).Length() > Attention.SamePlace) (s_rest, s_moved) = (point, Loop.RealTime);
        if (!IsHeld) return;
        if (!_isDragging && _dragged != null && !IsStill(point))
        {
            var follower = _dragged;
            while (follower?.Follows(point - s_start) == false) follower = Draggable(follower.Parent);
            if (follower == null) return;
            StartDrag(follower);
        }
        if (_isDragging && _dragged.IsAlive()) _dragged.OnDrag(point, step);
    }

    public void Press(Vector2 point)
    {
        // The release of the last press may have gone to another program.
        LetGo();
        _last = point;
        _attention.Update(point);
        LastUsed = Tapped = Loop.RealTime;
        s_rest = point;
        (s_start, IsHeld, _isDragging, _isStray) = (point, true, false, !_attention.Takes(point, out double pause));
        Pause = pause;
        Down?.Invoke(point);
        var touched = _attention.Find(point);
        if (Focus is { KeepsFocus: false } && touched != Focus) Focus.LoseFocus();
        if (FlyingList(touched) is { } list) StartDrag(list);
        else Begin(point);
    }

    void Begin(Vector2 point)
    {
        (_pressed, _dragged) = (_isStray ? null : _attention.Under, Draggable(_attention.Find(point)));
        _pressed?.OnTouchDown(point);
    }

    void StartDrag(Widget widget)
    {
        (_dragged, _isDragging) = (widget, true);
        if (_pressed != widget) Release(_last);
        if (widget.IsAlive()) widget.OnDragStart(s_start);
    }

    public void Lift(Vector2 point)
    {
        if (!IsHeld) return;
        LastUsed = Tapped = Loop.RealTime;
        IsHeld = false;
        if (_isDragging) Attention.ForgetPlace();
        if (_isDragging && _dragged.IsAlive()) _dragged.OnDragEnd(point);
        var pressed = _pressed;
        Release(point);
        // Since the finger went down, a view opened by the previous tap may have covered or changed the pressed widget.
        if (pressed.IsAlive() && pressed.Object.ActiveInHierarchy && Attention.IsStakeNoHigher(pressed)
            && (Attention.Clickable(_attention.Find(point)) == pressed || IsStill(point) && pressed.IsWithinTouch)) pressed.OnTap(point);
        (_dragged, _isDragging, _isStray, Pause) = (null, false, false, double.PositiveInfinity);
    }

    /// <summary>Ends the current press without a tap.</summary>
    public void LetGo() => Lift(s_nowhere);

    /// <summary>Whether the pointer is at rest, so that a view may open by itself.</summary>
    /// <param name="since">Time since which the view has waited to open.</param>
    /// <param name="patience">Seconds of waiting after which the view may open even if the pointer never rests.</param>
    /// <param name="idle">If the pointer was last used before this time, a rest of <see cref="Attention.Glance"/> is enough.</param>
    public static bool IsRested(double since, float patience, double idle = double.NegativeInfinity)
    {
        double last = Math.Max(Tapped, s_moved);
        return !IsHeld && (Loop.RealTime >= last + (last <= idle ? Attention.Glance : Rest) || Loop.RealTime >= since + patience);
    }

    public void Wheel(Vector2 point, float steps)
    {
        LastUsed = Loop.RealTime;
        for (var widget = _attention.Find(point); widget != null; widget = widget.Parent)
        {
            if (!widget.OnWheel(steps)) continue;
            Attention.ForgetPlace();
            return;
        }
    }

    public static void GoBack()
    {
        LastUsed = Loop.RealTime;
        if (Attention.IsSurprised) return;
        Attention.Expect();
        Attention.ForgetPlace();
        if (Focus is { KeepsFocus: false }) Focus.LoseFocus();
        else Back?.Invoke();
    }

    public static void Type(char character)
    {
        if (Focus != null) Focus.Type(character);
        else Typed?.Invoke(character);
    }

    public static void HoldFired() => Attention.Expect();

    public static void KeyUsed() => LastUsed = Loop.RealTime;

    /// <summary>Presses and lifts the pointer, for tests.</summary>
    public void Tap(Vector2 point)
    {
        Press(point);
        Lift(point);
    }

    internal static void Reset()
    {
        (Focus, Down, Back, Typed, LastUsed) = (null, null, null, null, 0);
        Tapped = s_moved = double.NegativeInfinity;
        s_rest = s_nowhere;
        (s_start, Pause, IsHeld) = (s_nowhere, double.PositiveInfinity, false);
        Attention.Reset();
    }

    /// <summary>Called once a frame. A press stays with its widget, whatever appears meanwhile.</summary>
    internal void Update()
    {
        if (IsHeld && (_isDragging || !IsStill(_last) || _pressed.IsAlive() && _pressed.Object.ActiveInHierarchy)) return;
        _attention.Update(_last);
        // A slider, or a button that fires while held, may become ready while the finger is already on it. Then its press begins now.
        if (!IsHeld || !_attention.IsReady || _attention.Under is not { TakesDrags: true }) return;
        _isStray = !_attention.Takes(_last, out _);
        Begin(_last);
    }

    void Release(Vector2 point)
    {
        if (_pressed.IsAlive()) _pressed.OnTouchUp(point);
        _pressed = null;
    }

    /// <summary>Whether the finger is where it went down, even if the widget has moved.</summary>
    static bool IsStill(Vector2 point) => (point - s_start).Length() <= DragThreshold;

    /// <summary>Finds the flying list around a widget. A press stops this list, and taps nothing.</summary>
    static ScrollView? FlyingList(Widget? widget)
    {
        while (widget is not (ScrollView { IsFlying: true } or null)) widget = widget.Parent;
        return (ScrollView?)widget;
    }

    /// <summary>Finds the widget that a drag moves. A press that did not count can only scroll.</summary>
    Widget? Draggable(Widget? widget)
    {
        while (widget is { TakesDrags: false } || _isStray && widget is not (ScrollView or null)) widget = widget!.Parent;
        return widget;
    }
}
