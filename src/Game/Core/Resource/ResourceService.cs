namespace Resource;

/// <summary>
/// The one door through which rewards reach the player. Chests are opened on the way, and random items drawn: what was paid, and is to be
/// shown, is the answer. The owners of the kinds enter themselves in <see cref="ResourceRegistry"/>.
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

    /// <summary>Grants the merged contents and reports them once.</summary>
    /// <returns>What the player has got.</returns>
    public static List<ResourceItem> AddAll(
        IEnumerable<ResourceItem> rewards, EarnSource earnSource, string? earnSourceId, ResourceFromType fromType)
    {
        var paid = Give(rewards);
        Track(paid, earnSource, earnSourceId, fromType);
        return paid;
    }

    /// <summary>One new item a thing, in the order of first appearance.</summary>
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

    /// <summary>
    /// New items for those that stand in a table. What stands for something that depends on the player, such as the hero chosen in the
    /// shop, becomes that.
    /// </summary>
    public static List<ResourceItem> FromTable(IEnumerable<ResourceItem> rows) => [.. rows.Select(row => ResourceRegistry.Resolve(row.Clone()))];

    /// <summary>The same with what the player has chosen in the place of the choices. One that is open, or chosen out of an older table, stays.</summary>
    /// <param name="chosen">The identity of what he wants there.</param>
    public static List<ResourceItem> FromTable(IEnumerable<ResourceItem> rows, Func<int, string?> chosen) =>
    [
        .. FromTable(rows).Select((reward, place) => reward.IsChoice && chosen(place) is { } wanted
            ? GetCustomizeRewards(reward.ResourceId).Find(one => one.GetKeyCheckSame() == wanted) ?? reward : reward),
    ];

    /// <summary>
    /// What an offer of a table is today. Where only a rarity is named, chance picks the thing before it is shown.
    /// </summary>
    public static ResourceItem OfferFromTable(List<ResourceItem> row)
    {
        var item = FromTable(row)[0];
        return item.ResourceType == ResourceType.item_random ? VerifyOneRandomItem(item, item.Count)! : item;
    }

    /// <summary>The rewards of a group out of which the player chooses one; none for an unknown group.</summary>
    public static List<ResourceItem> GetCustomizeRewards(int groupId) =>
        FromTable(Singleton.Of<LoadResourceService>().LoadCsv<ResourceConfigData>().CustomizeGroups.GetValueOrDefault(groupId) ?? []);

    /// <summary>
    /// The list with all chests and random items replaced by what the player gets from them. Only for what is to be seen before it is paid.
    /// </summary>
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

    /// <summary>The one thing that a random item becomes, in the given quantity.</summary>
    public static ResourceItem? VerifyOneRandomItem(ResourceItem item, int quantity) =>
        Singleton.Of<ItemRandomService>().RandomOneItem((RarityEnum)item.ResourceId, quantity);

    /// <summary>Somebody gives it out, and it has a picture, as all things have.</summary>
    public static bool IsThere(ResourceItem item) => item.ResourceType == ResourceType.item_random
        ? item.ResourceId is >= (int)RarityEnum.common and <= (int)RarityEnum.exotic
        : (ResourceRegistry.GrantOf(item) != null || ResourceRegistry.ContentsOf(item.ResourceType) != null)
            && ResourceRegistry.IsKnown(item) && HasPicture(item);

    public static bool HasPicture(ResourceItem item) => LoadSpriteService.LoadIcon(item.ResourceType, item.ResourceId) is { } icon && Art.Has(icon.Name);

    public static bool IsGem(ResourceItem resourceItem) =>
        resourceItem is { ResourceType: ResourceType.money, ResourceId: (int)MoneyType.gem };

    /// <summary>What the player has left: an amount of money, a count, or the seconds of a perk (-1 without end).</summary>
    public static double GetRemainValue(ResourceType resourceType, int resourceId) => ResourceRegistry.RemainOf(resourceType, resourceId);

    static List<ResourceItem> Give(IEnumerable<ResourceItem> rewards)
    {
        var paid = CombineResources(GetRewardConverted(rewards));
        foreach (var item in paid)
        {
            if (ResourceRegistry.GrantOf(item) is { } grant) grant(item);
            else LogHelper.LogError("REWARD", $"{item.GetKeyCheckSame()} x {item.ResourceBigNumber} has no owner and was not granted.");
        }
        return paid;
    }

    static void Track(List<ResourceItem> rewards, EarnSource earnSource, string? earnSourceId, ResourceFromType fromType)
    {
        // An ad that the player need not watch any more counts as paid for.
        bool isBought = fromType == ResourceFromType.iap
            || (fromType == ResourceFromType.ads && GetRemainValue(ResourceType.remove_ads, 0) != 0);
        var tracker = Singleton.Of<FirebaseResourceTracker>();
        if (isBought) tracker.LogBuyResource(rewards, earnSource, earnSourceId);
        else if (fromType is ResourceFromType.normal or ResourceFromType.ads) tracker.LogEarnResource(rewards, earnSource, earnSourceId);
    }
}
