namespace Shop;

/// <summary>Whoever buys anything for the first time gets something on top, once.</summary>
public sealed partial class ShopService
{
    public List<ResourceItem> FirstPurchaseRewards { get; } = Singleton.Of<LoadResourceService>().LoadCsv<ShopDataConfig>().firstPurchaseRewards;
    public bool IsFirstPurchase => Collection.IsFirstPurchase;
    public bool IsClaimedFirstPurchase => Collection.IsClaimedFirstPurchase;
    public bool CanClaimFirstPurchase => IsFirstPurchase && !IsClaimedFirstPurchase;

    /// <summary>What it brings has been shown, or is known.</summary>
    public bool IsFirstShowFirstPurchase => IsFirstPurchase || Collection.IsFirstShowFirstPurchase;

    public void SetShowFirstPurchase()
    {
        Collection.IsFirstShowFirstPurchase = true;
        SavePlayerCollection();
    }

    public void SetFirstPurchase()
    {
        if (IsFirstPurchase) return;
        Collection.IsFirstPurchase = true;
        SavePlayerCollection();
    }

    /// <returns>What the player has got; nothing if it is not due.</returns>
    public List<ResourceItem> ClaimFirstPurchase()
    {
        if (!CanClaimFirstPurchase) return [];
        Collection.IsClaimedFirstPurchase = true;
        SavePlayerCollection();
        var paid = ResourceService.AddAll(ResourceService.FromTable(FirstPurchaseRewards), EarnSource.first_purchase, null, ResourceFromType.iap);
        this.Pub(MessageId.on_claim_first_purchase);
        return paid;
    }
}
