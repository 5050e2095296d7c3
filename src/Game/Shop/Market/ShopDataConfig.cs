using IAP;

namespace Shop;

/// <summary>The packs of the market's four counters.</summary>
public sealed class ShopDataConfig : ICheckedTable
{
    /// <summary>The member "shop" of the economy.</summary>
    internal sealed record Numbers(Pack[] Gem, Pack[] Limited, Pack[] Special, Pack[] Bundle, float SurpriseSeconds, int[] HeroPack,
        List<ResourceItem> FirstPurchase);

    internal sealed record Pack(int Id, double Price, int Limit, ShopResetType Reset, PackType PackType, List<ResourceItem> Rewards,
        float Profit = 0, string Look = "parcel");

    public ShopIAPCsv[] bundlePacks { get; private init; } = [];
    public ShopIAPCsv[] limitedPacks { get; private init; } = [];
    public ShopIAPCsv[] specialPacks { get; private init; } = [];
    public ShopIAPCsv[] gemPacks { get; private init; } = [];

    /// <summary>Who may come with the hero pack, those first who are offered first.</summary>
    public int[] heroIdInHeroPacks { get; private init; } = [];
    public List<ResourceItem> firstPurchaseRewards { get; private init; } = [];

    /// <summary>How long a surprise stays.</summary>
    public float surpriseSeconds { get; private init; }

    internal static ShopDataConfig Compute(Numbers numbers) => new()
    {
        bundlePacks = Rows("bundle", numbers.Bundle),
        limitedPacks = Rows("limited", numbers.Limited),
        specialPacks = Rows("special", numbers.Special),
        gemPacks = Rows("gem", numbers.Gem),
        heroIdInHeroPacks = numbers.HeroPack,
        firstPurchaseRewards = numbers.FirstPurchase,
        surpriseSeconds = numbers.SurpriseSeconds,
    };

    /// <summary>What of it the store sells. Packs that carry a lasting effect are delivered by whoever has that effect.</summary>
    public IEnumerable<IAPProductCsv> Products =>
    [
        .. Sold(bundlePacks, _ => IAPProductType.shop_bundle),
        .. Sold(limitedPacks, _ => IAPProductType.shop_limited),
        .. Sold(gemPacks, _ => IAPProductType.shop_gems),
        .. Sold(specialPacks, type => type switch
        {
            PackType.membership => IAPProductType.membership,
            PackType.mine => IAPProductType.mine_special_pack,
            PackType.world_land => IAPProductType.world_land_pack,
            PackType.zodiac => IAPProductType.zodiac_pack,
            PackType.event_angry_giant => IAPProductType.ultimate_guardian_pack,
            _ => IAPProductType.shop_special,
        }),
    ];

    public void Check(TableCheck check)
    {
        foreach (var (place, rows) in new[] { ("bundle", bundlePacks), ("limited", limitedPacks), ("special", specialPacks), ("gem", gemPacks) })
        {
            check.Ids($"shop.{place}", rows.Select(row => row.id), mayHaveGaps: true);
            for (int i = 0; i < rows.Length; i++) check.Text($"shop.{place}[{i}]", $"{rows[i].gameProductId}_des");
        }
    }

    static ShopIAPCsv[] Rows(string section, Pack[] packs) =>
    [
        .. packs.Select(pack => new ShopIAPCsv(pack.Id, $"lw_{section}_{pack.Id}", pack.Price, pack.Profit, pack.Limit, pack.Reset, pack.Rewards,
            pack.PackType == PackType.ad, pack.Look, pack.PackType)),
    ];

    static IEnumerable<IAPProductCsv> Sold(ShopIAPCsv[] rows, Func<PackType, IAPProductType> typeOf) =>
        rows.Where(row => !row.isFree).Select(row => new IAPProductCsv(row.gameProductId, row.price, typeOf(row.packType)));
}
