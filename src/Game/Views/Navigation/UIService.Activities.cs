using SleepMode;

namespace UI;

public static partial class UIService
{
    /// <returns>Whether it has come; not if it was there already.</returns>
    public static async Task<bool> OpenActivityAsync(string resourcePath, bool playAnimation = true, Action<View, object?[]>? onLoadedCallBack = null,
        params object?[] args)
    {
        var container = ActivitiesOf(UiConstant.ACTIVITIES);
        if (container.Activities.ContainsKey(resourcePath)) return false;
        if (await container.ShowAsync(new WindowOptions(resourcePath, playAnimation, onLoadedCallBack), args) == null) return false;
        TellOpened(resourcePath);
        return true;
    }

    public static void CloseActivityAsync(string resourcePath, bool playAnimation = true) =>
        ActivitiesOf(UiConstant.ACTIVITIES).HideAsync(resourcePath, playAnimation).Forget();

    /// <summary>Closes this activity in whatever layer it is: so they close themselves. One that is gone already stays gone.</summary>
    public static Task CloseActivityAsync(Activity activity, bool playAnimation = true) =>
        activity.IsAlive() && ActivityContainer.Of(activity.Object) is { } layer && layer.TryGet(activity.ResourcePath, out var shown) && shown == activity
            ? layer.HideAsync(activity.ResourcePath, playAnimation) : Task.CompletedTask;

    /// <param name="place">How far right of the middle.</param>
    public static Task OpenWinCampaignActivity(float place) => OpenOverMainMenu(ActivityType.activity_campaign_win, place);

    /// <returns>False when the player was busy with something else.</returns>
    public static bool OpenLoseCampaignActivity(bool showTip)
    {
        if (!IsWatchingRoad) return false;
        OpenOverMainMenu(showTip ? ActivityType.activity_campaign_lose : ActivityType.activity_campaign_defeated).Forget();
        // Whoever explains something just there makes room.
        if (showTip) TellOpened(nameof(ActivityType.activity_campaign_lose));
        return true;
    }

    public static Task ShowActivityHubMainMenu(bool playAnimation = true) =>
        Show(UiConstant.ACTIVITIES_HUB, ActivityType.activity_hub_main_menu, playAnimation);

    /// <summary>
    /// Switches the hub off and on again while another mode covers the main screen. The coins that fly to its purse arrive unseen.
    /// </summary>
    public static void ActiveActivityHubMainMenu(bool active)
    {
        if (Shown<Activity>(UiConstant.ACTIVITIES_HUB, ActivityType.activity_hub_main_menu) is { } hub) hub.Visible = active;
        if (Shown<Activity>(UiConstant.ACTIVITIES_HUB, ActivityType.activity_gold_drop) is { } coins) coins.IsShown = active && !IsInRoom;
    }

    /// <summary>The lock screen hides everything.</summary>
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

    /// <summary>A short line that floats up in the place of the last one.</summary>
    /// <param name="isOfRoad">It goes when the player looks at something else.</param>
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

    /// <summary>If a rule has refused, tells the player why, and where there is more of the money that is missing.</summary>
    /// <returns>False if it has not.</returns>
    public static bool Refuses(ResultCode result)
    {
        if (result.IsSuccess) return false;
        if (result.Missing is { } money && Shortages.OpenAfterPause(money)) return true;
        if (result is { LogicCode: LogicCode.NOT_ENOUGH_RESOURCES, Missing: { } lack })
            ShowToastNotification(GetLocalizedString("not_enough_x", GetLocalizeResourceName(ResourceType.money, (int)lack)));
        else ShowLogicCodePopup(result.LogicCode, result.Wait);
        return true;
    }

    /// <summary>Tells the player why something was refused.</summary>
    public static void ShowLogicCodePopup(int logicCode, TimeSpan wait = default) =>
        ShowToastNotification(GetLocalizedString($"logic_code_{logicCode}", wait.ToUnits(2)));

    // --- Rewards ---

    /// <summary>Shows what the player got: one item as a small card, more in a modal.</summary>
    /// <param name="checkCondition">Off: always the modal.</param>
    /// <param name="useActivity">Over an open modal.</param>
    /// <param name="useToast">Always the small card.</param>
    public static void ShowRewards(List<ResourceItem> rewards, bool checkCondition = true, bool useActivity = false, bool useToast = false)
    {
        if (!checkCondition || !useToast && rewards.Count > 1) ShowRewards(rewards, useActivity);
        else if (rewards.Count > 0) ShowToastRewards(rewards);
    }

    /// <summary>Shows them in the modal, however many they are.</summary>
    public static void ShowRewards(List<ResourceItem> rewards, bool useActivity)
    {
        if (ModalContainer.Find(UiConstant.MODAL_PREVIEW) == null) return;
        if (RewardCard?.HandOn() is { Count: > 0 } others) rewards = [.. others, .. rewards];
        // Of two that come one right after the other, both are to be seen.
        OpenModalAsync(ModalType.modal_show_rewards, backDropAlpha: RewardsBackdropAlpha, isOverlap: true,
            modalLayer: useActivity ? UiConstant.MODAL_PREVIEW : UiConstant.MODALS, args: rewards).Forget();
    }

    /// <summary>What the player had earned in a season and not taken before it ended.</summary>
    /// <param name="season">Key of its name.</param>
    public static Task<bool> ShowForgottenRewards(string season, List<ResourceItem> rewards)
    {
        ShowToastNotification(GetLocalizedString("season_forgotten", GetLocalizedString(season)));
        return OpenModalAsync(ModalType.modal_show_rewards, isOverlap: true, args: rewards);
    }

    /// <summary>What the player has earned flies to the purse. What is not kept there is shown on a small card.</summary>
    /// <param name="place">Where it lay.</param>
    public static void TakeRewards(List<ResourceItem> rewards, Widget place)
    {
        // A place that fills the window hides it.
        var purse = ModalsOf(UiConstant.MODALS).IsOpaque ? null : Scene.Find<MainCurrencyUI>();
        foreach (var reward in rewards)
            if (purse?.IconOf(reward) is { Sprite: { } money } icon) place.PourTo(money, icon);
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

    /// <summary>Nothing lies over it. The result of a fight never covers what the player is reading, nor what he opens next.</summary>
    public static bool IsWatchingRoad =>
        IsInMainMenu && !IsAsleep && GetModalCountActive() == 0 && ActivitiesOf(UiConstant.ACTIVITIES).Activities.Count == 0;

    static Task OpenOverMainMenu(ActivityType activity, params object?[] args) =>
        IsWatchingRoad ? Show(UiConstant.MAIN_MENU, activity, playAnimation: true, args) : Task.CompletedTask;

    static Task Show(string layer, ActivityType activity, bool playAnimation, params object?[] args) =>
        ActivitiesOf(layer).ShowAsync(new WindowOptions(activity.ToString(), playAnimation), args);

    /// <summary>Nothing either while the game runs without its views, as it does in many tests.</summary>
    static T? Shown<T>(string layer, ActivityType activity) where T : Activity =>
        ActivityContainer.Has(layer) && ActivitiesOf(layer).TryGet(activity.ToString(), out var shown) ? shown as T : null;
}
