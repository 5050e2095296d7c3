using IAP;

namespace Shop;

public enum ShopResetType
{
    none, daily, weekly,
}

/// <summary>Static data of a pack.</summary>
/// <param name="gameProductId">Id of the pack in the store. It is also the key of the pack's name, and with "_des" that of its description.</param>
/// <param name="packProfit">Value of the pack as a multiple of its price. It is not shown if it is 0.</param>
/// <param name="limitNumber">Number of times that the pack can be bought in one period; -1 for no limit.</param>
/// <param name="gate">Feature that has to be unlocked before the pack is sold.</param>
public sealed record ShopIAPCsv(int id, string gameProductId, double price, float packProfit, int limitNumber, ShopResetType resetType,
    List<ResourceItem> rewards, PackType packType, IAPProductType productType, FeatureType gate, StallLook look)
{
    /// <summary>Whether an advertisement pays for the pack.</summary>
    public bool isFree => packType == PackType.ad;

    /// <summary>
    /// Returns the rewards of the pack. The hero pack brings the hero that the player has chosen. A player who has all heroes gets only the other
    /// rewards.
    /// </summary>
    public List<ResourceItem> GetRewards() =>
        ResourceService.FromTable(rewards).FindAll(reward => reward is not { ResourceType: ResourceType.hero, ResourceId: HeroPack.Nobody });
}
