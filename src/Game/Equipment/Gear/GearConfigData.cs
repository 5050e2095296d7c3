using Collectibles;

namespace Gear;

public enum GearType
{
    weapon = 0,
    armor = 1,
    ring = 2,
}

/// <summary>A piece among all that a summon of gear can bring.</summary>
public readonly record struct GearGachaData(int Id, GearType Type);

/// <summary>All that is fixed about weapons and armors.</summary>
public sealed class GearConfigData : ICheckedTable
{
    public GearTable Weapons { get; } = new(ResourceType.gear_weapon, "weapon", StatType.attack);
    public GearTable Armors { get; } = new(ResourceType.gear_armor, "armor", StatType.health);

    internal static GearConfigData Compute(GearTable.Numbers weapons, GearTable.Numbers armors, Curve copies)
    {
        var table = new GearConfigData();
        table.Weapons.Fill(weapons, copies);
        table.Armors.Fill(armors, copies);
        return table;
    }

    public Dictionary<RarityEnum, List<int>> GetWeaponRarityData() => Weapons.IdsByRarity;
    public Dictionary<RarityEnum, List<int>> GetArmorRarityData() => Armors.IdsByRarity;

    /// <summary>The pool of a summon: of each rarity first the weapons, then the armors.</summary>
    public Dictionary<RarityEnum, List<GearGachaData>> GetGearsRarityData() =>
        Weapons.Ids.Select(id => (Rarity: Weapons.GetRarity(id), Piece: new GearGachaData(id, GearType.weapon)))
            .Concat(Armors.Ids.Select(id => (Rarity: Armors.GetRarity(id), Piece: new GearGachaData(id, GearType.armor))))
            .GroupBy(entry => entry.Rarity, entry => entry.Piece)
            .ToDictionary(pieces => pieces.Key, pieces => pieces.ToList());

    public void Check(TableCheck check)
    {
        Weapons.Check(check);
        Armors.Check(check);
    }
}
