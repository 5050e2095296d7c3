using SleepMode;

namespace UI;

public static partial class UIService
{
    /// <returns>Whether the activity has opened; false if it was open already.</returns>
    public static async Task<bool> OpenActivityAsync(string resourcePath, bool playAnimation = true, Action<View, object?[]>? onLoadedCallBack = null,
        params object?[] args)
    {
        var container = ActivitiesOf(UiConstant.ACTIVITIES);
        if (container.Activities.ContainsKey(resourcePath)) return false;
        if (await container.ShowAsync(new WindowOptions(resourcePath, playAnimation, onLoadedCallBack), args) == null) return false;
        PublishOpened(resourcePath);
        return true;
    }

    public static void CloseActivityAsync(string resourcePath, bool playAnimation = true) =>
        ActivitiesOf(UiConstant.ACTIVITIES).HideAsync(resourcePath, playAnimation).Forget();

    /// <summary>Closes an activity in whichever layer it is. Activities use this to close themselves.</summary>
    public static Task CloseActivityAsync(Activity activity, bool playAnimation = true) =>
        activity.IsAlive() && ActivityContainer.Of(activity.Object) is { } layer && layer.TryGet(activity.ResourcePath, out var shown) && shown == activity
            ? layer.HideAsync(activity.ResourcePath, playAnimation) : Task.CompletedTask;

    /// <param name="place">Distance of the message from the window's middle, to the right.</param>
    public static Task OpenWinCampaignActivity(float place) => OpenOverMainMenu(ActivityType.activity_campaign_win, place);

    /// <returns>False if the player isn't watching the campaign's battle.</returns>
    public static bool OpenLoseCampaignActivity(bool showTip)
    {
        if (!IsWatchingRoad) return false;
        OpenOverMainMenu(showTip ? ActivityType.activity_campaign_lose : ActivityType.activity_campaign_defeated).Forget();
        // An open dialogue closes on this message.
        if (showTip) PublishOpened(nameof(ActivityType.activity_campaign_lose));
        return true;
    }

    public static Task ShowActivityHubMainMenu(bool playAnimation = true) =>
        Show(UiConstant.ACTIVITIES_HUB, ActivityType.activity_hub_main_menu, playAnimation);

    /// <summary>Shows or hides the hub's buttons and purse, for example while the mine covers the main screen.</summary>
    public static void ActiveActivityHubMainMenu(bool active)
    {
        if (Shown<Activity>(UiConstant.ACTIVITIES_HUB, ActivityType.activity_hub_main_menu) is { } hub) hub.Visible = active;
        if (Shown<Activity>(UiConstant.ACTIVITIES_HUB, ActivityType.activity_gold_drop) is { } coins) coins.IsShown = active && !IsBattleHidden;
    }

    /// <summary>Whether the sleep mode hides the game.</summary>
    public static bool IsAsleep => Shown<ActivitySleepMode>(UiConstant.ACTIVITY_SLEEP_MODE, ActivityType.activity_sleep_mode) != null;

    public static Task OpenActivitySleepMode() => Show(UiConstant.ACTIVITY_SLEEP_MODE, ActivityType.activity_sleep_mode, playAnimation: false);

    public static void CloseSleepMode()
    {
        if (Scene.Find<ActivitySleepMode>() is { } sleep) CloseActivityAsync(sleep, playAnimation: false).Forget();
    }

    public static void OpenLoadingActivity() =>
        Show(UiConstant.ACTIVITIES_NOTIFICATION, ActivityType.activity_loading, playAnimation: false).Forget();

    public static void CloseLoadingActivity()
    {
        if (Shown<Activity>(UiConstant.ACTIVITIES_NOTIFICATION, ActivityType.activity_loading) == null) return;
        ActivitiesOf(UiConstant.ACTIVITIES_NOTIFICATION).HideAsync(nameof(ActivityType.activity_loading), playAnimation: false).Forget();
    }

    // --- Toasts ---

    /// <summary>Shows a short line, which replaces the last one and fades by itself.</summary>
    /// <param name="isOfRoad">Whether the line is about the campaign's battle, and disappears as soon as a sheet or modal opens.</param>
    public static void ShowToastNotification(string content, bool isOfRoad = false)
    {
        if (!ActivityContainer.Has(UiConstant.ACTIVITIES_NOTIFICATION)) return;
        if (Toast == null) Show(UiConstant.ACTIVITIES_NOTIFICATION, ActivityType.activity_toast_notification, playAnimation: false).Forget();
        Toast?.ShowToastNotification(content, isOfRoad);
    }

    static ActivityToastNotification? Toast =>
        Shown<ActivityToastNotification>(UiConstant.ACTIVITIES_NOTIFICATION, ActivityType.activity_toast_notification);

    public static void ShowToastPowerChange(BigNumber power) =>
        Shown<ActivityToastPower>(UiConstant.ACTIVITIES_NOTIFICATION, ActivityType.activity_toast_power)?.ShowPower(power);

