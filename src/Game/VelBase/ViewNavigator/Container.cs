namespace VelBase.ViewNavigator;

/// <summary>Holds views of one kind. A container is found by its name, or from any view inside it.</summary>
public abstract class Container<TSelf> : Widget where TSelf : Container<TSelf>
{
    static readonly Dictionary<string, TSelf> s_byName = [];

    protected Container(string name)
    {
        Object.Name = name;
        s_byName[name] = (TSelf)this;
        this.Fill();
    }

    public bool IsInTransition { get; private set; }

    public static bool Has(string name) => s_byName.TryGetValue(name, out var container) && !container.IsDestroyed;

    public static TSelf? Find(string name)
    {
        if (Has(name)) return s_byName[name];
        LogHelper.LogError($"Cannot find any {typeof(TSelf).Name} by name `{name}`");
        return null;
    }

    public static TSelf? Of(SceneObject place)
    {
        if (place.GetInParents<TSelf>() is { } container) return container;
        LogHelper.LogError($"Cannot find any parent {typeof(TSelf).Name} component");
        return null;
    }

    /// <summary>Runs a change of views, and marks the container as busy until it ends.</summary>
    protected async Task Transition(Func<Task> change)
    {
        IsInTransition = true;
        try { await change(); }
        finally { IsInTransition = false; }
    }

    /// <summary>Creates a view from its template and puts it on top, still hidden.</summary>
    protected async Task<T?> Load<T>(WindowOptions options, object?[] args) where T : View
    {
        ArgumentNullException.ThrowIfNull(options.ResourcePath, "resourcePath");
        SceneObject? made = null;
        try
        {
            made = Templates.Make(options.ResourcePath);
            if (made == null) return null;
            if (made.Get<T>() is not { } view)
            {
                LogHelper.LogError($"Cannot find the {typeof(T).Name} component on the specified resource `{options.ResourcePath}`.");
                made.Destroy();
                return null;
            }
            view.IsShown = false;
            Add(view.Fill());
            if (view.IsBroken)
            {
                // The scene has already logged what went wrong.
                made.Destroy();
                return null;
            }
            options.OnLoaded?.Invoke(view, args);
            await view.Initialize(args);
            return view.IsDestroyed ? null : view;
        }
        catch (Exception error)
        {
            Loop.Report(error, $"opening {options.ResourcePath}");
            made?.Destroy();
            return null;
        }
    }

    /// <summary>
    /// Shows a view once it and its pictures are ready. If it opens by itself, <see cref="Attention"/> then ignores stray taps for a moment.
    /// </summary>
    /// <returns>False if the view has failed, or was closed before it was ready.</returns>
    protected static async Task<bool> Reveal(View view, Func<Task> prepare)
    {
        bool isSurprise = Attention.IsSurprised, isReady = false;
        await Attention.Await(Prepare());
        if (!isReady) return false;
        if (isSurprise) Attention.Surprise();
        view.IsShown = true;
        return true;

        async Task Prepare() => isReady = await Guard(view, prepare) && await Guard(view, () => Painter.Ready(view));
    }

    /// <summary>Before a view that fills the window closes, the views behind it are drawn again.</summary>
    protected static async Task Uncover(View view)
    {
        if (!view.HidesAll) return;
        view.IsGoing = true;
        await Wait.Frames(2, view.Lifetime);
        await Painter.Settled(view.Lifetime);
    }

    /// <summary>Runs a step of opening or closing a view, if the view still exists. A failure is logged.</summary>
    /// <returns>Whether the step has succeeded.</returns>
    protected static async Task<bool> Guard(View? view, Func<Task> step)
    {
        if (!view.IsAlive()) return false;
        try
        {
            await step();
            return true;
        }
        catch (Exception error)
        {
            Loop.Report(error, view.ResourcePath);
            return false;
        }
    }

    protected static void Guard(View? view, Action step)
    {
        if (!view.IsAlive()) return;
        try { step(); }
        catch (Exception error) { Loop.Report(error, view.ResourcePath); }
    }

    protected static async Task Release(View view, object?[] args)
    {
        await Guard(view, () => view.Cleanup(args));
        view.Object.Destroy();
    }
}
