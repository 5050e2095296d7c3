using Views;

namespace MainMenu;

/// <summary>What the player sets, with mouse and keyboard, and finds again after the next start.</summary>
[Collection("Game")]
public sealed class SettingTests : IDisposable
{
    readonly Room _room = new();

    public void Dispose() => _room.Dispose();

    [Fact]
    public void Another_language_is_spoken_from_the_next_start_on()
    {
        int quits = 0;
        Boot.Application.QuitAsked += () => quits++;
        string before = GetLocalizedString("settings");
        TapIn(Hub, "settings");
        Tap("language");
        Tap("de");
        Tap("no");
        Assert.Equal(0, quits);
        Tap("de");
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
        Assert.Equal((false, true), (PlayerService.SettingService.IsEnableBmg, PlayerService.SettingService.IsEnableSoundEffect));
        _room.Reopen();
        Assert.Equal((false, true), (PlayerService.SettingService.IsEnableBmg, PlayerService.SettingService.IsEnableSoundEffect));
    }

    [Fact]
    public void The_first_new_name_is_free_and_the_next_costs_gems()
    {
        TapIn(Hub, "portrait");
        Tap("rename");
        Rename("Tom");
        Assert.NotEqual("Tom", Name);
        Rename("Old Tom");
        Assert.Equal("Old Tom", Name);
        Rename("Admin Tom");
        Rename("Young Tom");
        Assert.Equal("Old Tom", Name);
        PlayerService.MoneyService.AddMoney(MoneyType.gem, 1200);
        Rename("Young Tom");
        Assert.Equal("Young Tom", Name);
        Assert.True(PlayerService.MoneyService.IsHaveEnoughMoney(MoneyType.gem, 200) && !PlayerService.MoneyService.IsHaveEnoughMoney(MoneyType.gem, 201));
        _room.Reopen();
        Assert.Equal("Young Tom", Name);
    }

    static Widget Hub => Scene.Find<ActivityHubMainMenu>()!;
    static string Name => PlayerService.PlayerAuthService.GetPlayerName();

    void Rename(string name)
    {
        Tap("name");
        while (Touch.Focus!.Text != "") Touch.Focus.Type('\b');
        foreach (char letter in name + "\r") Touch.Focus!.Type(letter);
        Room.Run(0.5);
        if (Room.Modals.Current is ModalPopUpConfirm) Tap("yes");
    }

    void Tap(string name) => TapIn(Room.Modals.Current!, name);

    void TapIn(Widget view, string name)
    {
        _room.Tap(Room.Named(view, name));
        Room.Run(0.5);
    }
}
