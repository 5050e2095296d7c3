using Shop;

namespace PlayerData;

/// <summary>Enters the tab whose pages are the stalls, for the wing's Wiring.cs.</summary>
static class MarketWiring
{
    public static void Enter()
    {
        PlayerService.UnlockFeatureService.AddFeatures(FeatureType.shop);
        Templates.Add<SheetShop>(nameof(SheetType.sheet_shop));
        MainMenuEntries.AddTab(new MenuTab(SheetType.sheet_shop, 6, FeatureType.shop, NotificationType.shop));
    }
}
