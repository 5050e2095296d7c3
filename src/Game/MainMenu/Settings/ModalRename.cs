using Setting;

namespace UI;

/// <summary>Gives the player another name: the first time for free, then for gems.</summary>
public sealed class ModalRename : ModalFrame
{
    readonly InputField _inputField;
    readonly Label _priceRename;
    readonly Image _gem;
    readonly BannedWordConfigData _bannedWordConfig = Singleton.Of<LoadResourceService>().LoadCsv<BannedWordConfigData>();
    Price _price;

    public ModalRename() : base(GetLocalizedString("rename"))
    {
        Body.Add(Pieces.Paragraph(Styles.Body, GetLocalizedString("rename_rule"), Align.Center).Sized(Width - 80, 0));
        _inputField = AddInput(GetLocalizedString("rename_hint"), PlayerAuthService.LongestName).Named("name");
        _inputField.Submitted += OnClickedRenameBtn;
        var price = Body.Add(new Widget().Sized(320, 64));
        _gem = price.Add(new Image(LoadSpriteService.LoadCurrencyIcon(MoneyType.gem)) { KeepShape = true }.At(44, 2, 60, 60));
        _priceRename = price.Add(Pieces.Text(Styles.Value, align: Align.Center).Fill());
        var renameBtn = new BaseButtonUI(ButtonLook.Primary, GetLocalizedString("ok")).Named("ok");
        renameBtn.OnClick += OnClickedRenameBtn;
        AddButtons((renameBtn, 1));
    }

    static PlayerAuthService Account => PlayerService.PlayerAuthService;

    public override Task Initialize(object?[] args)
    {
        bool isFree = !Account.IsRename();
        _price = Account.RenamePrice;
        _gem.Visible = !isFree;
        _priceRename.Text = isFree ? GetLocalizedString("daily_pack_free_name") : $"{_price}";
        _priceRename.Color = _price.CanPay ? Palette.Text : Palette.Loss;
        return Task.CompletedTask;
    }

    void OnClickedRenameBtn()
    {
        string name = _inputField.Text;
        if (UIService.Refuses(PlayerAuthService.CheckRename(_price, name, _bannedWordConfig.bannedWords))) return;
        UIService.OpenModalPopupConfirm(() => Rename(name), $"{name}\n\n{GetLocalizedString("confirm_rename")}",
            GetLocalizedString("ok"), GetLocalizedString("cancel")).Forget();
    }

    void Rename(string name)
    {
        if (UIService.Refuses(Account.ConfirmRename(_price, name))) return;
        UIService.ShowLogicCodePopup(LogicCode.SUCCESS);
        Close();
    }
}
