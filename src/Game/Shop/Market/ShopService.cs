namespace Shop;

public static class ShopConstant
{
    /// <summary>A limit that is none.</summary>
    public const int UNLIMIT_NUMBER = -1;
}

/// <summary>The market: what it has today, and what the player has bought of it.</summary>
public sealed partial class ShopService : DailyServiceBase<PlayerShopCollection>
{
    public ShopService()
    {
        ShopData = Singleton.Of<LoadResourceService>().LoadCsv<ShopDataConfig>();
        Bundles = new(ShopData.bundlePacks, () => Collection.BundlePacks, SavePlayerCollection, MessageId.shop_bundle_purchase_success);
        Limited = new(ShopData.limitedPacks, () => Collection.LimitedPacks, SavePlayerCollection, MessageId.shop_limited_purchase_success);
        Special = new(ShopData.specialPacks, () => Collection.SpecialPacks, SavePlayerCollection, MessageId.shop_special_purchase_success);
        Gems = new(ShopData.gemPacks, () => Collection.GemPacks, SavePlayerCollection, MessageId.shop_gem_purchase_success);
        CreateOrLoadPlayerCollection();
    }

    public ShopDataConfig ShopData { get; }
    public ShopSection Bundles { get; }
    public ShopSection Limited { get; }
    public ShopSection Special { get; }
    public ShopSection Gems { get; }

    IEnumerable<ShopPack> Packs => [.. Bundles.Packs, .. Limited.Packs, .. Special.Packs, .. Gems.Packs];

    protected override void OnNewDay()
    {
        foreach (var pack in Packs) pack.Refresh();
    }
}
