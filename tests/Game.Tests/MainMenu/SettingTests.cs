/*
 * Operates the settings the way a player does, with taps on named buttons and typed letters, and
 * checks language, sound switches, renaming, the support gift and keyboard focus. Each test has a
 * room of its own. TapIn and Type let half a second pass so that views can react before the next
 * step. Reopen stands for a restart and shows which choices were saved.
 */
using Views;

namespace MainMenu;

[Collection("Game")]
public sealed class SettingTests : IDisposable
{
    readonly Room _room = new();

    public void Dispose() => _room.Dispose();

    [Fact]
    public void A_new_language_applies_from_the_next_start_on()
    {
        int quits = 0;
        Boot.Application.QuitAsked += () => quits++;
        string before = GetLocalizedString("settings");
        TapIn(Hub, "settings");
        Tap("language");
        // The first choice is declined and must not quit the game. The second is confirmed and
        // asks to quit once; the language then applies after the reopening.
        Tap("de");
        Tap("no");
        Assert.Equal(0, quits);
        Tap("de");
        Room.Run(1);
        Tap("yes");
        Assert.Equal(1, quits);
        _room.Reopen();
        Assert.Equal("de", GetSelectedLocale().Code);
        Assert.NotEqual(before, GetLocalizedString("settings"));
    }

    [Fact]
    public void Switches_stay_as_they_were_left()
    {
        TapIn(Hub, "settings");
        Tap("music");
        // Only music was switched, so sound effects must stay on, both now and after the restart.
        Assert.Equal((false, true), (PlayerService.SettingService.IsEnableBmg, PlayerService.SettingService.IsEnableSoundEffect));
        _room.Reopen();
        Assert.Equal((false, true), (PlayerService.SettingService.IsEnableBmg, PlayerService.SettingService.IsEnableSoundEffect));
    }

    [Fact]
    public void The_first_new_name_is_free_and_the_next_costs_gems()
    {
        TapIn(Hub, "portrait");
        Tap("rename");
        // This name is refused and the text field stays active, so the next one can be typed
        // without a tap.
        Rename("Tom");
        Assert.NotEqual("Tom", Name);
        Rename("Old Tom");
        Assert.Equal("Old Tom", Name);
        Assert.IsType<ModalSetting>(Room.Modals.Current);
        Assert.Null(Touch.Focus);
        Tap("rename");
        // One name is refused, and the other is not paid for because gems are missing. Neither may
        // change the current name.
        Rename("Admin Tom");
        Rename("Young Tom");
        Assert.Equal("Old Tom", Name);
        PlayerService.MoneyService.AddMoney(MoneyType.gem, 1200);
        Rename("Young Tom");
        Assert.Equal("Young Tom", Name);
        // True for exactly 200 gems: the new name has left that many of the 1200 that were added.
        Assert.True(PlayerService.MoneyService.IsHaveEnoughMoney(MoneyType.gem, 200) && !PlayerService.MoneyService.IsHaveEnoughMoney(MoneyType.gem, 201));
        _room.Reopen();
        Assert.Equal("Young Tom", Name);
    }

    [Fact]
    public void The_settings_hide_the_gift_after_it_has_been_claimed()
    {
        TapIn(Hub, "settings");
        float before = Room.Modals.Current!.Object.GetInChildren<SheetSetting>()!.Size.Y;
        Tap("support_gift");
        // The sheet must become shorter, because the row of the claimed gift is gone.
        Assert.True(Room.Modals.Current!.Object.GetInChildren<SheetSetting>()!.Size.Y < before);
    }

    static Widget Hub => Scene.Find<ActivityHubMainMenu>()!;
    static string Name => PlayerService.PlayerAuthService.GetPlayerName();

    /// <summary>
    /// Needs the text field to have the focus. Clears it with backspaces, types the name and
    /// presses Enter. A refused name brings no confirmation, and the method then returns with the
    /// field still open; otherwise it waits a second before it taps yes.
    /// </summary>
    void Rename(string name)
    {
        while (Touch.Focus!.Text != "") Touch.Type('\b');
        Type(name + "\r");
        if (Room.Modals.Current is not ModalPopUpConfirm) return;
        Room.Run(1);
        Tap("yes");
    }

    static void Type(string text)
    {
        foreach (char letter in text) Touch.Type(letter);
        Room.Run(0.5);
    }

    /// <summary>The text field keeps the keyboard while its window is in front.</summary>
    [Fact]
    public void The_keyboard_writes_into_a_name_or_a_code_without_a_tap_and_escape_closes_at_once()
    {
        TapIn(Hub, "portrait");
        Tap("rename");
        Type("Tom");
        // The name is too short to be accepted here, and the tap on the button must not take the
        // focus away: the next letters continue it to "Tomcat".
        Tap("ok");
        Type("cat");
        Assert.Equal("Tomcat", Touch.Focus?.Text);
        // Enter opens the confirmation, which takes the focus. Declining gives it back with the
        // text intact, and a single step back then closes the whole window.
        Type("\r");
        Assert.Null(Touch.Focus);
        Tap("no");
        Assert.Equal("Tomcat", Touch.Focus?.Text);
        Touch.GoBack();
        Room.Run(0.5);
        Assert.IsType<ModalSetting>(Room.Modals.Current);

        UIService.OpenModalAsync(ModalType.modal_coupon).Forget();
        Room.Run(0.5);
        Type("bogus\r");
        // A wrong code is cleared, but the field keeps the focus for another try.
        Assert.Equal("", Touch.Focus?.Text);
        var device = (Outside.LocalDevice)Boot.Host.Outside.Device;
        // Without a connection the claim must leave the typed text alone, so that "lan" and "tern"
        // join up after the device is online again.
        device.IsOnline = false;
        Type("lan");
        Tap("claim");
        device.IsOnline = true;
        Type("tern");
        Assert.Equal("lantern", Touch.Focus?.Text);
        Touch.GoBack();
        Room.Run(0.5);
        Assert.IsType<ModalSetting>(Room.Modals.Current);
        Assert.Null(Touch.Focus);
    }

    void Tap(string name) => TapIn(Room.Modals.Current!, name);

    void TapIn(Widget view, string name)
    {
        _room.Tap(Room.Named(view, name));
        Room.Run(0.5);
    }
}
