using IAP;

namespace Shop;

/// <summary>
/// Packs that make something better for good. Whoever has that enters it in his Wiring.cs; what else lies in the pack is paid here:
/// <code>
/// LastingPacks.Add(IAPProductType.zodiac_pack, isOwned: () => Sky.IsPackBuffBought, give: () => Sky.OnPurchasePackBuff());
/// </code>
/// </summary>
public static class LastingPacks
{
    static readonly Dictionary<IAPProductType, Func<bool>> s_owned = [];

    /// <param name="isOwned">From then on it is not offered any more.</param>
    public static void Add(IAPProductType product, Func<bool> isOwned, Action give)
    {
        s_owned.Enter(product, isOwned, "lasting pack");
        StoreProducts.Deliver(product, id => PlayerService.ShopService.Special.OnPurchase(id, give));
    }

    internal static bool IsOwned(IAPProductType product) => s_owned.GetValueOrDefault(product)?.Invoke() == true;
}
