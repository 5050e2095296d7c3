namespace VelBase.ViewNavigator;

/// <summary>A view that the navigator shows. Each opening creates a new one; only a <see cref="Sheet"/> is kept.</summary>
public abstract class View : Widget, IFindable
{
    /// <summary>Key of the template from which the view was made.</summary>
    public string ResourcePath => Object.Name;

    /// <summary>Whether nothing behind the view needs to be drawn.</summary>
    public virtual bool IsOpaque => false;
    /// <summary>Whether the view is opaque, and neither opening nor closing.</summary>
    internal bool HidesAll => IsOpaque && IsShown && Alpha >= 1 && !IsGoing;
    internal bool IsGoing { get; set; }

    /// <summary>Runs before the view is shown, with the arguments that opened it. A sheet gets those in <see cref="Sheet.WillEnter"/>.</summary>
    public virtual Task Initialize(object?[] args) => Task.CompletedTask;
    /// <summary>Runs after the view has disappeared; never for a <see cref="Sheet"/>.</summary>
    public virtual Task Cleanup(object?[] args) => Task.CompletedTask;

    protected internal virtual ViewAnimation Animation => ViewAnimation.None;
}

/// <summary>A view on a stack: pushed over others, popped to uncover them.</summary>
public abstract class Window : View
{
    public virtual Task WillPushEnter(object?[] args) => Task.CompletedTask;
    public virtual void DidPushEnter(object?[] args) { }
    public virtual Task WillPushExit(object?[] args) => Task.CompletedTask;
    public virtual void DidPushExit(object?[] args) { }
    public virtual Task WillPopEnter(object?[] args) => Task.CompletedTask;
    public virtual void DidPopEnter(object?[] args) { }
    public virtual Task WillPopExit(object?[] args) => Task.CompletedTask;
    public virtual void DidPopExit(object?[] args) { }
}

/// <summary>A page that fills the window.</summary>
public abstract class Screen : Window;

/// <summary>A dialog over a backdrop.</summary>
public abstract class Modal : Window
{
    /// <summary>Opacity of the backdrop; null for the caller's choice, or else the usual one.</summary>
    public virtual float? Darkness => null;
    /// <summary>Handles the back key. Returns false if the key should close the modal, as usual.</summary>
    public virtual bool TakeBackKey() => false;

    protected internal override ViewAnimation Animation => new(0.12f, FromScale: 0.92f, FromAlpha: 0);
}

/// <summary>An overlay that opens and closes independently of other views.</summary>
public abstract class Activity : View
{
    public virtual Task WillShow(object?[] args) => Task.CompletedTask;
    public virtual void DidShow(object?[] args) { }
    public virtual Task WillHide(object?[] args) => Task.CompletedTask;
    public virtual void DidHide(object?[] args) { }

    protected internal override ViewAnimation Animation => new(0.12f, FromAlpha: 0);
}

/// <summary>A page of a tab bar.</summary>
public abstract class Sheet : View
{
    /// <summary>Whether the sheet takes the whole height above the tabs, and so covers the battle.</summary>
    public virtual bool IsRoom => false;

    public virtual Task WillEnter(object?[] args) => Task.CompletedTask;
    public virtual void DidEnter(object?[] args) { }
    public virtual Task WillExit(object?[] args) => Task.CompletedTask;
    public virtual void DidExit(object?[] args) { }
}

/// <summary>An animation to full scale and opacity, in real time. Closing plays it backwards.</summary>
public readonly record struct ViewAnimation(float Seconds, float FromScale = 1, float FromAlpha = 1)
{
    public static readonly ViewAnimation None = new(0);

    internal Task Enter(Widget view) => Run(view, 0, 1);
    internal Task Exit(Widget view) => Run(view, 1, 0);

    Task Run(Widget view, float from, float to)
    {
        if (Seconds <= 0) return Task.CompletedTask;
        var (scale, alpha) = (FromScale, FromAlpha);
        return Tween.Run(view, "view", Seconds, t =>
        {
            float shown = from + (to - from) * t;
            view.Object.Scale = new(scale + (1 - scale) * shown);
            view.Alpha = alpha + (1 - alpha) * shown;
        }, realTime: true).Done();
    }
}
