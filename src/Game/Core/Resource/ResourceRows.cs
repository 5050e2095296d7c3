namespace Resource;

/// <summary>A reward in a table, by a small whole number.</summary>
public readonly record struct ResourceItemCsv2(ResourceType ResourceType, int ResourceId, int ResourceValue)
{
    public ResourceItem ToResourceItem() => ResourceRegistry.Resolve(new ResourceItem(ResourceType, ResourceId, ResourceValue));

    public bool IsHero(int heroId) => ResourceType == ResourceType.hero && ResourceId == heroId;
}

/// <summary>A reward in a table, by the digits of a large amount.</summary>
public readonly record struct ResourceItemCsv(ResourceType ResourceType, int ResourceId, int ResourceData, Unit[] ResourceValue)
{
    public ResourceItem ToResourceItem() => new(ResourceType, ResourceId, new BigNumber(ResourceValue), ResourceData);
}

/// <summary>A reward in a table, by its quantity.</summary>
public readonly record struct RewardDataConfig(ResourceType ResourceType, int ResourceId, int RewardQuantity)
{
    public ResourceItem ToResource() => new(ResourceType, ResourceId, RewardQuantity);
}
