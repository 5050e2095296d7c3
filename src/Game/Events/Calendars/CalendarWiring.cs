/*
 * Connects the two login calendars to the rest of the game: table, saved records, views, main menu
 * pop-ups, hub posters and automatic players. Register adds the shared table and a record type for
 * each calendar, then calls RegisterCalendar once per calendar with its own types. The service
 * comes in as a function that is called only inside the callbacks, so they look it up when they
 * run and not at registration.
 */
using Calendars;
using Events;

namespace PlayerData;

public static partial class PlayerService
{
    public static EventLoginService EventLoginService => Singleton.Of<EventLoginService>();
    public static EventHalloweenService EventHalloweenService => Singleton.Of<EventHalloweenService>();
}

/// <summary>Registers both calendars. Called in Events/Wiring.cs.</summary>
static class CalendarWiring
{
    public static void Register()
    {
        Tables.Add(() => CalendarConfigData.Compute(Curves.Read<CalendarConfigData.Numbers>("calendar")));
        PlayerSaveLoadService.AddCollection<PlayerEventLoginCollection>(PlayerCollectionName.PLAYER_EVENT_LOGIN, "event_login");
        PlayerSaveLoadService.AddCollection<PlayerEventHalloweenCollection>(PlayerCollectionName.PLAYER_EVENT_HALLOWEEN, "event_halloween_login");
        RegisterCalendar<ActivityEventLogin>(() => PlayerService.EventLoginService, EventType.event_login, FeatureType.event_login,
            NotificationType.event_login, EntryPopUp.event_login, ActivityType.activity_event_login);
        RegisterCalendar<ActivityEventHalloweenLogin>(() => PlayerService.EventHalloweenService, EventType.event_halloween_login,
            FeatureType.event_halloween_login, NotificationType.event_halloween_login_reward, EntryPopUp.event_halloween_login,
            ActivityType.activity_event_halloween_login);
        Templates.Add<CheatCalendars>(nameof(CheatCalendars));
    }

    static void RegisterCalendar<T>(Func<ICalendar> calendar, EventType type, FeatureType feature, NotificationType mark,
        EntryPopUp popUp, ActivityType view)
        where T : CalendarView, new()
    {
        // The template's name must equal the name that Open builds from the same view value.
        Templates.Add<T>($"{view}");
        // The calendars have no announcement of their own.
        MainMenuEntries.AddPopUp(popUp, new PopUp(async () => calendar().IsDue && await Open())
        {
            Feature = FeatureType.events, IsAtMidnight = true,
        });
        // The badge follows IsDue, the same condition that lets the pop-up open. A calendar
        // without steps fails HasValidTable, so EventService treats it as not planned.
        EventService.Add(new LiveEvent(type, feature, mark)
        {
            Open = () => Open().Forget(),
            News = () => NotificationService.DotIf(calendar().IsDue),
            HasValidTable = () => calendar().Evenings.Steps.Any(),
            Standing = () => GetLocalizedString("day_x_of_y", calendar().CountEvening(), calendar().Evenings.Steps.Count()),
            TakeRest = () => calendar().TakeAll(),
            Decorate = poster => poster.Add(new CalendarLamps(calendar()).Fill()),
        });
        PatientPlayer.AddHabit(feature, () => calendar().Claim());
        // Lights some lamps, and leaves one that can be lit.
        RichPlayer.AddWealth(() =>
        {
            // Each round claims first and moves on an evening afterwards. The tenth move has no
            // claim after it, so the last evening stays unclaimed.
            for (int i = 0; i < 10; i++)
            {
                calendar().Claim();
                calendar().CheatEvening();
            }
        });

        // The pop-up passes this result on, while the poster discards it.
        Task<bool> Open() => UIService.OpenActivityAsync($"{view}", playAnimation: false);
    }
}
