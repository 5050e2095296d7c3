using Ads;
using Collectibles;

namespace Gacha;

public enum GachaType { gear, skill, pet }

/// <summary>A summon lantern of the market, with its names in tasks and analytics, and the types of items that it gives.</summary>
public sealed record GachaKind(
    GachaType Type, FeatureType Gate, QuestTarget Task, AdPlacementType Ad, EarnSource Earn, SpendSource Spend,
    params ResourceType[] Things)
{
    public static IReadOnlyList<GachaKind> All { get; } =
    [
        new(GachaType.gear, FeatureType.item, QuestTarget.item, AdPlacementType.gacha_item, EarnSource.gacha_item,
            SpendSource.gacha_item, ResourceType.gear_weapon, ResourceType.gear_armor),
        new(GachaType.skill, FeatureType.skill, QuestTarget.skill, AdPlacementType.gacha_skill, EarnSource.gacha_skill,
            SpendSource.gacha_skill, ResourceType.skill),
        new(GachaType.pet, FeatureType.pet, QuestTarget.pet, AdPlacementType.gacha_pet, EarnSource.gacha_pet,
            SpendSource.gacha_pet, ResourceType.pet),
    ];

    /// <summary>The lanterns whose types of items are all registered.</summary>
    public static IEnumerable<GachaKind> Offered => All.Where(kind => Array.TrueForAll(kind.Things, CollectibleWiring.Has));

    public bool IsOpen => PlayerService.UnlockFeatureService.IsUnlocked(Gate);

    /// <summary>Everything that the lantern can give, by rarity.</summary>
    public Dictionary<RarityEnum, ResourceItem[]> ReadPool() => Things
        .SelectMany(type => CollectibleWiring.KindOf(type).Table.IdsByRarity
            .SelectMany(ids => ids.Value.Select(id => (Rarity: ids.Key, Item: new ResourceItem(type, id, 1)))))
        .GroupBy(thing => thing.Rarity, thing => thing.Item).ToDictionary(things => things.Key, things => things.ToArray());
}
