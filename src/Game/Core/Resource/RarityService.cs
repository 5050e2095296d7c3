namespace Resource;

public static class RarityService
{
    static readonly Color[] s_rarityColors =
    [
        Color.Parse("#dcebf5"), Color.Parse("#58F33D"), Color.Parse("#2ea4c5"), Color.Parse("#c141d7"), Color.Parse("#fff300"),
        Color.Parse("#f3134f"), Color.Parse("#02e8e7"),
    ];

    static readonly Dictionary<ResourceType, Func<int, RarityEnum>> s_rarities = [];

    /// <summary>Registers the rarities of a type, such as zodiac stars, that is not registered with <see cref="ResourceRegistry.Draw"/>.</summary>
    public static void Add(ResourceType type, Func<int, RarityEnum> rarityOf) => s_rarities.Register(type, rarityOf, "rarity of");

    public static RarityEnum GetRarity(ResourceType resourceType, int id)
    {
        if (s_rarities.TryGetValue(resourceType, out var rarityOf)) return rarityOf(id);
        if (ResourceRegistry.Draws.TryGetValue(resourceType, out var idsByRarity))
            foreach (var (rarity, ids) in idsByRarity())
                if (ids.Contains(id)) return rarity;
        return RarityEnum.none;
    }

    /// <summary>Ranks rewards from common to rare: gold, other currencies, items by rarity, unique rewards.</summary>
    public static int GetRank(ResourceItem item) => item.ResourceType switch
    {
        ResourceType.money => item.ResourceId == (int)MoneyType.gold ? -3 : -2,
        ResourceType.hero or ResourceType.remove_ads or ResourceType.auto_booster => (int)RarityEnum.exotic + 1,
        _ => (int)GetRarity(item.ResourceType, item.ResourceId),
    };

    public static Color GetColor(RarityEnum rarity) => rarity < 0 ? Color.White : s_rarityColors[(int)rarity];
}
