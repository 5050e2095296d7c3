using Events;
using Shop;
using Utils;

namespace ServerAdminDatabase;

/// <summary>The operator's dates: when live events run, and when the packs of a season are on sale.</summary>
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
            // An entry without a type would apply to the packs that are always on sale.
            BundleTimes = Usable(document.BundleTimes.Values, time => time.PackType, time => SaleWindow.Of(time))
                .Where(time => time.PackType != PackType.none).ToDictionary(time => time.PackType));
    }

    /// <summary>Times of the live events, in the operator's order. Empty until they are read.</summary>
    public OrderedDictionary<EventType, EventTime> EventTimes { get; private set; } = [];

    public Dictionary<PackType, BundleTime> BundleTimes { get; private set; } = [];

    /// <summary>Reads the documents that have not been read yet. Errors are only logged.</summary>
    public Task OnOnlineLoadData(bool loadShopBundle) =>
        !UtilityGame.CheckInternetConnection() ? Task.CompletedTask
        : loadShopBundle ? Task.WhenAll(_eventTimesDocument.Load(), _bundleTimesDocument.Load())
        : _eventTimesDocument.Load();

    /// <summary>Leaves out entries whose dates are beyond the range of <see cref="DateTime"/>.</summary>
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
