namespace Resource;

/// <summary>Draws concrete items for rewards that name only a rarity.</summary>
public sealed class ItemRandomService
{
    /// <summary>Draws the given number of items of each rarity, and adds up equal ones.</summary>
    public List<ResourceItem> RandomItems(IReadOnlyDictionary<RarityEnum, int> rarityData)
    {
        var drawn = new List<ResourceItem>();
        foreach (var (rarity, count) in rarityData)
        {
            for (int i = 0; i < count; i++)
            {
                if (RandomOneItem(rarity, 1) is { } item) drawn.Add(item);
            }
        }
        return SortItems(drawn);
    }

    /// <summary>Draws a kind, such as pets, and then one of its items of the rarity, each with equal chances.</summary>
    public ResourceItem? RandomOneItem(RarityEnum rarity, int quantity)
    {
        if (ResourceRegistry.Draws.Count == 0)
        {
            LogHelper.LogError($"[RANDOM ITEM] Nothing to draw for rarity {rarity}: no feature has registered its items.");
            return null;
        }
        var (type, idsByRarity) = ResourceRegistry.Draws.ElementAt(Chance.Next(ResourceRegistry.Draws.Count));
        var table = idsByRarity();
        // A kind without this rarity gives an item of its highest.
        var ids = table.TryGetValue(rarity, out var exact) ? exact : table[table.Keys.Max()];
        return new ResourceItem(type, Chance.Pick(ids), quantity);
    }

    /// <summary>Adds up equal items, and groups them by kind.</summary>
    static List<ResourceItem> SortItems(List<ResourceItem> rewards) =>
        [.. ResourceService.CombineResources(rewards).GroupBy(item => item.ResourceType).SelectMany(kind => kind)];
}
