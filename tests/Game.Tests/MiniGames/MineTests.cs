/*
 * Checks the rules of the mine directly on its service, without a page: daily carts and plays, the
 * merchant in a run, the mine's level, the recruiting of heroes and the market. The tests set the
 * wallet, call the service and compare the returned result with what the wallet and the service
 * then hold. Time passes through Game.Reopen, which closes the game and starts it again after the
 * given span, so most checks of waiting also cover saving and loading. The services are static, so
 * calls within a test build on each other and their order matters.
 */
using Accounts;
using Miner;

namespace MiniGames;

[Collection("Game")]
public sealed class MineTests : GameTest
{
    /// <summary>
    /// The tests pay 150 crystals and wait four hours for a lamp of Ember, and give 250 crystals
    /// and six hours for one of Thistle. Without the charter, Ember needs 12 lamps.
    /// </summary>
    const int Ember = 107, Thistle = 113;

    static MinerService Mine => PlayerService.MinerService;
    static MoneyService Wallet => PlayerService.MoneyService;

    /// <summary>
    /// The setter replaces the balance instead of adding to it, so a test knows the exact sum
    /// before a purchase.
    /// </summary>
    static int Crystals
    {
        get => Wallet.GetMoney(MoneyType.crystal).GetValueInInteger();
        set => Wallet.SetMoney(MoneyType.crystal, BigNumber.Normal(value));
    }

    /// <summary>
    /// "is var" matches whatever is returned, so it only gives the record a name for use in the
    /// tuple; the default branch is never taken.
    /// </summary>
    static (MinerHeroRecruitState, int) Progress(int hero) =>
        Mine.GetPlayerHeroRecruit(hero) is var recruit ? (recruit.HeroRecruitState, recruit.HeroRecruitNumber) : default;

    /// <summary>Brings up all carts of a day, and returns "Free" or "Ad" for each.</summary>
    static string BringUpAll()
    {
        FeatureLinks.ShowAd = (_, _) => Task.FromResult(true);
        var kinds = new List<PlayMineType>();
        // The condition fetches the kind of the next cart, and the kind is noted only after the
        // body has claimed it. The limit of ten ends the loop if the service never answers None.
        for (PlayMineType next; (next = Mine.GetPlayMineType()) != PlayMineType.None && kinds.Count < 10; kinds.Add(next))
        {
            int left = Mine.GetCartsLeft();
            Mine.ClaimIdleReward(() => { });
            // An advertisement is answered through a task, so the loop has to tick before the cart
            // counts as claimed.
            Loop.Tick(0.1);
            // Each claim must use up a cart: either the kind changes, as from Free to Ad, or one
            // cart fewer of the same kind is left.
            Assert.True(Mine.GetPlayMineType() != next || Mine.GetCartsLeft() == left - 1);
        }
        return string.Join(' ', kinds);
    }

    [Fact]
    public void Some_carts_a_day_are_free_and_some_cost_an_advertisement()
    {
        // Tuple parts are evaluated from left to right, so the carts are brought up before the
        // crystals are counted. Level 1 pays 4 * 60 = 240.
        Assert.Equal(("Free Free Ad Ad", 240), (BringUpAll(), Crystals));
        Game.Reopen(TimeSpan.FromDays(1));
        // The mine has reached the next level.
        Assert.Equal(("Free Free Ad Ad", 240 + 4 * 64), (BringUpAll(), Crystals));
        // The charter adds a free cart on a day whose carts are used up, and raises its yield by
        // half: 64 * 1.5 = 96, on top of 240 + 256 = 496.
        Mine.OnPurchaseSpecialPack();
        Assert.Equal(("Free", 496 + 96), (BringUpAll(), Crystals));
    }

    [Fact]
    public void Each_play_pays_once_whether_an_area_is_dug_out_or_swept()
    {
        Mine.CheatUnlockArea(1, 10);
        Mine.OnEnterArea(1, 10);
        // The win pays its 70 crystals at once, as the flag says, and uses up one of the two free
        // plays.
        Assert.Equal(((70, true), 70, 1), (Mine.WinLevel(), Crystals, Mine.GetCartsLeft()));
        Assert.Equal(70, Mine.Sweep(1));
        Assert.Equal((140, PlayMineType.Ad), (Crystals, Mine.GetPlayMineType()));

        // If no free play is left, a won area's crystals wait for the next play.
        Mine.OnEnterArea(2, 10);
        // The flag is false: the 80 crystals are reported but not paid, so the wallet stays at
        // 140. An advertisement would be needed for the next play.
        Assert.Equal(((80, false), 140), (Mine.WinLevel(), Crystals));
        Game.Reopen(TimeSpan.FromDays(1));
        // On the next day the waiting 80 crystals take the place of the ordinary 60 of a cart.
        Assert.Equal(80, Mine.GetMineIdleReward());
        // If two amounts are due, the larger one is paid first.
        Mine.OnEnterArea(3, 10);
        Assert.Equal((90, (90, true)), (Mine.GetNextPay(3), Mine.WinLevel()));
        // The 80 crystals from area 2 are still waiting. They exceed what area 1 would pay, so
        // sweeping area 1 pays them out.
        Assert.Equal((80, 80), (Mine.GetNextPay(1), Mine.Sweep(1)));
        // 140 + 90 + 80 = 310. Four paid plays have raised the mine to level 2, which adds 4
        // crystals to a cart (60 to 64) and so to area 1 (70 to 74).
        Assert.Equal((310, PlayMineType.Ad, 74), (Crystals, Mine.GetPlayMineType(), Mine.GetNextPay(1)));
    }

