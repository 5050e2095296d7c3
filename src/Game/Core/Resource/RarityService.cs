namespace Resource;

public static class RarityService
{
    static readonly Color[] s_rarityColors =
    [
        Color.Parse("#dcebf5"), Color.Parse("#58F33D"), Color.Parse("#2ea4c5"), Color.Parse("#c141d7"), Color.Parse("#fff300"),
        Color.Parse("#f3134f"), Color.Parse("#02e8e7"),
    ];

    /// <summary>The rarity of a pet, a weapon, an armor or a skill; none for other kinds.</summary>
    public static RarityEnum GetRarity(ResourceType resourceType, int id)
    {
        if (ResourceRegistry.Draws.TryGetValue(resourceType, out var idsByRarity))
            foreach (var (rarity, ids) in idsByRarity())
                if (ids.Contains(id)) return rarity;
        return RarityEnum.none;
    }

    /// <summary>Orders rewards from the usual to the rarest: gold, other money, things by rarity, what there is only once.</summary>
    public static int GetRank(ResourceItem item) => item.ResourceType switch
    {
        ResourceType.money => item.ResourceId == (int)MoneyType.gold ? -3 : -2,
        ResourceType.hero or ResourceType.remove_ads or ResourceType.auto_booster => (int)RarityEnum.exotic + 1,
        _ => (int)GetRarity(item.ResourceType, item.ResourceId),
    };

    public static Color GetColor(RarityEnum rarity) => rarity < 0 ? Color.White : s_rarityColors[(int)rarity];
}
