using System.Diagnostics.CodeAnalysis;

namespace Engine;

/// <summary>Behaviour of a scene object. Only overridden methods cost time.</summary>
public abstract class SceneComponent
{
    internal static readonly CallList Updates = new(nameof(OnUpdate), (component, seconds) => component.OnUpdate(seconds));
    internal static readonly CallList FixedUpdates = new(nameof(OnFixedUpdate), (component, seconds) => component.OnFixedUpdate(seconds));
    static readonly Dictionary<Type, CallList[]> s_lists = [];

    readonly CallList[] _lists;
    readonly CancellationTokenSource _lifetime = new();
    SceneState _state;

    protected SceneComponent()
    {
        var type = GetType();
        if (!s_lists.TryGetValue(type, out _lists!))
            s_lists[type] = _lists = Array.FindAll([Updates, FixedUpdates], list => list.Takes(type));
    }

    public SceneObject Object { get; internal set; } = null!;
    public bool IsEnabled => _state == SceneState.On;
    public bool IsDestroyed => _state == SceneState.Destroyed;
    /// <summary>Whether <see cref="OnCreated"/> failed.</summary>
    public bool IsBroken { get; private set; }

    /// <summary>
    /// Cancelled when the component is destroyed. Pass it to async methods that must not outlive the component, and register the Dispose of
    /// subscriptions here.
    /// </summary>
    public CancellationToken Lifetime => _lifetime.Token;

    /// <summary>Called once, when the object enters the scene: parents before children, whether active or not.</summary>
    protected virtual void OnCreated() { }
    protected virtual void OnEnabled() { }
    protected virtual void OnDisabled() { }
    protected virtual void OnUpdate(float seconds) { }
    /// <summary>Called every 0.02 s of game time.</summary>
    protected virtual void OnFixedUpdate(float seconds) { }
    protected virtual void OnDestroyed() { }

    public T? Get<T>() where T : class => Object.Get<T>();

    internal void Create()
    {
        if (_state != SceneState.New) return;
        _state = SceneState.Off;
        if (this is IFindable) Scene.Findable.Add(this);
        IsBroken = !Guard(OnCreated);
    }

    internal void SetEnabled(bool enabled)
    {
        if (_state != (enabled ? SceneState.Off : SceneState.On)) return;
        _state = enabled ? SceneState.On : SceneState.Off;
        foreach (var list in _lists)
        {
            if (enabled) list.Add(this);
            else list.Remove(this);
        }
        Guard(enabled ? OnEnabled : OnDisabled);
    }

    internal void End()
    {
        if (IsDestroyed) return;
        SetEnabled(false);
        bool isCreated = _state != SceneState.New;
        _state = SceneState.Destroyed;
        Guard(_lifetime.Cancel);
        if (!isCreated) return;
        if (this is IFindable) Scene.Findable.Remove(this);
        Guard(OnDestroyed);
    }

    // One component's failure must not stop its neighbours.
    bool Guard(Action step)
    {
        try
        {
            step();
            return true;
        }
        catch (Exception error)
        {
            Loop.Report(error, $"{Object} {GetType().Name}");
            return false;
        }
    }
}

/// <summary>Marks components that others look up in the scene by type: views, managers.</summary>
public interface IFindable;

public static class SceneExtensions
{
    /// <summary>Returns false for null and for a destroyed component.</summary>
    public static bool IsAlive([NotNullWhen(true)] this SceneComponent? component) => component is { IsDestroyed: false };
    public static bool IsAlive([NotNullWhen(true)] this SceneObject? thing) => thing is { IsDestroyed: false };
}
