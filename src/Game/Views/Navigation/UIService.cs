using SleepMode;
using Tutorial;

namespace UI;

/// <summary>Opens and closes the game's views. The returned tasks complete when the view has opened or closed.</summary>
public static partial class UIService
{
    const float BackdropAlpha = 0.7f, RewardsBackdropAlpha = 0.85f;
    /// <summary>Seconds after which a view opens by itself even if the pointer never rests.</summary>
    public const float Patience = 20;
    /// <summary>Time at which the main screen opened, or the last view that had opened by itself was closed.</summary>
    static double s_seen = double.NegativeInfinity;
    /// <summary>Completes when the last view that opened by itself has been closed.</summary>
    static Task s_surprise = Task.CompletedTask;

    /// <summary>Whether the main screen has no open sheet, even if another screen covers it. Set by its tab bar.</summary>
    public static bool IsInMainMenu { get; set; }

    /// <summary>Whether a sheet of the main screen hides the battle. Set by its tab bar.</summary>
    public static bool IsBattleHidden { get; set; }

    /// <summary>Objects that show something in the battle, so no view or lesson may begin by itself. Each adds and removes only itself.</summary>
    public static HashSet<object> Showing { get; } = [];

    /// <summary>Objects that keep views from opening by themselves, for example while coins fly. Lessons may still begin.</summary>
    public static HashSet<object> Busy { get; } = [];

    /// <summary>Whether the hero is fighting a boss of the campaign. Set by the campaign.</summary>
    public static bool HasBoss { get; set; }

    public static bool IsWatchingBoss => HasBoss && IsWatching;

    static bool IsWatching => !IsBattleHidden && !IsCovered;

    /// <summary>Speech bubble of the open dialogue, which neither the hand nor a toast covers. Set by the dialogue.</summary>
    public static Widget? Words { get => field.IsAlive() ? field : null; set; }

    /// <summary>Whether a view is waiting to open by itself at the main screen.</summary>
    public static bool IsGreeting => IsInMainMenu && Scene.Find<EntryPopUps>() is { IsWaiting: true };

    /// <summary>
    /// Whether a lesson or a view that opens by itself keeps the player from watching the campaign's battle. False while the player is away.
    /// </summary>
    public static bool IsDistractedByGame =>
        (IsGreeting || !s_surprise.IsCompleted || Scene.Find<TutorialStepUpdater>() is { IsLeading: true } && !IsWatching)
        && !SingleBehaviour.Of<SleepModeManager>().IsAlone;

