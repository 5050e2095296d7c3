/*
 * Draws the shop's offers at random, refills them within a daily limit, and sells them and one
 * hero for candy. The offers lie in Collection, which a new day or season empties, so GetShopItems
 * has to run before a purchase can find a slot. Refills and first visits both end in LayOutGoods,
 * which replaces the whole list, sold offers included.
 */
using Ads;
using Utils;
using static AngryGiant.EventAngryGiantConstant;

namespace AngryGiant;

/// <summary>The giant's shop, where the player pays with candy, and the pack that brings more keys, refills and candy.</summary>
public sealed partial class EventAngryGiantService
{
    /// <summary>Advertisements that refill the giant's shop.</summary>
    public DailyFilms RefreshFilms { get; }

    public int ShopHero => _data.Hero.Id;
    public Price ShopHeroPrice => new(MoneyType.candy, _data.Hero.Candy);

    public IReadOnlyList<PlayerEventAngryGiantShopItem> GetShopItems()
    {
        if (Collection.ShopDailyItems.Count == 0) LayOutGoods();
        return Collection.ShopDailyItems;
    }

    void LayOutGoods()
    {
        // Each slot draws from the full table, so a row can turn up more than once.
        var rows = Enumerable.Range(0, SHOP_DAILY_ITEM_NUMBER).Select(_ => Chance.Pick(_data.Shop, row => row.Rate));
        Collection.ShopDailyItems = [.. rows.Select((row, slot) =>
            new PlayerEventAngryGiantShopItem { ItemSlot = slot, ItemSelling = row.GetReward(), IsSold = false, CandyCost = row.Candy })];
        SavePlayerCollection();
    }

    public RefreshShopType GetRefreshShopType()
    {
        // The pack raises the free limit: with 1 free refill and 2 from the pack, counts 0 to 2
        // give Free, and 3 moves on to advertisements.
        int free = _data.RefreshFree + (IsPurchaseSpecialPack ? _data.Special.Refresh : 0);
        return Collection.ShopRefreshItemNumber < free ? RefreshShopType.Free
            : RefreshFilms.Left > 0 ? RefreshShopType.Ad : RefreshShopType.None;
    }

    /// <param name="show">Called when the shop has been refilled.</param>
    public ResultCode OnShopRefreshDailyItems(Action show)
    {
        if (!UtilityGame.CheckInternetConnection()) return LogicCode.NEED_CONNECT_INTERNET;
        switch (GetRefreshShopType())
        {
            case RefreshShopType.None:
                return LogicCode.EVENT_ANGRY_GIANT_MAX_TIME_REFRESH_SHOP;
            case RefreshShopType.Ad:
                RefreshFilms.Watch(Refresh);
                break;
            default:
                // Counted before Refresh, whose save then stores the count together with the new
                // goods.
                Collection.ShopRefreshItemNumber++;
                Refresh();
                break;
        }
        return LogicCode.SUCCESS;

        void Refresh()
        {
            LayOutGoods();
            show();
        }
    }

    public ResultCode OnShopDailyItemPurchase(int slot)
    {
        if (!UtilityGame.CheckInternetConnection()) return LogicCode.NEED_CONNECT_INTERNET;
        if (Collection.ShopDailyItems.Find(each => each.ItemSlot == slot) is not { } offer) return LogicCode.EVENT_ANGRY_GIANT_SHOP_ITEM_DAILY_NOT_HAVE;
        if (offer.IsSold) return LogicCode.EVENT_ANGRY_GIANT_SHOP_ITEM_DAILY_ALREADY_SOLD;
        var item = offer.ItemSelling;
        var paid = offer.Price.Pay(SpendSource.angry_giant_shop, $"{item.ResourceType}-{item.ResourceId}");
        if (!paid.IsSuccess) return paid;
        // Marked and saved before the item is granted, so an interruption between the two can't
        // leave a granted item on sale.
        offer.IsSold = true;
        SavePlayerCollection();
        ResourceService.Add(item, EarnSource.angry_giant_event_shop, null, ResourceFromType.normal);
        return paid;
    }

    public ResultCode OnBuyHero()
    {
        // The hero has no slot or sold mark; owning him is what blocks a second purchase.
        if (PlayerService.HeroService.IsHeroOwned(ShopHero)) return LogicCode.EVENT_ANGRY_GIANT_SHOP_ITEM_DAILY_ALREADY_SOLD;
        var paid = ShopHeroPrice.Pay(SpendSource.angry_giant_shop, $"{ShopHero}");
        if (paid.IsSuccess) ResourceService.Add(new ResourceItem(ResourceType.hero, ShopHero, 1), EarnSource.angry_giant_event_shop, null, ResourceFromType.normal);
        return paid;
    }

    public void OnPurchaseSpecialPack()
    {
        // Free refills and fight candy grow at once, but the higher key count is first used by the
        // next OnNewDay.
        Collection.IsPurchaseSpecialPack = true;
        SavePlayerCollection();
    }
}
