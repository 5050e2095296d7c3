namespace UI;

/// <summary>
/// The widgets over the battle: portrait, currencies, settings, and those of the wings. A room (a sheet that covers the battle) hides only the wings'
/// widgets.
/// </summary>
public sealed class ActivityHubMainMenu : Activity
{
    /// <summary>Id of the smallest pack of gems in the shop.</summary>
    const int Gems = 1;

    readonly Widget _objectsTurnOff, _ofPlayer, _overBattle;
    readonly MainCurrencyUI _currencyUI;
    readonly Image _face;
    readonly List<Widget> _onlyInCampaign = [];

    public ActivityHubMainMenu()
    {
        _objectsTurnOff = Add(new Widget().Fill());
        _ofPlayer = _objectsTurnOff.Add(new Widget().Fill());
        _currencyUI = _ofPlayer.Add(new MainCurrencyUI().Anchored(0.5f, 1, 522, 60, -137, -60));

        if (MainMenuEntries.Tabs.Any(tab => tab.Sheet == SheetType.sheet_shop))
            _currencyUI.MoreGems = () => this.Pub(MessageId.go_to_shop_sheet, new GotoShopMessage(SheetType.sheet_shop_limited, Gems));

        var portrait = _ofPlayer.Add(new BaseButtonUI("ui/plate-neutral").At(16, 14, 92, 92).Named("portrait"));
        _face = portrait.Add(new Image { KeepShape = true }.Fill(8, 5, 12, 15));
        portrait.Add(new PowerUI().Anchored(1, 0, 60, 40, -14, 8));
        portrait.OnClick += () => OpenSettings(SheetType.sheet_my_info);

        var settingBtn = _ofPlayer.Add(new BaseButtonUI("ui/feature").Anchored(1, 1, 92, 92, -62, -60).Named("settings"));
        settingBtn.Add(new Image("icons/cog").Fill(12, 11, 12, 13));
        settingBtn.Add(new NotificationObserver(NotificationType.support));
        settingBtn.OnClick += () => OpenSettings(SheetType.sheet_setting);

        _overBattle = _objectsTurnOff.Add(new Widget().Fill());
        foreach (var (make, isOnlyInCampaign) in MainMenuEntries.HubParts)
        {
            var part = _overBattle.Add(make());
            if (isOnlyInCampaign) _onlyInCampaign.Add(part);
        }
    }

    protected override void OnCreated()
    {
        this.Sub<GameplayMode>(MessageId.on_enter_game_mode, OnEnterNewGameMode);
        this.Sub(MessageId.turn_off_hub_ui, () => _objectsTurnOff.Visible = false);
        this.Sub(MessageId.hero_change, ShowFace);
        this.Sub<bool>(MessageId.on_in_main_menu, _ => ShowOverBattle());
    }

    public override Task Initialize(object?[] args)
    {
        ShowFace();
        return Task.CompletedTask;
    }

    /// <summary>Waits until the pictures of the wings' widgets are loaded.</summary>
    public static Task OverBattleReady() => Scene.Find<ActivityHubMainMenu>() is { } hub ? Painter.Ready(hub._overBattle) : Task.CompletedTask;

    void ShowFace() => _face.Sprite = LoadSpriteService.LoadHeroIcon(PlayerService.HeroService.GetHeroUsing());

    /// <summary>Outside the campaign, only the widgets that belong to every battle stay.</summary>
    void OnEnterNewGameMode(GameplayMode mode)
    {
        _ofPlayer.Visible = mode == GameplayMode.campaign;
        foreach (var part in _onlyInCampaign) part.Visible = mode == GameplayMode.campaign;
        ShowOverBattle();
    }

    /// <summary>Hides the wings' widgets behind a room, but never outside the campaign.</summary>
    void ShowOverBattle() => _overBattle.IsShown = !_ofPlayer.Visible || !UIService.IsBattleHidden;

    static void OpenSettings(SheetType page)
    {
        UIService.OpenModalAsync(ModalType.modal_setting, args: page).Forget();
        FirebaseButtonClickTracker.LogButtonClick("main_menu", "setting");
    }
}
