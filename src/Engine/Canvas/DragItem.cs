using System.Numerics;

namespace Engine;

/// <summary>Follows the pointer and can be dropped on a <see cref="DropPlace"/>; otherwise it glides home.</summary>
public sealed class DragItem : Widget
{
    SceneObject? _home;

    public DragItem() => IsTouchTarget = true;

    /// <summary>What is carried.</summary>
    public object? Load { get; set; }
    public bool CanDrag { get; set; } = true;
    /// <summary>The widget under which it is drawn while it flies; the canvas if none is given.</summary>
    public Widget? Above { get; set; }
    public event Action? Started;
    public event Action<bool>? Ended;

    protected internal override bool TakesDrags => CanDrag;

    protected internal override void OnDragStart(Vector2 point)
    {
        _home = Object.Parent;
        var place = Object.WorldPosition;
        Object.SetParent((Above ?? Top).Object);
        LayoutNow();
        // What lies under the pointer must not be hidden by what is carried.
        TakesTouches = false;
        Object.WorldPosition = place;
        Started?.Invoke();
    }

    protected internal override void OnDrag(Vector2 point, Vector2 step) => Object.WorldPosition = point;

    protected internal override void OnDragEnd(Vector2 point)
    {
        var place = Top.FindTouched(point);
        while (place is not (null or DropPlace)) place = place.Parent;
        TakesTouches = true;
        var from = Object.WorldPosition;
        if (_home.IsAlive()) Object.SetParent(_home);
        bool taken = place is DropPlace drop && drop.Take(this);
        if (!taken)
        {
            LayoutNow();
            var home = Object.Position;
            Object.WorldPosition = from;
            this.MoveTo(home, 0.15f, realTime: true);
        }
        Ended?.Invoke(taken);
    }
}

public sealed class DropPlace : Widget
{
    public DropPlace() => IsTouchTarget = true;

    /// <summary>Says whether the item is taken.</summary>
    public required Func<DragItem, bool> Dropped { get; init; }

    internal bool Take(DragItem item) => Dropped(item);
}