    [Fact]
    public void Each_advertisement_pays_for_one_play()
    {
        FeatureLinks.ShowAd = (_, _) => Task.FromResult(true);
        var ready = new List<PlayMineType>();
        for (int play = 0; play < 5; play++)
        {
            // The callback runs only if a play can be had. An advertisement is turned into a free
            // play first, so the callback sees Free in all four cases; the fifth attempt finds no
            // play left and adds nothing to the list.
            Mine.TakePlay(() =>
            {
                ready.Add(Mine.GetPlayMineType());
                // Sweeping uses the play up. Without it, the same free play would be seen again in
                // the next round.
                Mine.Sweep(1);
            });
            Loop.Tick(0.1);
        }
        Assert.Equal(Enumerable.Repeat(PlayMineType.Free, 4), ready);
    }

    [Fact]
    public void Exchanging_the_goods_is_free_once_in_a_run_or_with_the_best_medal_once_on_each_visit()
    {
        // The price rises by 20 with each exchange and goes on rising at the second visit. With
        // medal 3, only the very first exchange is free; with medal 4, the second visit starts
        // with a free one too, and then continues at 60.
        Assert.Equal("0 20 40, 60 80 100", Unpack(medal: 3));
        Assert.Equal("0 20 40, 0 60 80", Unpack(medal: 4));

        static string Unpack(int medal)
        {
            // The area is entered once for both visits, since the price has to carry over within a
            // single run.
            Mine.OnEnterArea(1);
            return string.Join(", ", new[] { false, true }.Select(isKnown =>
            {
                Mine.Pocket.Tools[(int)ItemNonConsumableType.medal] = medal;
                // Three exchanges cost at most 60 + 80 + 100 = 240, so the gold never runs out
                // during a visit.
                Mine.Pocket.Gold = 1000;
                Mine.WinLevel();
                Mine.GetTimeReRoll(isKnown);
                return string.Join(' ', Enumerable.Range(0, 3).Select(_ => ReRoll()));
            }));
        }

        // Returns what the exchange cost, taken from the gold before and after it, and makes sure
        // that the merchant's goods did change.
        static int ReRoll()
        {
            var (gold, goods) = (Mine.Pocket.Gold, Goods());
            Assert.True(Mine.ReRoll());
            Assert.NotEqual(goods, Goods());
            return gold - Mine.Pocket.Gold;
        }

        static string Goods() => string.Join(' ', Mine.MerchantItems.Values.Select(offer => $"{offer.Item} {offer.Cost}"));
    }

    /// <summary>
    /// Level 2 takes 4 carts and level 3 another 6, so 15 carts give level 3 with 5 left over.
    /// Level 50 is the last: its 49 steps take 1,000,000 - 997,452 = 2,548 carts, which equals 4 +
    /// 6 + 8 + ... + 100. What exceeds it is kept as a remainder.
    /// </summary>
    [Theory]
    [InlineData(3, 1, 3)]
    [InlineData(4, 2, 0)]
    [InlineData(4 + 6 + 5, 3, 5)]
    [InlineData(1_000_000, 50, 997_452)]
    public void The_mines_level_rises_with_every_cart(int carts, int level, int left)
    {
        Mine.AddMineExp(carts);
        Assert.Equal((level, left), (Mine.MineLevel, Mine.MineLevelExp));
        Assert.Equal(level == 50, Mine.ExpRequireNextLevel == null);
    }