    /// <summary>Restores the state from before any view opened.</summary>
    internal static void Reset()
    {
        Showing.Clear();
        Busy.Clear();
        IsInMainMenu = IsBattleHidden = HasBoss = false;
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

    /// <summary>Opens a modal, which replaces an open one of the same type in its layer.</summary>
    /// <param name="isOverlap">Whether a modal of the same type stays open below the new one.</param>
    /// <returns>Whether the modal is open.</returns>
    public static async Task<bool> OpenModalAsync(ModalType modalType, bool playAnimation = true, bool? closeWhenClickOnBackDrop = true,
        float? backDropAlpha = BackdropAlpha, bool isOverlap = false, string modalLayer = UiConstant.MODALS, params object?[] args) =>
        await Push(ModalsOf(modalLayer), modalType, playAnimation, closeWhenClickOnBackDrop, backDropAlpha, args, isOverlap, replaces: !isOverlap);

    /// <summary>Opens a modal by itself, as soon as <see cref="NextTurn"/> allows it.</summary>
    /// <param name="isDue">Returns whether the modal is still wanted when it may open.</param>
    public static Task OpenModalInTurn(ModalType modalType, Func<bool>? isDue = null, params object?[] args) =>
        InTurn(() => OpenModalAsync(modalType, args: args), isDue);

    static async Task InTurn(Func<Task<bool>> open, Func<bool>? isDue = null)
    {
        if (!ModalContainer.Has(UiConstant.MODALS)) return;
        await NextTurn();
        if (isDue?.Invoke() != false) await Surprise(open);
    }

    /// <summary>
    /// Opens a modal about something that the player has just caused, without waiting for the main screen or for the pointer to rest.
    /// </summary>
    public static async Task OpenModalOverPage(ModalType modalType, params object?[] args)
    {
        if (!ModalContainer.Has(UiConstant.MODALS)) return;
        var lifetime = ModalsOf(UiConstant.MODALS).Lifetime;
        // Another view that the player's action opens in this frame comes first.
        await Wait.NextFrame(lifetime);
        do await Wait.Until(() => IsClear, lifetime);
        while (!IsClear);
        await Surprise(() => OpenModalAsync(modalType, args: args));
    }

    /// <summary>
    /// Completes when a view may open by itself: <see cref="IsFree"/> is true, and the pointer rests, so that no tap on a price hits the new view.
    /// </summary>
    /// <param name="patience">Seconds after which it completes even if the pointer never rests.</param>
    public static async Task NextTurn(float patience = Patience)
    {
        var lifetime = ModalsOf(UiConstant.MODALS).Lifetime;
        double since = Loop.RealTime;
        // Another caller may have opened its view first.
        do await Wait.Until(IsDue, lifetime);
        while (!IsFree);

        bool IsDue()
        {
            // Patience counts only while the player is at the main screen.
            if (!IsInMainMenu || IsCovered) since = Loop.RealTime;
            return IsFree && Touch.IsRested(since, patience, s_seen);
        }
    }

    /// <summary>Opens a view that the player hasn't asked for. For a moment it ignores taps, since they were meant for what it covers.</summary>
    /// <param name="open">Opens the view if there is something to show, and returns whether it has opened.</param>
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

    /// <summary>Whether the player is at the main screen, and nothing there keeps a view from opening by itself.</summary>
    public static bool IsFree => IsInMainMenu && IsClear;

    static bool IsClear => CanBeInterrupted && Busy.Count == 0 && !IsCovered;

    /// <summary>Whether the player has time for an explanation.</summary>
    public static bool CanBeInterrupted => Showing.Count == 0 && !IsWatchingBoss;

    /// <summary>Whether nothing covers the middle of a widget, and no modal is opening or closing.</summary>
    public static bool IsInSight(Widget widget) => !ModalsOf(UiConstant.MODALS).IsInTransition && widget.IsWithinTouch;

    /// <summary>Whether a modal, an activity or the sleep mode covers the game, or is just opening or closing.</summary>
    public static bool IsCovered => IsAsleep
        || ModalsOf(UiConstant.MODALS) is not { IsInTransition: false, Views.Count: 0 }
        || ModalsOf(UiConstant.MODAL_PREVIEW) is not { IsInTransition: false, Views.Count: 0 }
        || ActivitiesOf(UiConstant.ACTIVITIES) is not { IsOpening: false, Front: null }
        || ActivitiesOf(UiConstant.ACTIVITY_TUTORIAL) is not { IsOpening: false, Front: null };

    /// <summary>Opens a modal of the mine. An open one of the same type stays below it.</summary>
    public static Task OpenMineModalAsync(ModalType modalType, bool playAnimation = true, bool? closeWhenClickOnBackDrop = true,
        float? backDropAlpha = BackdropAlpha, params object?[] args) =>
        Push(ModalsOf(UiConstant.MODALS), modalType, playAnimation, closeWhenClickOnBackDrop, backDropAlpha, args);

    /// <summary>Opens a modal over other modals and activities.</summary>
    public static Task OpenModalPreview(ModalType modalType, params object?[] args) =>
        Push(ModalsOf(UiConstant.MODAL_PREVIEW), modalType, true, true, BackdropAlpha, args);

    public static void CloseModal(bool playAnimation = true)
    {
        ModalsOf(UiConstant.MODALS).PopAsync(playAnimation).Forget();
        PublishModalClosed();
    }

    /// <summary>Closes the modal around this view or widget, unless it has closed already. Views use this to close themselves.</summary>
    public static void CloseModal(SceneComponent place, bool playAnimation = true)
    {
        if (place.Object.GetInParents<Modal>() is { } modal && modal.Object.GetInParents<ModalContainer>() is { } container)
            Pop(container, modal, playAnimation).Forget();
    }

    public static async Task CloseModalAsync(string? modalLayer = null, bool playAnimation = true)
    {
        await ModalsOf(string.IsNullOrEmpty(modalLayer) ? UiConstant.MODALS : modalLayer).PopAsync(playAnimation);
        PublishModalClosed();
    }

    public static void CloseAllModals() => CloseAllModalsAsync().Forget();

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

    static InvalidOperationException Missing(string layer) => new($"There is no layer '{layer}', since the view that builds it isn't open.");

    /// <summary>Opens a modal as soon as no other one in the layer is opening or closing.</summary>
    static async Task<bool> Push(ModalContainer container, ModalType modalType, bool playAnimation, bool? closesOnBackdrop, float? backdropAlpha,
        object?[] args, bool isOverlap = false, bool replaces = false)
    {
        // Of several waiting calls, the first one starts the next transition, and the others wait again.
        while (container.IsInTransition)
        {
            await Stillness(container);
            // Two quick taps open the same modal only once.
            if (!isOverlap && container.Current?.ResourcePath == modalType.ToString()) return true;
        }
        if (replaces) container.DestroyRecentlyPushed(modalType.ToString());
        var options = new ModalOptions(new WindowOptions(modalType.ToString(), playAnimation), backdropAlpha, closesOnBackdrop);
        if (!await container.PushAsync(options, args)) return false;
        PublishOpened(modalType.ToString());
        return true;
    }

    /// <summary>Closes a modal as soon as no other one in the layer is opening or closing.</summary>
    static async Task Pop(ModalContainer container, Modal modal, bool playAnimation)
    {
        while (container.IsInTransition) await Stillness(container);
        if (!container.Views.Contains(modal)) return;
        container.PopAsync(modal, playAnimation).Forget();
        PublishModalClosed();
    }

    static void PublishOpened(string view) => typeof(UIService).Pub(TutorialMessageId.view_opened, view);

    static void PublishModalClosed() => typeof(UIService).Pub(TutorialMessageId.tutorial_modal_closed);
}
