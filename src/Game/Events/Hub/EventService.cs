using ServerAdminDatabase;
using Utils;

namespace Events;

/// <summary>Knows which live events there are, and which of them are running.</summary>
public sealed class EventService
{
    static readonly Dictionary<EventType, LiveEvent> s_events = [];

    readonly HashSet<EventType> _failed = [];
    /// <summary>Gifts of seasons that are over, already granted but not yet shown.</summary>
    readonly Queue<(EventType Type, List<ResourceItem> Gifts)> _forgotten = [];

    static OrderedDictionary<EventType, EventTime> Schedule => Singleton.Of<ServerAdminLoadService>().EventTimes;

    public static void Add(LiveEvent liveEvent)
    {
        s_events.Register(liveEvent.Type, liveEvent, "live event");
        PlayerService.UnlockFeatureService.AddFeatures(liveEvent.Feature);
        PlayerService.NotificationService.Add(liveEvent.Mark, liveEvent.Feature, () => PlayerService.EventService.Ask(liveEvent, liveEvent.News));
    }

    /// <summary>
    /// Returns an event's schedule, set to its latest season, or to a future one if none has begun. Null if the event isn't planned.
    /// </summary>
    public EventTime? GetEventTime(EventType type)
    {
        if (Find(type) is not { } time) return null;
        time.CalculateEventTime();
        return time;
    }

    public bool IsEventOpen(EventType type) => Find(type) is { } time && SeasonHelper.IsOpen(time);

    /// <summary>Whether a season is running, or why not.</summary>
    public ResultCode CheckSeason(EventType type)
    {
        if (GetEventTime(type) is not { } time) return LogicCode.EVENT_TIMES_NOT_HAVE_DATA;
        if (!time.IsActive || TimeService.CurrentTime >= time.EndTime) return LogicCode.EVENT_NOT_ACTIVE;
        return TimeService.CurrentTime < time.StartTime ? LogicCode.EVENT_NOT_OPENED_YET : LogicCode.SUCCESS;
    }

    /// <summary>Whether the player can enter the event, or why not.</summary>
    public ResultCode CheckEntry(EventType type) =>
        UtilityGame.CheckInternetConnection() ? CheckSeason(type) : LogicCode.NEED_CONNECT_INTERNET;

    /// <summary>Time until the season ends. Zero or less once it is over.</summary>
    public TimeSpan GetTimeLeft(EventType type) =>
        s_events.GetValueOrDefault(type)?.TimeLeft?.Invoke() ?? GetEventTime(type)?.GetRemainTimeInCurrentSeason() ?? TimeSpan.Zero;

    /// <summary>Returns the events that are running now, in the operator's order.</summary>
    public async Task<List<LiveEvent>> GetActiveEvents()
    {
        if (Schedule.Count == 0) await Singleton.Of<ServerAdminLoadService>().OnOnlineLoadData(loadShopBundle: false);
        return [.. Schedule.Keys.Where(IsEventOpen).Select(type => s_events.GetValueOrDefault(type)).OfType<LiveEvent>()];
    }

    /// <summary>Grants the gifts that the player earned in a season of the event, but didn't take before its end.</summary>
    internal void PayForgotten(EventType type)
    {
        var paid = s_events[type].TakeRest();
        if (paid.Count == 0) return;
        _forgotten.Enqueue((type, paid));
        this.Pub(MessageId.forgotten_gifts);
    }

    /// <summary>Grants the forgotten gifts of all seasons that are over, and shows those of one season. Those of locked events wait.</summary>
    /// <returns>Whether any were shown.</returns>
    internal async Task<bool> ShowForgotten()
    {
        foreach (var (type, liveEvent) in s_events)
        {
            bool isOver = CheckEntry(type).LogicCode == LogicCode.EVENT_NOT_ACTIVE;
            if (isOver && PlayerService.UnlockFeatureService.IsUnlocked(liveEvent.Feature)) PayForgotten(type);
        }
        if (!_forgotten.TryDequeue(out var next)) return false;
        // Those of another season wait for their own turn.
        if (_forgotten.Count > 0) this.Pub(MessageId.forgotten_gifts);
        return await UIService.ShowForgottenRewards($"{next.Type}", next.Gifts);
    }

    /// <summary>Calls a function of an event. An event that fails is logged, and left out from then on.</summary>
    internal T? Ask<T>(LiveEvent liveEvent, Func<T> question)
    {
        if (_failed.Contains(liveEvent.Type)) return default;
        try
        {
            return question();
        }
        catch (Exception error)
        {
            _failed.Add(liveEvent.Type);
            Loop.Report(error, $"live event {liveEvent.Type}, left out from now on");
            return default;
        }
    }

    EventTime? Find(EventType type) =>
        s_events.GetValueOrDefault(type) is { } entered && !Ask(entered, entered.HasValidTable) ? null : Schedule.GetValueOrDefault(type);
}
