using System.Globalization;
using Collectibles;

namespace Treasures;

/// <summary>Static data of one kind of treasures, in the order of their ids.</summary>
/// <param name="name">The kind's name in text keys: "relic" for relic_name_101.</param>
/// <param name="types">The enum of the kind's types, which the methods take and return as numbers.</param>
public abstract class TreasureTable(string name, Type types, Func<Enum, int, Sprite> icon) : ICheckedTable
{
    readonly Dictionary<int, Row> _rows = [];

    /// <summary>The members that both kinds have in curves.json.</summary>
    /// <param name="Owned">What owning a treasure adds at level 1, by the stat that it raises.</param>
    /// <param name="OwnedPerLevel">Share of that value which each further level adds.</param>
    public record Numbers(Dictionary<StatType, Curve> Owned, float OwnedPerLevel, Thing[] Rows);

    /// <param name="Owned">The stat that owning the treasure raises.</param>
    /// <param name="Skill">What the treasure does in its place: see <see cref="TreasureSkill.Read"/>.</param>
    public sealed record Thing(int Id, int Type, StatType Owned, string Skill);

    readonly record struct Row(int Type, StatGrowth[] Owned, TreasureSkill Skill);

    public string Name => name;
    public IReadOnlyCollection<int> Ids => _rows.Keys;

    /// <summary>The types in the order of the table.</summary>
    public IReadOnlyList<int> Types { get; private set; } = [];

    public IEnumerable<int> GetIds(int type) => Ids.Where(id => _rows[id].Type == type);
    public int GetType(int id) => _rows.TryGetValue(id, out var row) ? row.Type : TreasureKind.None;

    /// <summary>Returns what owning the treasure adds to the hero's stats.</summary>
    public IReadOnlyList<StatGrowth> GetOwned(int id) => _rows.TryGetValue(id, out var row) ? row.Owned : [];

    public TreasureSkill? GetSkill(int id) => _rows.TryGetValue(id, out var row) ? row.Skill : null;

    public abstract TreasureHolder Holder { get; }

    /// <summary>Returns the price of raising a treasure to a level from the one before.</summary>
    public abstract BigNumber GetEnhanceCost(int id, int level);

    public string NameKey(int id) => Key("name", id);
    public string SkillKey(int id) => Key("skill", id);
    public string TypeKey(int type) => $"{name}_type_name_{TypeOf(type)}".ToLowerInvariant();

    public Sprite GetIcon(int id) => icon(TypeOf(GetType(id)), id);

    /// <summary>Returns the silhouette for an empty place.</summary>
    public Sprite GetEmptyIcon(int type) => icon(TypeOf(type), TreasureKind.None);

    /// <param name="rank">Returns a treasure's row in the curve of its <see cref="Thing.Owned"/> stat, 1 for the first.</param>
    internal void Fill(Numbers numbers, Func<Thing, int> rank)
    {
        foreach (var thing in numbers.Rows)
        {
            float owned = (float)numbers.Owned[thing.Owned].At(rank(thing));
            var growth = new StatGrowth(thing.Owned, owned, owned * numbers.OwnedPerLevel, CalculationType.multiply_each);
            _rows[thing.Id] = new Row(thing.Type, [growth], TreasureSkill.Read(thing.Skill));
        }
        Types = [.. _rows.Values.Select(row => row.Type).Distinct()];
    }

    /// <summary>Repairs the record of the owned treasures: see <see cref="BasePlayerComponent.Mend"/>.</summary>
    public void Mend<T>(Dictionary<int, T> owned) where T : PlayerTreasure
    {
        owned.KeepKnown(Ids);
        foreach (var thing in owned.Values) thing.Level = Math.Clamp(thing.Level, TreasureKind.FirstLevel, TreasureKind.MaxLevel);
    }

    public virtual void Check(TableCheck check)
    {
        string place = $"{name}s.rows";
        check.Ids(place, Ids);
        foreach (int id in Ids)
        {
            check.Text(place, NameKey(id));
            check.Text(place, SkillKey(id));
            check.Sprite(place, GetIcon(id).Name);
        }
        foreach (int type in Types)
        {
            check.Require(Enum.IsDefined(types, type), place, $"there is no type {type}");
            check.Text(place, TypeKey(type));
            check.Sprite(place, GetEmptyIcon(type).Name);
        }
    }

    Enum TypeOf(int type) => (Enum)Enum.ToObject(types, type);

    string Key(string what, int id) => string.Create(CultureInfo.InvariantCulture, $"{name}_{what}_{id}");
}
