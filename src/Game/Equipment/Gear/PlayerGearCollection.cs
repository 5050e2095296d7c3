using System.Text.Json.Serialization;
using Collectibles;

namespace Gear;

/// <summary>Names of the gear's data in the cloud.</summary>
public static class GearTag
{
    public const string WEAPON_OWNED = "weapon_owned";
    public const string ARMOR_OWNED = "armor_owned";
    public const string WEAPON_EQUIPPED = "weapon_equipped";
    public const string ARMOR_EQUIPPED = "armor_equipped";
    public const string TYPE = "type";
}

/// <summary>A weapon or a piece of armour that the player owns.</summary>
public sealed class PlayerGear : CollectibleItem
{
    /// <summary>The id, under the name by which it is stored.</summary>
    [CloudField(GearTag.TYPE), CloudKey]
    public int GearType { get; set; }

    [JsonIgnore]
    public override int Id { get => GearType; set => GearType = value; }
}

/// <summary>The player's weapons and armour, and which of them the hero wears.</summary>
public sealed class PlayerGearCollection : BasePlayerComponent
{
    [CloudField(GearTag.WEAPON_OWNED)]
    public Dictionary<int, PlayerGear> WeaponOwned { get; set; } = [];

    [CloudField(GearTag.ARMOR_OWNED)]
    public Dictionary<int, PlayerGear> ArmorOwned { get; set; } = [];

    [CloudField(GearTag.WEAPON_EQUIPPED)]
    public int WeaponEquipped { get; set; } = CollectibleKind.None;

    [CloudField(GearTag.ARMOR_EQUIPPED)]
    public int ArmorEquipped { get; set; } = CollectibleKind.None;

    protected override void Mend()
    {
        var table = Singleton.Of<LoadResourceService>().LoadCsv<GearConfigData>();
        table.Weapons.Mend(WeaponOwned);
        table.Armors.Mend(ArmorOwned);
        if (!WeaponOwned.ContainsKey(WeaponEquipped)) WeaponEquipped = CollectibleKind.None;
        if (!ArmorOwned.ContainsKey(ArmorEquipped)) ArmorEquipped = CollectibleKind.None;
    }
}
