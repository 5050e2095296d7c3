using System.Numerics;

namespace Engine;

/// <summary>A rectangle of the interface, with a scene object of its own. Sizes are in canvas units, and y points up.</summary>
public class Widget : SceneComponent
{
    /// <summary>Units by which badges and sparks may stick out of a scrolled widget and still be drawn.</summary>
    const float Overhang = 120;

    Vector2 _anchorMin = new(0.5f), _anchorMax = new(0.5f), _pivot = new(0.5f), _position, _sizeDelta = new(100);
    bool _fitWidth, _fitHeight, _dirty = true, _childIsDirty, _isOutOfSight;
    Rect _rect;

    public Widget()
    {
        var home = new SceneObject(GetType().Name);
        home.Add(this);
        home.Widget = this;
    }

    // --- Place ---

    /// <summary>Point of the parent to which the widget's lower left corner is tied: 0 0 is the parent's lower left, 1 1 its upper right.</summary>
    public Vector2 AnchorMin { get => _anchorMin; set => Set(ref _anchorMin, value); }
    /// <summary>Point of the parent to which the widget's upper right corner is tied.</summary>
    public Vector2 AnchorMax { get => _anchorMax; set => Set(ref _anchorMax, value); }
    /// <summary>Point by which the widget is placed, turned and scaled: 0 0 is lower left, 1 1 upper right.</summary>
    public Vector2 Pivot { get => _pivot; set => Set(ref _pivot, value); }
    /// <summary>Position of the pivot, measured from its anchor.</summary>
    public Vector2 AnchoredPosition { get => _position; set => Set(ref _position, value); }
    /// <summary>Size of the rectangle. Between two different anchors it is added to their distance.</summary>
    public Vector2 SizeDelta { get => _sizeDelta; set => Set(ref _sizeDelta, value); }
    /// <summary>Whether the widget takes the width (or height) that its content asks for.</summary>
    public bool FitWidth { get => _fitWidth; set => Set(ref _fitWidth, value); }
    public bool FitHeight { get => _fitHeight; set => Set(ref _fitHeight, value); }
    /// <summary>Makes the widget as wide as the vertical <see cref="Stack"/> around it.</summary>
    public bool FillsColumn { get; init; }
    /// <summary>Whether the layout group (a <see cref="Stack"/> or <see cref="Grid"/>) around the widget leaves it alone.</summary>
    public bool IgnoresLayout { get; set; }

    private protected static bool IsInLayout(SceneObject child) => child is { Active: true, Widget.IgnoresLayout: false };

    /// <summary>The laid-out rectangle around the pivot, in the widget's own space. Reading it lays out what has changed.</summary>
    public Rect Rect
    {
        get
        {
            LayoutNow();
            return _rect;
        }
    }

    public Vector2 Size => Rect.Size;

    /// <summary>The rectangle in canvas units.</summary>
    public Rect CanvasRect
    {
        get
        {
            LayoutNow();
            return Bounds();
        }
    }

    /// <summary>Position of the pivot in canvas units. Setting it has no effect in a layout group.</summary>
    public Vector2 CanvasPosition
    {
        get
        {
            LayoutNow();
            return Object.WorldPosition;
        }
        set
        {
            LayoutNow();
            AnchoredPosition += (Object.Parent is { } parent ? SceneObject.ToLocal(parent.World, value) : value) - Object.Position;
        }
    }

    internal Rect LaidOut => _rect;

    // The rectangle in canvas units; for a turned widget, the upright one around it.
    internal Rect Bounds()
    {
        var world = Object.World;
        var (middle, half) = (Vector2.Transform(_rect.Center, world), _rect.Size / 2);
        float x = Math.Abs(world.M11) * half.X + Math.Abs(world.M21) * half.Y, y = Math.Abs(world.M12) * half.X + Math.Abs(world.M22) * half.Y;
        return new Rect(middle.X - x, middle.Y - y, 2 * x, 2 * y);
    }

    // The area in which a clipping widget shows its content.
    private protected Rect Shown()
    {
        var (own, more) = (Bounds(), ClipPadding);
        return Rect.Between(own.Left - more.Left, own.Bottom - more.Bottom, own.Right + more.Right, own.Top + more.Top);
    }

    // --- Look and touch ---

