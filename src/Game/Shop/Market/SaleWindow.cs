using ServerAdminDatabase;

namespace Shop;

/// <summary>Time during which a pack is on sale.</summary>
public readonly record struct SaleWindow(DateTime Start, DateTime End)
{
    public TimeSpan TimeLeft => TimeService.CurrentTime is var now && now >= Start && now < End ? End - now : TimeSpan.Zero;

    /// <summary>Time that the operator has set for this kind of pack, even if it is over. Null if the pack needs none.</summary>
    public static SaleWindow? Of(ShopIAPCsv row) =>
        Singleton.Of<ServerAdminLoadService>().BundleTimes.TryGetValue(row.packType, out var time) ? Of(time)
        // A seasonal pack is not on sale until the operator has set its time.
        : row.gate == FeatureType.event_bundles ? default(SaleWindow) : null;

    public static SaleWindow Of(BundleTime time)
    {
        time.GetStartTime(TimeService.CurrentTime.TimeInSeconds(), out long start);
        return new SaleWindow(TimeConstant.TimeBase.AddSeconds(start), TimeConstant.TimeBase.AddSeconds(start + time.Duration));
    }
}
