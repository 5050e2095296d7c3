/*
 * Turns touches into a value: a press or a drag hands its point to Follow, which sets Value, and
 * only a real change raises ValueChanged.
 */
using System.Numerics;

namespace Engine;

/// <summary>Lets the player choose a value from 0 to 1.</summary>
public class Slider : Widget
{
    public Slider() => IsTouchTarget = true;

    public event Action<float>? ValueChanged;
    public event Action? Released;

    public bool Interactable { get; set; } = true;

    public float Value
    {
        get;
        set
        {
            value = Math.Clamp(value, 0, 1);
            if (field == value) return;
            field = value;
            ValueChanged?.Invoke(value);
        }
    }

    protected internal override bool TakesClicks => Interactable;
    protected internal override bool TakesDrags => Interactable;

    protected internal override void OnTouchDown(Vector2 point) => Follow(point);
    protected internal override void OnDrag(Vector2 point, Vector2 step) => Follow(point);
    protected internal override void OnTouchUp(Vector2 point) => Released?.Invoke();

    void Follow(Vector2 point)
    {
        var place = CanvasRect;
        // On a slider from 100 to 500, a point at 300 gives 0.5; beyond the ends, the setter
        // clamps. The minimum of 1 avoids dividing by a zero width.
        Value = (point.X - place.Left) / Math.Max(1, place.Width);
    }
}