    /// <summary>Opacity of this widget and everything inside it.</summary>
    public float Alpha { get; set; } = 1;
    /// <summary>Whether the widget catches touches, so that no widget behind it gets them.</summary>
    public bool IsTouchTarget { get; set; }
    /// <summary>If false, touches pass through this widget and everything inside it.</summary>
    public bool TakesTouches { get; set; } = true;
    /// <summary>If true, no widget inside this one answers touches, but they don't pass through either.</summary>
    public bool IsFrozen { get; set; }
    /// <summary>Cuts off content that sticks out of the widget. A positive <see cref="ClipPadding"/> shows more of it.</summary>
    public bool Clips { get; set; }
    public Insets ClipPadding { get; set; }

    public Widget? Parent => Object.Parent?.Widget;

    /// <summary>The root of the widget's tree, usually the canvas.</summary>
    internal Widget Top
    {
        get
        {
            var top = this;
            while (top.Parent is { } above) top = above;
            return top;
        }
    }

    /// <summary>If false, the widget is neither drawn, touched nor updated, and has no place in the layout.</summary>
    public bool Visible { get => Object.Active; set => Object.Active = value; }
    /// <summary>Whether the widget's tweens and effects run in game time instead of real time.</summary>
    public bool IsInGameTime { get; init; }
    /// <summary>If false, the widget is neither drawn nor touched, but still laid out and updated.</summary>
    public bool IsShown
    {
        get;
        set
        {
            if (value && !field) CountAsNew();
            field = value;
        }
    } = true;
    /// <summary>Time since which the widget counts as new: usually when <see cref="IsShown"/> was last turned on.</summary>
    internal double ShownAt { get; private set; } = double.NegativeInfinity;

    /// <summary>Makes the widget count as new, so that its buttons ignore taps for a moment. Call this when its content was replaced.</summary>
    public void CountAsNew() => ShownAt = Loop.RealTime;

    public T Add<T>(T child) where T : Widget
    {
        child.Object.SetParent(Object);
        return child;
    }

    public void AddAll(params ReadOnlySpan<Widget> children)
    {
        foreach (var child in children) Add(child);
    }

    void Set<T>(ref T field, T value)
    {
        if (EqualityComparer<T>.Default.Equals(field, value)) return;
        field = value;
        MarkForLayout();
    }

    public void MarkForLayout()
    {
        _dirty = true;
        for (var above = Parent; above is { _childIsDirty: false }; above = above.Parent) above._childIsDirty = true;
    }

    /// <summary>Lays out whatever has changed in this widget's whole tree.</summary>
    public void LayoutNow()
    {
        var top = Top;
        // A resized widget may change its content, as a list does, and need another pass.
        for (int pass = 0; pass < 3 && (top._dirty || top._childIsDirty); pass++) top.Arrange(top.Room, false);
    }

    /// <summary>The rectangle in which the root of a tree is laid out.</summary>
    protected virtual Rect Room => new(-_sizeDelta.X * _pivot.X, -_sizeDelta.Y * _pivot.Y, _sizeDelta.X, _sizeDelta.Y);

    internal void Arrange(Rect parent, bool parentChanged)
    {
        if (!_dirty && !_childIsDirty && !parentChanged) return;
        (_dirty, _childIsDirty, _isOutOfSight) = (false, false, false);
        var size = (_anchorMax - _anchorMin) * parent.Size + _sizeDelta;
        if (_fitWidth || _fitHeight)
        {
            var wanted = Measure(_fitWidth ? 0 : size.X);
            if (_fitWidth) size.X = wanted.X;
            if (_fitHeight) size.Y = wanted.Y;
        }
        var anchor = _anchorMin + (_anchorMax - _anchorMin) * _pivot;
        if (Parent != null) Object.Position = new Vector2(parent.X, parent.Y) + anchor * parent.Size + _position;
        Settle(size);
    }

    /// <summary>Places the widget in the rectangle that its layout group has chosen.</summary>
    internal void ArrangeIn(Rect place)
    {
        bool was = _dirty || _childIsDirty;
        (_dirty, _childIsDirty, _isOutOfSight) = (false, false, false);
        Object.Position = new Vector2(place.X, place.Y) + place.Size * _pivot;
        if (was || place.Size != _rect.Size) Settle(place.Size);
    }

