using SleepMode;
using Tutorial;

namespace UI;

/// <summary>
/// The one front through which the game opens and closes its views. Operations that end in Async are done when the view stands or has
/// gone; the others start it and go on.
/// </summary>
public static partial class UIService
{
    const float BackdropAlpha = 0.7f, RewardsBackdropAlpha = 0.85f;
    /// <summary>Seconds for which what opens by itself waits for a finger that never rests.</summary>
    public const float Patience = 20;
    /// <summary>When the player had last seen something that had opened by itself, be it the game.</summary>
    static double s_seen = double.NegativeInfinity;
    /// <summary>Over once he has seen the last that opened.</summary>
    static Task s_surprise = Task.CompletedTask;

    /// <summary>The main screen shows with none of its sheets open. Written by its tab bar.</summary>
    public static bool IsInMainMenu { get; set; }

    /// <summary>A sheet of the main screen hides the battle. Written by its tab bar, which then tells of it by on_in_main_menu.</summary>
    public static bool IsInRoom { get; set; }

    /// <summary>Those who show something in the battle that nothing may cover. Each takes out only himself.</summary>
    public static HashSet<object> Showing { get; } = [];

    /// <summary>Those for whom nothing may open by itself either, though it may be explained: money flies, a fight elsewhere is on.</summary>
    public static HashSet<object> Busy { get; } = [];

    /// <summary>The hero stands before a boss of the road. Written by the road.</summary>
    public static bool HasBoss { get; set; }

    /// <summary>The player sees him, and may lose to him behind whatever opens.</summary>
    public static bool IsWatchingBoss => HasBoss && IsWatching;

    /// <summary>He sees the road, and nobody speaks to him.</summary>
    static bool IsWatching => !IsInRoom && !IsCovered;

    /// <summary>What somebody is saying to the player: neither the hand nor a short message lies over it. Written by who speaks.</summary>
    public static Widget? Words { get => field.IsAlive() ? field : null; set; }

    /// <summary>Something waits to open by itself, now that the player is here.</summary>
    public static bool IsGreeting => IsInMainMenu && Scene.Find<EntryPopUps>() is { IsWaiting: true };

    /// <summary>
    /// The player is here but has no eye for the road, and that is the game's own doing: something has opened by itself, or is about to, or Maren
    /// speaks to him or leads him elsewhere.
    /// </summary>
    public static bool IsCalledAway =>
        (IsGreeting || !s_surprise.IsCompleted || Scene.Find<TutorialStepUpdater>() is { IsLeading: true } && !IsWatching)
        && !SingleBehaviour.Of<SleepModeManager>().IsAlone;

    /// <summary>Nobody shows anything yet.</summary>
    internal static void Reset()
    {
        Showing.Clear();
        Busy.Clear();
        IsInMainMenu = IsInRoom = HasBoss = false;
        (s_seen, s_surprise) = (double.NegativeInfinity, Task.CompletedTask);
    }

    // --- Screens ---

    public static async Task<Screen?> OpenScreenMainMenuAsync()
    {
        await OpenScreenAsync(ScreenType.screen_main_menu);
        s_seen = Loop.RealTime;
        return Screens.Current;
    }

    public static async Task OpenScreenAsync(ScreenType screenType, bool playAnimation = false, Action<View, object?[]>? onLoaded = null,
        params object?[] args)
    {
        await Screens.PushAsync(new ScreenOptions(new WindowOptions(screenType.ToString(), playAnimation, onLoaded)), args);
    }

    public static Task CloseScreenAsync(bool playAnimation, params object?[] args) => Screens.PopAsync(playAnimation, args);

    // --- Modals ---

