/*
 * Holds the tables of both gear kinds, which differ in resource type, name and raised stat.
 * Compute fills each with its own numbers but with one shared curve of copies.
 */
namespace Gear;

/// <summary>
/// The names are used to build icon names and widget names, so renaming one changes what is looked
/// up.
/// </summary>
public enum GearType
{
    weapon = 0,
    armor = 1,
    ring = 2,
}

/// <summary>Static data of the weapons and the armour.</summary>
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

    public void Check(TableCheck check)
    {
        Weapons.Check(check);
        Armors.Check(check);
    }
}
