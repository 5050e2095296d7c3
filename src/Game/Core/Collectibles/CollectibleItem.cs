namespace Collectibles;

/// <summary>A thing that is owned in copies, as it is stored. Each kind stores the id under a name of its own.</summary>
public abstract class CollectibleItem
{
    public abstract int Id { get; set; }

    /// <summary>Copies that are not spent yet.</summary>
    [CloudField(PlayerTag.NUMBER)]
    public int Number { get; set; }

    [CloudField(PlayerTag.LEVEL)]
    public int Level { get; set; } = CollectibleKind.FirstLevel;
}