    /// <summary>If an action was refused, shows the player why, and where to get more of a missing currency.</summary>
    public static bool Refuses(ResultCode result)
    {
        if (result.IsSuccess) return false;
        if (result.Missing is { } money && Shortages.OpenAfterPause(money)) return true;
        if (result is { LogicCode: LogicCode.NOT_ENOUGH_RESOURCES, Missing: { } lack })
            ShowToastNotification(GetLocalizedString("not_enough_x", GetLocalizeResourceName(ResourceType.money, (int)lack)));
        else ShowLogicCodePopup(result.LogicCode, result.Wait);
        return true;
    }

    /// <summary>Shows the player why an action was refused.</summary>
    public static void ShowLogicCodePopup(int logicCode, TimeSpan wait = default) =>
        ShowToastNotification(GetLocalizedString($"logic_code_{logicCode}", wait.ToUnits(2)));

    // --- Rewards ---

    /// <summary>Shows what the player got: one reward on a small card, several in a modal.</summary>
    /// <param name="checkCondition">If false, even one reward is shown in the modal.</param>
    /// <param name="useActivity">Whether the modal lies over open activities.</param>
    /// <param name="useToast">Whether the small card shows even several rewards.</param>
    public static void ShowRewards(List<ResourceItem> rewards, bool checkCondition = true, bool useActivity = false, bool useToast = false)
    {
        if (!checkCondition || !useToast && rewards.Count > 1) ShowRewards(rewards, useActivity);
        else if (rewards.Count > 0) ShowToastRewards(rewards);
    }

    /// <summary>Shows even a single reward in the modal.</summary>
    public static void ShowRewards(List<ResourceItem> rewards, bool useActivity)
    {
        if (ModalContainer.Find(UiConstant.MODAL_PREVIEW) == null) return;
        if (RewardCard?.TakeUnread() is { Count: > 0 } others) rewards = [.. others, .. rewards];
        // An open modal of rewards stays below the new one, so the player sees both.
        OpenModalAsync(ModalType.modal_show_rewards, backDropAlpha: RewardsBackdropAlpha, isOverlap: true,
            modalLayer: useActivity ? UiConstant.MODAL_PREVIEW : UiConstant.MODALS, args: rewards).Forget();
    }

    /// <summary>Shows the rewards that the player had earned but not taken when a season ended.</summary>
    /// <param name="season">Key of the season's name.</param>
    public static Task<bool> ShowForgottenRewards(string season, List<ResourceItem> rewards) =>
        OpenModalAsync(ModalType.modal_show_rewards, isOverlap: true, args: [rewards, GetLocalizedString("season_forgotten", GetLocalizedString(season))]);

    /// <summary>Lets gold and gems fly to the purse, and shows other rewards on a small card.</summary>
    /// <param name="place">Widget from which the rewards fly.</param>
    public static void TakeRewards(List<ResourceItem> rewards, Widget place)
    {
        // A modal that fills the window hides the purse.
        var purse = ModalsOf(UiConstant.MODALS).IsOpaque ? null : Scene.Find<MainCurrencyUI>();
        foreach (var reward in rewards)
            if (purse?.IconOf(reward) is { Sprite: { } money } icon) place.FlyCoinsTo(money, icon);
        if (rewards.FindAll(reward => purse?.IconOf(reward) == null) is { Count: > 0 } others) ShowToastRewards(others);
    }

    public static void ShowToastRewards(List<ResourceItem> resourceItems) => RewardCard?.ShowReward(resourceItems);

    static ActivityToastShortReward? RewardCard =>
        Shown<ActivityToastShortReward>(UiConstant.ACTIVITIES_NOTIFICATION, ActivityType.activity_toast_short_reward);

    public static void ShowReward(ResourceItem reward) => ShowToastRewards([reward]);

    public static void ShowPreviewReward(List<ResourceItem> rewards) => OpenModalAsync(ModalType.modal_preview_rewards, args: rewards).Forget();

    public static void ShowFuseEnhanceModal(params object?[] args) =>
        OpenModalAsync(ModalType.modal_fuse_enhance, closeWhenClickOnBackDrop: false, backDropAlpha: RewardsBackdropAlpha, args: args).Forget();

    // --- Helpers ---

    /// <summary>Whether no sheet, modal or activity is open, so that a fight's result covers nothing. Ignores screens over the main one.</summary>
    public static bool IsWatchingRoad =>
        IsInMainMenu && !IsAsleep && GetModalCountActive() == 0 && ActivitiesOf(UiConstant.ACTIVITIES).Activities.Count == 0;

    static Task OpenOverMainMenu(ActivityType activity, params object?[] args) =>
        IsWatchingRoad ? Show(UiConstant.MAIN_MENU, activity, playAnimation: true, args) : Task.CompletedTask;

    static Task Show(string layer, ActivityType activity, bool playAnimation, params object?[] args) =>
        ActivitiesOf(layer).ShowAsync(new WindowOptions(activity.ToString(), playAnimation), args);

    /// <summary>Finds an open activity; null, too, if the game runs without views.</summary>
    static T? Shown<T>(string layer, ActivityType activity) where T : Activity =>
        ActivityContainer.Has(layer) && ActivitiesOf(layer).TryGet(activity.ToString(), out var shown) ? shown as T : null;
}
