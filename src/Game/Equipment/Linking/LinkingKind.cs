using Collectibles;
using Gear;
using Pet;
using Skills;

namespace ItemLinking;

/// <summary>The names are part of text keys, and the numbers are stored.</summary>
public enum ItemLinkingType { gear_weapon, pet, skill }

/// <summary>A kind of items that can be linked. A new kind needs a line in <see cref="All"/> and a map in the player's record.</summary>
/// <param name="Name">Text key of the kind's name.</param>
/// <param name="Table">Returns the static data of the items. Those of one rarity form a link.</param>
/// <param name="Links">Returns the links of this kind in a record, by id.</param>
/// <param name="Stat">The stat that the links raise.</param>
public sealed record LinkingKind(
    ItemLinkingType Type, string Name, Func<CollectibleTable> Table,
    Func<PlayerItemLinkingCollection, Dictionary<int, PlayerItemLinking>> Links, StatType Stat, SheetType Sheet, NotificationType Mark)
{
    public static IReadOnlyList<LinkingKind> All { get; } =
    [
        new(ItemLinkingType.gear_weapon, "all_gear_weapon", () => TableOf<GearConfigData>().Weapons,
            record => record.GearWeaponLinkingOwned,
            StatType.attack, SheetType.sheet_linking_gear_weapon, NotificationType.item_linking_weapon),
        new(ItemLinkingType.pet, "tab_pet", TableOf<PetConfigData>, record => record.PetLinkingOwned,
            StatType.health, SheetType.sheet_linking_pet, NotificationType.item_linking_pet),
        new(ItemLinkingType.skill, "tab_skill", TableOf<SkillConfigData>, record => record.SkillLinkingOwned,
            StatType.attack, SheetType.sheet_linking_skill, NotificationType.item_linking_skill),
    ];

    /// <summary>The player's items of this kind.</summary>
    public CollectibleKind Things => CollectibleWiring.KindOf(Table().Type);

    /// <summary>Returns 0 if the item is not owned.</summary>
    public int GetThingLevel(int id) => Things.IsOwned(id) ? Things.GetLevel(id) : 0;

    static T TableOf<T>() where T : class, new() => Singleton.Of<LoadResourceService>().LoadCsv<T>();
}
