/*
 * Connects the market to the rest of the game: its table, saved purchases, store products, sheets,
 * menu entries, pop-ups and the ways that lead to it. Register hands over functions that fetch
 * ShopService only when they run, because the service's constructor needs the table and the
 * collection that are registered here. Code added to Register should keep to this and not touch
 * Shop directly.
 */
using IAP;
using Shop;

namespace PlayerData;

public static partial class PlayerService
{
    public static ShopService ShopService => Singleton.Of<ShopService>();
}

/// <summary>Registers the market. Called from the wing's Wiring.cs.</summary>
static class MarketWiring
{
    static ShopService Shop => PlayerService.ShopService;

    public static void Register()
    {
        // Only a check: if stalls.json has a fault, the game does not start.
        StallLook.ReadAll();
        Tables.Add(() => ShopDataConfig.Compute(Curves.Read<ShopDataConfig.Numbers>("shop")));
        PlayerSaveLoadService.AddCollection<PlayerShopCollection>(PlayerCollectionName.PLAYER_SHOP, "shop");
        PlayerService.AddToStart(StartOrder.shop, () => Shop);
        // Swaps the placeholder for the chosen hero and keeps the amount. With no hero left,
        // Selected is -1, and ShopIAPCsv.GetRewards drops the item.
        ResourceRegistry.StandIn(ResourceType.select_hero_in_shop,
            item => new ResourceItem(ResourceType.hero, Shop.HeroPack.Selected, item.ResourceBigNumber));

        StoreProducts.Add(() => Singleton.Of<LoadResourceService>().LoadCsv<ShopDataConfig>().Products);
        // These four types go straight to their sections. Packs with a type of their own are
        // delivered through LastingPacks.Add, which also ends in Special.
        StoreProducts.Deliver(IAPProductType.shop_bundle, id => Shop.Bundles.OnPurchase(id));
        StoreProducts.Deliver(IAPProductType.shop_limited, id => Shop.Limited.OnPurchase(id));
        StoreProducts.Deliver(IAPProductType.shop_special, id => Shop.Special.OnPurchase(id));
        StoreProducts.Deliver(IAPProductType.shop_gems, id => Shop.Gems.OnPurchase(id));

        PlayerService.UnlockFeatureService.AddFeatures(FeatureType.shop, FeatureType.event_bundles);
        // The badge goes out once the free pack reaches its limit, because FreePack looks only for
        // packs that can still be bought.
        PlayerService.NotificationService.Add(NotificationType.shop_limited, FeatureType.shop,
            () => Shop.FreePack == null ? ShowNotificationType.none : ShowNotificationType.ad);
        Templates.Add<SheetShop>(nameof(SheetType.sheet_shop));
        Templates.Add<SheetShopBundle>(nameof(SheetType.sheet_shop_bundles));
        Templates.Add<SheetShopLimited>(nameof(SheetType.sheet_shop_limited));
        Templates.Add<SheetShopSpecial>(nameof(SheetType.sheet_shop_special));
        MainMenuEntries.AddTab(new MenuTab(SheetType.sheet_shop, 6, FeatureType.shop, NotificationType.shop));
        MainMenuEntries.AddPage(SheetType.sheet_shop, 2, SheetType.sheet_shop_bundles, "shop_bundles");
        MainMenuEntries.AddPage(SheetType.sheet_shop, 3, SheetType.sheet_shop_limited, "shop_limited", NotificationType.shop_limited);
        MainMenuEntries.AddPage(SheetType.sheet_shop, 4, SheetType.sheet_shop_special, "shop_special");
        RegisterWays();
        // Gives null, not an empty shelf, when no pack brings the currency. The offers are fixed
        // at the search; the shelf is built only when the returned function runs.
        FeatureLinks.FindOffer = money => Shop.FindOffers(money) is { Count: > 0 } offers ? () => new OfferShelf(offers) : null;

        // The function picks the first two bundles on offer, in table order, each time it runs;
        // there may be fewer.
        foreach (string key in ActivityBundleSuggest.Keys) Templates.Add<ActivityBundleSuggest>(key, () => [Shop.Bundles.Packs.Where(pack => pack.IsOnOffer).Take(2).ToArray()]);
        MainMenuEntries.AddPopUp(EntryPopUp.surprise_gift, new PopUp(ActivityBundleSuggest.ShowSurprise)
        { View = nameof(ActivityType.activity_surprise_gift_suggest), OpensAgainAfter = MessageId.active_surprise_pack, IsOffer = () => true });
        MainMenuEntries.AddPopUp(EntryPopUp.bundles, new PopUp(ActivityBundleSuggest.ShowSeason)
        { Feature = FeatureType.event_bundles, IsOffer = () => true });
        MainMenuEntries.AddSideButton(SideButton.surprise_gift, () => new UISurpriseGiftBtn());

        Templates.Add<CheatShop>(nameof(CheatShop));
        PatientPlayer.AddHabit(FeatureType.shop, () =>
        {
            // The automatic player closes all offers, and takes only the free pack.
            Scene.Find<OfferActivity>()?.Close();
            // The empty callback loses nothing: WatchFor grants the rewards through OnPurchase and
            // uses the callback only to show them.
            if (PlayerService.AdsService.CanActiveRemoveAd() && Shop.FreePack is { } free) ShopService.WatchFor(free, _ => { });
        });
    }

    static void RegisterWays()
    {
        PlayerService.DirectionService.Add(DirectionType.shop_bundle, new Way().Past(FeatureType.shop).ToShop(SheetType.sheet_shop_bundles));
        PlayerService.DirectionService.Add(DirectionType.shop_special, new Way().Past(FeatureType.shop).ToShop(SheetType.sheet_shop_special));
        // The hero is selected before the way leads to the bundle page, so the pack there already
        // brings the hero the player came for.
        MeetingPlaces.Add(HeroUnlockConditionType.shop_bundle, new MeetingPlace
        {
            Way = new Way().Then(hero => Shop.HeroPack.Select(hero)).To(DirectionType.shop_bundle, HeroPack.Id),
            Gate = FeatureType.shop,
            HasHero = hero => Shop.HeroPack.CanCome(hero),
        });
    }
}
