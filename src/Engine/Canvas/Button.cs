using System.Numerics;

namespace Engine;

/// <summary>Answers taps. Its children and subclasses give it a look for each state.</summary>
public class Button : Widget
{
    /// <summary>Whether the button was interactable when the finger came down.</summary>
    bool _isMeant;

    public Button() => IsTouchTarget = true;

    public event Action? OnClick;

    /// <summary>If false, taps do nothing, but don't reach the widgets below either.</summary>
    public virtual bool Interactable
    {
        get;
        set
        {
            if (field == value) return;
            field = value;
            // The player may still be tapping, so a button that closes a text ignores taps for a moment when it becomes usable.
            if (value && Stake == Stake.Words) CountAsNew();
            OnStateChanged();
        }
    } = true;
    public bool IsPressed { get; private set; }
    public bool IsHovered { get; private set; }

    protected internal override bool TakesClicks => true;

    protected internal override void OnTouchDown(Vector2 point)
    {
        _isMeant = IsPressed = Interactable;
        OnStateChanged();
    }

    protected internal override void OnTouchUp(Vector2 point)
    {
        IsPressed = false;
        OnStateChanged();
    }

    protected internal override void OnHover(bool over)
    {
        IsHovered = over;
        OnStateChanged();
    }

    protected internal override void OnTap(Vector2 point)
    {
        if (_isMeant && Interactable) Click();
    }

    /// <summary>Does the same as a tap on an interactable button.</summary>
    public virtual void Click()
    {
        try { OnClick?.Invoke(); }
        catch (Exception error) { Loop.Report(error, $"click on {Object}"); }
    }

    protected virtual void OnStateChanged() { }
}
