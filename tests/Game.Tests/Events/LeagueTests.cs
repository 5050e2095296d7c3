/*
 * Checks the rules behind the league's screens: how opponents gain trophies, how a season is
 * settled, what fights cost and pay, and how the shop sells and refills. The tests call the
 * service directly and read the outcome from its return values, the player's money and the saved
 * record. OnEnterEventCalculate sets up the season with its nine opponents and also settles one
 * that has ended, so it comes before cheats that change the player's standing. Game.Reopen starts
 * the game again, later by the given time, to show what outlasts a restart.
 */
using AngryGiant;
using ServerAdminDatabase;
using static AngryGiant.EventAngryGiantRankType;

namespace Events;

/// <summary>The giant's league: each day's trophies, and the end of a season.</summary>
public sealed class LeagueTests : GameTest
{
    static readonly TimeSpan s_week = TimeSpan.FromDays(7);

    static EventAngryGiantService League => PlayerService.EventAngryGiantService;
    static EventAngryGiantConfigData Table => Singleton.Of<LoadResourceService>().LoadCsv<EventAngryGiantConfigData>();
    /// <summary>
    /// Looked up on each use, so it is right after a restart too. It needs a record to exist, which
    /// entering the league provides. Tests also write to it, and the league works with what they
    /// wrote.
    /// </summary>
    static PlayerEventAngryGiantCollection Record => Singleton.Of<PlayerSaveLoadService>().Of<PlayerEventAngryGiantCollection>().GetSnapshot()!;

    static int Have(MoneyType money) => PlayerService.MoneyService.GetMoney(money).GetValueInInteger();

    /// <summary>
    /// The trophies grow with the days but not in proportion: half a day of seven would be 71 of
    /// 1000 and gives 92, while 5.5 days would be 785 and give 714. On the last day the total is
    /// reached before the season ends. In a season of 28 days, day 3 still gives nothing.
    /// </summary>
    [Theory]
    [InlineData(7, 0.5, 92)]
    [InlineData(7, 5.5, 714)]
    [InlineData(7, 6.1, 1000)]
    [InlineData(28, 3, 0)]
    public void Opponents_earn_their_trophies_day_by_day(int days, float day, int trophies)
    {
        var bot = new PlayerEventAngryGiantBot { TotalTrophy = 1000 };
        bot.LoadCurrentTrophy(day, days);
        Assert.Equal(trophies, bot.CurrentTrophy);
    }

    [Fact]
    public void The_trophies_of_opponents_match_their_fights()
    {
        // The arguments are wins and losses. Five losses without a win bring 2 trophies each,
        // which makes 10.
        Assert.Equal((10, 98), (Table.GetBotTotalTrophy(0, 5), Table.GetBotTotalTrophy(3, 4)));
        League.OnEnterEventCalculate();
        // One, two or three fights a day for seven days, three opponents each. A total is valid if
        // some split into wins and losses gives it: for 7 fights there are eight splits, from 0 to
        // 7 wins.
        int[] fights = [7, 7, 7, 14, 14, 14, 21, 21, 21];
        Assert.All(Record.BotPlayers.Zip(fights), bot => Assert.Contains(bot.First.TotalTrophy,
            Enumerable.Range(0, bot.Second + 1).Select(wins => Table.GetBotTotalTrophy(wins, bot.Second - wins))));
        // This also guards the check above, because Zip stops at the shorter list and would pass
        // over missing opponents.
        Assert.Equal(9, Record.BotPlayers.Select(bot => bot.BotName).Distinct().Count());
    }

    [Fact]
    public void The_names_of_opponents_follow_the_language()
    {
        League.OnEnterEventCalculate();
        // The record keeps this one form of the name, and the translation happens when a row is
        // built. That is why the same record gives the German name and later the first one again.
        Record.BotPlayers[0].BotName = "Captain Parsnip";
        LocalizeService.SelectLocalize(new Locale("de"));
        Assert.Contains("Kapitän Pastinake", Names());
        LocalizeService.SelectLocalize(Locale.Default);
        Assert.Contains("Captain Parsnip", Names());

        // Builds new rows on each call, so the labels are in the language selected at that moment.
        static IEnumerable<string> Names() => League.GetRankingPlayers().SelectMany(who => new UIEventAngryGiantRankElement(who).Object.GetAllInChildren<Label>())
            .Select(label => label.Text);
    }

    [Fact]
    public void The_giant_grows_with_his_level_and_with_the_players_stage()
    {
        // Asks the table again on each call, so the same level gives another health once the
        // player's stage has changed.
        double Stands(int level) => Table.GetBattleLevelData(tin, level).Health.GetValueInDouble();

        double here = Stands(1);
        PlayerService.CampaignService.CheatState(100101);
        Assert.True(Stands(1) > 10 * here && Stands(2) > Stands(1));
    }

