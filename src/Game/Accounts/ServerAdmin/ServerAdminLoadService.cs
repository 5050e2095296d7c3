using Events;
using Shop;
using Utils;

namespace ServerAdminDatabase;

/// <summary>What the operator decides for all players: when live events run, and when the packs of a season are on sale.</summary>
public sealed class ServerAdminLoadService
{
    readonly LoadService<ServerAdminEventTimeDocument> _eventTimesDocument;
    readonly LoadService<ServerAdminBundleTimeDocument> _bundleTimesDocument;

    public ServerAdminLoadService()
    {
        _eventTimesDocument = new("event_times_new", document => TakeUp(document.EventTimes));
        _bundleTimesDocument = new("shop_bundle_start_time", document =>
            BundleTimes = document.BundleTimes.Values.OfType<BundleTime>().ToDictionary(time => time.PackType));
    }

    /// <summary>In the operator's order. Empty without a network.</summary>
    public OrderedDictionary<EventType, EventTime> EventTimes { get; private set; } = [];

    /// <summary>Empty without a network.</summary>
    public Dictionary<PackType, BundleTime> BundleTimes { get; private set; } = [];

    /// <summary>Reads what has not been read yet. It never fails.</summary>
    public Task OnOnlineLoadData(bool loadShopBundle) =>
        !UtilityGame.CheckInternetConnection() ? Task.CompletedTask
        : loadShopBundle ? Task.WhenAll(_eventTimesDocument.Load(), _bundleTimesDocument.Load())
        : _eventTimesDocument.Load();

    /// <summary>The first entry of an event counts. One with a season that no calendar has is left out.</summary>
    void TakeUp(List<EventTime?> eventTimes)
    {
        EventTimes = [];
        foreach (var eventTime in eventTimes.OfType<EventTime>())
        {
            try
            {
                eventTime.CalculateEventTime();
                EventTimes.TryAdd(eventTime.EventType, eventTime);
            }
            catch (ArgumentOutOfRangeException error)
            {
                LogHelper.LogError($"[LOAD FROM SERVER_ADMIN] {eventTime.EventType} is left out: {error.Message}");
            }
        }
    }
}
