namespace UI;

/// <summary>The settings and what there is to tell about the player. May be told which page to begin with.</summary>
public sealed class ModalSetting : ModalFrame
{
    const float PageHeight = 610;

    readonly SheetCustomMenuBarController _sheetController;
    readonly Widget _playerIdObj;
    readonly Label _playerId;

    public ModalSetting() : base(GetLocalizedString("settings"))
    {
        var sheets = new SheetContainer("SettingSheets");
        _sheetController = Body.Add(new SheetCustomMenuBarController(sheets,
            new SheetTab(SheetType.sheet_setting, GetLocalizedString("settings")), new SheetTab(SheetType.sheet_my_info, GetLocalizedString("my_info"))));
        Body.Add(new Widget().Sized(Width, PageHeight)).Add(sheets);

        var foot = Body.Add(new Widget().Sized(Width, 60));
        _playerIdObj = foot.Add(new Widget().At(0, 0, 700, 60));
        _playerId = _playerIdObj.Add(Pieces.Text(Styles.Small).At(72, 0, 620, 60));
        var copyBtn = _playerIdObj.Add(new BaseButtonUI("ui/btn-secondary").At(0, 0, 60, 60).Named("copy"));
        copyBtn.Add(new Image("icons/copy").Fill(8, 5, 8, 11));
        copyBtn.OnClick += OnClickedCopyBtn;
        foot.Add(Pieces.Text(Styles.Small, $"Ver {Boot.Host.Outside.Device.Version}", Align.Right).At(700, 0, 228, 60));
    }

    public override async Task Initialize(object?[] args)
    {
        this.Sub(MessageId.on_binding_success, LoadPlayerId);
        LoadPlayerId();
        await _sheetController.Initialize();
        _sheetController.GoToSheet(args is [SheetType page, ..] ? page : SheetType.sheet_setting);
    }

    void LoadPlayerId()
    {
        string id = PlayerService.PlayerAuthService.GetPlayerId();
        _playerIdObj.Visible = id != "";
        _playerId.Text = $"{GetLocalizedString("player_id")} {id}";
    }

    static void OnClickedCopyBtn()
    {
        Boot.Application.Options.CopyText(PlayerService.PlayerAuthService.GetPlayerId());
        UIService.ShowToastNotification(GetLocalizedString("copy_to_clipboard"));
    }
}
