/*
 * Stores the levels of the links, in one map per kind with the link's id as key.
 * ItemLinkingService reads and writes the maps through LinkingKind.Links, and Mend goes through
 * the same delegates to correct stored values.
 */
using Collectibles;

namespace ItemLinking;

/// <summary>Names of the links' data in the cloud.</summary>
public static class ItemLinkingTag
{
    /// <summary>
    /// Stored data is found by these exact strings, capitals included, so changing one would cut
    /// off saved values.
    /// </summary>
    public const string ITEM_LINKING_ID = "linking_id";
    public const string ITEM_LINKING_TYPE = "linking_type";
    public const string ITEM_LINKING_LEVEL = "linking_LEVEL";
    public const string ITEM_LINKING_WEAPON = "linking_gear";
    public const string ITEM_LINKING_PET = "linking_pet";
    public const string ITEM_LINKING_SKILL = "linking_skill";
}

/// <summary>
/// Ids are unique only within a kind: a weapon link and a pet link can both have id 1, and their
/// maps keep them apart.
/// </summary>
public sealed class PlayerItemLinking
{
    [CloudField(ItemLinkingTag.ITEM_LINKING_ID), CloudKey]
    public int Id { get; set; }

    [CloudField(ItemLinkingTag.ITEM_LINKING_TYPE)]
    public ItemLinkingType Type { get; set; }

    [CloudField(ItemLinkingTag.ITEM_LINKING_LEVEL)]
    public int Level { get; set; }
}

/// <summary>The player's links that have a level.</summary>
public sealed class PlayerItemLinkingCollection : BasePlayerComponent
{
    [CloudField(ItemLinkingTag.ITEM_LINKING_WEAPON)]
    public Dictionary<int, PlayerItemLinking> GearWeaponLinkingOwned { get; set; } = [];

    [CloudField(ItemLinkingTag.ITEM_LINKING_PET)]
    public Dictionary<int, PlayerItemLinking> PetLinkingOwned { get; set; } = [];

    [CloudField(ItemLinkingTag.ITEM_LINKING_SKILL)]
    public Dictionary<int, PlayerItemLinking> SkillLinkingOwned { get; set; } = [];

    protected override void Mend()
    {
        // The map decides the type, whatever was stored. Levels are forced into range, so -3
        // becomes 0, and such a link stays in the map but gives no effect.
        foreach (var kind in LinkingKind.All)
            foreach (var link in kind.Links(this).Values)
                (link.Type, link.Level) = (kind.Type, Math.Clamp(link.Level, 0, CollectibleKind.MaxLevel));
    }
}
