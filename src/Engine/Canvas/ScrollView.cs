using System.Numerics;

namespace Engine;

/// <summary>Lets the player scroll content larger than the view, by dragging, throwing or turning the wheel.</summary>
public class ScrollView : Widget
{
    const float WheelStep = 150, Slowing = 5, Holding = 25, Throw = 0.7f, Rubber = 0.35f;
    const float Flying = 100;   // units per second

    Vector2 _offset;
    /// <summary>Units per second, and units dragged since the last frame. Both are positive towards the end.</summary>
    float _speed, _dragged;
    Tween? _wheeling;
    float _wheelGoal;
    bool _isHeld;

    public ScrollView()
    {
        IsTouchTarget = true;
        Clips = true;
        Content = new Stack { Pivot = new Vector2(0.5f, 1), FitHeight = true };
        Content.Fill();
        Content.AnchorMin = new Vector2(0, 1);
        Content.SizeDelta = Vector2.Zero;
        Add(Content);
    }

    /// <summary>The widget that is scrolled: a vertical stack, unless <see cref="SetContent{T}(T)"/> replaces it.</summary>
    public Widget Content { get; private set; }
    public bool Horizontal { get; init; }
    public bool CanScroll { get; set; } = true;
    public event Action? Scrolled;

    public T SetContent<T>(T content) where T : Widget
    {
        Content.Object.Destroy();
        Content = content;
        content.Pivot = Horizontal ? new Vector2(0, 0.5f) : new Vector2(0.5f, 1);
        content.AnchorMin = Horizontal ? Vector2.Zero : new Vector2(0, 1);
        content.AnchorMax = Horizontal ? new Vector2(0, 1) : Vector2.One;
        content.SizeDelta = Vector2.Zero;
        content.AnchoredPosition = Vector2.Zero;
        (content.FitWidth, content.FitHeight) = (Horizontal, !Horizontal);
        return Add(content);
    }

    /// <summary>Units by which the content can be scrolled.</summary>
    public float Range => Math.Max(0, Horizontal ? Content.Size.X - Size.X : Content.Size.Y - Size.Y);

    /// <summary>Units from the start: 0 shows the top (or left) edge.</summary>
    public float Offset
    {
        get => Horizontal ? -_offset.X : _offset.Y;
        set
        {
            _offset = Horizontal ? new Vector2(-value, 0) : new Vector2(0, value);
            if (Content.AnchoredPosition == _offset) return;
            Content.AnchoredPosition = _offset;
            Scrolled?.Invoke();
        }
    }

    /// <summary>Position as a share: 1 is the top, 0 the bottom. In a horizontal view, 0 is the left edge.</summary>
    public float NormalizedPosition
    {
        get => Range <= 0 ? Horizontal ? 0 : 1 : Horizontal ? Offset / Range : 1 - Offset / Range;
        set
        {
            StopThrow();
            Offset = (Horizontal ? value : 1 - value) * Range;
        }
    }

    public Tween ScrollTo(float offset, float duration = 0.5f, Ease? ease = null)
    {
        float from = Offset, to = Math.Clamp(offset, 0, Range);
        StopThrow();
        return Tween.Run(this, "scroll", duration, t => Offset = from + (to - from) * t, ease, realTime: true);
    }

    /// <summary>Brings a widget of the content into the middle.</summary>
    public void ScrollToCenter(Widget target, float duration = 0.5f)
    {
        // Measured in the view's own units, since a view that is opening is scaled down.
        var away = SceneObject.ToLocal(Object.World, target.CanvasRect.Center) - Rect.Center;
        ScrollTo(Offset + (Horizontal ? away.X : -away.Y), duration);
    }

    /// <summary>Brings a widget of the content into the middle, unless it is visible in its full height.</summary>
    public void ScrollIntoView(Widget target)
    {
        if (target.CanvasRect.Intersect(CanvasRect).Height < target.CanvasRect.Height)
            ScrollToCenter(target);
    }

    protected override void ArrangeChildren(bool changed)
    {
        base.ArrangeChildren(changed);
        var (own, more, content) = (LaidOut, ClipPadding, Content.Object.Position);
        Content.ShowOnly(Rect.Between(own.Left - more.Left - content.X, own.Bottom - more.Bottom - content.Y,
            own.Right + more.Right - content.X, own.Top + more.Top - content.Y));
    }

    /// <summary>The player can scroll wherever the content is visible.</summary>
    protected override bool Covers(Vector2 point) => Shown().Contains(point);

    /// <summary>Whether the thrown content still moves visibly.</summary>
    internal bool IsFlying => CanScroll && !_isHeld && Math.Abs(_speed) > Flying;

    protected internal override bool TakesDrags => CanScroll;
    protected internal override bool Follows(Vector2 way) => Math.Abs(way.X) > Math.Abs(way.Y) == Horizontal;

    protected internal override void OnDragStart(Vector2 point)
    {
        _isHeld = true;
        StopThrow();
    }

    protected internal override void OnDrag(Vector2 point, Vector2 step)
    {
        float along = Horizontal ? -step.X : step.Y;
        if (Offset < 0 || Offset > Range) along *= Rubber;
        Offset += along;
        _dragged += along;
    }

    protected internal override void OnDragEnd(Vector2 point) => _isHeld = false;

    protected internal override bool OnWheel(float steps)
    {
        if (!CanScroll || Range <= 0) return false;
        // Quick turns of the wheel add up.
        float from = _wheeling is { IsRunning: true } ? _wheelGoal : Offset;
        _wheelGoal = Math.Clamp(from - steps * WheelStep, 0, Range);
        _wheeling = ScrollTo(_wheelGoal, 0.12f);
        return true;
    }

    void StopThrow() => (_speed, _dragged) = (0, 0);

    // The view may have been closed during a drag.
    protected override void OnEnabled() => StopThrow();

    protected override void OnUpdate(float seconds)
    {
        // The game doesn't scroll a list that the player holds.
        if (_isHeld) Tween.Kill(this, "scroll");
        float offset = Offset, time = Loop.RealStep;
        // A view that can't scroll keeps its place, even beyond the range. Most others rest at their start, and have nothing to do.
        if (!CanScroll || offset == 0 && _speed == 0 && _dragged == 0) return;
        if ((_isHeld || _dragged != 0) && time > 0)
        {
            // The speed follows the finger. If the finger rests before it lets go, the content is not thrown.
            _speed = float.Lerp(_speed, Throw * _dragged / time, 1 - MathF.Exp(-Holding * time));
            _dragged = 0;
        }
        if (_isHeld) return;
        float range = Range;
        if (offset < 0 || offset > range)
        {
            float edge = offset < 0 ? 0 : range;
            _speed = 0;
            Offset = Math.Abs(offset - edge) < 0.5f ? edge : edge + (offset - edge) * MathF.Exp(-14 * time);
        }
        else if (_speed != 0)
        {
            Offset += _speed * time;
            _speed *= MathF.Exp(-Slowing * time);
            if (Math.Abs(_speed) < 5) _speed = 0;
        }
    }
}
