using System.Numerics;

namespace Engine;

/// <summary>Follows the pointer and can be dropped on a <see cref="DropPlace"/>; otherwise it glides back to its place.</summary>
public sealed class DragItem : Widget
{
    SceneObject? _home;
    int _place;
    (Vector2 Min, Vector2 Max, Vector2 Position, Vector2 Size) _tied;

    public DragItem() => IsTouchTarget = true;

    /// <summary>The value that the item stands for.</summary>
    public object? Load { get; set; }

    protected internal override bool TakesDrags => true;

    protected internal override void OnDragStart(Vector2 point)
    {
        Tween.Kill(this, "move");
        (_home, _place, _tied) = (Object.Parent, Object.SiblingIndex, (AnchorMin, AnchorMax, AnchoredPosition, SizeDelta));
        var size = Size;
        // The item keeps its size under its new parent, and lets touches through to the drop place.
        (AnchorMin, AnchorMax, SizeDelta, TakesTouches) = (new Vector2(0.5f), new Vector2(0.5f), size, false);
        Object.SetParent(Top.Object);
    }

    protected internal override void OnDrag(Vector2 point, Vector2 step)
    {
        if (_home.IsAlive()) CanvasPosition = point;
        else Object.Destroy();   // its view was closed meanwhile
    }

    protected internal override void OnDragEnd(Vector2 point)
    {
        if (!_home.IsAlive())
        {
            Object.Destroy();
            return;
        }
        var place = Top.FindTouched(point);
        while (place is not (null or DropPlace)) place = place.Parent;
        var from = CanvasPosition;
        TakesTouches = true;
        Object.SetParent(_home);
        Object.SiblingIndex = _place;
        (AnchorMin, AnchorMax, AnchoredPosition, SizeDelta) = _tied;
        if (place is DropPlace drop && drop.Take(this)) return;
        LayoutNow();
        var home = Object.Position;
        Object.WorldPosition = from;
        this.MoveTo(home, 0.15f);
    }
}

public sealed class DropPlace : Widget
{
    public DropPlace() => IsTouchTarget = true;

    /// <summary>Called with a dropped item; returns whether the place takes it.</summary>
    public required Func<DragItem, bool> Dropped { get; init; }

    internal bool Take(DragItem item) => Dropped(item);
}
