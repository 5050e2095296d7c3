using System.Numerics;

namespace Engine;

/// <summary>A change over time. It ends with its owner, and the owner's next tween of the same name replaces it.</summary>
public sealed class Tween
{
    static readonly List<Tween> s_running = [];

    readonly SceneComponent? _owner;
    readonly string _name;
    readonly Action<float> _step;
    readonly float _duration;
    readonly Ease _ease;
    readonly bool _realTime;
    float _delay, _time;
    Action? _then, _killed;

    Tween(SceneComponent? owner, string name, float duration, Action<float> step, Ease ease, bool realTime, float delay) =>
        (_owner, _name, _duration, _step, _ease, _realTime, _delay) = (owner, name, duration, step, ease, realTime, delay);

    public bool IsRunning { get; private set; } = true;

    /// <param name="step">Called with the eased progress from 0 to exactly 1. Some eases exceed 1 meanwhile.</param>
    /// <param name="realTime">By default, only tweens of widgets run in real time, unless <see cref="Widget.IsInGameTime"/> is set.</param>
    public static Tween Run(SceneComponent? owner, string name, float duration, Action<float> step, Ease? ease = null,
        bool? realTime = null, float delay = 0)
    {
        Kill(owner, name);
        var tween = new Tween(owner, name, duration, step, ease ?? Ease.QuadOut, realTime ?? owner is Widget { IsInGameTime: false }, delay);
        s_running.Add(tween);
        if (delay <= 0) tween.Apply(duration <= 0 ? 1 : 0);
        return tween;
    }

    /// <summary>Adds an action for when the change is complete. A killed tween never completes.</summary>
    public Tween Then(Action action)
    {
        _then += action;
        return this;
    }

    public Task Done()
    {
        var source = new TaskCompletionSource();
        if (!IsRunning) source.SetResult();
        else { _then += source.SetResult; _killed += () => source.TrySetCanceled(); }
        return source.Task;
    }

    public void Kill()
    {
        if (!IsRunning) return;
        IsRunning = false;
        _killed?.Invoke();
    }

    public static void Kill(SceneComponent? owner, string? name = null)
    {
        if (owner == null) return;
        for (int i = 0; i < s_running.Count; i++)
            if (s_running[i]._owner == owner && (name == null || s_running[i]._name == name)) s_running[i].Kill();
    }

    internal static void RunAll()
    {
        for (int i = 0, count = s_running.Count; i < count && i < s_running.Count; i++) s_running[i].Advance();
        for (int i = s_running.Count - 1; i >= 0; i--)
            if (!s_running[i].IsRunning) s_running.RemoveAt(i);
    }

    internal static void Reset() => s_running.Clear();

    void Advance()
    {
        if (_owner is { IsDestroyed: true }) Kill();
        if (!IsRunning) return;
        float step = _realTime ? Loop.RealStep : Loop.GameStep;
        if (_delay > 0)
        {
            _delay -= step;
            if (_delay > 0) return;
            step = -_delay;
        }
        _time += step;
        bool done = _time >= _duration;
        Apply(done ? 1 : _time / _duration);
        if (!done || !IsRunning) return;
        IsRunning = false;
        try { _then?.Invoke(); }
        catch (Exception error) { Loop.Report(error, $"after tween {_name} of {_owner?.Object}"); }
    }

    void Apply(float time)
    {
        try { _step(time >= 1 ? 1 : _ease.At(time)); }
        catch (Exception error)
        {
            Kill();
            Loop.Report(error, $"tween {_name} of {_owner?.Object}");
        }
    }
}

public static class TweenExtensions
{
    /// <summary>Runs an action later, unless the owner is destroyed by then. Another call with the same name replaces this one.</summary>
    public static Tween After(this SceneComponent owner, string name, float seconds, Action then, bool realTime = true) =>
        Tween.Run(owner, name, seconds, _ => { }, realTime: realTime).Then(then);

    public static void MoveTo(this SceneComponent owner, Vector2 to, float duration)
    {
        var from = owner.Object.Position;
        Tween.Run(owner, "move", duration, t => owner.Object.Position = Vector2.Lerp(from, to, t));
    }

    public static Tween ScaleTo(this SceneComponent owner, float to, float duration, bool? realTime = null)
    {
        var from = owner.Object.Scale;
        return Tween.Run(owner, "scale", duration, t => owner.Object.Scale = Vector2.Lerp(from, new Vector2(to), t), realTime: realTime);
    }

    /// <summary>Lets the owner swell for a moment. At the end, its scale is 1.</summary>
    public static Tween Punch(this SceneComponent owner, float strength = 0.2f, float duration = 0.2f)
    {
        Tween.Kill(owner, "scale");
        return Tween.Run(owner, "scale", duration, t => owner.Object.Scale = new Vector2(1 + strength * MathF.Sin(t * MathF.PI) * (1 - t / 2)), Ease.Linear);
    }
}