    [Fact]
    public void A_hero_comes_up_lamp_by_lamp_even_while_the_game_is_closed()
    {
        // Exactly enough for Ember's twelve lamps: 12 * 150. The balance of zero further down
        // shows that none was charged twice.
        Crystals = 1800;
        Assert.Equal(LogicCode.MINER_HERO_RECRUIT_NOT_HAVE_DATA, Mine.OnRecruitHero(101).LogicCode);
        for (int lamp = 1; lamp <= 12; lamp++)
        {
            Assert.True(Mine.OnRecruitHero(Ember).IsSuccess);
            Assert.Equal(LogicCode.MINER_HAVE_HERO_RECRUITING, Mine.OnRecruitHero(Thistle).LogicCode);
            // Thirty seconds before the four hours are over, the lamp must not count yet.
            Game.Reopen(TimeSpan.FromHours(4) - TimeSpan.FromSeconds(30));
            Assert.Equal((MinerHeroRecruitState.recruiting, lamp - 1), Progress(Ember));
            Assert.Equal(LogicCode.MINER_HERO_CAN_NOT_CLAIM_YET, Mine.OnClaimRecruitHero(Ember).LogicCode);
            // Each payment brings the hero up by only one lamp.
            Game.Reopen(TimeSpan.FromDays(lamp));
            Assert.Equal(lamp, Progress(Ember).Item2);
        }
        // The refusal is now about crystals and no longer about somebody on the way, so a hero who
        // waits at the top doesn't block the next.
        Assert.Equal((MoneyType.crystal, 0), (Mine.OnRecruitHero(Thistle).Missing, Crystals));
        Assert.True(Mine.OnClaimRecruitHero(Ember).IsSuccess);
        Assert.True(PlayerService.HeroService.IsHeroOwned(Ember));
        // With enough crystals in the wallet, the refusal can only come from Ember having joined
        // already.
        Crystals = 150;
        Assert.Equal(LogicCode.MINER_HERO_CAN_NOT_RECRUIT, Mine.OnRecruitHero(Ember).LogicCode);
        Assert.Equal(LogicCode.MINER_HERO_CAN_NOT_CLAIM_YET, Mine.OnClaimRecruitHero(Ember).LogicCode);
    }

    [Fact]
    public void A_walking_hero_is_shown_first_then_one_at_the_top_then_the_next()
    {
        // The charter halves the lamps, so Thistle is at the top after 12 rounds instead of 24.
        Mine.OnPurchaseSpecialPack();
        Assert.Equal(Ember, Mine.GetRecruitInFront().Hero);
        for (int lamp = 1; lamp <= 12; lamp++)
        {
            Crystals = 250;
            Mine.OnRecruitHero(Thistle);
            Assert.Equal(Thistle, Mine.GetRecruitInFront().Hero);
            Game.Reopen(TimeSpan.FromHours(6));
            // While Thistle rests between two lamps, the page goes back to Ember, the first in the
            // list. After the last lamp, Thistle waits to be welcomed and comes before her.
            Assert.Equal(lamp < 12 ? Ember : Thistle, Mine.GetRecruitInFront().Hero);
        }
        Crystals = 150;
        Mine.OnRecruitHero(Ember);
        // A hero on the way goes before one at the top, but Thistle can still be found through
        // GetRecruitAtTheTop.
        Assert.Equal((Ember, Thistle), (Mine.GetRecruitInFront().Hero, Mine.GetRecruitAtTheTop()?.Hero));
        Game.Reopen(TimeSpan.FromHours(4));
        Mine.OnClaimRecruitHero(Thistle);
        Assert.Equal((Ember, null), (Mine.GetRecruitInFront().Hero, Mine.GetRecruitAtTheTop()?.Hero));
    }

    [Fact]
    public void Every_hero_whose_table_row_names_the_mine_can_be_met_there()
    {
        var place = MeetingPlaces.Find(HeroUnlockConditionType.mine_market)!;
        int[] waiting = [.. Singleton.Of<LoadResourceService>().LoadCsv<HeroConfigData>().heroUnlockConditionMap.Values
            .Where(row => row.unlockCondition == HeroUnlockConditionType.mine_market).Select(row => row.id)];
        // Sequences are compared in order, so the mine must list its heroes just as the table
        // does.
        Assert.Equal(Mine.Recruits.Select(row => row.Hero), waiting);
        // The gates are still closed here, so the place exists but nobody can be met until they
        // are opened below.
        Assert.False(place.CanMeet(Ember));
        Gates.OpenAll();
        Assert.All(waiting, hero => Assert.True(place.CanMeet(hero)));
    }