    void Settle(Vector2 size)
    {
        var rect = new Rect(-size.X * _pivot.X, -size.Y * _pivot.Y, size.X, size.Y);
        bool isResized = rect.Size != _rect.Size, changed = isResized || rect != _rect;
        _rect = rect;
        ArrangeChildren(changed);
        if (isResized) OnResized();
    }

    /// <summary>Lays out the children by their anchors.</summary>
    protected virtual void ArrangeChildren(bool changed)
    {
        var children = Object.Children;
        for (int i = 0; i < children.Count; i++) children[i].Widget?.Arrange(_rect, changed);
    }

    /// <summary>Returns the size that the content asks for in this width. With 0, the content chooses the width.</summary>
    protected internal virtual Vector2 Measure(float width) => _sizeDelta;

    /// <summary>Size that a layout group reserves for this widget.</summary>
    /// <param name="width">Width of the group, for a widget without a width of its own.</param>
    internal Vector2 ReservedSize(float width)
    {
        var size = _sizeDelta;
        if (FillsColumn && width > 0) size.X = width;
        if (!_fitWidth && !_fitHeight) return size;
        if (!_fitWidth && size.X <= 0) size.X = width;
        var measured = Measure(_fitWidth ? 0 : size.X);
        return new Vector2(_fitWidth ? measured.X : size.X, _fitHeight ? measured.Y : size.Y);
    }

    /// <summary>Called when the widget's size changes, and when all letters grow or shrink with the window.</summary>
    protected internal virtual void OnResized() { }

    /// <summary>From now on, only the children that touch this part of the widget are drawn.</summary>
    /// <param name="part">The part, in the widget's own space.</param>
    internal void ShowOnly(Rect part)
    {
        var children = Object.Children;
        for (int i = 0; i < children.Count; i++)
        {
            if (children[i].Widget is not { } child) continue;
            // The same part, seen from the child.
            var seen = part with { X = part.X - children[i].Position.X, Y = part.Y - children[i].Position.Y };
            child._isOutOfSight = child._rect.Inflate(Overhang, Overhang).Intersect(seen).IsEmpty;
            // Even if a group is partly visible, most of its children may be out of sight.
            if (!child._isOutOfSight && child is Stack or Grid) child.ShowOnly(seen);
        }
    }

    // --- Drawing ---

    internal void DrawTree(Painter painter, float alpha)
    {
        alpha *= Alpha;
        if (alpha <= 0.003f || _isOutOfSight || !IsShown) return;
        var clip = Clips ? painter.Clip : null;
        if (Clips)
        {
            var own = Shown();
            if (clip is { } outer) own = own.Intersect(outer);
            if (own.Width <= 0 || own.Height <= 0) return;
            painter.Clip = own;
        }
        OnDraw(painter, alpha);
        var children = Object.Children;
        for (int i = 0; i < children.Count; i++)
            if (children[i].Active) children[i].Widget?.DrawTree(painter, alpha);
        OnDrawOver(painter, alpha);
        if (Clips) painter.Clip = clip;
    }

    protected virtual void OnDraw(Painter painter, float alpha) { }
    /// <summary>Draws above the children.</summary>
    protected virtual void OnDrawOver(Painter painter, float alpha) { }

    // --- Touch: overridden by widgets that answer touches ---

    /// <summary>What a tap puts at stake. The more it is, the longer a new widget may ignore taps.</summary>
    public virtual Stake Stake { get; set; }
    /// <summary>Shows the player whether the widget still ignores taps.</summary>
    public virtual void ShowNotReady(bool isNotReady) { }
    protected internal virtual bool TakesClicks => false;
    protected internal virtual bool TakesDrags => false;
    /// <summary>Whether a drag in this direction is for this widget, and not for a parent.</summary>
    protected internal virtual bool Follows(Vector2 way) => true;
    protected internal virtual void OnTouchDown(Vector2 point) { }
    /// <summary>Called when the finger is lifted, or when a drag of another widget begins.</summary>
    protected internal virtual void OnTouchUp(Vector2 point) { }
    protected internal virtual void OnTap(Vector2 point) { }
    protected internal virtual void OnHover(bool over) { }
    protected internal virtual void OnDragStart(Vector2 point) { }
    protected internal virtual void OnDrag(Vector2 point, Vector2 step) { }
    protected internal virtual void OnDragEnd(Vector2 point) { }
    /// <summary>Returns whether the widget has used the turn of the wheel. If not, its parent is asked.</summary>
    protected internal virtual bool OnWheel(float steps) => false;

