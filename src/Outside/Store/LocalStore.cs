/*
 * Asks for consent through a callback, then records the purchase as unfinished in a local file,
 * which the constructor reads at the next start. Buy appends and Finish removes, both through
 * Keep, so the oldest purchase stays first.
 */
namespace Outside;

/// <summary>A store that takes no money: it asks, then delivers.</summary>
public sealed class LocalStore : IStore
{
    const string Purchases = "purchases.json";

    readonly LocalFolder _folder;
    readonly IDevice _device;
    readonly Func<Product, Task<bool>> _ask;
    List<Purchase> _unfinished;

    public LocalStore(LocalFolder folder, IDevice device, Func<Product, Task<bool>> ask)
    {
        (_folder, _device, _ask) = (folder, device, ask);
        _unfinished = folder.Read<List<Purchase>>(Purchases, purchases => purchases.TrueForAll(purchase => purchase != null)) ?? [];
    }

    public IReadOnlyList<Purchase> Unfinished => _unfinished;

    public async Task<Purchase?> Buy(Product product)
    {
        if (!_device.IsOnline || !await _ask(product))
            return null;
        var purchase = new Purchase(Guid.NewGuid().ToString("N"), product.Id);
        Keep([.. _unfinished, purchase]);
        return purchase;
    }

    public void Finish(Purchase purchase) => Keep([.. _unfinished.Where(other => other.Id != purchase.Id)]);

    void Keep(List<Purchase> unfinished)
    {
        // If writing throws, the list in memory stays as it was. Each change brings a new list, so
        // one handed out earlier by Unfinished does not change.
        _folder.Write(Purchases, unfinished);
        _unfinished = unfinished;
    }
}
