using IAP;

namespace Shop;

/// <summary>
/// Packs that improve a feature, usually for ever. The feature registers the improvement in its Wiring.cs; the market grants the other rewards.
/// <code>
/// LastingPacks.Add(IAPProductType.zodiac_pack, isOwned: () => Sky.IsPackBuffBought, give: () => Sky.OnPurchasePackBuff());
/// </code>
/// </summary>
public static class LastingPacks
{
    static readonly Dictionary<IAPProductType, Func<bool>> s_owned = [];

    /// <param name="isOwned">Returns true if the pack should no longer be offered.</param>
    public static void Add(IAPProductType product, Func<bool> isOwned, Action give)
    {
        s_owned.Register(product, isOwned, "lasting pack");
        StoreProducts.Deliver(product, id => PlayerService.ShopService.Special.OnPurchase(id, give));
    }

    internal static bool IsOwned(IAPProductType product) => s_owned.GetValueOrDefault(product)?.Invoke() == true;
}
