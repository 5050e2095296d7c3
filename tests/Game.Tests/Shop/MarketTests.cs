/*
 * Buys market packs and checks which of them are offered, sold out or back again as days and
 * playing time pass. Buy calls the delivery function registered for the pack's product type, so no
 * store question or payment takes part. ComeBack moves the clock by reopening the game and opens
 * the gates again, because a reopened game starts with them closed. Pack searches the market anew
 * on each call, so a check after a reopening reads the reloaded service and not a pack from before
 * it.
 */
using IAP;
using Shop;

namespace Shops;

/// <summary>The market's packs, and what they bring.</summary>
public sealed class MarketTests : GameTest
{
    public MarketTests() => Gates.OpenAll();

    static ShopService Market => PlayerService.ShopService;
    static ShopPack Pack(string product) => Market.Packs.First(pack => pack.Row.gameProductId == product);

    /// <summary>
    /// Goes straight to the delivery without asking CanPurchase, so it also delivers a pack that is
    /// sold out or off the market. The product must be in the market and its type must have a
    /// delivery registered.
    /// </summary>
    static List<ResourceItem> Buy(string product) => StoreProducts.DeliveryOf(Pack(product).Row.productType)!(product);

    /// <summary>
    /// Ends only when CanPurchase turns false, so it needs a pack with a limit. Comparing the count
    /// with limitNumber shows that the limit stopped the sale and not some other condition.
    /// </summary>
    static void BuyAll(string product)
    {
        while (Pack(product).CanPurchase) Buy(product);
        Assert.Equal(Pack(product).Row.limitNumber, Pack(product).NumberBought);
    }

    /// <summary>
    /// Fractions and negative numbers are allowed: 0.4 is a few hours later, -30 sets the clock
    /// back a month, and 0 is a plain restart that shows what was saved.
    /// </summary>
    void ComeBack(double days)
    {
        Game.Reopen(TimeSpan.FromDays(days));
        Gates.OpenAll();
    }

    /// <summary>
    /// Each pair of rows encloses a reset. The daily pack is still sold out after 0.4 days and back
    /// after 0.6, so midnight lies between 9.6 and 14.4 hours after the start. The weekly pack
    /// returns between the sixth and the seventh day. The bundle lw_bundle_2 stays sold out even
    /// after 400 days.
    /// </summary>
    [Theory]
    [InlineData("lw_limited_2", 0.4, false)]
    [InlineData("lw_limited_2", 0.6, true)]
    [InlineData("lw_limited_3", 6, false)]
    [InlineData("lw_limited_3", 7, true)]
    [InlineData("lw_limited_3", 40, true)]
    [InlineData("lw_bundle_2", 400, false)]
    [InlineData("lw_bundle_40", 6, false)]
    [InlineData("lw_bundle_40", 365, true)]
    public void A_sold_out_pack_comes_back_with_the_next_day_week_or_season(string product, double days, bool isBack)
    {
        BuyAll(product);
        ComeBack(days);
        // A sold out pack stays visible in the market; only CanPurchase tells whether it has come
        // back.
        Assert.True(Pack(product).IsOnOffer);
        Assert.Equal(isBack, Pack(product).CanPurchase);
        Assert.InRange(Market.GetRemainTimeToWeeklyRefresh(), TimeSpan.Zero, TimeSpan.FromDays(7));
    }

    [Theory]
    [InlineData("lw_limited_2", 1)]
    [InlineData("lw_limited_3", 7)]
    public void A_clock_that_was_ahead_gives_nothing_twice_and_locks_nothing(string product, int days)
    {
        // The packs are bought 30 days ahead, so after the way back their purchase lies in the
        // future. That must not refill them at once.
        ComeBack(30);
        BuyAll(product);
        ComeBack(-30);
        Assert.False(Pack(product).CanPurchase);
        // One ordinary period from the true date is enough, a day or a week. The player does not
        // have to wait until the clock has caught up with the 30 days.
        ComeBack(days);
        Assert.True(Pack(product).CanPurchase);
    }

    [Theory]
    [InlineData(8)]
    [InlineData(9)]
    [InlineData(10)]
    public void A_lasting_improvement_is_sold_once_with_the_other_rewards_of_its_pack(int id)
    {
        string product = $"lw_special_{id}";
        var gift = Pack(product).Row.GetRewards()[0];
        // The player may own some of this resource already, so the delivery is measured as a
        // difference.
        double before = ResourceService.GetRemainValue(gift.ResourceType, gift.ResourceId);
        Assert.True(Pack(product).CanPurchase);
        Buy(product);
        // The range demands at least the gift's count and tolerates up to two more.
        Assert.InRange(ResourceService.GetRemainValue(gift.ResourceType, gift.ResourceId) - before, gift.Count, gift.Count + 2);
        // The service that owns the improvement and the market must agree: the pack is off the
        // market exactly when the improvement counts as bought. The check after 40 days then shows
        // that no reset brings it back.
        Assert.Equal(id switch
        {
            8 => PlayerService.MinerService.IsPurchasesSpecialPack,
            9 => PlayerService.WorldLandService.IsBuffPackBought(),
            _ => PlayerService.ZodiacService.IsPackBuffBought
        }, !Pack(product).IsOnOffer);
        ComeBack(40);
        Assert.False(Pack(product).IsOnOffer);
    }

