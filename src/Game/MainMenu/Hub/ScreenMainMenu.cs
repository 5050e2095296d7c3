/*
 * Brings the main screen to life and routes messages to its parts. Initialize first waits for the
 * first sheets and the activity hub, then fills the widgets, and only then subscribes. From there
 * on, requests for sheets go to the tab controller, boss fights to the activity container, and
 * each return to the main menu to the pop-ups.
 */
using Campaign;

namespace UI;

/// <summary>The main screen: the battle above, training and the tabs below. It stays open as long as the game runs.</summary>
public sealed partial class ScreenMainMenu : Screen
{
    readonly EntryPopUps _popUps = new();

    public override async Task Initialize(object?[] args)
    {
        // InitializeAsync publishes on_in_main_menu before the handler below is registered, so the
        // pop-ups are not started from here by that first message.
        await Task.WhenAll(_sheetMainMenuController.InitializeAsync(), UIService.ShowActivityHubMainMenu(playAnimation: false));
        _training.InitRows();
        _levelProgressUi.Initialize();
        _powerUI.Initialize();
        InitializeUI().Forget();
        Object.Add(_popUps);

        this.Sub<FightBossMessage>(MessageId.campaign_fight_boss, boss => ShowBossFight(boss).Forget());
        this.Sub<bool>(MessageId.campaign_cancel_fight_boss, playAnimation =>
        {
            if (Scene.Find<ActivityBossFight>() is { } bossFight) UIService.CloseActivityAsync(bossFight, playAnimation).Forget();
        });
        // Sorts the rows again, since a stat at its highest level belongs at the end.
        this.Sub(MessageId.player_stat_reach_max_level, _training.InitRows);
        this.Sub(MessageId.close_all_main_menu_sheet, () => CloseAllSheet());
        this.Sub<GotoMainMenuSheet>(MessageId.go_to_main_menu_sheet, to => _sheetMainMenuController.GoToSheet(to.SheetType, to.TargetId).Forget());
        this.Sub<GotoShopMessage>(MessageId.go_to_shop_sheet, to => _sheetMainMenuController.GoToShopSheet(to).Forget());
        this.Sub(MessageId.turn_off_hub_ui, () => _hubUI.Visible = false);
        this.Sub<bool>(MessageId.on_in_main_menu, isInMainMenu =>
        {
            // The controller sets IsBattleHidden just before it publishes. A sheet that is no room
            // sends false but leaves the battle shown; only a room hides it.
            _road.IsShown = _activityContainer.IsShown = !UIService.IsBattleHidden;
            if (isInMainMenu) CheckShowPopup(100).Forget();
        });
    }

    static async Task InitializeUI()
    {
        await Show(UiConstant.MAIN_MENU, ActivityType.activity_movable_ads);
        await Show(UiConstant.ACTIVITIES_NOTIFICATION, ActivityType.activity_toast_power);
        // The coins fly to the currencies in ActivityHubMainMenu, which is open by now.
        await Show(UiConstant.ACTIVITIES_HUB, ActivityType.activity_gold_drop);
    }

    /// <summary>
    /// The layer's container must exist by now, as a missing one is not handled.
    /// </summary>
    static Task Show(string layer, ActivityType activity) => ActivityContainer.Find(layer)!.ShowAsync(new WindowOptions($"{activity}", PlayAnimation: false));

    /// <summary>Opens the views that are due to open by themselves.</summary>
    /// <param name="timeDelay">Milliseconds before the first view.</param>
    public Task CheckShowPopup(int timeDelay) => _popUps.Return(timeDelay / 1000f);

    /// <summary>
    /// Returns at once, while the sheet may still be closing.
    /// </summary>
    public bool CloseAllSheet() => _sheetMainMenuController.CloseAllSheet();

    Task ShowBossFight(FightBossMessage boss) =>
        _activityContainer.ShowAsync(new WindowOptions(nameof(ActivityType.activity_boss_fight), PlayAnimation: false), boss.HeroType, boss.EnemyType);
}
