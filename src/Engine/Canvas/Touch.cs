using System.Numerics;

namespace Engine;

/// <summary>Turns the pointer and the keys into touches, drags and clicks of widgets.</summary>
public sealed class Touch(Canvas canvas)
{
    const float DragThreshold = 14;
    /// <summary>Two taps so soon after another, in seconds, and so near, in units, are meant for the same thing.</summary>
    const float DoubleTap = 0.35f, SamePlace = 30;

    /// <summary>The press before. What is held renews its time.</summary>
    static (Widget? Widget, double At) s_before;

    Widget? _pressed, _dragged, _hovered;
    Vector2 _start, _last;
    bool _isDown, _isDragging;
    (Widget? Widget, Vector2 Point, double At)? _tapped;

    /// <summary>The text field that the keyboard writes into.</summary>
    public static InputField? Focus { get; internal set; }
    /// <summary>Real time at which the player last did anything.</summary>
    public static double LastUsed { get; private set; }
    /// <summary>Seconds from the press before to the one that is on, if both have met the same thing; else endless.</summary>
    public static double Pause { get; private set; } = double.PositiveInfinity;
    /// <summary>The press that is on is the second of two quick taps on the same thing.</summary>
    public static bool IsRepeated { get; private set; }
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
        if (!_isDown)
        {
            Hover(Clickable(Find(point)));
            return;
        }
        if (!_isDragging && _dragged != null && !IsStill(point))
        {
            var follower = _dragged;
            while (follower?.Follows(point - _start) == false) follower = Draggable(follower.Parent);
            if (follower == null) return;
            (_dragged, _isDragging) = (follower, true);
            if (_pressed != _dragged) Release(point);
            if (_dragged.IsAlive()) _dragged.OnDragStart(_start);
        }
        if (_isDragging && _dragged.IsAlive()) _dragged.OnDrag(point, step);
    }

    public void Press(Vector2 point)
    {
        LastUsed = Loop.RealTime;
        (_start, _last, _isDown, _isDragging) = (point, point, true, false);
        Down?.Invoke(point);
        var touched = Find(point);
        if (Focus is { KeepsFocus: false } && touched != Focus) Focus.Leave();
        _pressed = Clickable(touched);
        bool isSoon = Loop.RealTime - _tapped?.At < DoubleTap;
        IsRepeated = isSoon && _pressed == _tapped!.Value.Widget;
        if (isSoon && !IsRepeated && (point - _tapped!.Value.Point).Length() < SamePlace) Miss(point);
        Pause = _pressed == s_before.Widget ? Loop.RealTime - s_before.At : double.PositiveInfinity;
        s_before = (_pressed, Loop.RealTime);
        _dragged = Draggable(touched);
        _pressed?.OnTouchDown(point);
    }

    public void Lift(Vector2 point)
    {
        LastUsed = Loop.RealTime;
        _isDown = false;
        if (_isDragging && _dragged.IsAlive()) _dragged.OnDragEnd(point);
        var pressed = _pressed;
        Release(point);
        if (pressed.IsAlive() && pressed.Object.ActiveInHierarchy
            && (Clickable(Find(point)) == pressed || IsStill(point) && pressed.IsWithinTouch))
        {
            _tapped = (pressed, point, Loop.RealTime);
            pressed.OnTap(point);
        }
        (_dragged, _isDragging, Pause, IsRepeated) = (null, false, double.PositiveInfinity, false);
    }

    public void Wheel(Vector2 point, float steps)
    {
        LastUsed = Loop.RealTime;
        for (var widget = Find(point); widget != null; widget = widget.Parent)
            if (widget.OnWheel(steps)) return;
    }

    public static void GoBack()
    {
        LastUsed = Loop.RealTime;
        if (Focus is { KeepsFocus: false }) Focus.Leave();
        else Back?.Invoke();
    }

    public static void Type(char character)
    {
        if (Focus != null) Focus.Type(character);
        else Typed?.Invoke(character);
    }

    /// <summary>What is held has just done its work once more.</summary>
    public static void PressedOn() => s_before.At = Loop.RealTime;

    public static void KeyUsed() => LastUsed = Loop.RealTime;

    /// <summary>A whole tap, for tests and the headless player.</summary>
    public void Tap(Vector2 point)
    {
        Press(point);
        Lift(point);
    }

    internal static void Reset()
    {
        (Focus, Down, Back, Typed, LastUsed, Pause, IsRepeated, s_before) = (null, null, null, null, 0, double.PositiveInfinity, false, default);
    }

    Widget? Find(Vector2 point)
    {
        canvas.LayoutNow();
        return canvas.FindTouched(point);
    }

    void Hover(Widget? widget)
    {
        if (widget == _hovered) return;
        if (_hovered.IsAlive()) _hovered.OnHover(false);
        _hovered = widget;
        widget?.OnHover(true);
    }

    void Release(Vector2 point)
    {
        if (_pressed.IsAlive()) _pressed.OnTouchUp(point);
        _pressed = null;
    }

    /// <summary>
    /// The tap before has put something else under the finger: that is not meant. Whoever taps on gets as long once more to see it.
    /// </summary>
    void Miss(Vector2 point)
    {
        if (_tapped!.Value.Widget != null) _tapped = (null, point, Loop.RealTime);
        _pressed = null;
    }

    /// <summary>The finger is where it went down. What shrinks or moves under it has been tapped all the same.</summary>
    bool IsStill(Vector2 point) => (point - _start).Length() <= DragThreshold;

    static Widget? Clickable(Widget? widget)
    {
        while (widget is { TakesClicks: false }) widget = widget.Parent;
        return widget;
    }

    static Widget? Draggable(Widget? widget)
    {
        while (widget is { TakesDrags: false }) widget = widget.Parent;
        return widget;
    }
}
