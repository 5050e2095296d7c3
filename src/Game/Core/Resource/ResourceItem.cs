namespace Resource;

/// <summary>One reward or cost. Items of the same type and id are equal, whatever their amounts.</summary>
public sealed class ResourceItem : IEquatable<ResourceItem>
{
    public ResourceItem()
    {
    }

    public ResourceItem(ResourceType resourceType, int resourceId, BigNumber resourceNumber, int resourceData = 0)
    {
        ResourceType = resourceType;
        ResourceId = resourceId;
        ResourceBigNumber = resourceNumber;
        ResourceData = resourceData;
    }

    public ResourceItem(ResourceType resourceType, int resourceId, int resourceNumber, int resourceData = 0)
        : this(resourceType, resourceId, BigNumber.Normal(resourceNumber), resourceData)
    {
    }

    [CloudField(ResourceTag.RESOURCE_TYPE_TAG)]
    public ResourceType ResourceType { get; set; }

    [CloudField(ResourceTag.RESOURCE_ID_TAG)]
    public int ResourceId { get; set; }

    [CloudField(ResourceTag.RESOURCE_VALUE_TAG)]
    public BigNumber ResourceBigNumber { get; set; }

    /// <summary>An extra stored number. No feature uses it.</summary>
    [CloudField(ResourceTag.RESOURCE_DATA_TAG)]
    public int ResourceData { get; set; }

    /// <summary>Amount as a whole number, exact up to 16,777,216.</summary>
    public int Count => ResourceBigNumber.GetValueInInteger();

    /// <summary>Whether the player chooses the reward from a group.</summary>
    public bool IsChoice => ResourceType == ResourceType.customize_reward;

    /// <summary>An amount of -1 means unlimited, and stays so.</summary>
    public void AddAmount(in BigNumber amount)
    {
        if (Count == -1) return;
        ResourceBigNumber = amount.GetValueInInteger() == -1 ? amount : ResourceBigNumber + amount;
    }

    public ResourceItem Clone() => new(ResourceType, ResourceId, ResourceBigNumber, ResourceData);

    /// <summary>Type and id as text, such as pet_12.</summary>
    public string GetKeyCheckSame() => $"{ResourceType}_{ResourceId}";

    public bool Equals(ResourceItem? other) => other is not null && ResourceType == other.ResourceType && ResourceId == other.ResourceId;

    public override bool Equals(object? other) => Equals(other as ResourceItem);

    public override int GetHashCode() => HashCode.Combine(ResourceType, ResourceId);
}
