using Treasures;

namespace Artifacts;

/// <summary>All that is fixed about the artifacts.</summary>
public sealed class ArtifactConfigData() : TreasureTable("artifact", typeof(ArtifactType), LoadSpriteService.LoadArtifactIcon)
{
    Numbers _numbers = null!;

    /// <summary>The member "artifacts" of the economy.</summary>
    /// <param name="Enhance">With each level an artifact costs that much more.</param>
    /// <param name="LandLevel">Each trade opens at this level of its land.</param>
    public new sealed record Numbers(
        Curve Buy, Curve Enhance, Curve Add, Dictionary<StatType, Curve> Owned, float OwnedPerLevel, int LandLevel, Thing[] Rows)
        : TreasureTable.Numbers(Owned, OwnedPerLevel, Rows);

    public static ArtifactConfigData Compute(Numbers numbers)
    {
        var table = new ArtifactConfigData { _numbers = numbers };
        table.Fill(numbers, artifact => table.Rank(artifact.Id));
        return table;
    }

    public override TreasureHolder Holder => TreasureHolder.Shelf;

    public BigNumber GetBuyCost(int id) => _numbers.Buy.Amount(Rank(id));

    public override BigNumber GetEnhanceCost(int id, int level) =>
        _numbers.Add.Amount(Rank(id)) + _numbers.Enhance.Amount(Rank(id)) * (float)(level - TreasureKind.FirstLevel);

    /// <summary>The land where the trade is at home, and its level at which it opens.</summary>
    public (int Land, int Level) GetUnlock(int type) => (type, _numbers.LandLevel);

    int Rank(int id) => id - _numbers.Rows[0].Id + 1;
}
