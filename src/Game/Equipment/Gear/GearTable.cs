using System.Globalization;
using Collectibles;

namespace Gear;

/// <summary>Static data of the weapons or the armour: what owning a piece gives, and the much larger bonus of wearing it.</summary>
/// <param name="stat">The stat that every piece raises.</param>
public sealed class GearTable(ResourceType type, string name, StatType stat) : CollectibleTable(type, name)
{
    readonly Dictionary<int, StatGrowth[]> _worn = [];

    /// <summary>The members "weapons" and "armors" of curves.json.</summary>
    /// <param name="Equip">Amount that wearing the n-th piece adds to the stat.</param>
    internal new sealed record Numbers(int[] Ids, int PerRarity, Curve Owned, float OwnedPerLevel, Curve Equip, float EquipPerLevel)
        : CollectibleTable.Numbers(Ids, PerRarity, Owned, OwnedPerLevel);

    public StatType Stat => stat;

    internal void Fill(Numbers numbers, Curve copies)
    {
        // If a piece's bonus were added up with all others, it would soon help much less than its text promises.
        const CalculationType calculation = CalculationType.multiply_each;
        base.Fill(numbers, copies, stat, calculation);
        foreach (int id in Ids)
        {
            float worn = (float)numbers.Equip.At(id - numbers.Ids[0] + 1);
            _worn[id] = [new StatGrowth(stat, worn, worn * numbers.EquipPerLevel, calculation)];
        }
    }

    /// <summary>What wearing a piece adds to the hero's stats.</summary>
    public IReadOnlyList<StatGrowth> GetWorn(int id) => _worn.GetValueOrDefault(id) ?? [];

    public string StoryKey(int id) => string.Create(CultureInfo.InvariantCulture, $"{Name}_info_{id}");

    public override void Check(TableCheck check)
    {
        base.Check(check);
        foreach (int id in Ids) check.Text($"{Name}s.ids", StoryKey(id));
    }
}
