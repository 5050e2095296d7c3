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
        _eventTimesDocument = new("event_times_new", document =>
        {
            EventTimes = [];
            foreach (var time in Usable(document.EventTimes, time => time.EventType, time => time.CalculateEventTime()))
                EventTimes.TryAdd(time.EventType, time);
        });
        _bundleTimesDocument = new("shop_bundle_start_time", document =>
            // One that names no kind would close what is always there.
            BundleTimes = Usable(document.BundleTimes.Values, time => time.PackType, time => SaleWindow.Of(time))
                .Where(time => time.PackType != PackType.none).ToDictionary(time => time.PackType));
    }

    /// <summary>In the operator's order, of each event the first. Empty without a network.</summary>
    public OrderedDictionary<EventType, EventTime> EventTimes { get; private set; } = [];

    /// <summary>Empty without a network.</summary>
    public Dictionary<PackType, BundleTime> BundleTimes { get; private set; } = [];

    /// <summary>Reads what has not been read yet. It never fails.</summary>
    public Task OnOnlineLoadData(bool loadShopBundle) =>
        !UtilityGame.CheckInternetConnection() ? Task.CompletedTask
        : loadShopBundle ? Task.WhenAll(_eventTimesDocument.Load(), _bundleTimesDocument.Load())
        : _eventTimesDocument.Load();

    /// <summary>Without those whose season no calendar has.</summary>
    static List<T> Usable<T>(IEnumerable<T?> times, Func<T, Enum> nameOf, Action<T> calculate) => [.. times.OfType<T>().Where(time =>
    {
        try
        {
            calculate(time);
            return true;
        }
        catch (ArgumentOutOfRangeException error)
        {
            LogHelper.LogError($"[LOAD FROM SERVER_ADMIN] {nameOf(time)} is left out: {error.Message}");
            return false;
        }
    })];
}
