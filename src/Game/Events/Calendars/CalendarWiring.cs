using Calendars;
using Events;
using SevenEvenings;

namespace PlayerData;

public static partial class PlayerService
{
    public static EventLoginService EventLoginService => Singleton.Of<EventLoginService>();
    public static EventHalloweenService EventHalloweenService => Singleton.Of<EventHalloweenService>();
    public static SevenDayLoginService SevenDayLoginService => Singleton.Of<SevenDayLoginService>();
}

/// <summary>Enters both calendars and the seven evenings, for the wing's Wiring.cs.</summary>
static class CalendarWiring
{
    static SevenDayLoginService SevenEvenings => PlayerService.SevenDayLoginService;

    public static void Enter()
    {
        Tables.Add(() => CalendarConfigData.Compute(Curves.Read<CalendarConfigData.Numbers>("calendar")));
        PlayerSaveLoadService.AddCollection<PlayerEventLoginCollection>(PlayerCollectionName.PLAYER_EVENT_LOGIN, "event_login");
        PlayerSaveLoadService.AddCollection<PlayerEventHalloweenCollection>(PlayerCollectionName.PLAYER_EVENT_HALLOWEEN, "event_halloween_login");
        EnterCalendar<ActivityEventLogin>(() => PlayerService.EventLoginService, EventType.event_login, FeatureType.event_login,
            NotificationType.event_login, EntryPopUp.event_login, ActivityType.activity_event_login);
        EnterCalendar<ActivityEventHalloweenLogin>(() => PlayerService.EventHalloweenService, EventType.event_halloween_login, FeatureType.event_halloween_login,
            NotificationType.event_halloween_login_reward, EntryPopUp.event_halloween_login, ActivityType.activity_event_halloween_login);
        EnterSevenEvenings();
        Templates.Add<CheatCalendars>(nameof(CheatCalendars));
    }

    static void EnterCalendar<T>(Func<ICalendar> calendar, EventType type, FeatureType feature, NotificationType mark, EntryPopUp popUp, ActivityType view)
        where T : CalendarView, new()
    {
        Templates.Add<T>($"{view}");
        MainMenuEntries.AddPopUp(popUp, new PopUp(() => calendar().IsDue ? Open() : Task.CompletedTask) { Feature = feature, IsAtMidnight = true });
        EventService.Add(new LiveEvent(type, feature, mark)
        {
            Open = () => Open().Forget(),
            News = () => NotificationService.DotIf(calendar().IsDue),
            IsSound = () => calendar().Evenings.Steps.Any(),
            Standing = () => GetLocalizedString("day_x_of_y", calendar().Evenings.Reached, calendar().Evenings.Steps.Count()),
            Decorate = poster => poster.Add(new CalendarLamps(calendar()).Fill()),
        });
        PatientPlayer.AddHabit(feature, () => calendar().Claim());
        RichPlayer.AddWealth(() => Pass(10, () => calendar().Claim(), () => calendar().CheatEvening()));

        Task Open() => UIService.OpenActivityAsync($"{view}", playAnimation: false);
    }

    static void EnterSevenEvenings()
    {
        Tables.Add(() => new SevenDayLoginDataConfig { Days = Curves.Read<List<ResourceItem>[]>("quests.sevenDays") });
        PlayerSaveLoadService.AddCollection<PlayerSevenDayLoginCollection>(PlayerCollectionName.PLAYER_SEVEN_DAY_LOGIN, "event_7days_login");
        PlayerService.UnlockFeatureService.AddFeatures(FeatureType.event_7days_login);
        Templates.Add<ActivitySevenDayLogin>(nameof(ActivityType.activity_seven_day_login));
        MainMenuEntries.AddPopUp(EntryPopUp.seven_day_login, new PopUp(ActivitySevenDayLogin.OpenIfDue)
            { Feature = FeatureType.event_7days_login, IsAtMidnight = true });
        MeetingPlaces.Add(HeroUnlockConditionType.seven_day_login, new MeetingPlace
        {
            Way = new Way().Then(_ => ActivitySevenDayLogin.Open().Forget()), Gate = FeatureType.event_7days_login, IsThere = hero => hero == SevenEvenings.Table.Friend,
        });
        PatientPlayer.AddHabit(FeatureType.event_7days_login, () => SevenEvenings.CheckIn());
        RichPlayer.AddWealth(() => Pass(3, () => SevenEvenings.CheckIn(), SevenEvenings.CheatEvening));
    }

    /// <summary>Lamps that burn, and then one to light.</summary>
    static void Pass(int evenings, Action light, Action pass)
    {
        for (int i = 0; i < evenings; i++)
        {
            light();
            pass();
        }
    }
}