    /// <summary>The topmost touch target under a point of the canvas.</summary>
    public Widget? FindTouched(Vector2 point)
    {
        if (!TakesTouches || !IsShown || !Object.ActiveInHierarchy || Clips && !Shown().Contains(point))
            return null;
        var children = Object.Children;
        for (int i = children.Count - 1; i >= 0; i--)
            if (children[i].Active && children[i].Widget?.FindTouched(point) is { } inner) return IsFrozen ? this : inner;
        return IsTouchTarget && Covers(point) ? this : null;
    }

    /// <summary>Whether the widget covers a point. A button that shrinks under the finger still covers its full size.</summary>
    protected virtual bool Covers(Vector2 point)
    {
        var place = Bounds();
        float spring = Object.Scale.X is >= 0.9f and < 1 ? (1 / Object.Scale.X - 1) / 2 : 0;
        return place.Inflate(spring * place.Width, spring * place.Height).Contains(point);
    }

    /// <summary>Whether a touch on the widget's middle reaches the widget, or one inside it.</summary>
    public bool IsWithinTouch
    {
        get
        {
            var touched = Top.FindTouched(CanvasRect.Center);
            while (touched != null && touched != this) touched = touched.Parent;
            return touched != null;
        }
    }
}

/// <summary>Short ways to place a widget while a view is built.</summary>
public static class Placing
{
    /// <summary>Places a widget by its distance from the parent's upper left corner, as on a drawing.</summary>
    public static T At<T>(this T widget, float x, float y, float width, float height) where T : Widget
    {
        widget.AnchorMin = widget.AnchorMax = new Vector2(0, 1);
        widget.SizeDelta = new Vector2(width, height);
        widget.AnchoredPosition = new Vector2(x + width * widget.Pivot.X, -y - height * (1 - widget.Pivot.Y));
        return widget;
    }

    /// <summary>Ties the widget to a point of the parent: 0.5 0.5 is its middle, 1 1 its upper right corner. The offset goes right and up.</summary>
    public static T Anchored<T>(this T widget, float anchorX, float anchorY, float width, float height, float right = 0, float up = 0) where T : Widget
    {
        widget.AnchorMin = widget.AnchorMax = new Vector2(anchorX, anchorY);
        widget.SizeDelta = new Vector2(width, height);
        widget.AnchoredPosition = new Vector2(right, up);
        return widget;
    }

    /// <summary>Like <see cref="Anchored{T}"/>, for a widget that already has its size.</summary>
    public static T Tied<T>(this T widget, float anchorX, float anchorY, float right = 0, float up = 0) where T : Widget =>
        widget.Anchored(anchorX, anchorY, widget.SizeDelta.X, widget.SizeDelta.Y, right, up);

    /// <summary>Lays the widget over the whole parent, less the given margins.</summary>
    public static T Fill<T>(this T widget, float left = 0, float top = 0, float right = 0, float bottom = 0) where T : Widget
    {
        widget.AnchorMin = Vector2.Zero;
        widget.AnchorMax = Vector2.One;
        widget.SizeDelta = new Vector2(-left - right, -top - bottom);
        widget.AnchoredPosition = new Vector2(left * (1 - widget.Pivot.X) - right * widget.Pivot.X, bottom * (1 - widget.Pivot.Y) - top * widget.Pivot.Y);
        return widget;
    }

    /// <summary>Stretches the widget over the parent's width. <paramref name="y"/> is its distance from the parent's upper edge.</summary>
    public static T Across<T>(this T widget, float y, float height, float left = 0, float right = 0) where T : Widget
    {
        widget.AnchorMin = new Vector2(0, 1);
        widget.AnchorMax = Vector2.One;
        widget.SizeDelta = new Vector2(-left - right, height);
        widget.AnchoredPosition = new Vector2(left * (1 - widget.Pivot.X) - right * widget.Pivot.X, -y - height * (1 - widget.Pivot.Y));
        return widget;
    }

    /// <summary>Sets only the size, for a child of a layout group.</summary>
    public static T Sized<T>(this T widget, float width, float height) where T : Widget
    {
        widget.SizeDelta = new Vector2(width, height);
        return widget;
    }

    public static T Named<T>(this T widget, string name) where T : Widget
    {
        widget.Object.Name = name;
        return widget;
    }
}
