/*
 * Tracks the first purchase with three saved flags: gifts introduced, purchase made, gifts
 * claimed. SetFirstPurchase makes the gifts claimable and ClaimFirstPurchase grants them; either
 * of these states also makes the introduction unnecessary.
 */
namespace Shop;

/// <summary>The player's first purchase of any product brings additional gifts, once.</summary>
public sealed partial class ShopService
{
    public List<ResourceItem> FirstPurchaseRewards { get; } = Singleton.Of<LoadResourceService>().LoadCsv<ShopDataConfig>().firstPurchaseRewards;
    public bool IsFirstPurchase => Collection.IsFirstPurchase;

    /// <summary>
    /// An empty gift table counts as claimed, so nothing is offered and no claim can start.
    /// </summary>
    public bool IsClaimedFirstPurchase => Collection.IsClaimedFirstPurchase || FirstPurchaseRewards.Count == 0;
    public bool CanClaimFirstPurchase => IsFirstPurchase && !IsClaimedFirstPurchase;

    /// <summary>Whether the player has seen the gifts, or no longer needs to see them.</summary>
    public bool IsFirstShowFirstPurchase => IsFirstPurchase || IsClaimedFirstPurchase || Collection.IsFirstShowFirstPurchase;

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

    public List<ResourceItem> ClaimFirstPurchase()
    {
        if (!CanClaimFirstPurchase) return [];
        // Marked and saved before the grant, so a second call, even from a listener during the
        // grant, returns an empty list.
        Collection.IsClaimedFirstPurchase = true;
        SavePlayerCollection();
        var paid = ResourceService.AddAll(ResourceService.FromTable(FirstPurchaseRewards), EarnSource.first_purchase, null, ResourceFromType.iap);
        this.Pub(MessageId.on_claim_first_purchase);
        return paid;
    }
}
