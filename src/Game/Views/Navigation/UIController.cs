namespace UI;

/// <summary>The root of the interface: builds its layers except that of the main screen, and shows the first view.</summary>
public sealed class UIController : Widget, IFindable
{
    readonly ScreenContainer _screens = new(UiConstant.SCREENS);
    readonly ActivityContainer _hub = new(UiConstant.ACTIVITIES_HUB);
    readonly ModalContainer _modals = new(UiConstant.MODALS);
    readonly ActivityContainer _activities = new(UiConstant.ACTIVITIES);

    public UIController()
    {
        // Later layers are drawn over earlier ones.
        AddAll(_screens, _hub, _modals, _activities);
        Add(new ModalContainer(UiConstant.MODAL_PREVIEW));
        Add(new ActivityContainer(UiConstant.ACTIVITY_TUTORIAL));
        Add(new TutorialHand { Visible = false });
        Add(new ActivityContainer(UiConstant.ACTIVITIES_NOTIFICATION));
        Add(new ActivityContainer(UiConstant.ACTIVITY_SLEEP_MODE));
        Add(new SaveNotice().Fill());
    }

    protected override void OnCreated()
    {
        Touch.Back += GoBack;
        ShowStartGameScreen().Forget();
    }

    protected override void OnDestroyed() => Touch.Back -= GoBack;

    protected override void OnUpdate(float seconds)
    {
        _modals.IsShown = !UIService.IsAsleep;
        _screens.IsShown = _hub.IsShown = !_modals.IsOpaque && !_activities.IsOpaque && !UIService.IsAsleep;
    }

    static void GoBack() => UIService.OnAndroidBackButtonTrigger().Forget();

    /// <summary>
    /// Opens the start-up activity, which runs the rest of the start, or the workshop if there is none. Then carries out --give and --open.
    /// </summary>
    static async Task ShowStartGameScreen()
    {
        string start = nameof(ActivityType.activity_start_game);
        if (Templates.Has(start)) await UIService.OpenActivityAsync(start, playAnimation: false);
        else await ViewOpener.Open(WorkshopScreen.Key);

        var options = Boot.Application.Options;
        if (options is { OpenView: null, Gifts.Count: 0 }) return;
        await Wait.Until(() => ScreenContainer.Find(UiConstant.SCREENS)?.Current != null
            && ActivityContainer.Find(UiConstant.ACTIVITIES)?.Activities.ContainsKey(start) == false);
        if (options.Gifts.FirstOrDefault(gift => !ResourceService.Exists(gift)) is { } unknown)
        {
            Boot.Application.GiveUp($"--give cannot add {unknown.ResourceType} {unknown.ResourceId}: there is no such reward.");
            return;
        }
        ResourceService.AddAll(options.Gifts, EarnSource.cheat, null, ResourceFromType.normal);
        if (options.OpenView is { } asked) await ViewOpener.OpenOrQuit(asked);
    }
}
