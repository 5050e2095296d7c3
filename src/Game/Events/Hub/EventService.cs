using ServerAdminDatabase;

namespace Events;

/// <summary>Knows which live events there are and which of them go on now.</summary>
public sealed class EventService
{
    static readonly Dictionary<EventType, LiveEvent> s_events = [];

    static OrderedDictionary<EventType, EventTime> Schedule => Singleton.Of<ServerAdminLoadService>().EventTimes;

    public static void Add(LiveEvent liveEvent) => s_events.Enter(liveEvent.Type, liveEvent, "live event");

    /// <summary>With the window of the season that began last; none for an event that the operator has not planned.</summary>
    public EventTime? GetEventTime(EventType type)
    {
        if (Find(type) is not { } time) return null;
        time.CalculateEventTime();
        return time;
    }

    public bool IsEventOpen(EventType type) => Find(type) is { } time && SeasonHelper.IsOpen(time);

    /// <summary>Those that go on now, in the operator's order.</summary>
    public async Task<List<LiveEvent>> GetActiveEvents()
    {
        if (Schedule.Count == 0) await Singleton.Of<ServerAdminLoadService>().OnOnlineLoadData(loadShopBundle: false);
        return [.. Schedule.Keys.Where(IsEventOpen).Select(type => s_events.GetValueOrDefault(type)).OfType<LiveEvent>()];
    }

    static EventTime? Find(EventType type) =>
        s_events.GetValueOrDefault(type) is { } entered && !entered.IsSound() ? null : Schedule.GetValueOrDefault(type);

    /// <summary>Until the running season ends.</summary>
    public TimeSpan GetTimeLeft(LiveEvent liveEvent) =>
        liveEvent.TimeLeft?.Invoke() ?? GetEventTime(liveEvent.Type)?.GetRemainTimeInCurrentSeason() ?? TimeSpan.Zero;
}
