using Treasures;

namespace Artifacts;

/// <summary>The trades, such as the smith's (hephaestus). Each has one place in the cabinet.</summary>
public enum ArtifactType
{
    none, hephaestus, dionysus, demeter, hermes, aphrodite, apollo, artemis, athena, ares, hera, poseidon, zeus,
}

/// <summary>Names of the artifacts' data in the cloud.</summary>
public static class ArtifactTag
{
    public const string ARTIFACT_OWNED = "artifact_owned";
    public const string ARTIFACT_EQUIPPED = "artifact_equipped";
    public const string ARTIFACT_TYPE = "artifact_type";
    public const string ARTIFACT_ID = "artifact_id";
}

/// <summary>An artifact that the player has bought.</summary>
public sealed class PlayerArtifact : PlayerTreasure
{
    [CloudField(ArtifactTag.ARTIFACT_ID), CloudKey]
    public override int Id { get; set; }
}

/// <summary>A trade's place in the cabinet.</summary>
public sealed class PlayerArtifactSlot
{
    [CloudField(ArtifactTag.ARTIFACT_TYPE), CloudKey]
    public ArtifactType ArtifactType { get; set; }

    [CloudField(ArtifactTag.ARTIFACT_ID)]
    public int Id { get; set; } = TreasureKind.None;
}

/// <summary>The player's artifacts, and which of them stand in the cabinet.</summary>
public sealed class PlayerArtifactCollection : BasePlayerComponent
{
    [CloudField(ArtifactTag.ARTIFACT_OWNED)]
    public Dictionary<int, PlayerArtifact> ArtifactOwned { get; set; } = [];

    /// <summary>Places that were never used have no entry.</summary>
    [CloudField(ArtifactTag.ARTIFACT_EQUIPPED)]
    public Dictionary<ArtifactType, PlayerArtifactSlot> ArtifactEquipped { get; set; } = [];

    protected override void Mend()
    {
        var table = Singleton.Of<LoadResourceService>().LoadCsv<ArtifactConfigData>();
        table.Mend(ArtifactOwned);
        ArtifactEquipped.KeepKnown(table.Types.Select(type => (ArtifactType)type));
        foreach (var slot in ArtifactEquipped.Values
            .Where(slot => !ArtifactOwned.ContainsKey(slot.Id) || !table.GetIds((int)slot.ArtifactType).Knows(slot.Id)))
            slot.Id = TreasureKind.None;
    }
}
