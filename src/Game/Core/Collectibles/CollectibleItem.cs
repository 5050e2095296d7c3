namespace Collectibles;

/// <summary>Stored data of a collectible, of which the player owns copies. The name of the stored id depends on the kind.</summary>
public abstract class CollectibleItem
{
    public abstract int Id { get; set; }

    /// <summary>Number of copies that are not spent yet.</summary>
    [CloudField(PlayerTag.NUMBER)]
    public int Number { get; set; }

    [CloudField(PlayerTag.LEVEL)]
    public int Level { get; set; } = CollectibleKind.FirstLevel;
}