    /// <summary>Opens a modal. One that is open already in its layer gives way to the new one, on top and with the new arguments.</summary>
    /// <param name="isOverlap">Lets a second copy lie over the first.</param>
    /// <returns>Whether it stands open.</returns>
    public static async Task<bool> OpenModalAsync(ModalType modalType, bool playAnimation = true, bool? closeWhenClickOnBackDrop = true,
        float? backDropAlpha = BackdropAlpha, bool isOverlap = false, string modalLayer = UiConstant.MODALS, params object?[] args) =>
        await Push(ModalsOf(modalLayer), modalType, playAnimation, closeWhenClickOnBackDrop, backDropAlpha, args, isOverlap, replaces: !isOverlap);

    /// <summary>Something that comes by itself, and waits for its turn; without views it does not come.</summary>
    /// <param name="isDue">Whether it still has to come once its turn is there.</param>
    public static async Task OpenModalInTurn(ModalType modalType, Func<bool>? isDue = null, params object?[] args)
    {
        if (!ModalContainer.Has(UiConstant.MODALS)) return;
        await NextTurn();
        if (isDue?.Invoke() != false) await Surprise(() => OpenModalAsync(modalType, args: args));
    }

    /// <summary>The same for what the player has just brought about: it waits neither for the main screen nor for his finger.</summary>
    public static async Task OpenModalOverPage(ModalType modalType, params object?[] args)
    {
        if (!ModalContainer.Has(UiConstant.MODALS)) return;
        var lifetime = ModalsOf(UiConstant.MODALS).Lifetime;
        // What has led to it may open something else in this frame, and that comes first.
        await Wait.NextFrame(lifetime);
        do await Wait.Until(() => IsClear, lifetime);
        while (!IsClear);
        await Surprise(() => OpenModalAsync(modalType, args: args));
    }

    /// <summary>
    /// Done when the player is at the main screen, nothing lies over it and his finger rests: it may have held a price. Of several, each
    /// comes right behind the one before, when he aims at nothing yet.
    /// </summary>
    /// <param name="patience">Seconds after which it no longer waits for a finger that never rests.</param>
    public static async Task NextTurn(float patience = Patience)
    {
        var lifetime = ModalsOf(UiConstant.MODALS).Lifetime;
        double since = Loop.RealTime;
        // Of several that wait, the first may have taken the turn.
        do await Wait.Until(IsDue, lifetime);
        while (!IsFree);

        bool IsDue()
        {
            // He has to be back before one can wait for him.
            if (!IsInMainMenu || IsCovered) since = Loop.RealTime;
            return IsFree && Touch.IsRested(since, patience, s_seen);
        }
    }

    /// <summary>Whoever has the turn opens something now, if there is anything.</summary>
    /// <param name="open">Returns whether it has.</param>
    public static Task<bool> Surprise(Func<Task<bool>> open)
    {
        Attention.Surprise();
        var opening = open();
        s_surprise = See(opening);
        return opening;
    }

    static async Task See(Task<bool> opening)
    {
        if (!await opening) return;
        await Wait.Until(() => !IsCovered, ModalsOf(UiConstant.MODALS).Lifetime);
        s_seen = Loop.RealTime;
    }

    /// <summary>The player is at the main screen, nothing lies over it, and nobody explains anything.</summary>
    public static bool IsFree => IsInMainMenu && IsClear;

    static bool IsClear => IsAtEase && Busy.Count == 0 && !IsCovered;

    /// <summary>He neither fights a boss nor reads what would have helped: he may be told or shown something else.</summary>
    public static bool IsAtEase => Showing.Count == 0 && !IsWatchingBoss;

    /// <summary>Nothing lies over the middle of a widget, and nothing is just coming or going there.</summary>
    public static bool IsInSight(Widget widget) => !ModalsOf(UiConstant.MODALS).IsInTransition && widget.IsWithinTouch;

    /// <summary>Something is asked or told, or the lock screen hides everything.</summary>
    public static bool IsCovered => IsAsleep
        || ModalsOf(UiConstant.MODALS) is not { IsInTransition: false, Views.Count: 0 }
        || ModalsOf(UiConstant.MODAL_PREVIEW) is not { IsInTransition: false, Views.Count: 0 }
        || ActivitiesOf(UiConstant.ACTIVITIES) is not { IsOpening: false, Front: null }
        || ActivitiesOf(UiConstant.ACTIVITY_TUTORIAL) is not { IsOpening: false, Front: null };

