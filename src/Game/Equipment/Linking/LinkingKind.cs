using Collectibles;
using Gear;
using Pet;
using Skills;

namespace ItemLinking;

/// <summary>The names are part of text keys, and stored.</summary>
public enum ItemLinkingType { gear_weapon, pet, skill }

/// <summary>What can be linked. A further kind is a line here and a map in the player's record.</summary>
/// <param name="Name">Key of the word for them.</param>
/// <param name="Table">Of the things; those of one rarity belong together.</param>
/// <param name="Links">Where the record holds the levels of the links, by their ids.</param>
/// <param name="Stat">The one that they strengthen.</param>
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

    /// <summary>What the player has of them.</summary>
    public CollectibleKind Things => CollectibleWiring.KindOf(Table().Type);

    /// <summary>What is not owned has none.</summary>
    public int GetThingLevel(int id) => Things.IsOwned(id) ? Things.GetLevel(id) : 0;

    static T TableOf<T>() where T : class, new() => Singleton.Of<LoadResourceService>().LoadCsv<T>();
}
