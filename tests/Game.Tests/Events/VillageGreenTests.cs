/*
 * Tests the events as a group: which posters the list shows, what the posters say and how one
 * failing event affects the others. Most steps go through ShowPosters, which opens the list and
 * gives it a second, and then look for buttons and labels under an event's name. The tests move
 * the room's clock to reach other days and seasons, and the last one walks through a whole year.
 */
using Accounts;
using Gacha;
using Views;

namespace Events;

[Collection("Game")]
public sealed class VillageGreenTests : IDisposable
{
    readonly Room _room = new(prepare: Gates.OpenAll);

    public void Dispose() => _room.Dispose();

    /// <summary>
    /// A working event that shows a dot. The test changes only its Standing, so a missing poster
    /// can come only from that failure.
    /// </summary>
    static LiveEvent Summer => new(EventType.event_summon, FeatureType.event_summon, NotificationType.event_summon)
    {
        Open = () => { },
        News = () => ShowNotificationType.dot,
    };

    static bool HasMark => PlayerService.NotificationService.CheckCanShowNotification(NotificationType.event_summon) == ShowNotificationType.dot;

    void ShowPosters()
    {
        UIService.OpenModalAsync(ModalType.modal_events).Forget();
        Room.Run(1);
    }

    /// <summary>
    /// Posters are buttons named after their event type. The list must be the current modal.
    /// </summary>
    static bool HasPoster(EventType feast) => Room.Modals.Current!.Object.GetAllInChildren<Button>().Exists(button => button.Object.Name == $"{feast}");

    [Fact]
    public void An_event_that_fails_is_logged_once_and_the_others_go_on()
    {
        Gates.Begin(EventType.event_summon);
        EventService.Add(Summer with { Standing = () => throw new InvalidDataException("Worms.") });
        Assert.True(HasMark);
        // Two rounds, because the failing event must stay away the second time without a second
        // error in the log.
        for (int i = 0; i < 2; i++)
        {
            ShowPosters();
            Assert.Equal((false, true), (HasPoster(EventType.event_summon), HasPoster(EventType.event_angry_giant)));
            UIService.CloseAllModals();
            Room.Run(1);
        }
        // The dot was there before the first failure. It has to vanish with the poster, or it
        // would point to an event that cannot be found.
        Assert.False(HasMark);
        Assert.Single(_room.Errors, error => error.Contains("Worms."));
    }

    [Fact]
    public void Posters_show_the_progress_of_this_season_and_of_today()
    {
        Gates.Begin(EventType.event_letter);
        ResourceService.Add(new ResourceItem(ResourceType.event_letter_letter, 1, 1), EarnSource.mail, null, ResourceFromType.normal);
        _room.Clock.Shift += TimeSpan.FromDays(56);
        Gates.Begin(EventType.event_summon);
        Room.Run(2);
        this.Pub(MessageId.on_gacha_success, new GachaMessage(GachaType.pet, 11));
        ShowPosters();
        // The letter belonged to the season 56 days earlier, so this season's poster starts again
        // at 0 of 10.
        Assert.True(Says(EventType.event_letter, GetLocalizedString("letters_x_of_y_found", 0, 10)));
        Assert.True(Says(EventType.event_summon, GetLocalizedString("orchard_one_ripe")));
        _room.Clock.Shift += TimeSpan.FromDays(1);
        Room.Run(2);
        // The 11 summons ripened one fruit yesterday. Today's count is 0, so the poster names the
        // number needed for the first fruit again.
        Assert.True(Says(EventType.event_summon, GetLocalizedString("orchard_ripe_at_x", 11)));

        static bool Says(EventType feast, string text) =>
            Room.Named(Room.Modals.Current!, $"{feast}").Object.GetAllInChildren<Label>().Exists(label => label.Text == text);
    }

    [Fact]
    public void No_event_can_be_entered_without_a_network()
    {
        Gates.Begin(EventType.event_letter);
        ShowPosters();
        var green = Room.Modals.Current;
        ((Outside.LocalDevice)Boot.Host.Outside.Device).IsOnline = false;
        _room.Tap(Room.Named(green!, $"{EventType.event_letter}"));
        Room.Run(1);
        // The same modal object is still in front, so the tap neither opened the event nor
        // replaced the list.
        Assert.Same(green, Room.Modals.Current);
        Assert.Empty(_room.Errors);
    }

    [Fact]
    public void An_event_runs_every_day_and_each_one_returns_within_a_year()
    {
        var seen = new HashSet<EventType>();
        for (int day = 0; day < 366; day++)
        {
            var feasts = Installation.Run(PlayerService.EventService.GetActiveEvents());
            Assert.NotEmpty(feasts);
            // Add returns true only for a type not met before, so each event is opened once, on
            // the first day it runs.
            foreach (var feast in feasts.Where(feast => seen.Add(feast.Type)))
            {
                feast.Open();
                Room.Run(1);
            }
            Workshop.PatientPlayer.Act();
            _room.Clock.Shift += TimeSpan.FromDays(1);
            Room.Run(0.1);
            Workshop.PatientPlayer.CloseFrontView();
        }
        // Each value of the enum must have run within the 366 days, so a new event type without a
        // season in the year fails here.
        Assert.Equal(Enum.GetValues<EventType>().Length, seen.Count);
        Assert.Empty(_room.Errors);
    }
}
