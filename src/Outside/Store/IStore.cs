namespace Outside;

/// <summary>
/// Sells the game's packs. The store delivers a paid purchase again at each start, until the game has saved the items and calls <see cref="Finish"/>.
/// </summary>
public interface IStore
{
    /// <summary>Purchases that are paid but not yet finished, the oldest first.</summary>
    IReadOnlyList<Purchase> Unfinished { get; }

    /// <summary>Returns null if the player declines or the store cannot be reached.</summary>
    Task<Purchase?> Buy(Product product);

    void Finish(Purchase purchase);
}

public sealed record Product(string Id, string Name, string Price);

/// <param name="Id">Tells two purchases of the same product apart.</param>
public sealed record Purchase(string Id, string ProductId);
