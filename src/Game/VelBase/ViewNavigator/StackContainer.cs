/*
 * Keeps stacks of views in which the newest view covers the others, with one variant for screens
 * and one for modals. A push loads and reveals the new view, tells the covered one, plays the
 * animations and only then adds the view to the list; a pop runs the other way and removes the
 * view last. Both do this inside a transition, and neither starts while one is running. The Did
 * hooks run after the transition ends. The modal variant also keeps a backdrop per modal, created,
 * faded and removed through the hooks that the base class calls.
 */
namespace VelBase.ViewNavigator;

/// <summary>A stack of views, each of which covers the ones below it.</summary>
public abstract class StackContainer<TSelf, TView>(string name) : Container<TSelf>(name)
    where TSelf : StackContainer<TSelf, TView> where TView : Window
{
    readonly List<TView> _views = [];

    public IReadOnlyList<TView> Views => _views;
    public TView? Current => _views.Count > 0 ? _views[^1] : null;

    protected abstract string Kind { get; }
    /// <summary>Whether covered views are neither drawn nor updated.</summary>
    protected virtual bool HidesCovered => false;

    /// <summary>Adds widgets that appear together with a new view, such as the backdrop of a modal.</summary>
    protected virtual Task Accompany(TView view, bool playAnimation) => Task.CompletedTask;
    protected virtual Task Dismiss(TView view) => Task.CompletedTask;
    /// <summary>
    /// Called after the view has left the list, or when it never got into it, so overrides can rely
    /// on Current being the view that remains.
    /// </summary>
    protected virtual void Remove(TView view) { }

    /// <summary>Returns false after a failure, and during another transition.</summary>
    protected async Task<bool> Push(WindowOptions options, object?[] args, Action<string> refuse)
    {
        // Since the method is async, a missing path surfaces through the returned task, not at the
        // call itself.
        ArgumentNullException.ThrowIfNull(options.ResourcePath, "resourcePath");
        if (IsInTransition)
        {
            refuse($"Cannot transition because there is a {Kind} already in transition.");
            return false;
        }
        // Set inside the transition and read after it. Every early return in there leaves entered
        // null, which is how a failure becomes the result false.
        TView? exiting = null, entered = null;
        await Transition(async () =>
        {
            if (await Load<TView>(options, args) is not { } entering) return;
            entering.IsFrozen = true;
            if (!await Reveal(entering, () => entering.WillPushEnter(args)))
            {
                // The covered view has not been told anything yet and the list is unchanged, so
                // destroying the new view undoes the push.
                entering.Object.Destroy();
                return;
            }
            // Read before the new view is added, so this is the view about to be covered, or null
            // on an empty stack.
            exiting = Current;
            await Guard(exiting, () => exiting!.WillPushExit(args));
            var company = Accompany(entering, options.PlayAnimation);
            if (options.PlayAnimation) await Task.WhenAll(company, Guard(entering, () => entering.Animation.Enter(entering)));
            // The view can be destroyed during the awaits above. It is not in the list yet, so
            // only its company has to go.
            if (entering.IsDestroyed)
            {
                Remove(entering);
                return;
            }
            entering.IsFrozen = false;
            _views.Add(entering);
            // Hidden only now, so that the old view stays visible behind the new one during the
            // animation.
            if (HidesCovered && exiting != null) exiting.Visible = false;
            entered = entering;
        });
        if (entered == null) return false;
        // The transition has ended, so the views can open others.
        Guard(exiting, () => exiting!.DidPushExit(args));
        Guard(entered, () => entered.DidPushEnter(args));
        return true;
    }

    public async Task PopAsync(bool playAnimation = true, params object?[] args)
    {
        if (Current is not { } exiting)
        {
            LogHelper.LogError($"Cannot transition because there is no {Kind} loaded on the stack.");
            return;
        }
        await PopAsync(exiting, playAnimation, args);
    }

    /// <summary>Closes one of the views. If others cover it, it disappears at once.</summary>
    public async Task PopAsync(TView exiting, bool playAnimation, params object?[] args)
    {
        if (IsInTransition)
        {
            LogHelper.LogWarning($"Cannot transition because there is a {Kind} already in transition.");
            return;
        }
        // With A, B, C on the stack, popping C uncovers B. Popping B uncovers nothing, so entering
        // is null and no animation plays.
        bool isOnTop = exiting == Current;
        var entering = isOnTop && _views.Count > 1 ? _views[^2] : null;
        await Transition(async () =>
        {
            exiting.IsFrozen = true;
            // Undoes the hiding done by the push, before the exit animation begins to reveal this
            // view.
            if (entering != null) entering.Visible = true;
            if (!HidesCovered) await Guard(exiting, () => Uncover(exiting));
            await Task.WhenAll(Guard(exiting, () => exiting.WillPopExit(args)), Guard(entering, () => entering!.WillPopEnter(args)));
            // From now on taps are meant for the views below.
            exiting.TakesTouches = false;
            // Dismiss runs while the closing view is still in the list, so the view below it is
            // the second from the end.
            if (isOnTop && playAnimation) await Task.WhenAll(Dismiss(exiting), Guard(exiting, () => exiting.Animation.Exit(exiting)));
            // The list must change first, because Remove may look at Current.
            _views.Remove(exiting);
            Remove(exiting);
            exiting.Visible = false;
        });
        Guard(exiting, () => exiting.DidPopExit(args));
        Guard(entering, () => entering!.DidPopEnter(args));
        await Release(exiting, args);
    }

    /// <summary>Index of the topmost view with that key, or -1.</summary>
    public int FindIndexOfRecentlyPushed(string resourcePath) => _views.FindLastIndex(view => view.ResourcePath == resourcePath);

    /// <summary>Removes the topmost view with that key at once, without the steps of its closing.</summary>
    public void DestroyRecentlyPushed(string resourcePath, bool ignoreFront = false)
    {
        int index = FindIndexOfRecentlyPushed(resourcePath);
        // Only the topmost match counts. With A, B, A and ignoreFront, a search for A finds index
        // 2 and removes nothing, although another A lies below.
        if (index < 0 || ignoreFront && index == _views.Count - 1) return;
        Drop(_views[index]);
    }

    protected void Drop(TView view)
    {
        _views.Remove(view);
        Remove(view);
        view.Object.Destroy();
    }
}

