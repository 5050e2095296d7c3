/*
 * Plays a whole game in a Room and checks when the sleep mode begins, what goes on behind it and
 * what ends it. Game time passes only while Room.Run works through it, so minutes of idleness can
 * be counted exactly. Lock searches the scene at each read and is null while there is no sleep
 * view. The battery test needs no game, only a temporary folder of its own.
 */
using Outside;
using SleepMode;
using Views;

namespace MainMenu;

[Collection("Game")]
public sealed class SleepTests : IDisposable
{
    const float Idle = 300;

    readonly Room _room = new();

    static ActivitySleepMode? Lock => Scene.Find<ActivitySleepMode>();

    public void Dispose() => _room.Dispose();

    static void GoToSleep()
    {
        Loop.AttachThread();
        SingleBehaviour.Of<SleepModeManager>().EnterSleepMode();
        Room.Run(0.5);
    }

    [Fact]
    public void After_five_idle_minutes_the_sleep_mode_begins_and_the_battle_goes_on()
    {
        // The touch after 290 seconds starts the count anew: 580 seconds in all bring no sleep
        // mode, but 310 seconds without a touch do.
        Room.Run(Idle - 10);
        _room.Finger.Press(default);
        _room.Finger.Lift(default);
        Room.Run(Idle - 10);
        Assert.Null(Lock);
        Room.Run(20);
        Assert.NotNull(Lock);

        int kills = 0;
        this.Sub(MessageId.enemy_campaign_die, () => kills++);
        UIService.OpenModalInTurn(ModalType.modal_rename).Forget();
        Room.Run(30);
        Assert.True(kills > 3);
        // A view that opens by itself waits until the player is back.
        Assert.Null(Room.Modals.Current);
        // Going back ends the sleep mode, and the modal that was requested during it gets its turn
        // within half a second.
        Touch.GoBack();
        Room.Run(0.5);
        Assert.Equal((null, "modal_rename"), (Lock, Room.Modals.Current?.ResourcePath));
    }

    /// <summary>No view may keep the bosses away all night, whether left open or due since midnight.</summary>
    [Theory, InlineData(true), InlineData(false)]
    public void Boss_fights_go_on_during_the_sleep_mode(bool isLeftOpen)
    {
        if (isLeftOpen) OpenByItself();
        GoToSleep();
        // The shift makes a new day begin in both cases; without the view left open, whatever the
        // new day brings is the only thing that could hold up the bosses.
        _room.Clock.Shift += TimeSpan.FromDays(1);
        Room.Run(2);
        Assert.True(CountBosses(120) > 0);
    }

    [Fact]
    public void A_page_that_opens_by_itself_delays_bosses_but_not_all_night_even_without_sleep_mode()
    {
        PlayerService.SettingService.ChangeAutoSleep(false);
        OpenByItself();
        // The page holds bosses back for at least 290 seconds, and one must come by second 410.
        Assert.Equal(0, CountBosses(Idle - 10));
        Assert.True(CountBosses(120) > 0);
        Assert.Null(Lock);
    }

    static void OpenByItself()
    {
        Loop.AttachThread();
        UIService.Surprise(() => UIService.OpenModalAsync(ModalType.modal_rename)).Forget();
        Room.Run(1);
    }

    /// <summary>
    /// Counts in a local of its own, so that a second call starts at zero and reports only the
    /// bosses of its own span.
    /// </summary>
    int CountBosses(float seconds)
    {
        int bosses = 0;
        this.Sub(MessageId.campaign_fight_boss, () => bosses++);
        Room.Run(seconds);
        return bosses;
    }

    [Fact]
    public void With_the_setting_off_the_sleep_mode_begins_only_on_request()
    {
        PlayerService.SettingService.ChangeAutoSleep(false);
        Room.Run(Idle + 10);
        Assert.Null(Lock);
        GoToSleep();
        Assert.NotNull(Lock);
    }

    [Theory]
    [InlineData(400, true)]
    [InlineData(2000, false)]
    public void Only_a_lantern_dragged_all_the_way_ends_the_sleep_mode(float way, bool isAsleep)
    {
        GoToSleep();
        var handle = Scene.Find<ActivitySleepMode>()!.Object.GetInChildren<SliderUnlock>()!;
        var start = handle.CanvasRect.Center;
        _room.Finger.Press(start);
        _room.Finger.Move(start + new Vector2(way, 50));
        Room.Run(0.1);
        // The handle must have followed the finger; otherwise its return to the start after a
        // short drag would prove nothing.
        Assert.NotEqual(start, handle.CanvasRect.Center);
        _room.Finger.Lift(start + new Vector2(way, 50));
        Room.Run(0.5);
        Assert.Equal(isAsleep, Lock != null);
        if (isAsleep) Assert.Equal(start, handle.CanvasRect.Center);
    }

    [Fact]
    public void The_shown_battery_is_that_of_the_machine_and_not_of_its_mouse()
    {
        // Each supply is a folder with one file per property. Mains and a battery of scope Device
        // give null, as does a missing folder; "37" with a line break gives 0.37.
        string folder = Directory.CreateTempSubdirectory("supplies").FullName;
        Assert.Null(Batteries.Read(Path.Combine(folder, "none")));
        Add("AC", ("type", "Mains"));
        Add("A_mouse", ("type", "Battery"), ("scope", "Device"), ("capacity", "90"));
        Assert.Null(Batteries.Read(folder));
        Add("BAT0", ("type", "Battery"), ("capacity", "37\n"));
        Assert.Equal(0.37f, Batteries.Read(folder));
        Directory.Delete(folder, recursive: true);

        void Add(string supply, params (string Name, string Line)[] lines)
        {
            Directory.CreateDirectory(Path.Combine(folder, supply));
            foreach (var (name, line) in lines) File.WriteAllText(Path.Combine(folder, supply, name), line);
        }
    }
}
