namespace Treasures;

/// <summary>A relic or an artifact that the player has. In the cloud, each kind has a name of its own for the id.</summary>
public abstract class PlayerTreasure
{
    public abstract int Id { get; set; }

    [CloudField(PlayerTag.LEVEL)]
    public int Level { get; set; } = TreasureKind.FirstLevel;
}
