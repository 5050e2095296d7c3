using System.Globalization;

namespace Collectibles;

/// <summary>Static data of one kind of collectibles, in the order of their ids.</summary>
/// <param name="name">Name of the kind in the keys of its texts: "skill" for skill_name_101.</param>
public abstract class CollectibleTable(ResourceType type, string name) : ICheckedTable
{
    readonly Dictionary<int, Row> _rows = [];
    int[] _costs = [];

    /// <summary>The members that every kind has in curves.json.</summary>
    /// <param name="Ids">First and last id. Copies of a collectible fuse into the one with the next id.</param>
    /// <param name="Owned">Amount that owning the n-th collectible adds to a stat.</param>
    internal record Numbers(int[] Ids, int PerRarity, Curve Owned, float OwnedPerLevel);

    readonly record struct Row(RarityEnum Rarity, StatGrowth[] Owned);

    public ResourceType Type => type;
    public string Name => name;

    public IReadOnlyCollection<int> Ids => _rows.Keys;
    public Dictionary<RarityEnum, List<int>> IdsByRarity { get; private set; } = [];

    public bool Has(int id) => _rows.ContainsKey(id);
    public RarityEnum GetRarity(int id) => _rows.TryGetValue(id, out var row) ? row.Rarity : RarityEnum.common;
    public string NameKey(int id) => string.Create(CultureInfo.InvariantCulture, $"{name}_name_{id}");
    public Sprite GetIcon(int id) => LoadSpriteService.LoadIcon(type, id)!;

    /// <summary>Returns what owning the collectible adds to the hero's stats.</summary>
    public IReadOnlyList<StatGrowth> GetOwned(int id) => _rows.TryGetValue(id, out var row) ? row.Owned : [];

    /// <summary>Repairs the collectibles in a record: see <see cref="BasePlayerComponent.Mend"/>.</summary>
    public void Mend<T>(Dictionary<int, T> owned) where T : CollectibleItem
    {
        owned.KeepKnown(Ids);
        foreach (var item in owned.Values)
            (item.Number, item.Level) = (Math.Max(0, item.Number), Math.Clamp(item.Level, CollectibleKind.FirstLevel, CollectibleKind.MaxLevel));
    }

    /// <summary>Returns the number of copies that a level costs.</summary>
    public int GetCost(int level) =>
        _costs.Length == 0 ? int.MaxValue : _costs[Math.Clamp(level - CollectibleKind.FirstLevel - 1, 0, _costs.Length - 1)];

    /// <param name="copies">Number of copies that each level costs. The first value is for level 2.</param>
    /// <param name="stat">Stat that owning the collectibles raises.</param>
    internal void Fill(Numbers numbers, Curve copies, StatType stat, CalculationType calculation = CalculationType.multiply_add)
    {
        _costs = [.. Enumerable.Range(1, CollectibleKind.MaxLevel - CollectibleKind.FirstLevel).Select(copies.Whole)];
        for (int id = numbers.Ids[0]; id <= numbers.Ids[1]; id++)
        {
            var (place, owned) = (id - numbers.Ids[0], (float)numbers.Owned.At(id - numbers.Ids[0] + 1));
            _rows[id] = new Row((RarityEnum)(place / numbers.PerRarity), [new StatGrowth(stat, owned, owned * numbers.OwnedPerLevel, calculation)]);
        }
        IdsByRarity = Ids.GroupBy(GetRarity).ToDictionary(ids => ids.Key, ids => ids.ToList());
    }

    public virtual void Check(TableCheck check)
    {
        foreach (int id in Ids)
        {
            check.Text($"{name}s", NameKey(id));
            check.Sprite($"{name}s", GetIcon(id).Name);
            check.Require(Enum.IsDefined(GetRarity(id)), $"{name}s.perRarity", $"there is no rarity for the id {id}");
        }
    }
}
