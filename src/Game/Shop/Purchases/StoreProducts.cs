namespace IAP;

/// <param name="gameProductId">By which the whole game calls it. It is also the key of its name.</param>
public sealed record IAPProductCsv(string gameProductId, double price, IAPProductType gameProductType);

/// <summary>
/// What the store sells, and who delivers it. Each wing enters its products in its Wiring.cs:
/// <code>
/// StoreProducts.Add(() => table.Gifts.Select(gift => new IAPProductCsv(gift.productId, gift.price, IAPProductType.newbie_gift)));
/// StoreProducts.Deliver(IAPProductType.newbie_gift, PlayerService.NewbieGiftService.PurchaseNewbieGift);
/// </code>
/// </summary>
public static class StoreProducts
{
    static readonly Dictionary<IAPProductType, Func<string, List<ResourceItem>>> s_deliveries = [];

    static List<Func<IEnumerable<IAPProductCsv>>> Products => Singleton.Of<Entries>().Products;

    /// <summary>Asked for when the store is first needed, so that the tables are there.</summary>
    public static void Add(Func<IEnumerable<IAPProductCsv>> products) => Products.Add(products);

    /// <param name="deliver">Gets the product's id, pays what is in it, and answers that: the player is shown it once it is safe.</param>
    public static void Deliver(IAPProductType type, Func<string, List<ResourceItem>> deliver) => s_deliveries.Enter(type, deliver, "delivery of");

    internal static IEnumerable<IAPProductCsv> All => Products.SelectMany(products => products());

    public static Func<string, List<ResourceItem>>? DeliveryOf(IAPProductType type) => s_deliveries.GetValueOrDefault(type);

    sealed class Entries
    {
        public readonly List<Func<IEnumerable<IAPProductCsv>>> Products = [];
    }
}