    [Fact]
    public void A_clock_that_is_set_back_delays_no_hero()
    {
        Crystals = 300;
        Mine.OnRecruitHero(Ember);
        Game.Reopen(TimeSpan.FromDays(-100));
        // Four hours after the clock went back, the lamp is done. Measured against the old clock,
        // the hero would have been under way for another hundred days.
        Game.Reopen(TimeSpan.FromHours(4));
        Assert.Equal((MinerHeroRecruitState.available_to_recruit, 1), Progress(Ember));

        // Changing the clock costs the hero no progress.
        Mine.OnRecruitHero(Ember);
        // Three of the four hours pass before the clock goes back by a day, so one hour must be
        // left.
        foreach (int hours in new[] { 3, -24 })
        {
            Game.Clock.Shift += TimeSpan.FromHours(hours);
            // The game runs after each shift and so sees both jumps. Shifted together, they would
            // look like a single step of -21 hours.
            Installation.Pass(2);
        }
        Assert.Equal(1, Mine.GetPlayerHeroRecruit(Ember).TimeLeft.TotalHours, 2);
    }

    [Fact]
    public void A_hero_who_joins_elsewhere_does_not_block_the_others()
    {
        // Enough for one lamp of each: 150 + 250.
        Crystals = 400;
        Mine.OnRecruitHero(Ember);
        PlayerService.HeroService.OnEarnNewHero(Ember);
        Assert.True(Mine.OnRecruitHero(Thistle).IsSuccess);
        Assert.Equal(Thistle, Mine.GetRecruitInFront().Hero);
    }

    [Fact]
    public void With_a_charter_there_are_half_as_many_lamps()
    {
        for (int lamp = 1; lamp <= 6; lamp++)
        {
            Crystals = 150;
            Mine.OnRecruitHero(Ember);
            Game.Reopen(TimeSpan.FromHours(4));
        }
        Assert.Equal((MinerHeroRecruitState.available_to_recruit, 6), Progress(Ember));
        Mine.OnPurchaseSpecialPack();
        // Half of twelve lamps is six, so the hero is at the top as soon as the charter is bought,
        // without another payment.
        Assert.Equal((MinerHeroRecruitState.done_not_claim, 6), Progress(Ember));
    }

    [Fact]
    public void The_mines_market_sells_each_item_once_a_day()
    {
        var offers = Mine.GetMarketItems();
        Assert.Equal((6, 20), (offers.Count, offers[0].ItemSelling.Count));
        // One crystal less than the price of 120.
        Crystals = 119;
        Assert.Equal(MoneyType.crystal, Mine.OnMarketItemPurchase(0).Missing);
        Crystals = 240;
        Assert.True(Mine.OnMarketItemPurchase(0).IsSuccess);
        Assert.Equal((20, 120), (Wallet.GetMoney(MoneyType.elder_stone).GetValueInInteger(), Crystals));
        // The 120 crystals left would pay for the item again, so it is the sold mark that refuses
        // the purchase.
        Assert.Equal(LogicCode.MINER_MARKET_ITEM_ALREADY_SOLD, Mine.OnMarketItemPurchase(0).LogicCode);
        // The six offers have the indexes 0 to 5.
        Assert.Equal(LogicCode.MINER_MARKET_ITEM_NOT_HAVE, Mine.OnMarketItemPurchase(6).LogicCode);

        // A restart without any time passing shows that the sold mark is saved.
        Game.Reopen(TimeSpan.Zero);
        Assert.True(Mine.GetMarketItems()[0].IsSold);
        Assert.Equal(LogicCode.MINER_MARKET_ITEM_PACK_IS_NOT_PURCHASED_YET, Mine.OnMarketItemRefresh().LogicCode);
        Mine.OnPurchaseSpecialPack();
        Assert.True(Mine.OnMarketItemRefresh().IsSuccess);
        Assert.DoesNotContain(Mine.GetMarketItems(), offer => offer.IsSold);
        // The charter allows one refresh a day; the next day brings both new goods and a new
        // refresh.
        Assert.Equal(LogicCode.MINER_MARKET_ITEM_REFRESH_IS_MAX_NUMBER, Mine.OnMarketItemRefresh().LogicCode);
        Mine.OnMarketItemPurchase(0);
        Game.Reopen(TimeSpan.FromDays(1));
        Assert.DoesNotContain(Mine.GetMarketItems(), offer => offer.IsSold);
        Assert.True(Mine.CanRefreshMarketItem);
    }

    [Fact]
    public void A_random_item_is_picked_before_it_is_bought()
    {
        // The row names just a rarity and a count. GetReward has to pick a definite item that
        // keeps both, so the player can see it before paying.
        var offer = new MinerMarketItemCsv(80, [new ResourceItem(ResourceType.item_random, (int)RarityEnum.epic, 3)]).GetReward();
        Assert.NotEqual(ResourceType.item_random, offer.ResourceType);
        Assert.Equal((3, RarityEnum.epic), (offer.Count, RarityService.GetRarity(offer.ResourceType, offer.ResourceId)));
    }
}
