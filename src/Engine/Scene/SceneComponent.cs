using System.Diagnostics.CodeAnalysis;
using System.Reflection;

namespace Engine;

/// <summary>Behaviour of a scene object. Only overridden methods cost time.</summary>
public abstract class SceneComponent
{
    static readonly Dictionary<Type, Steps> s_steps = [];
    readonly Steps _steps;
    List<IDisposable>? _owned;
    CancellationTokenSource? _lifetime, _enabledTime;
    bool _started;

    protected SceneComponent()
    {
        var type = GetType();
        if (!s_steps.TryGetValue(type, out _steps)) s_steps[type] = _steps = Steps.Of(type);
    }

    public SceneObject Object { get; internal set; } = null!;
    public bool IsCreated { get; private set; }
    public bool IsEnabled { get; private set; }
    public bool IsDestroyed { get; private set; }
    /// <summary>Whether <see cref="OnCreated"/> failed.</summary>
    public bool IsBroken { get; private set; }

    /// <summary>Cancelled when the component is destroyed. Pass it to async methods that must not outlive the component.</summary>
    public CancellationToken Lifetime => Token(ref _lifetime, IsDestroyed);
    /// <summary>Cancelled when the component is switched off or destroyed.</summary>
    public CancellationToken EnabledTime => Token(ref _enabledTime, !IsEnabled);

    /// <summary>Called once, when the object enters the scene: parents before children, whether active or not.</summary>
    protected virtual void OnCreated() { }
    protected virtual void OnEnabled() { }
    protected virtual void OnDisabled() { }
    /// <summary>Called once, before the first update.</summary>
    protected virtual void OnStart() { }
    protected virtual void OnUpdate(float seconds) { }
    /// <summary>Called every 0.02 s of game time.</summary>
    protected virtual void OnFixedUpdate(float seconds) { }
    protected virtual void OnDestroyed() { }

    /// <summary>Disposes of a subscription or the like when this component is destroyed.</summary>
    public T Own<T>(T thing) where T : IDisposable
    {
        if (IsDestroyed) thing.Dispose();
        else (_owned ??= []).Add(thing);
        return thing;
    }

    public T? Get<T>() where T : class => Object.Get<T>();

    internal void Create()
    {
        if (IsCreated || IsDestroyed) return;
        IsCreated = true;
        if (this is IFindable) Scene.Register(this);
        IsBroken = !Guard(OnCreated);
    }

    internal void SetEnabled(bool enabled)
    {
        if (enabled == IsEnabled || !IsCreated) return;
        IsEnabled = enabled;
        if (enabled)
        {
            if (!_started || _steps.Update) Scene.Updates.Add(this);
            if (_steps.Fixed) Scene.FixedUpdates.Add(this);
            Guard(OnEnabled);
        }
        else
        {
            Scene.Updates.Remove(this);
            Scene.FixedUpdates.Remove(this);
            Cancel(ref _enabledTime);
            Guard(OnDisabled);
        }
    }

    internal void Update(float seconds)
    {
        if (!_started)
        {
            _started = true;
            OnStart();
            if (!_steps.Update) Scene.Updates.Remove(this);
        }
        if (_steps.Update && IsEnabled) OnUpdate(seconds);
    }

    internal void FixedUpdate(float seconds) => OnFixedUpdate(seconds);

    internal void End()
    {
        if (IsDestroyed) return;
        SetEnabled(false);
        IsDestroyed = true;
        if (_owned != null)
            foreach (var thing in _owned) thing.Dispose();
        Cancel(ref _lifetime);
        if (!IsCreated) return;
        if (this is IFindable) Scene.Unregister(this);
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

    static CancellationToken Token(ref CancellationTokenSource? source, bool over)
    {
        if (over) return new CancellationToken(true);
        return (source ??= new CancellationTokenSource()).Token;
    }

    static void Cancel(ref CancellationTokenSource? source)
    {
        var old = source;
        source = null;
        old?.Cancel();
    }

    readonly record struct Steps(bool Update, bool Fixed)
    {
        public static Steps Of(Type type) => new(Overrides(type, nameof(OnUpdate)), Overrides(type, nameof(OnFixedUpdate)));

        static bool Overrides(Type type, string method) =>
            type.GetMethod(method, BindingFlags.Instance | BindingFlags.NonPublic)!.DeclaringType != typeof(SceneComponent);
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
