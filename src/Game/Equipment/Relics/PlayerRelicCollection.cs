using Treasures;

namespace Relics;

/// <summary>Each type has one place on the wall.</summary>
public enum RelicType { None = -1, R1, R2, R3, R4, R5, R6, R7 }

/// <summary>Names of the relics' data in the cloud.</summary>
public static class RelicTag
{
    public const string RELIC_OWNED = "relic_owned";
    public const string RELIC_EQUIPPED = "relic_equipped";
    public const string RELIC_TYPE = "relic_type";
    public const string RELIC_ID = "relic_id";
}

/// <summary>A relic that the player has found.</summary>
public sealed class PlayerRelic : PlayerTreasure
{
    [CloudField(RelicTag.RELIC_ID), CloudKey]
    public override int Id { get; set; }
}

/// <summary>A type's place on the wall.</summary>
public sealed class PlayerRelicSlot
{
    [CloudField(RelicTag.RELIC_TYPE), CloudKey]
    public RelicType RelicType { get; set; }

    [CloudField(RelicTag.RELIC_ID)]
    public int Id { get; set; } = TreasureKind.None;
}

/// <summary>The player's relics, and which of them hang on the wall.</summary>
public sealed class PlayerRelicCollection : BasePlayerComponent
{
    [CloudField(RelicTag.RELIC_OWNED)]
    public Dictionary<int, PlayerRelic> RelicOwned { get; set; } = [];

    /// <summary>Places that were never used have no entry.</summary>
    [CloudField(RelicTag.RELIC_EQUIPPED)]
    public Dictionary<RelicType, PlayerRelicSlot> RelicEquipped { get; set; } = [];

    /// <summary>Whether a type is unfolded (despite the name) in the list of all relics. Stored on this device only.</summary>
    public Dictionary<RelicType, bool> RelicCollectionCollapse { get; set; } = [];

    protected override void Mend()
    {
        var table = Singleton.Of<LoadResourceService>().LoadCsv<RelicConfigData>();
        table.Mend(RelicOwned);
        RelicEquipped.KeepKnown(table.Types.Select(type => (RelicType)type));
        foreach (var slot in RelicEquipped.Values
            .Where(slot => !RelicOwned.ContainsKey(slot.Id) || !table.GetIds((int)slot.RelicType).Knows(slot.Id)))
            slot.Id = TreasureKind.None;
    }
}
