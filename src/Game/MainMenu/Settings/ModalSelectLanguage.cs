namespace UI;

/// <summary>All languages of the game, each by its own name. Choosing another one closes the game, and the next start uses it.</summary>
public sealed class ModalSelectLanguage : ModalFrame
{
    public ModalSelectLanguage() : base(GetLocalizedString("language"))
    {
        foreach (var locale in Locale.All) Body.Add(Row(locale));
    }

    static BaseButtonUI Row(Locale locale)
    {
        var row = new BaseButtonUI("ui/row").Sized(Width, 102).Named(locale.Code);
        row.Add(Pieces.Text(Styles.Name with { Size = 36 }, locale.NativeName).Fill(36, 0, 130, 4));
        if (locale == GetSelectedLocale()) row.Add(new Image("icons/check") { KeepShape = true }.Anchored(1, 0.5f, 72, 72, -62, 2));
        else row.OnClick += () => OnClickSelect(locale);
        return row;
    }

    /// <summary>Asks for confirmation in the current and in the new language, so that the player understands at least one.</summary>
    static void OnClickSelect(Locale locale)
    {
        FirebaseButtonClickTracker.LogButtonClick("language", "");
        UIService.OpenModalPopupConfirm(
            () =>
            {
                FirebaseButtonClickTracker.LogButtonClick("language_notice", "ok");
                SelectLocalize(locale);
                Boot.Application.AskToQuit();
            },
            $"{GetLocalizedString("confirm_change_language")}\n\n{GetOverrideLocalize("pop_up", "confirm_change_language", locale)}",
            GetLocalizedString("ok"), GetLocalizedString("cancel"),
            onClickNo: () => FirebaseButtonClickTracker.LogButtonClick("language_notice", "cancel")).Forget();
    }
}
