using System.Numerics;

namespace Engine;

/// <summary>Turns the pointer and the keys into touches, drags and clicks of widgets.</summary>
public sealed class Touch
{
    const float DragThreshold = 14;
    /// <summary>What opens by itself waits for a hand that pauses for so many seconds: one that moves is on its way to something.</summary>
    const float Rest = 2;
    /// <summary>Far from everything on the canvas.</summary>
    static readonly Vector2 s_nowhere = new(-10_000);
    /// <summary>Where the last press began, and where the pointer rests: a hand that shakes has not gone elsewhere.</summary>
    static Vector2 s_start = s_nowhere, s_rest = s_nowhere;

    /// <summary>When the pointer last moved.</summary>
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
    /// <summary>A press is on.</summary>
    public static bool IsHeld { get; private set; }
    /// <summary>When one last began or ended, whether it counted or not.</summary>
    internal static double Tapped { get; private set; } = double.NegativeInfinity;
    /// <summary>Seconds from the press before to the one that is on, if both have met the same thing; else endless.</summary>
    public static double Pause { get; private set; } = double.PositiveInfinity;
    /// <summary>The pointer went down on this point of the canvas, on whatever lies there.</summary>
    public static event Action<Vector2>? Down;
    /// <summary>Escape was released.</summary>
    public static event Action? Back;
    /// <summary>A character was typed while no text field took it.</summary>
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
            (_dragged, _isDragging) = (follower, true);
            if (_pressed != _dragged) Release(point);
            if (_dragged.IsAlive()) _dragged.OnDragStart(s_start);
        }
        if (_isDragging && _dragged.IsAlive()) _dragged.OnDrag(point, step);
    }

    public void Press(Vector2 point)
    {
        // The release may have gone to another program.
        LetGo();
        _last = point;
        _attention.Look(point);
        LastUsed = Tapped = Loop.RealTime;
        s_rest = point;
        (s_start, IsHeld, _isDragging, _isStray) = (point, true, false, !_attention.Takes(point, out double pause));
        Pause = pause;
        Down?.Invoke(point);
        if (Focus is { KeepsFocus: false } && _attention.Find(point) != Focus) Focus.Leave();
        Begin(point);
    }

    void Begin(Vector2 point)
    {
        (_pressed, _dragged) = (_isStray ? null : _attention.Under, Draggable(_attention.Find(point)));
        _pressed?.OnTouchDown(point);
    }

    public void Lift(Vector2 point)
    {
        if (!IsHeld) return;
        LastUsed = Tapped = Loop.RealTime;
        IsHeld = false;
        if (_isDragging) Attention.MoveOn();
        if (_isDragging && _dragged.IsAlive()) _dragged.OnDragEnd(point);
        var pressed = _pressed;
        Release(point);
        // What the tap before has called may come just while the finger is down once more.
        if (pressed.IsAlive() && pressed.Object.ActiveInHierarchy && Attention.Knows(pressed)
            && (Attention.Clickable(_attention.Find(point)) == pressed || IsStill(point) && pressed.IsWithinTouch)) pressed.OnTap(point);
        (_dragged, _isDragging, _isStray, Pause) = (null, false, false, double.PositiveInfinity);
    }

    /// <summary>What is held is held no longer, though nobody has heard of a release. That is no tap.</summary>
    public void LetGo() => Lift(s_nowhere);

    /// <summary>He neither taps on nor aims at anything, so that something may open by itself.</summary>
    /// <param name="since">One has waited for it from then on.</param>
    /// <param name="patience">So many seconds, for a hand that never pauses.</param>
    /// <param name="idle">Whoever has done nothing since then aims at nothing yet, and a glance is enough.</param>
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
            Attention.MoveOn();
            return;
        }
    }

    public static void GoBack()
    {
        LastUsed = Loop.RealTime;
        if (Attention.IsSurprised) return;
        Attention.Call();
        Attention.MoveOn();
        if (Focus is { KeepsFocus: false }) Focus.Leave();
        else Back?.Invoke();
    }

    public static void Type(char character)
    {
        if (Focus != null) Focus.Type(character);
        else Typed?.Invoke(character);
    }

    /// <summary>What is held has just done its work once more.</summary>
    public static void PressedOn() => Attention.Call();

    public static void KeyUsed() => LastUsed = Loop.RealTime;

    /// <summary>A whole tap, for tests and the headless player.</summary>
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

    /// <summary>Once a frame. What is pressed goes on, whatever comes meanwhile.</summary>
    internal void Look()
    {
        if (IsHeld && (_isDragging || !IsStill(_last) || _pressed.IsAlive() && _pressed.Object.ActiveInHierarchy)) return;
        _attention.Look(_last);
        // A price that is bought by holding begins late if it came, or woke, under a finger that holds on. Only such a one takes clicks and drags.
        if (!IsHeld || !_attention.IsAwake || _attention.Under is not { TakesDrags: true }) return;
        _isStray = !_attention.Takes(_last, out _);
        Begin(_last);
    }

    void Release(Vector2 point)
    {
        if (_pressed.IsAlive()) _pressed.OnTouchUp(point);
        _pressed = null;
    }

    /// <summary>The finger is where it went down. What shrinks or moves under it has been tapped all the same.</summary>
    static bool IsStill(Vector2 point) => (point - s_start).Length() <= DragThreshold;

    /// <summary>What was meant for something else moves nothing, but may scroll.</summary>
    Widget? Draggable(Widget? widget)
    {
        while (widget is { TakesDrags: false } || _isStray && widget is not (ScrollView or null)) widget = widget!.Parent;
        return widget;
    }
}
