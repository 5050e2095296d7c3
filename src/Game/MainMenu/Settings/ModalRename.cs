/*
 * Takes a new name from the input field, checks it, asks the player to confirm, and only then
 * carries out the rename. Submitting the field and pressing the button run the same handler. A
 * refusal at either step leaves the window open, so that another name can be tried.
 */
using Setting;

namespace UI;

/// <summary>Gives the player another name: the first time for free, then for gems.</summary>
public sealed class ModalRename : ModalFrame
{
    readonly InputField _inputField;
    readonly BannedWordConfigData _bannedWordConfig = Singleton.Of<LoadResourceService>().LoadCsv<BannedWordConfigData>();

    public ModalRename() : base(GetLocalizedString("rename"))
    {
        Body.Add(Pieces.Paragraph(Styles.Body, GetLocalizedString("rename_rule"), Align.Center).Sized(Width - 80, 0));
        _inputField = AddInput(GetLocalizedString("rename_hint"), PlayerAuthService.LongestName).Named("name");
        _inputField.Submitted += OnClickedRenameBtn;
        var renameBtn = new CostButton(ButtonLook.Primary, GetLocalizedString("ok")).Named("ok");
        renameBtn.Show(Account.RenamePrice).OnClick += OnClickedRenameBtn;
        AddButtons((renameBtn, 1));
    }

    static PlayerAuthService Account => PlayerService.PlayerAuthService;

    void OnClickedRenameBtn()
    {
        string name = _inputField.Text;
        // The unchanged name just closes the window, before any check, question or price.
        if (name == Account.GetPlayerName()) Close();
        else if (!UIService.Refuses(PlayerAuthService.CheckRename(Account.RenamePrice, name, _bannedWordConfig.bannedWords)))
            UIService.OpenModalPopupConfirm(() => Rename(name), $"{name}\n\n{GetLocalizedString("confirm_rename")}",
                GetLocalizedString("ok"), GetLocalizedString("cancel")).Forget();
    }

    /// <summary>
    /// Runs only after the player's confirmation. The price is read again here, and a refusal
    /// returns before the success popup.
    /// </summary>
    void Rename(string name)
    {
        if (UIService.Refuses(Account.ConfirmRename(Account.RenamePrice, name))) return;
        UIService.ShowLogicCodePopup(LogicCode.SUCCESS);
        Close();
    }
}
