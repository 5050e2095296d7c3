using Logging;

namespace VelBase.ViewNavigator;

/// <summary>Overlays by key, each shown and hidden by itself.</summary>
public sealed class ActivityContainer(string name) : Container<ActivityContainer>(name)
{
    readonly Dictionary<string, Activity> _activities = [];

    public IReadOnlyDictionary<string, Activity> Activities => _activities;

    /// <summary>Answers the shown activity; nothing if it was showing already or cannot be made.</summary>
    public async Task<Activity?> ShowAsync(WindowOptions options, params object?[] args)
    {
        string path = options.ResourcePath;
        if (_activities.ContainsKey(path))
        {
            LogHelper.LogWarning($"Cannot transition because the Activity at `{path}` is already showing.");
            return null;
        }
        // Entered before it is ready, so that a second call meets it.
        _activities[path] = null!;
        var activity = await Load<Activity>(options, args);
        if (activity == null)
        {
            _activities.Remove(path);
            return null;
        }
        _activities[path] = activity;
        await Guard(activity, () => activity.WillShow(args));
        if (options.PlayAnimation) await Guard(activity, () => activity.Animation.Enter(activity));
        Guard(activity, () => activity.DidShow(args));
        return activity;
    }

    public async Task HideAsync(string resourcePath, bool playAnimation = true, params object?[] args)
    {
        if (!TryGet(resourcePath, out var activity))
        {
            LogHelper.LogError($"Cannot transition because there is no activity loaded on the stack by the resource path `{resourcePath}`");
            return;
        }
        await Guard(activity, () => activity.WillHide(args));
        if (playAnimation) await Guard(activity, () => activity.Animation.Exit(activity));
        if (!_activities.Remove(resourcePath)) return;
        activity.Visible = false;
        Guard(activity, () => activity.DidHide(args));
        await Release(activity, args);
    }

    public Task HideAllAsync(bool playAnimation = true) => Task.WhenAll(_activities.Keys.ToArray().Select(path => HideAsync(path, playAnimation)));

    public bool TryGet(string resourcePath, [System.Diagnostics.CodeAnalysis.NotNullWhen(true)] out Activity? activity) =>
        _activities.TryGetValue(resourcePath, out activity) && activity != null;
}