    /// <summary>
    /// First place climbs a rank, fifth stays and tenth falls, but tin cannot fall and diamond
    /// cannot climb. More than one season away lowers the rank as well: a player of tin who came
    /// first and returns after two weeks is at tin again, marked as lowered by absence. In the last
    /// case there is no rank to lose, so the mark stays false.
    /// </summary>
    [Theory]
    [InlineData(tin, 1, 1, bronze, false)]
    [InlineData(tin, 1, 2, tin, true)]
    [InlineData(silver, 5, 1, silver, false)]
    [InlineData(silver, 10, 1, bronze, false)]
    [InlineData(bronze, 5, 4, tin, true)]
    [InlineData(diamond, 1, 1, diamond, false)]
    [InlineData(tin, 10, 1, tin, false)]
    [InlineData(tin, 5, 4, tin, false)]
    public void A_season_is_settled_once_and_the_next_begins_clean(EventAngryGiantRankType rank, int place, int seasons,
        EventAngryGiantRankType next, bool isLowerByAbsence)
    {
        Assert.Equal(LogicCode.SUCCESS, League.OnEnterEventCalculate().LogicCode);
        League.CheatSetRankAndLevel(rank, 9);
        // Sorted from the top, totals[place - 2] belongs to the opponent just above the wanted
        // place. For place 5 that is totals[3], the fourth, and the tie puts the player right
        // behind him.
        int[] totals = Record.BotPlayers.Select(bot => bot.TotalTrophy).OrderDescending().ToArray();
        // An opponent with as many trophies is ranked above the player.
        League.CheatSetTrophy(place == 1 ? totals[0] + 1 : place == 10 ? 0 : totals[place - 2]);
        // Opponents with equal totals can push the player further down than asked, so the real
        // place is read back and used for the prizes and the checks.
        place = Record.GetPlayerRankPosition();
        // Read before the restart, because the prizes go by the rank held during the season and
        // not by the new one.
        var prizes = Table.GetRankPositionData(rank, place).Rewards;

        Assert.Equal(LogicCode.SUCCESS, Game.Reopen(seasons * s_week));
        // Counted after the restart but before the settlement, so that the difference is the
        // season's prize alone.
        int gems = Have(MoneyType.gem);
        var end = League.OnEnterEventCalculate();
        Assert.Equal((LogicCode.EVENT_ANGRY_GIANT_SEASON_ENDED, place, rank, next, isLowerByAbsence),
            (end.LogicCode, end.rankNumber, end.oldRank, end.newRank, end.wasAway));
        Assert.Equal(prizes[0].Count, Have(MoneyType.gem) - gems);
        Assert.Equal((next, 1, 0, 9), (League.GetRank(), League.GetBattleLevel(), League.GetPlayerTrophy(), Record.BotPlayers.Count));

        Game.Reopen();
        // Entering again finds a running season, reports no end and pays no second prize.
        Assert.Equal((LogicCode.SUCCESS, prizes[0].Count), (League.OnEnterEventCalculate().LogicCode, Have(MoneyType.gem) - gems));
    }

    [Fact]
    public void A_fight_takes_a_key_and_pays_by_its_level()
    {
        League.OnEnterEventCalculate();
        Assert.Equal(3, Have(MoneyType.event_angry_giant_key));
        // The second number is the balance, not the pay of one fight. A defeat at level 1 gives 2
        // trophies and no candy, the win 10 and 20, and a defeat at level 2 again 10 and 20.
        // Together that is 22 trophies and 40 candy for three keys.
        Assert.Equal((2, 0), (League.OnBattleLose().Trophies, Have(MoneyType.candy)));
        Assert.Equal((10, 20), (League.OnBattleWin().Trophies, Have(MoneyType.candy)));
        Assert.Equal((10, 40), (League.OnBattleLose().Trophies, Have(MoneyType.candy)));
        Assert.Equal((22, 2, 0), (League.GetPlayerTrophy(), League.GetBattleLevel(), Have(MoneyType.event_angry_giant_key)));
        Assert.Equal(MoneyType.event_angry_giant_key, League.EnterBattleByKey().Missing);

        // A new day fills the keys up to three but takes none away: 2 become 3, and 7 stay 7. The
        // trophies stay, as the season goes on.
        PlayerService.MoneyService.SetMoney(MoneyType.event_angry_giant_key, BigNumber.Normal(2));
        Game.Reopen(TimeSpan.FromDays(1));
        Assert.Equal((22, 3), (League.GetPlayerTrophy(), Have(MoneyType.event_angry_giant_key)));
        PlayerService.MoneyService.SetMoney(MoneyType.event_angry_giant_key, BigNumber.Normal(7));
        Game.Reopen(TimeSpan.FromDays(1));
        Assert.Equal((22, 7), (League.GetPlayerTrophy(), Have(MoneyType.event_angry_giant_key)));
    }

