using ServerAdminDatabase;

namespace Shop;

/// <summary>From when until when a pack is on sale.</summary>
public readonly record struct SaleWindow(DateTime Start, DateTime End)
{
    public TimeSpan TimeLeft => TimeService.CurrentTime is var now && now >= Start && now < End ? End - now : TimeSpan.Zero;

    /// <summary>The window that the operator has set for this kind of pack, even if it is over. Null for a pack that is always there.</summary>
    public static SaleWindow? Of(ShopIAPCsv row) =>
        Singleton.Of<ServerAdminLoadService>().BundleTimes.TryGetValue(row.packType, out var time) ? Of(time)
        // A season's pack is not on sale until the operator has set its window.
        : row.gate == FeatureType.event_bundles ? default(SaleWindow) : null;

    public static SaleWindow Of(BundleTime time)
    {
        time.GetStartTime(TimeService.CurrentTime.TimeInSeconds(), out long start);
        return new SaleWindow(TimeConstant.TimeBase.AddSeconds(start), TimeConstant.TimeBase.AddSeconds(start + time.Duration));
    }
}
