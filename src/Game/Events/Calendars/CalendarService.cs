using Events;

namespace Calendars;

/// <summary>An event with a lamp and a gift for each evening (day on which the player plays).</summary>
public interface ICalendar
{
    EventType Type { get; }

    /// <summary>Name of the lamp's drawing in art/calendar.</summary>
    string Lamp { get; }

    /// <summary>The gift of each evening.</summary>
    GiftSteps Evenings { get; }

    /// <summary>Additional gifts for reaching certain numbers of evenings.</summary>
    GiftSteps Sums { get; }

    /// <summary>Whether the player can enter the event, or why not.</summary>
    ResultCode OnCalculateEvent();

    /// <summary>Counts today as an evening if the event is running.</summary>
    /// <returns>The number of evenings so far.</returns>
    int CountEvening();

    /// <summary>Whether there is a lamp to light or a gift to take. Counts today as an evening first.</summary>
    bool IsDue { get; }

    /// <summary>Lights the lamps and takes the gifts that are due.</summary>
    /// <returns>The granted gifts, with equal ones combined.</returns>
    List<ResourceItem> Claim();

    /// <summary>Like <see cref="Claim"/>, but even after the end of the season.</summary>
    List<ResourceItem> TakeAll();

    void CheatEvening();
}

/// <summary>
/// The service of a calendar. A day counts as an evening as soon as the player is online. Missed days only leave the last lamps unlit.
/// </summary>
public abstract class CalendarService<T> : LiveEventService<T>, ICalendar where T : PlayerCalendarCollection, new()
{
    protected CalendarService(EventType type, FeatureType feature, string lamp) : base(type, feature)
    {
        (Type, Lamp) = (type, lamp);
        CreateOrLoadPlayerCollection();
        var table = Singleton.Of<LoadResourceService>().LoadCsv<CalendarConfigData>();
        Evenings = MakeGifts(table.Daily, () => Collection.DailyRewardClaimed);
        Sums = MakeGifts(table.Total, () => Collection.CumulativeRewardClaimed);
        // Counts the new day even in the mine, where no badge checks IsDue.
        this.Sub(MessageId.new_day, () => CountToday());
    }

    public EventType Type { get; }
    public string Lamp { get; }
    public GiftSteps Evenings { get; }
    public GiftSteps Sums { get; }

    public int CountEvening()
    {
        CountToday();
        return Evenings.Reached;
    }

    public bool IsDue => CountToday() && (Evenings.HasNews || Sums.HasNews);

    public List<ResourceItem> Claim()
    {
        if (!IsDue) return [];
        var paid = TakeAll();
        this.Pub(MessageId.event_halloween_login_claimed_reward);
        return paid;
    }

    public List<ResourceItem> TakeAll() => ResourceService.CombineResources([.. Evenings.TakeAll(), .. Sums.TakeAll()]);

    public void CheatEvening()
    {
        Collection.IsLogged = false;
        CountToday();
    }

    protected override void OnNewDay() => Collection.IsLogged = false;

    protected override void OnNewSeason()
    {
        (Collection.LoggedDayNumber, Collection.IsLogged) = (0, false);
        Collection.DailyRewardClaimed.Clear();
        Collection.CumulativeRewardClaimed.Clear();
    }

    protected override void CarryOver(T season) => season.IsLogged = Collection.IsLogged;

    /// <returns>Whether the event is running.</returns>
    bool CountToday()
    {
        if (!IsRunning) return false;
        if (Collection.IsLogged) return true;
        Collection.IsLogged = true;
        Collection.LoggedDayNumber++;
        SavePlayerCollection();
        return true;
    }

    GiftSteps MakeGifts(IReadOnlyDictionary<int, List<ResourceItem>> gifts, Func<List<int>> taken) =>
        new(gifts, () => Collection.LoggedDayNumber, taken, EarnSource.event_halloween_login, SavePlayerCollection);
}

public sealed class EventLoginService() : CalendarService<PlayerEventLoginCollection>(EventType.event_login, FeatureType.event_login, "lamp");

public sealed class EventHalloweenService()
    : CalendarService<PlayerEventHalloweenCollection>(EventType.event_halloween_login, FeatureType.event_halloween_login, "pumpkin");