    [Fact]
    public void The_shelf_sells_each_offer_once_and_can_be_refilled_a_few_times_a_day()
    {
        var offer = League.GetShopItems()[3];
        Assert.Equal((8, MoneyType.candy), (League.GetShopItems().Count, League.OnShopDailyItemPurchase(3).Missing));
        // Five more than the price, so the balance afterwards shows that the offer was paid
        // exactly once.
        PlayerService.MoneyService.SetMoney(MoneyType.candy, BigNumber.Normal(offer.CandyCost + 5));
        Assert.True(League.OnShopDailyItemPurchase(3).IsSuccess);
        Assert.Equal((LogicCode.EVENT_ANGRY_GIANT_SHOP_ITEM_DAILY_ALREADY_SOLD, 5), (League.OnShopDailyItemPurchase(3).LogicCode, Have(MoneyType.candy)));
        Game.Reopen();
        Assert.Equal([3], League.GetShopItems().Where(each => each.IsSold).Select(each => each.ItemSlot));

        // Each entry is the kind of refill on offer before that step: one free, two for a film,
        // then none for the day.
        Assert.Equal([RefreshShopType.Free, RefreshShopType.Ad, RefreshShopType.Ad, RefreshShopType.None], Refill(4));
        Assert.DoesNotContain(League.GetShopItems(), each => each.IsSold);
        int before = Game.Analytics.Events.Count;
        PlayerService.IAPService.Deliver("lw_special_11");
        var bought = Assert.Single(Game.Analytics.Events.Skip(before), told => told.Name == "buy_resource");
        Assert.Contains(("source_id", "lw_special_11"), bought.Parameters);
        // The pack allows two more free refills on the same day, even after the others are used
        // up.
        Assert.Equal([RefreshShopType.Free, RefreshShopType.Free, RefreshShopType.None], Refill(3));
        Assert.Equal(LogicCode.EVENT_ANGRY_GIANT_MAX_TIME_REFRESH_SHOP, League.OnShopRefreshDailyItems(() => { }).LogicCode);
        Game.Reopen(TimeSpan.FromDays(1));
        Assert.Equal(RefreshShopType.Free, League.GetRefreshShopType());

        // For a film the test only counts one as seen and shows none. In the other cases, None
        // included, it asks the shop for the refill.
        static List<RefreshShopType> Refill(int times) => [.. Enumerable.Range(0, times).Select(_ =>
        {
            var type = League.GetRefreshShopType();
            if (type == RefreshShopType.Ad) League.RefreshFilms.CountOne();
            else League.OnShopRefreshDailyItems(() => { });
            return type;
        })];
    }

    [Fact]
    public void The_hero_at_the_shelf_is_sold_once()
    {
        PlayerService.MoneyService.SetMoney(MoneyType.candy, BigNumber.Normal(12_000));
        Assert.True(League.OnBuyHero().IsSuccess);
        Assert.False(League.OnBuyHero().IsSuccess);
        // The hero costs 4,500 candy. The 7,500 left would pay for him again, so the second
        // purchase fails because he is owned.
        Assert.Equal((true, 7500), (PlayerService.HeroService.IsHeroOwned(109), Have(MoneyType.candy)));
    }

    [Fact]
    public void A_restarted_league_still_pays_and_a_clock_that_was_ahead_costs_no_rank()
    {
        League.OnEnterEventCalculate();
        League.CheatSetRankAndLevel(gold, 3);
        League.CheatSetTrophy(1_000_000);
        // A season dated a year ahead is what a save holds if the device's clock was ahead.
        // Entering must bring the date back to the present without settling anything, so gold
        // stays.
        Record.Season = TimeService.CurrentTime.AddYears(1);
        Assert.Equal((LogicCode.SUCCESS, gold), (League.OnEnterEventCalculate().LogicCode, League.GetRank()));
        Assert.True(Record.Season <= TimeService.CurrentTime);

        int gems = Have(MoneyType.gem);
        // The league gets a new first season that begins in an hour, and two hours later it is
        // running. The old standing is paid with 1,800 gems, but the player starts at tin and no
        // end of season is reported.
        Singleton.Of<ServerAdminLoadService>().EventTimes[EventType.event_angry_giant].FirstSeason = TimeService.CurrentTime.AddHours(1);
        Game.Clock.Shift += TimeSpan.FromHours(2);
        Assert.Equal((LogicCode.SUCCESS, tin, gems + 1800), (League.OnEnterEventCalculate().LogicCode, League.GetRank(), Have(MoneyType.gem)));
    }
}
