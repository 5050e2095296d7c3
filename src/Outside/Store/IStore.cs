namespace Outside;

/// <summary>
/// Sells the game's packs. A paid purchase stays with the store until the game has saved the bought items and calls <see cref="Finish"/>. If the game
/// crashes before that, the store delivers the purchase again at the next start.
/// </summary>
public interface IStore
{
    /// <summary>Purchases that are paid but not yet finished, the oldest first.</summary>
    IReadOnlyList<Purchase> Unfinished { get; }

    /// <summary>Asks the player and takes the payment. Returns null if the player declines or the store cannot be reached.</summary>
    Task<Purchase?> Buy(Product product);

    void Finish(Purchase purchase);
}

public sealed record Product(string Id, string Name, string Price);

/// <param name="Id">Tells two purchases of the same product apart.</param>
public sealed record Purchase(string Id, string ProductId);
