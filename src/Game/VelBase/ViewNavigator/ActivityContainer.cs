using System.Diagnostics.CodeAnalysis;

namespace VelBase.ViewNavigator;

/// <summary>Overlays by key. Each is shown and hidden independently of the others.</summary>
public sealed class ActivityContainer(string name) : Container<ActivityContainer>(name)
{
    readonly Dictionary<string, Activity> _activities = [];
    readonly HashSet<string> _opening = [];

    public IReadOnlyDictionary<string, Activity> Activities => _activities;

    /// <summary>Whether one of the activities hides everything behind it.</summary>
    public bool IsOpaque
    {
        get
        {
            foreach (var (_, activity) in _activities)
                if (activity.HidesAll) return true;
            return false;
        }
    }

    public bool IsOpening => _opening.Count > 0;

    /// <summary>The activity that was opened last, of those that take touches.</summary>
    public Activity? Front
    {
        get
        {
            // Called in every frame, so it must not allocate.
            Activity? front = null;
            foreach (var activity in _activities.Values)
                if (activity.TakesTouches && !(front?.Object.InstanceId > activity.Object.InstanceId)) front = activity;
            return front;
        }
    }

    /// <summary>Shows an activity and returns it; null if it is already shown or cannot be opened.</summary>
    public async Task<Activity?> ShowAsync(WindowOptions options, params object?[] args)
    {
        string path = options.ResourcePath;
        if (_activities.ContainsKey(path) || !_opening.Add(path))
        {
            LogHelper.LogWarning($"Cannot transition because the Activity at `{path}` is already showing.");
            return null;
        }
        Activity? activity;
        try { activity = await Load<Activity>(options, args); }
        finally { _opening.Remove(path); }
        if (activity == null) return null;
        _activities[path] = activity;
        if (!await Reveal(activity, () => activity.WillShow(args)))
        {
            // An activity that was closed while it opened may already have a successor.
            if (TryGet(path, out var current) && current == activity) _activities.Remove(path);
            activity.Object.Destroy();
            return null;
        }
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
        // A second request to hide the activity is ignored.
        if (activity.IsFrozen) return;
        activity.IsFrozen = true;
        await Guard(activity, () => Uncover(activity));
        await Guard(activity, () => activity.WillHide(args));
        // From now on taps are meant for the views below.
        activity.TakesTouches = false;
        if (playAnimation) await Guard(activity, () => activity.Animation.Exit(activity));
        _activities.Remove(resourcePath);
        activity.Visible = false;
        Guard(activity, () => activity.DidHide(args));
        await Release(activity, args);
    }

    public Task HideAllAsync(bool playAnimation = true) => Task.WhenAll(_activities.Keys.ToArray().Select(path => HideAsync(path, playAnimation)));

    public bool TryGet(string resourcePath, [NotNullWhen(true)] out Activity? activity) => _activities.TryGetValue(resourcePath, out activity);
}
