using Treasures;

namespace Artifacts;

public sealed class ArtifactConfigData() : TreasureTable("artifact", typeof(ArtifactType), LoadSpriteService.LoadArtifactIcon)
{
    Numbers _numbers = null!;

    /// <summary>The member "artifacts" of curves.json.</summary>
    /// <param name="Enhance">Amount by which the price of raising an artifact grows with each level.</param>
    /// <param name="LandLevel">Level at which each land unlocks its trade (<see cref="ArtifactType"/>).</param>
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

    /// <summary>Returns which land unlocks the trade, and at which level.</summary>
    public (int Land, int Level) GetUnlock(int type) => (type, _numbers.LandLevel);

    int Rank(int id) => id - _numbers.Rows[0].Id + 1;
}
