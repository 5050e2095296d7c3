/*
 * Holds the market's four sections and the player's purchases in them. The packs come from
 * ShopDataConfig, the counts from the saved collection, and a purchase runs through
 * ShopSection.OnPurchase, which counts it, saves through this service and then grants the rewards.
 * Counts are not erased when a period ends: a pack ignores a record that is older than its period,
 * so moving WeekStart is enough to restock the weekly packs.
 */
namespace Shop;

public static class ShopConstant
{
    /// <summary>
    /// A row with this limit never sells out, whereas a limit of 0 would be sold out from the
    /// start.
    /// </summary>
    public const int UNLIMIT_NUMBER = -1;

    /// <summary>Remaining time of a permanent reward.</summary>
    public const double WITHOUT_END = -1;

    /// <summary>Seconds of play after which each surprise pack appears.</summary>
    public const float SURPRISE_GIFT_1_START_TIME = 7200, SURPRISE_GIFT_2_START_TIME = 12000, SURPRISE_GIFT_3_START_TIME = 16800;
}

/// <summary>The market, and the player's purchases there.</summary>
public sealed partial class ShopService : DailyServiceBase<PlayerShopCollection>
{
    public ShopService()
    {
        var table = Singleton.Of<LoadResourceService>().LoadCsv<ShopDataConfig>();
        // The sections get functions, not dictionaries, because the collection is loaded only at
        // the end of this constructor.
        Bundles = new(this, table.bundlePacks, () => Collection.BundlePacks, MessageId.shop_bundle_purchase_success);
        Limited = new(this, table.limitedPacks, () => Collection.LimitedPacks, MessageId.shop_limited_purchase_success);
        Special = new(this, table.specialPacks, () => Collection.SpecialPacks, MessageId.shop_special_purchase_success);
        Gems = new(this, table.gemPacks, () => Collection.GemPacks, MessageId.shop_gem_purchase_success);
        HeroPack = new(table.heroIdInHeroPacks, () => Collection, SavePlayerCollection);
        Surprises = new(TimeSpan.FromSeconds(table.surpriseSeconds));
        CreateOrLoadPlayerCollection();
    }

    public ShopSection Bundles { get; }
    public ShopSection Limited { get; }
    public ShopSection Special { get; }
    public ShopSection Gems { get; }
    public HeroPack HeroPack { get; }
    public SurprisePacks Surprises { get; }

    public IEnumerable<ShopPack> Packs => Sections.SelectMany(section => section.Packs);
    public ShopPack? Find(string gameProductId) => Packs.FirstOrDefault(pack => pack.Row.gameProductId == gameProductId);
    ShopSection[] Sections => [Bundles, Limited, Special, Gems];

    /// <summary>Day on which all weekly packs were last restocked.</summary>
    public DateTime WeekStart => Collection.TimeRefreshWeekly;
    /// <summary>
    /// Counts from the stored week start, so it moves on to the next week only after OnNewDay has
    /// set a new one.
    /// </summary>
    public TimeSpan GetRemainTimeToWeeklyRefresh() => TimeService.GetNextWeekMidNightOfTime(WeekStart) - TimeService.CurrentTime;

    /// <summary>Restocks all packs.</summary>
    public void CheatFillUp()
    {
        // Without a record a pack's count is 0. Perks and heroes that the player already has stay,
        // and still keep their packs off sale.
        foreach (var section in Sections) section.Records.Clear();
        SavePlayerCollection();
    }

    /// <summary>Finds the limited and special packs that bring the currency, or else one bundle that is always on sale.</summary>
    public IReadOnlyList<ShopPack> FindOffers(MoneyType money)
    {
        ShopPack[] offers = [.. Limited.Packs.Concat(Special.Packs).Where(Helps)];
        return offers.Length > 0 ? offers : [.. Bundles.Packs.Where(pack => Helps(pack) && pack.TimeLeft == null).Take(1)];

        // A reward of keys for all dungeons helps with each currency in DungeonKeys; other rewards
        // must match the currency exactly.
        bool Helps(ShopPack pack) => pack.CanPurchase && pack.Row.GetRewards().Exists(reward => reward.ResourceType switch
        {
            ResourceType.money => reward.ResourceId == (int)money,
            ResourceType.all_dungeon_key => MoneyService.DungeonKeys.Contains(money),
            _ => false,
        });
    }

    // --- The free pack, for an advertisement ---

    public ShopPack? FreePack => Limited.Packs.FirstOrDefault(pack => pack.Row.isFree && pack.CanPurchase);

    /// <param name="show">Called with the granted rewards.</param>
    public static void WatchFor(ShopPack pack, Action<List<ResourceItem>> show) => PlayerService.AdsService.ShowAd(isPaid =>
    {
        // An unpaid advertisement grants and counts nothing. A paid one is counted like a
        // purchase, which uses up the free pack's limit.
        if (isPaid) show(pack.Section.OnPurchase(pack.Row.gameProductId));
    }, Ads.AdPlacementType.shop_daily_free);

    // --- Days and weeks ---

    protected override void OnNewDay()
    {
        // Weekly purchases made before this midnight now count as 0.
        if (TimeService.IsOnNewWeek(WeekStart)) Collection.TimeRefreshWeekly = TimeService.TodayMidnight;
    }

    protected override void KeepDates(StoredDates dates)
    {
        // A week start in the future would make today's purchases count as 0, and a purchase dated
        // in the future would outlast the next restock.
        Collection.TimeRefreshWeekly = dates.AtMost(WeekStart, TimeService.TodayMidnight);
        foreach (var bought in Sections.SelectMany(section => section.Records.Values))
            bought.PackCreateTime = dates.NotInFuture(bought.PackCreateTime);
    }
}
