namespace Shop;

/// <summary>A pack in the player's market.</summary>
public sealed class ShopPack(ShopSection section, ShopIAPCsv row)
{
    public ShopSection Section => section;
    public ShopIAPCsv Row => row;

    /// <summary>Number of purchases this day, week or season, or ever if the pack has no such period.</summary>
    public int NumberBought => Record is { } bought && bought.PackCreateTime >= PeriodStart ? bought.NumberBought : 0;
    public bool IsSoldOut => row.limitNumber != ShopConstant.UNLIMIT_NUMBER && NumberBought >= row.limitNumber;
    public bool CanPurchase => IsOnOffer && !IsSoldOut;

    /// <summary>Time left on sale; a surprise pack's time passes only while the game runs. Null if the pack is always on sale.</summary>
    public TimeSpan? TimeLeft => section.Shop.Surprises.LeftOf(row.packType) ?? SaleWindow.Of(row)?.TimeLeft;

    /// <summary>Days for which the player still has the pack's perk; 0 if the perk has run out, or has no end.</summary>
    public int DaysLeft => (int)Math.Ceiling(Math.Max(0, row.packType switch
    {
        PackType.membership => ResourceService.GetRemainValue(ResourceType.membership, 0),
        PackType.remove_ad => ResourceService.GetRemainValue(ResourceType.remove_ads, 0),
        _ => 0,
    }) / TimeConstant.SECONDS_OF_ONE_DAY);

    /// <summary>Whether the pack has a stall now, even if it is sold out.</summary>
    public bool IsOnOffer => (row.isFree || PlayerService.IAPService.IsSold(row.gameProductId)) && IsOpen
        && !(TimeLeft <= TimeSpan.Zero) && !IsAlreadyOwned;

    PlayerShop? Record => section.Records.GetValueOrDefault(row.id);

    bool IsOpen => row.gate == FeatureType.none
        || PlayerService.UnlockFeatureService.Has(row.gate) && PlayerService.UnlockFeatureService.IsUnlocked(row.gate);

    bool IsAlreadyOwned => row.packType switch
    {
        PackType.hero => !section.Shop.HeroPack.CanShow,
        PackType.remove_ad or PackType.auto_booster => row.rewards.Exists(reward =>
            ResourceService.GetRemainValue(reward.ResourceType, reward.ResourceId) == ShopConstant.WITHOUT_END),
        _ => LastingPacks.IsOwned(row.productType),
    };

    DateTime PeriodStart => row.resetType switch
    {
        ShopResetType.daily => TimeService.TodayMidnight,
        ShopResetType.weekly => section.Shop.WeekStart,
        _ => SaleWindow.Of(row)?.Start ?? default,
    };

    internal void CountPurchase() =>
        section.Records[row.id] = new PlayerShop { PackId = row.id, NumberBought = NumberBought + 1, PackCreateTime = TimeService.CurrentTime };
}
