namespace Outside;

/// <summary>
/// Sells the game's packs. A paid purchase stays with the store until the game finishes it, which it does once what was bought
/// is safely saved; so a crash in between delivers it again at the next start.
/// </summary>
public interface IStore
{
    /// <summary>Paid and not yet finished, oldest first.</summary>
    IReadOnlyList<Purchase> Unfinished { get; }

    /// <summary>Asks the player and takes the payment. Null when the player declined or the store is out of reach.</summary>
    Task<Purchase?> Buy(Product product);

    void Finish(Purchase purchase);
}

public sealed record Product(string Id, string Name, string Price);

/// <param name="Id">Tells two purchases of the same product apart.</param>
public sealed record Purchase(string Id, string ProductId);
