/*
 * Turns the market's raw numbers into the rows that ShopService sells from. Compute joins each
 * pack with its product id, store type and look; Products derives the store's list from the same
 * rows, and Check tests them for ids, texts and looks. Pack ids need to be distinct only within a
 * section, so the product id carries the section's name as well.
 */
using IAP;

namespace Shop;

/// <summary>Static data of the packs in the market's four sections.</summary>
public sealed class ShopDataConfig : ICheckedTable
{
    /// <summary>The member "shop" of curves.json.</summary>
    internal sealed record Numbers(Pack[] Gem, Pack[] Limited, Pack[] Special, Pack[] Bundle, float SurpriseSeconds, int[] HeroPack,
        List<ResourceItem> FirstPurchase);

    /// <summary>
    /// The default Gate asks for no unlocked feature, and the default Profit leaves the value
    /// unshown.
    /// </summary>
    internal sealed record Pack(int Id, double Price, int Limit, ShopResetType Reset, PackType PackType, List<ResourceItem> Rewards,
        float Profit = 0, FeatureType Gate = FeatureType.none);

    public ShopIAPCsv[] bundlePacks { get; private init; } = [];
    public ShopIAPCsv[] limitedPacks { get; private init; } = [];
    public ShopIAPCsv[] specialPacks { get; private init; } = [];
    public ShopIAPCsv[] gemPacks { get; private init; } = [];

    public int[] heroIdInHeroPacks { get; private init; } = [];
    public List<ResourceItem> firstPurchaseRewards { get; private init; } = [];

    /// <summary>Seconds of play for which a surprise pack is on sale.</summary>
    public float surpriseSeconds { get; private init; }

    internal static ShopDataConfig Compute(Numbers numbers)
    {
        var looks = StallLook.ReadAll();
        return new()
        {
            bundlePacks = Rows("bundle", numbers.Bundle, _ => IAPProductType.shop_bundle),
            limitedPacks = Rows("limited", numbers.Limited, _ => IAPProductType.shop_limited),
            gemPacks = Rows("gem", numbers.Gem, _ => IAPProductType.shop_gems),
            // Each pack that is registered with LastingPacks has a type of its own.
            specialPacks = Rows("special", numbers.Special, type => type switch
            {
                PackType.membership => IAPProductType.membership,
                PackType.mine => IAPProductType.mine_special_pack,
                PackType.world_land => IAPProductType.world_land_pack,
                PackType.zodiac => IAPProductType.zodiac_pack,
                PackType.event_angry_giant => IAPProductType.ultimate_guardian_pack,
                _ => IAPProductType.shop_special,
            }),
            heroIdInHeroPacks = numbers.HeroPack,
            firstPurchaseRewards = numbers.FirstPurchase,
            surpriseSeconds = numbers.SurpriseSeconds,
        };

        ShopIAPCsv[] Rows(string section, Pack[] packs, Func<PackType, IAPProductType> typeOf) => Array.ConvertAll(packs, pack =>
        {
            // Pack 3 of the special section becomes "lw_special_3". The same string finds the
            // look, the texts and the pack to deliver, so a change here has to be made in all of
            // those places.
            string id = $"lw_{section}_{pack.Id}";
            // A pack without a look gets an empty one, so that the table can still be built and
            // Check can name the pack.
            return new ShopIAPCsv(pack.Id, id, pack.Price, pack.Profit, pack.Limit, pack.Reset, pack.Rewards, pack.PackType,
                typeOf(pack.PackType), pack.Gate, looks.GetValueOrDefault(id) ?? new StallLook(""));
        });
    }

    /// <summary>
    /// Free packs are left out because an advertisement pays for them; ShopPack.IsOnOffer does not
    /// ask the store about them either.
    /// </summary>
    public IEnumerable<IAPProductCsv> Products =>
        All.Where(row => !row.isFree).Select(row => new IAPProductCsv(row.gameProductId, row.price, row.productType));

    /// <summary>
    /// Builds a new array at each read, in the order bundle, limited, special, gem.
    /// </summary>
    ShopIAPCsv[] All => [.. bundlePacks, .. limitedPacks, .. specialPacks, .. gemPacks];

    public void Check(TableCheck check)
    {
        // Gaps are allowed, so a pack can be removed without renumbering the others. The player's
        // purchases are stored under these ids, and a new number would give a pack the count of
        // another.
        foreach (var (place, rows) in new[] { ("bundle", bundlePacks), ("limited", limitedPacks), ("special", specialPacks), ("gem", gemPacks) })
            check.Ids($"shop.{place}", rows.Select(row => row.id), mayHaveGaps: true);
        foreach (var row in All)
        {
            check.Text("shop", $"{row.gameProductId}_des");
            // Catches the empty look that Rows puts in.
            check.Require(row.look.Awning != "", "shop", $"{row.gameProductId} has no look in content/{StallLook.File}");
        }
        check.Require(firstPurchaseRewards.Exists(reward => reward.ResourceType == ResourceType.hero), "shop.firstPurchase", "a hero has to be among these rewards");
        foreach (var row in All) row.look.Check(check, row.gameProductId);
    }
}