    [Fact]
    public void A_pack_brings_the_chosen_hero_and_the_next_purchase_another_one()
    {
        // Hero 108 is selected until the player chooses. The restart after choosing 110 proves
        // that the choice is saved. The first purchase takes 110 and leaves 108 in the pool, the
        // second takes 108, and with an empty pool the pack leaves the market.
        Assert.Equal(108, Market.HeroPack.Selected);
        Market.HeroPack.Select(110);
        ComeBack(0);
        Assert.Contains(Buy("lw_bundle_1"), reward => reward is { ResourceType: ResourceType.hero, ResourceId: 110 });
        Assert.Equal([108], Market.HeroPack.Pool);
        Buy("lw_bundle_1");
        Assert.True(PlayerService.HeroService.IsHeroOwned(108));
        Assert.False(Pack("lw_bundle_1").IsOnOffer);
        // A gift code may still grant the pack.
        Assert.DoesNotContain(Buy("lw_bundle_1"), reward => reward.ResourceType == ResourceType.hero);
    }

    [Fact]
    public void A_surprise_offer_appears_after_two_hours_of_play_and_stays_for_one()
    {
        Assert.False(Pack("lw_bundle_27").IsOnOffer);
        // The offer starts at 7200 seconds of play and lasts 3600. With 600 of them used, 3000
        // seconds or 50 minutes remain.
        PlayerService.PlayerAuthService.SetPlayerOnlineTime(7200 + 600);
        Assert.Equal(50, Pack("lw_bundle_27").TimeLeft!.Value.TotalMinutes, 0);
        // Only playing time uses up the hour of the offer.
        ComeBack(2);
        Assert.Equal(50, Pack("lw_bundle_27").TimeLeft!.Value.TotalMinutes, 0);
        // These 3000 seconds are just what was left, so the offer ends here. After another 1200
        // seconds of play the next surprise, lw_bundle_28, is for sale.
        PlayerService.PlayerAuthService.SetPlayerOnlineTime(3000);
        Assert.False(Pack("lw_bundle_27").IsOnOffer);
        PlayerService.PlayerAuthService.SetPlayerOnlineTime(1200);
        Assert.True(Pack("lw_bundle_28").CanPurchase);
    }

    [Fact]
    public void A_pack_is_not_sold_before_the_player_can_use_it()
    {
        // Buying lw_special_2 takes lw_special_3 off the market too.
        Buy("lw_special_2");
        Assert.False(Pack("lw_special_2").IsOnOffer || Pack("lw_special_3").IsOnOffer);
        // Reopens without ComeBack on purpose: the gates stay closed, so the pack's feature is
        // locked. The pack is then hidden, and asking for it by name is refused with a code as
        // well.
        Game.Reopen();
        Assert.False(Pack("lw_limited_7").IsOnOffer);
        Assert.Equal(LogicCode.SHOP_NOT_HAVE_PACK_DATA, Market.Limited.CanPurchase("lw_limited_7").LogicCode);
    }

    /// <summary>Bundles are offered only if there are no limited or special packs.</summary>
    [Theory]
    [InlineData(MoneyType.dungeon_gem_key, "lw_limited_2 lw_limited_3")]
    [InlineData(MoneyType.mini_game_torch, "lw_limited_4")]
    [InlineData(MoneyType.ore, "lw_limited_7")]
    [InlineData(MoneyType.zodiac_ticket, "lw_limited_6 lw_limited_8 lw_special_10")]
    [InlineData(MoneyType.crystal, "lw_limited_9 lw_special_8")]
    [InlineData(MoneyType.candy, "lw_limited_10 lw_special_11")]
    [InlineData(MoneyType.elder_stone, "lw_limited_11")]
    [InlineData(MoneyType.exp_shard, "lw_bundle_2")]
    [InlineData(MoneyType.soul, "lw_special_9")]
    [InlineData(MoneyType.gold, "")]
    public void A_missing_currency_shows_the_packs_that_bring_it(MoneyType money, string offers) =>
        Assert.Equal(offers, string.Join(' ', Market.FindOffers(money).Select(pack => pack.Row.gameProductId)));
}
