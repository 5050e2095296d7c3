namespace UI;

/// <summary>All languages of the game, each by its own name. The game speaks the chosen one from the next start on.</summary>
public sealed class ModalSelectLanguage : ModalFrame
{
    const float RowHeight = 102, Gap = 8;
    const int MostInView = 8;

    readonly ScrollView _scrollRect;
    Widget? _targetScroll;

    public ModalSelectLanguage() : base(GetLocalizedString("language"))
    {
        _scrollRect = Body.Add(new ScrollView().Sized(Width, Math.Min(Locale.All.Count, MostInView) * (RowHeight + Gap)));
        var rows = _scrollRect.SetContent(new Stack { Gap = Gap });
        foreach (var locale in Locale.All) rows.Add(Row(locale));
    }

    public override void DidPushEnter(object?[] args)
    {
        if (_targetScroll != null) _scrollRect.ScrollToCenter(_targetScroll, duration: 0);
    }

    BaseButtonUI Row(Locale locale)
    {
        bool isSelected = locale == GetSelectedLocale();
        var row = new BaseButtonUI("ui/row").Sized(Width, RowHeight).Named(locale.Code);
        row.Add(Pieces.Text(Styles.Name with { Size = 36 }, locale.NativeName).Fill(36, 0, 130, 4));
        if (isSelected)
        {
            row.Add(new Image("icons/check") { KeepShape = true }.Anchored(1, 0.5f, 72, 72, -62, 2));
            _targetScroll = row;
        }
        else row.OnClick += () => OnClickSelect(locale);
        return row;
    }

    /// <summary>Asks in the language of now and in the new one, so that it can be understood either way.</summary>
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
