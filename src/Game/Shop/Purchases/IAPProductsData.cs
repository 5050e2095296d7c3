/*
 * Builds the store's catalogue from the products that the wings registered, and answers lookups by
 * id for IAPService.
 */
namespace IAP;

/// <summary>All products of the store, by id. Products that no feature delivers are left out.</summary>
public sealed class IAPProductsData : ICheckedTable
{
    readonly Dictionary<string, IAPProductCsv> _products = [];

    public static IAPProductsData Compute(IEnumerable<IAPProductCsv> products)
    {
        var table = new IAPProductsData();
        // Deliveries must be registered before this runs, because a product whose type has none
        // yet is dropped without a message.
        foreach (var product in products.Where(product => StoreProducts.DeliveryOf(product.gameProductType) != null))
        {
            // The first product with an id wins, and a later one is only logged.
            if (!table._products.TryAdd(product.gameProductId, product))
                LogHelper.LogError($"[CSV IAP] Duplicate Game Product Id={product.gameProductId}");
        }
        return table;
    }

    public IReadOnlyDictionary<string, IAPProductCsv> GetAllProducts() => _products;

    public IAPProductCsv? Find(string gameProductId) => _products.GetValueOrDefault(gameProductId);

    public void Check(TableCheck check)
    {
        foreach (var (id, product) in _products)
        {
            // The id is also the key of the product's name, so a text must exist for it.
            check.Text("shop", id);
            check.Require(product.price > 0, "shop", $"the product {id} has no price");
        }
    }
}
