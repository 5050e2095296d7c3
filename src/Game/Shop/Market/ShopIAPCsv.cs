using IAP;

namespace Shop;

public enum ShopResetType
{
    none, daily, weekly,
}

/// <summary>Static data of a pack.</summary>
/// <param name="gameProductId">Id of the pack in the store, and key of its name. With "_des", it is the key of the description.</param>
/// <param name="packProfit">Value of the pack as a multiple of its price. Not shown if it is 0.</param>
/// <param name="limitNumber">Number of purchases allowed in one period, or -1 for no limit.</param>
/// <param name="gate">Feature that has to be unlocked before the pack is sold.</param>
public sealed record ShopIAPCsv(int id, string gameProductId, double price, float packProfit, int limitNumber, ShopResetType resetType,
    List<ResourceItem> rewards, PackType packType, IAPProductType productType, FeatureType gate, StallLook look)
{
    /// <summary>Whether an advertisement pays for the pack.</summary>
    public bool isFree => packType == PackType.ad;

    /// <summary>The hero pack brings the hero that the player has chosen. A player who has all heroes gets only the other rewards.</summary>
    public List<ResourceItem> GetRewards() =>
        ResourceService.FromTable(rewards).FindAll(reward => reward is not { ResourceType: ResourceType.hero, ResourceId: HeroPack.Nobody });
}
