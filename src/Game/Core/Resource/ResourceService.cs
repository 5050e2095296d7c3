namespace Resource;

/// <summary>
/// Pays rewards to the player. Chests are opened and random items drawn on the way, so the methods return what was really paid, to be shown.
/// </summary>
public static class ResourceService
{
    /// <inheritdoc cref="AddAll"/>
    public static List<ResourceItem> Add(
        ResourceItem reward, EarnSource earnSource, string? earnSourceId, ResourceFromType fromType, bool pushTracking = true)
    {
        var paid = Give([reward]);
        if (pushTracking) Track(paid, earnSource, earnSourceId, fromType);
        return paid;
    }

    public static void AddMoney(MoneyType moneyType, BigNumber value, EarnSource earnSource, string? earnSourceId, ResourceFromType fromType) =>
        Add(new ResourceItem(ResourceType.money, (int)moneyType, value), earnSource, earnSourceId, fromType);

    /// <summary>Pays the rewards, and reports them to the analytics in one event.</summary>
    public static List<ResourceItem> AddAll(
        IEnumerable<ResourceItem> rewards, EarnSource earnSource, string? earnSourceId, ResourceFromType fromType)
    {
        var paid = Give(rewards);
        Track(paid, earnSource, earnSourceId, fromType);
        return paid;
    }

    /// <summary>Returns new items, with equal rewards added up, in the order of first appearance.</summary>
    public static List<ResourceItem> CombineResources(IEnumerable<ResourceItem> resources)
    {
        var merged = new List<ResourceItem>();
        var places = new Dictionary<ResourceItem, ResourceItem>();
        foreach (var item in resources)
        {
            if (places.TryGetValue(item, out var first)) first.AddAmount(item.ResourceBigNumber);
            else merged.Add(places[item] = item.Clone());
        }
        return merged;
    }

    /// <summary>Copies items from a table, and replaces those that depend on the player, such as the hero chosen in the shop.</summary>
    public static List<ResourceItem> FromTable(IEnumerable<ResourceItem> rows) => [.. rows.Select(row => ResourceRegistry.Resolve(row.Clone()))];

    /// <summary>Like the other overload, but also replaces each choice by the reward that the player chose, if it is still offered.</summary>
    /// <param name="chosen">Returns the key of the reward chosen for the row with this index, or null.</param>
    public static List<ResourceItem> FromTable(IEnumerable<ResourceItem> rows, Func<int, string?> chosen) =>
    [
        .. FromTable(rows).Select((reward, place) => reward.IsChoice && chosen(place) is { } wanted
            ? GetCustomizeRewards(reward.ResourceId).Find(one => one.GetKeyCheckSame() == wanted) ?? reward : reward),
    ];

    /// <summary>Returns the reward of an offer. If the table names only a rarity, the item is drawn now.</summary>
    public static ResourceItem OfferFromTable(List<ResourceItem> row)
    {
        var item = FromTable(row)[0];
        return item.ResourceType == ResourceType.item_random ? VerifyOneRandomItem(item, item.Count)! : item;
    }

    /// <summary>Returns the rewards from which the player chooses one.</summary>
    public static List<ResourceItem> GetCustomizeRewards(int groupId) =>
        FromTable(Singleton.Of<LoadResourceService>().LoadCsv<ResourceConfigData>().CustomizeGroups.GetValueOrDefault(groupId) ?? []);

    /// <summary>Replaces chests and random items by their contents. Each call draws again, so pay the rewards that it returned.</summary>
    public static List<ResourceItem> GetRewardConverted(IEnumerable<ResourceItem> rawRewards)
    {
        var converted = new List<ResourceItem>();
        foreach (var item in rawRewards)
        {
            if (item.ResourceType == ResourceType.item_random)
            {
                converted.AddRange(Singleton.Of<ItemRandomService>().RandomItems(
                    new Dictionary<RarityEnum, int> { [(RarityEnum)item.ResourceId] = item.Count }));
            }
            else if (ResourceRegistry.ContentsOf(item.ResourceType) is { } contents) converted.AddRange(contents(item));
            else converted.Add(item);
        }
        return converted;
    }

    /// <summary>Draws the item that a random item becomes, in the given quantity.</summary>
    public static ResourceItem? VerifyOneRandomItem(ResourceItem item, int quantity) =>
        Singleton.Of<ItemRandomService>().RandomOneItem((RarityEnum)item.ResourceId, quantity);

    /// <summary>Whether the reward can be given, and has a name and a picture.</summary>
    public static bool Exists(ResourceItem item) => item.ResourceType == ResourceType.item_random
        ? item.ResourceId is >= (int)RarityEnum.common and <= (int)RarityEnum.exotic
        : (ResourceRegistry.GrantOf(item) != null || ResourceRegistry.ContentsOf(item.ResourceType) != null)
            && ResourceRegistry.IsKnown(item) && HasPicture(item);

    public static bool HasPicture(ResourceItem item) => LoadSpriteService.LoadIcon(item.ResourceType, item.ResourceId) is { } icon && Art.Has(icon.Name);

    /// <summary>Returns what the player has left: an amount, or the seconds of a perk; -1 if unlimited.</summary>
    public static double GetRemainValue(ResourceType resourceType, int resourceId) => ResourceRegistry.RemainOf(resourceType, resourceId);

    static List<ResourceItem> Give(IEnumerable<ResourceItem> rewards)
    {
        var paid = CombineResources(GetRewardConverted(rewards));
        foreach (var item in paid)
        {
            if (ResourceRegistry.GrantOf(item) is { } grant) grant(item);
            else LogHelper.LogError("REWARD", $"No service takes {item.GetKeyCheckSame()} x {item.ResourceBigNumber}, so it was not granted.");
        }
        return paid;
    }

    static void Track(List<ResourceItem> rewards, EarnSource earnSource, string? earnSourceId, ResourceFromType fromType)
    {
        // Rewards for an advertisement count as bought if the player has paid to skip advertisements.
        bool isBought = fromType == ResourceFromType.iap
            || (fromType == ResourceFromType.ads && GetRemainValue(ResourceType.remove_ads, 0) != 0);
        var tracker = Singleton.Of<FirebaseResourceTracker>();
        if (isBought) tracker.LogBuyResource(rewards, earnSource, earnSourceId);
        else if (fromType is ResourceFromType.normal or ResourceFromType.ads) tracker.LogEarnResource(rewards, earnSource, earnSourceId);
    }
}