public sealed class ScreenContainer(string name) : StackContainer<ScreenContainer, Screen>(name)
{
    /// <summary>
    /// Stack option of the last successful push. If false, the next successful push discards the
    /// screen it covers instead of keeping it for a later pop.
    /// </summary>
    bool _isActiveScreenStacked = true;

    protected override string Kind => "screen";
    protected override bool HidesCovered => true;

    public async Task<bool> PushAsync(ScreenOptions options, params object?[] args)
    {
        var covered = Current;
        if (!await Push(options.Options, args, LogHelper.LogError)) return false;
        // The old flag decides about the covered screen, so it is overwritten only afterwards. A
        // failed push changes neither the flag nor the stack.
        if (covered != null && !_isActiveScreenStacked)
        {
            await Guard(covered, () => covered.Cleanup(args));
            Drop(covered);
        }
        _isActiveScreenStacked = options.Stack;
        return true;
    }
}

public sealed class ModalContainer(string name) : StackContainer<ModalContainer, Modal>(name)
{
    readonly Dictionary<Modal, ModalBackdrop> _backdrops = [];
    /// <summary>
    /// Carries the options from PushAsync to Accompany, since Push passes on only the inner ones.
    /// </summary>
    ModalOptions _options;

    protected override string Kind => "modal";

    /// <summary>Whether one of the modals hides everything behind it.</summary>
    public bool IsOpaque
    {
        get
        {
            // Checks covered modals too, because an opaque one below the top still hides what lies
            // behind it.
            for (int i = 0; i < Views.Count; i++)
                if (Views[i].HidesAll) return true;
            return false;
        }
    }

    public Task<bool> PushAsync(ModalOptions options, params object?[] args)
    {
        // A push that is about to be refused must not replace options that the running push has
        // yet to read.
        if (!IsInTransition) _options = options;
        return Push(options.Options, args, LogHelper.LogWarning);
    }

    protected override Task Accompany(Modal view, bool playAnimation)
    {
        float alpha = view.Darkness ?? _options.BackdropAlpha ?? ModalBackdrop.UsualAlpha;
        var backdrop = new ModalBackdrop(alpha, _options.CloseWhenClickOnBackdrop ?? true, this) { IsShown = false };
        _backdrops[view] = backdrop;
        Add(backdrop.Fill());
        backdrop.IsShown = !view.IsOpaque;
        // The backdrop is added after the modal, so it takes over the modal's index to lie behind
        // it.
        backdrop.Object.SiblingIndex = view.Object.SiblingIndex;
        // The modal is not in Views yet, so it is passed explicitly instead of Current.
        Darken(view);
        return playAnimation ? backdrop.Fade.Enter(backdrop) : Task.CompletedTask;
    }

    protected override Task Dismiss(Modal view)
    {
        // Closing the only modal passes null, which lightens all backdrops.
        Darken(Views.Count > 1 ? Views[^2] : null);
        if (!_backdrops.TryGetValue(view, out var backdrop)) return Task.CompletedTask;
        backdrop.TakesTouches = false;
        return backdrop.Fade.Exit(backdrop);
    }

    protected override void Remove(Modal view)
    {
        if (_backdrops.Remove(view, out var backdrop)) backdrop.Object.Destroy();
        // Gives the shade back to the remaining top modal, also when a pop skipped Dismiss or a
        // push ended early.
        Darken(Current);
    }

    /// <summary>Darkens only the topmost backdrop, since several would add up to black.</summary>
    void Darken(Modal? top)
    {
        foreach (var (view, backdrop) in _backdrops) backdrop.IsDark = view == top;
    }
}

/// <summary>Darkens the views behind a modal and blocks touches on them. A tap may close the modal.</summary>
public sealed class ModalBackdrop : Button
{
    public const float UsualAlpha = 0.75f;
    const float FadeSeconds = 0.12f;
    static readonly Color s_ink = Color.Parse("#1E1433");

    readonly Image _shade;

    internal ModalBackdrop(float alpha, bool closesOnClick, ModalContainer container)
    {
        Object.Name = "Backdrop";
        Stake = Stake.Window;
        _shade = Add(new Image { Tint = s_ink.Fade(alpha) }.Fill(-10, -10, -10, -10));
        if (!closesOnClick) return;
        OnClick += () =>
        {
            // Closes whichever modal is on top at the time of the tap. Checking here ignores taps
            // during a transition without the warning that PopAsync would log.
            if (!container.IsInTransition) container.PopAsync().Forget();
        };
    }

    internal ViewAnimation Fade { get; } = new(FadeSeconds, FromAlpha: 0);

    internal bool IsDark
    {
        get;
        set
        {
            // Darken sets this on all backdrops each time, so an unchanged value must not start
            // another tween.
            if (value == field) return;
            field = value;
            // Starts from the present opacity, so a reversal midway doesn't jump: from 0.4 back to
            // 1, half the time gives 0.7. The tint holds the shade's strength, so 1 means the full
            // chosen darkness.
            float from = _shade.Alpha, to = value ? 1 : 0;
            Tween.Run(_shade, "shade", FadeSeconds, t => _shade.Alpha = from + (to - from) * t, realTime: true);
        }
    } = true;
}
