using System.Numerics;

namespace Engine;

/// <summary>Answers to taps. How it looks in its states is the business of what is put inside.</summary>
public class Button : Widget
{
    /// <summary>It could be pressed already when the finger came down.</summary>
    bool _isMeant;

    public Button() => IsTouchTarget = true;

    public event Action? OnClick;

    /// <summary>Off: taps do nothing, but do not pass through either.</summary>
    public virtual bool Interactable
    {
        get;
        set
        {
            if (field == value) return;
            field = value;
            // What ends something to read is turned on only when that is there.
            if (value && Stake == Stake.Words) ShownAt = Loop.RealTime;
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

    /// <summary>As if the player had tapped it.</summary>
    public virtual void Click()
    {
        try { OnClick?.Invoke(); }
        catch (Exception error) { Loop.Report(error, $"click on {Object}"); }
    }

    protected virtual void OnStateChanged() { }
}
