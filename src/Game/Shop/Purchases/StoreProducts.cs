namespace IAP;

/// <param name="gameProductId">Id in the game and in the store, and key of the product's name.</param>
public sealed record IAPProductCsv(string gameProductId, double price, IAPProductType gameProductType);

/// <summary>
/// The products that the store sells, and the functions that deliver them. Each wing registers its own in its Wiring.cs:
/// <code>
/// StoreProducts.Add(() => table.stages.Select(stage => new IAPProductCsv(stage.ProductId, stage.price, IAPProductType.endless_treasure)));
/// StoreProducts.Deliver(IAPProductType.endless_treasure, id => PlayerService.EndlessTreasureService.PurchasePack(id));
/// </code>
/// </summary>
public static class StoreProducts
{
    static readonly Dictionary<IAPProductType, Func<string, List<ResourceItem>>> s_deliveries = [];

    static List<Func<IEnumerable<IAPProductCsv>>> Products => Singleton.Of<Entries>().Products;

    /// <param name="products">Called when the store is first needed, so that it can read the tables.</param>
    public static void Add(Func<IEnumerable<IAPProductCsv>> products) => Products.Add(products);

    /// <param name="deliver">Grants the rewards of the product with this id, and returns them.</param>
    public static void Deliver(IAPProductType type, Func<string, List<ResourceItem>> deliver) => s_deliveries.Register(type, deliver, "delivery of");

    internal static IEnumerable<IAPProductCsv> All => Products.SelectMany(products => products());

    public static Func<string, List<ResourceItem>>? DeliveryOf(IAPProductType type) => s_deliveries.GetValueOrDefault(type);

    sealed class Entries
    {
        public readonly List<Func<IEnumerable<IAPProductCsv>>> Products = [];
    }
}
