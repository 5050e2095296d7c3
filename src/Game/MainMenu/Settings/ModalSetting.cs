using Tutorial;

namespace UI;

/// <summary>The settings and the page about the player. The argument is the page to begin with, if any.</summary>
public sealed class ModalSetting : ModalFrame
{
    const float TallestPage = 930, Stretching = 0.15f, Top = 520;

    readonly SheetCustomMenuBarController _sheetController;
    readonly Widget _page, _playerIdObj;
    readonly Label _playerId;

    public ModalSetting() : base(GetLocalizedString("settings"))
    {
        // The upper edge is fixed, so that the tabs stay in place on a shorter page.
        Body.Pivot = new(0.5f, 1);
        Body.Anchored(0.5f, 0.5f, Body.SizeDelta.X, 0, 0, Top);
        var sheets = new SheetContainer("SettingSheets");
        _sheetController = Body.Add(new SheetCustomMenuBarController(sheets,
            new SheetTab(SheetType.sheet_setting, GetLocalizedString("settings")), new SheetTab(SheetType.sheet_my_info, GetLocalizedString("my_info"))));
        _page = Body.Add(new Widget().Sized(Width, TallestPage));
        _page.Add(sheets);

        var foot = Body.Add(new Widget().Sized(Width, 72));
        _playerIdObj = foot.Add(new Widget().At(0, 0, 700, 72));
        _playerIdObj.Add(Pieces.Text(Styles.Small, GetLocalizedString("player_id")).At(80, -2, 610, 38));
        _playerId = _playerIdObj.Add(Pieces.Text(Styles.Small with { Color = Palette.Text }).At(80, 34, 610, 38));
        var copyBtn = _playerIdObj.Add(new BaseButtonUI("ui/btn-secondary").At(0, 4, 64, 64).Named("copy"));
        copyBtn.Add(new Image("icons/copy").Fill(8, 5, 8, 11));
        copyBtn.OnClick += OnClickedCopyBtn;
        foot.Add(Pieces.Text(Styles.Small, $"Ver {Boot.Host.Outside.Device.Version}", Align.Right).At(700, 34, 228, 38));
    }

    public override async Task Initialize(object?[] args)
    {
        this.Sub<TutorialMessageId, SheetType>(TutorialMessageId.sheet_opened, _ => FitPage());
        await _sheetController.Initialize();
        _sheetController.GoToSheet(args is [SheetType page, ..] ? page : SheetType.sheet_setting).Forget();
    }

    /// <summary>Makes the page as high as its contents, up to <see cref="TallestPage"/>.</summary>
    public void FitPage()
    {
        var list = _page.Object.GetInChildren<ScrollView>(alsoInactive: false)!;
        float from = _page.SizeDelta.Y, to = Math.Min(_page.Size.Y - list.Size.Y + list.Content.Size.Y, TallestPage);
        Tween.Run(_page, "height", IsShown ? Stretching : 0, t => _page.SizeDelta = new(Width, from + (to - from) * t), realTime: true);
    }

    /// <summary>The player's number may change a moment after signing in.</summary>
    protected override void OnUpdate(float seconds)
    {
        string id = PlayerService.PlayerAuthService.GetPlayerId();
        _playerIdObj.Visible = id != "";
        _playerId.Text = id;
    }

    static void OnClickedCopyBtn()
    {
        Boot.Application.Options.CopyText(PlayerService.PlayerAuthService.GetPlayerId());
        UIService.ShowToastNotification(GetLocalizedString("copy_to_clipboard"));
    }
}
