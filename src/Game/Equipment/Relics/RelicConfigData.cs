using Treasures;

namespace Relics;

/// <summary>Static data of the relics.</summary>
public sealed class RelicConfigData() : TreasureTable("relic", typeof(RelicType), LoadSpriteService.LoadRelicIcon)
{
    Numbers _numbers = null!;

    /// <summary>The member "relics" of curves.json.</summary>
    /// <param name="Multiply">Factor by which the price of raising a relic grows with each level.</param>
    public new sealed record Numbers(
        Curve Find, Curve Enhance, double Multiply, Dictionary<StatType, Curve> Owned, float OwnedPerLevel, Thing[] Rows)
        : TreasureTable.Numbers(Owned, OwnedPerLevel, Rows);

    public static RelicConfigData Compute(Numbers numbers)
    {
        var table = new RelicConfigData { _numbers = numbers };
        table.Fill(numbers, relic => relic.Type + 1);
        return table;
    }

    public override TreasureHolder Holder => TreasureHolder.Frame;

    /// <param name="turn">1 for the first relic that is found.</param>
    public BigNumber GetFindCost(int turn) => _numbers.Find.Amount(turn);

    public override BigNumber GetEnhanceCost(int id, int level) =>
        new(UnitType.normal, _numbers.Enhance.At(GetType(id) + 1) * Math.Pow(_numbers.Multiply, level - TreasureKind.FirstLevel));
}
