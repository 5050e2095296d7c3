using IAP;
using Shop;

namespace PlayerData;

public static partial class PlayerService
{
    public static ShopService ShopService => Singleton.Of<ShopService>();
}

/// <summary>Enters the tab whose pages are the stalls, and what is sold there, for the wing's Wiring.cs.</summary>
static class MarketWiring
{
    static ShopService Shop => PlayerService.ShopService;

    public static void Enter()
    {
        Tables.Add(() => ShopDataConfig.Compute(Curves.Read<ShopDataConfig.Numbers>("shop")));
        PlayerSaveLoadService.AddCollection<PlayerShopCollection>(PlayerCollectionName.PLAYER_SHOP, "shop");
        PlayerService.AddToStart(StartOrder.shop, () => Shop);

        StoreProducts.Add(() => Singleton.Of<LoadResourceService>().LoadCsv<ShopDataConfig>().Products);
        StoreProducts.Deliver(IAPProductType.shop_bundle, id => Shop.Bundles.OnPurchase(id));
        StoreProducts.Deliver(IAPProductType.shop_limited, id => Shop.Limited.OnPurchase(id));
        StoreProducts.Deliver(IAPProductType.shop_special, id => Shop.Special.OnPurchase(id));
        StoreProducts.Deliver(IAPProductType.shop_gems, id => Shop.Gems.OnPurchase(id));

        PlayerService.UnlockFeatureService.AddFeatures(FeatureType.shop);
        Templates.Add<SheetShop>(nameof(SheetType.sheet_shop));
        Templates.Add<SheetShopBundle>(nameof(SheetType.sheet_shop_bundles));
        MainMenuEntries.AddTab(new MenuTab(SheetType.sheet_shop, 6, FeatureType.shop, NotificationType.shop));
        MainMenuEntries.AddPage(SheetType.sheet_shop, 2, SheetType.sheet_shop_bundles, "shop_bundles");
    }
}
