/*
 * Builds a column of switches and, below it, a two-column grid of links. Each switch gets its
 * starting value from the setting service and hands changes to a callback. Which links appear is
 * decided once, in the constructor, from the device, the remote configuration, the host's pages
 * and the player's account. Only the support button can change later, after its present has been
 * given.
 */
using Setting;
using SleepMode;
using VelFirebase;

namespace UI;

/// <summary>Switches and buttons. A button that would lead nowhere is left out.</summary>
public sealed class SheetSetting : Sheet
{
    const float Width = ModalFrame.Width, Gap = 24;

    readonly Stack _column;
    readonly Grid _links;
    /// <summary>
    /// Stays null when there is no support page and the present has already been taken.
    /// </summary>
    BaseButtonUI? _supportBtn;

    public SheetSetting()
    {
        _column = Add(new ScrollView { ClipPadding = new Insets(24, 0, 24, 0) }.Fill()).SetContent(new Stack { Gap = 8, Padding = new Insets(0, 4, 0, 8) });
        var audio = SingleBehaviour.Of<AudioManager>();
        // Music and sound changes go through the audio manager, while the switches below call the
        // setting service directly.
        AddSwitch("music", "icons/music", Settings.IsEnableBmg, audio.TurnOnMusic);
        AddSwitch("sound", "icons/sound", Settings.IsEnableSoundEffect, audio.TurnOnSound);
        AddSwitch("auto_sleep", "icons/moon", Settings.IsEnableAutoSleepMode, Settings.ChangeAutoSleep);
        if (Boot.Host.Outside.Notifications.CanShow) AddSwitch("reminders", "icons/hourglass", Settings.IsEnableReminders, Settings.ChangeReminders);

        _column.Add(new Widget().Sized(Width, 12));
        // Two cells and the gap between them fill the width exactly: twice (Width - 24) / 2, plus
        // 24. The height follows from the number of rows.
        _links = _column.Add(new Grid { Columns = 2, Cell = new((Width - Gap) / 2, 110), Gap = new(Gap, 20), FitHeight = true }.Sized(Width, 0));
        AddLink("account", "icons/person", OnClickAccountBtn);
        AddLink("language", "icons/globe", OnClickLanguageBtn);
        string withoutCodes = Boot.Host.Outside.RemoteConfig.Get(RemoteConfigParam.VERSION_DISABLE_COUPON);
        // The gift code link is left out when the running version has the same bundle code as the
        // version named in the remote configuration.
        if (VelFirebaseRemoteConfig.GetBundleCode(withoutCodes) != VelFirebaseRemoteConfig.GetBundleCode(Boot.Host.Outside.Device.Version))
            AddLink("gift_code", "icons/gift", () => UIService.OpenModalAsync(ModalType.modal_coupon).Forget());
        AddLink("sleep", "icons/moon", SingleBehaviour.Of<SleepModeManager>().EnterSleepMode);
        // With a support page the button always appears; without one it appears only as long as
        // the present is still to be had.
        if (Pages.SupportPage != "") _supportBtn = AddLink("support", "icons/letter", OnClickedSupportBtn);
        else if (!Account.IsGetSupportGift()) _supportBtn = AddLink("support_gift", "icons/gem", OnClickedSupportBtn);
        if (Pages.PublisherPage != "") AddLink("policy", "icons/info", () => Boot.Application.OpenPage(Pages.PublisherPage));
        _supportBtn?.Add(new NotificationObserver(NotificationType.support));
    }

    static SettingService Settings => PlayerService.SettingService;
    static PlayerAuthService Account => PlayerService.PlayerAuthService;
    static Boot.Settings Pages => Boot.Host.Settings;

    /// <summary>
    /// The name serves both as the localization key of the text and as the name of the switch
    /// widget.
    /// </summary>
    void AddSwitch(string name, string icon, bool value, Action<bool> change)
    {
        var row = _column.Add(Pieces.Row().Sized(Width, 102));
        row.Add(Pieces.IconWell(Art.Sprite(icon)).At(10, 7, 84, 84));
        row.Add(Pieces.Text(Styles.Name, GetLocalizedString(name)).At(118, 0, 560, 98));
        row.Add(new SwitchButtonUI(value).At(Width - 132, 19, 104, 60).Named(name)).OnValueChange += change;
    }

    /// <summary>
    /// Returns the button, so that the caller can keep it or add to it, as the support button needs
    /// for its notification mark.
    /// </summary>
    BaseButtonUI AddLink(string name, string icon, Action open)
    {
        var button = _links.Add(new BaseButtonUI(ButtonLook.Secondary, GetLocalizedString(name)).Named(name));
        button.Add(new Image(icon) { KeepShape = true }.Anchored(0, 0.5f, 68, 68, 48, 5));
        button.OnClick += open;
        return button;
    }

    /// <summary>Opens the account's page, or the login for a player who began without a network.</summary>
    static void OnClickAccountBtn() =>
        UIService.OpenModalAsync(Singleton.Of<FirebaseService>().GetFirebaseUser() == null ? ModalType.modal_login : ModalType.modal_account).Forget();

    static void OnClickLanguageBtn()
    {
        FirebaseButtonClickTracker.LogButtonClick("setting", "language");
        UIService.OpenModalAsync(ModalType.modal_select_language).Forget();
    }

    /// <summary>Opens the support page, if there is one. The first tap also brings a present.</summary>
    void OnClickedSupportBtn()
    {
        if (!Account.IsGetSupportGift())
        {
            UIService.ShowReward(Account.GetSupportGift());
            // Without a page the button has nothing left to offer once the present is given, so it
            // disappears. It can't be null here, since only its own click leads to this method.
            _supportBtn!.Visible = Pages.SupportPage != "";
            // Hiding the button can take a row from the grid, for example when five links become
            // four, so the window fits its height again.
            Object.GetInParents<ModalSetting>()?.FitPage();
        }
        if (Pages.SupportPage != "") Boot.Application.OpenPage(Pages.SupportPage);
    }
}
