namespace Treasures;

/// <summary>A relic or an artifact that the player has. Each kind stores the id under a name of its own.</summary>
public abstract class PlayerTreasure
{
    public abstract int Id { get; set; }

    [CloudField(PlayerTag.LEVEL)]
    public int Level { get; set; } = TreasureKind.FirstLevel;
}
