/*
 * Plays the event calendars on the screen: they open by themselves, give their gifts, can be left,
 * and pay what was forgotten. Tests begin an event, open the gates and run the room, which gives
 * the view time to appear. Days pass by shifting `_room.Clock`, and the game notices at the next
 * `Room.Run`.
 */
using Calendars;
using Gacha;
using SevenEvenings;
using Views;

namespace Events;

[Collection("Game")]
public sealed class CalendarScreenTests : IDisposable
{
    readonly Room _room = new();

    static ICalendar Calendar => PlayerService.EventLoginService;

    public void Dispose() => _room.Dispose();

    [Fact]
    public void A_calendar_opens_every_day_until_its_lamp_is_lit_and_closes_when_the_season_ends()
    {
        Gates.Begin(EventType.event_login);
        Gates.OpenAll();
        Room.Run(3);
        TapTwice("take");
        // The second tap comes before any time has passed and must not take another gift.
        Assert.Equal(1, Calendar.Evenings.Steps.Count(Calendar.Evenings.IsTaken));
        Room.Run(2);
        TapTwice("leave");
        Assert.Null(Scene.Find<ActivityEventLogin>());

        _room.Clock.Shift += TimeSpan.FromDays(1);
        Room.Run(3);
        // A tap on the gift lights the lamp, too.
        _room.Tap(((EveningLamp)Find("evening_2")).Gift);
        Room.Run(1);
        Assert.True(Calendar.Evenings.IsTaken(2));

        // The next evening's gift is not taken, nor is that of an orchard. Once both seasons are over, they are shown one after the other.
        Gates.Begin(EventType.event_new_year);
        Room.Run(1);
        // Gives the orchard something to pay out later, so that both events have a reward waiting
        // at the end.
        this.Pub(MessageId.on_gacha_success, new GachaMessage(GachaType.pet, 50));
        // The first day brings the third evening, which stays untaken. The 19 days after it end
        // the season.
        foreach (int days in new[] { 1, 19 })
        {
            _room.Clock.Shift += TimeSpan.FromDays(days);
            Room.Run(3);
        }
        Assert.Null(Scene.Find<ActivityEventLogin>());
        // A gift paid out at the end of the season counts as taken.
        Assert.True(Calendar.Evenings.IsTaken(3));
        for (int i = 0; i < 2; i++)
        {
            // Only one reward view may be open at a time; the second follows after the first is
            // closed.
            Assert.Equal("modal_show_rewards", Assert.Single(Room.Modals.Views).ResourcePath);
            UIService.CloseModal();
            Room.Run(5);
        }
        Assert.Empty(Room.Modals.Views);
        Assert.Empty(_room.Errors);
    }

    [Fact]
    public void A_calendar_can_be_left_when_the_network_is_gone()
    {
        Gates.Begin(EventType.event_login);
        Gates.OpenAll();
        Room.Run(3);
        var device = (Outside.LocalDevice)Boot.Host.Outside.Device;
        device.IsOnline = false;
        _room.Tap(Find("take"));
        Room.Run(1);
        _room.Tap(Find("leave"));
        Room.Run(1);
        Assert.Null(Scene.Find<ActivityEventLogin>());
        device.IsOnline = true;
        // The tap without a network took nothing, so the gift is still waiting.
        Assert.True(Calendar.IsDue);
    }

    [Fact]
    public void The_seven_evenings_open_by_themselves_and_light_their_lamp_when_closed()
    {
        MainMenuEntries.AddPopUp(EntryPopUp.seven_day_login, new PopUp(ActivitySevenDayLogin.OpenIfDue) { Feature = FeatureType.event_7days_login });
        // Quest 30 unlocks the feature, and only then does the registered pop-up open.
        PlayerService.QuestService.GoTo(30);
        Room.Run(3);
        var street = Scene.Find<ActivitySevenDayLogin>()!;
        Touch.GoBack();
        Room.Run(1);
        // Going back must neither close the view nor light a lamp. The lamp comes with the real
        // closing below.
        Assert.Equal((street, 0), (Scene.Find<ActivitySevenDayLogin>(), PlayerService.SevenDayLoginService.Lit));
        UIService.CloseActivityAsync(street).Forget();
        Room.Run(1);
        Assert.Equal(1, PlayerService.SevenDayLoginService.Lit);
        Assert.Empty(_room.Errors);
    }

    static Widget Find(string name) => Room.Named(Scene.Find<ActivityEventLogin>()!, name);

    void TapTwice(string name)
    {
        // The button is looked up once, because the first tap may close the view and a second
        // search would then fail.
        var button = Find(name);
        _room.Tap(button);
        _room.Tap(button);
        Room.Run(1);
    }
}
