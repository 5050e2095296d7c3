namespace Outside;

/// <summary>A store that takes no money: it asks, then delivers.</summary>
public sealed class LocalStore : IStore
{
    readonly string _file;
    readonly IDevice _device;
    readonly Func<Product, Task<bool>> _ask;
    List<Purchase> _unfinished;

    public LocalStore(string folder, IDevice device, Func<Product, Task<bool>> ask)
    {
        (_file, _device, _ask) = (Path.Combine(folder, "purchases.json"), device, ask);
        _unfinished = LocalFile.Read<List<Purchase>>(_file) ?? [];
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
        LocalFile.Write(_file, unfinished);
        _unfinished = unfinished;
    }
}