    /// <summary>For the mine, which has no tutorial and stacks its modals.</summary>
    public static Task OpenMineModalAsync(ModalType modalType, bool playAnimation = true, bool? closeWhenClickOnBackDrop = true,
        float? backDropAlpha = BackdropAlpha, params object?[] args) =>
        Push(ModalsOf(UiConstant.MODALS), modalType, playAnimation, closeWhenClickOnBackDrop, backDropAlpha, args);

    /// <summary>Over all other modals and activities.</summary>
    public static Task OpenModalPreview(ModalType modalType, params object?[] args) =>
        Push(ModalsOf(UiConstant.MODAL_PREVIEW), modalType, true, true, BackdropAlpha, args);

    public static void CloseModal(bool playAnimation = true)
    {
        ModalsOf(UiConstant.MODALS).PopAsync(playAnimation).Forget();
        TellModalClosed();
    }

    /// <summary>Closes the top modal of the layer that this view or widget belongs to: so views close themselves.</summary>
    public static void CloseModal(SceneComponent place, bool playAnimation = true)
    {
        ModalContainer.Of(place.Object)?.PopAsync(playAnimation).Forget();
        TellModalClosed();
    }

    public static async Task CloseModalAsync(string? modalLayer = null, bool playAnimation = true)
    {
        await ModalsOf(string.IsNullOrEmpty(modalLayer) ? UiConstant.MODALS : modalLayer).PopAsync(playAnimation);
        TellModalClosed();
    }

    public static void CloseAllModals() => CloseAllModalsAsync().Forget();

    /// <summary>Closes the modals that are open now, one after the other.</summary>
    public static async Task CloseAllModalsAsync()
    {
        var container = ModalsOf(UiConstant.MODALS);
        await Stillness(container);
        for (int left = container.Views.Count; left > 0 && container.Views.Count > 0; left--) await container.PopAsync(playAnimation: false);
    }

    public static int GetModalCountActive(string modalConstant = UiConstant.MODALS) => ModalContainer.Find(modalConstant)?.Views.Count ?? 0;

    static Task Stillness(ModalContainer container) => Wait.Until(() => !container.IsInTransition, container.Lifetime);

    static ScreenContainer Screens => ScreenContainer.Find(UiConstant.SCREENS) ?? throw Missing(UiConstant.SCREENS);

    static ModalContainer ModalsOf(string layer) => ModalContainer.Find(layer) ?? throw Missing(layer);

    static ActivityContainer ActivitiesOf(string layer) => ActivityContainer.Find(layer) ?? throw Missing(layer);

    static InvalidOperationException Missing(string layer) => new($"There is no layer '{layer}'; {nameof(UIController)} builds them all.");

    /// <summary>Opens it once nothing is coming or going in the layer.</summary>
    static async Task<bool> Push(ModalContainer container, ModalType modalType, bool playAnimation, bool? closesOnBackdrop, float? backdropAlpha,
        object?[] args, bool isOverlap = false, bool replaces = false)
    {
        // Of several that wait, the first sets it in motion again.
        while (container.IsInTransition)
        {
            await Stillness(container);
            // What the first of two taps has called comes only once.
            if (!isOverlap && container.Current?.ResourcePath == modalType.ToString()) return true;
        }
        if (replaces) container.DestroyRecentlyPushed(modalType.ToString());
        var options = new ModalOptions(new WindowOptions(modalType.ToString(), playAnimation), backdropAlpha, closesOnBackdrop);
        if (!await container.PushAsync(options, args)) return false;
        TellOpened(modalType.ToString());
        return true;
    }

    static void TellOpened(string view) => typeof(UIService).Pub(TutorialMessageId.view_opened, view);

    static void TellModalClosed() => typeof(UIService).Pub(TutorialMessageId.tutorial_modal_closed);
}
