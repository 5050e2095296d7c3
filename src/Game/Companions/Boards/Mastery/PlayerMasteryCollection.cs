using System.Text.Json.Serialization;

namespace Mastery;

/// <summary>Names under which the boards are stored in the cloud.</summary>
public static class MasteryTag
{
    public const string MASTERY_ID = "mastery_id";
    public const string MASTERY_POINT = "mastery_point";
    public const string MASTERY_OWNED = "mastery_owned";
    public const string ASCENSION_ID = "ascension_id";
    public const string ASCENSION_POINT = "ascension_point";
    public const string ASCENSION_OWNED = "ascension_owned";
}

/// <summary>A learnt node. Each board stores the id under a name of its own.</summary>
public abstract class LearntNode
{
    public abstract int Id { get; set; }

    [CloudField(PlayerTag.LEVEL)]
    public int Level { get; set; }
}

public sealed class PlayerMastery : LearntNode
{
    [CloudField(MasteryTag.MASTERY_ID), CloudKey]
    public int MasteryId { get; set; }

    [JsonIgnore]
    public override int Id { get => MasteryId; set => MasteryId = value; }
}

public sealed class PlayerAscension : LearntNode
{
    [CloudField(MasteryTag.ASCENSION_ID), CloudKey]
    public int AscensionId { get; set; }

    [JsonIgnore]
    public override int Id { get => AscensionId; set => AscensionId = value; }
}

/// <summary>The learnt nodes and unspent points of both boards.</summary>
public sealed class PlayerMasteryCollection : BasePlayerComponent
{
    [CloudField(MasteryTag.MASTERY_POINT)]
    public int MasteryPoint { get; set; }

    [CloudField(MasteryTag.MASTERY_OWNED)]
    public Dictionary<int, PlayerMastery> MasteryOwned { get; set; } = [];

    [CloudField(MasteryTag.ASCENSION_POINT)]
    public int AscensionPoint { get; set; }

    [CloudField(MasteryTag.ASCENSION_OWNED)]
    public Dictionary<int, PlayerAscension> AscensionOwned { get; set; } = [];

    /// <summary>Nodes that are missing in the table are kept, in case they come back.</summary>
    protected override void Mend()
    {
        KeepLearnt(MasteryOwned);
        KeepLearnt(AscensionOwned);
    }

    static void KeepLearnt<T>(Dictionary<int, T> nodes) where T : LearntNode
    {
        foreach (var (id, node) in nodes.ToArray())
            if (node.Level <= 0) nodes.Remove(id);
    }
}
