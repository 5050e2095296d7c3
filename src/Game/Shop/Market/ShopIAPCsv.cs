using IAP;

namespace Shop;

public enum ShopResetType
{
    none, daily, weekly,
}

/// <summary>A pack as its table has it.</summary>
/// <param name="gameProductId">What the store calls it. It is also the key of its name, and with "_des" of the line with which the store offers it.</param>
/// <param name="packProfit">How many times its price it is worth; 0 says nothing about it.</param>
/// <param name="limitNumber">How often it can be bought in one period; -1 without end.</param>
/// <param name="gate">It is sold once that is open.</param>
public sealed record ShopIAPCsv(int id, string gameProductId, double price, float packProfit, int limitNumber, ShopResetType resetType,
    List<ResourceItem> rewards, PackType packType, IAPProductType productType, FeatureType gate, StallLook look)
{
    /// <summary>A film pays for it.</summary>
    public bool isFree => packType == PackType.ad;

    /// <summary>
    /// Anew each time, since what stands for the hero of the player's choice becomes that hero. Whoever has them all, and is given the pack,
    /// gets the rest of it.
    /// </summary>
    public List<ResourceItem> GetRewards() =>
        ResourceService.FromTable(rewards).FindAll(reward => reward is not { ResourceType: ResourceType.hero, ResourceId: HeroPack.Nobody });
}
