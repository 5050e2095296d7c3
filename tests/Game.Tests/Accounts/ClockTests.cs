/*
 * Shifts the game's clock forward and back, during play or across a restart, and checks what the
 * player is paid and how long purchases last. Two tables hold the probes: s_comesAgain claims
 * rewards and so changes the player's state, while s_lasts reads remaining days and progress. The
 * constructor opens the features and buys the first cards, on which later sums rely. Tests move
 * time through Set, which also lets the game run and visits the seasonal features, so a check sees
 * the state after the game has reacted. The last test searches the save records for dates by
 * reflection.
 */
using System.Collections;
using System.Reflection;
using Ads;
using AngryGiant;
using Gacha;
using WorldLand;

namespace Accounts;

/// <summary>
/// However the clock goes wrong and is corrected, no reward is paid twice or stops for ever, and no season or card (a purchase that counts for some
/// days) ends early.
/// </summary>
public sealed class ClockTests : GameTest
{
    static readonly TimeSpan s_day = TimeSpan.FromDays(1), s_year = TimeSpan.FromDays(365);

    /// <summary>Claims all of a repeated reward, and returns how much that was.</summary>
    static readonly Dictionary<string, Func<double>> s_comesAgain = new()
    {
        ["what the company has collected"] = () => PlayerService.IdleRewardService.OnClickClaimReward().Rewards.Count,
        ["what the lands have gathered"] = () =>
        {
            var lands = PlayerService.WorldLandService;
            lands.OnBindingHeroToLand(101, WorldLandConstant.LAND_ID_UNLOCK_DEFAULT);
            // Read before the claim, because the result should tell whether a land had filled up
            // since the last time. Set waits long enough for that.
            bool isFull = lands.IsHaveAnyLandReachMaxIdleSoul();
            lands.OnClaimIdleRewardAll();
            return isFull ? 1 : 0;
        },
        ["torches"] = () => Spend(MoneyType.mini_game_torch),
        ["a dungeon's keys"] = () => Spend(MoneyType.dungeon_gold_key),
        ["the giant's scrolls"] = () => Spend(MoneyType.event_angry_giant_key),
        ["the club's parcel"] = () => PlayerService.MembershipService.OnClaimDailyBonus().IsSuccess ? 1 : 0,
        ["a bought parcel"] = () => PlayerService.NewbieGiftService.ClaimNewbieGift(PlayerService.NewbieGiftService.GetNewbieGifts()[0]).Count,
        ["the post"] = () => PlayerService.MailService.ReceiveAllMails(out var found).IsSuccess ? found.Count : 0,
        ["an evening"] = () => PlayerService.SevenDayLoginService.CheckIn().Count,
        ["the free pack"] = () => PlayerService.ShopService.FreePack is { } pack ? pack.Section.OnPurchase(pack.Row.gameProductId).Count + s_comesAgain!["the free pack"]() : 0,
        ["a turn of the light"] = () => PlayerService.RouletteService.SpinFree() && PlayerService.RouletteService.ClaimReward() != null ? 1 : 0,
        ["a page of the Road Book"] = () =>
        {
            // Fills the quest far beyond its goal, so that the claim depends on whether the page
            // was already paid and not on play.
            PlayerService.BattlePassService.Quests.Find(2)!.BaseQuest!.UpdateProgress(int.MaxValue);
            return PlayerService.BattlePassService.OnClaimQuest(2).IsSuccess ? 1 : 0;
        },
        ["films for the wheel"] = () => Watch(PlayerService.RouletteService.Films),
        ["films for summons"] = () => Watch(PlayerService.GachaService.FilmsOf(GachaType.skill)),
        ["films for shards"] = () => Watch(PlayerService.HeroService.ShardFilms),
        ["films for the workbench"] = () => Watch(PlayerService.AlchemyService.Films),
        ["films for the stars"] = () => Watch(PlayerService.ZodiacService.TicketFilms),
        ["films for torches"] = () => Watch(PlayerService.MiniGameService.Films),
        ["films for the giant"] = () => Watch(PlayerService.EventAngryGiantService.Films),
    };

    /// <summary>Remaining days of each card and season. Names with "its" stand for the player's progress in the season above them.</summary>
    static readonly Dictionary<string, Func<double>> s_lasts = new()
    {
        ["the club's card"] = () => PlayerService.MembershipService.GetTimeRemain().TotalDays,
        ["days without films"] = () => PlayerService.AdsService.GetRemoveAdRemainTime() / s_day.TotalSeconds,
        ["the trunk"] = () => PlayerService.EndlessTreasureService.TimeRemaining.TotalDays,
        ["the diary"] = () => PlayerService.DiaryService.GetTimeRemain().TotalDays,
        ["the Road Book"] = () => PlayerService.BattlePassService.GetRemainTimeToEndSeason().TotalDays,
        ["its level"] = () => PlayerService.BattlePassService.GetLevel(),
        ["its golden page"] = () => PlayerService.BattlePassService.IsUnlockPremium ? 1 : 0,
    };

    /// <summary>
    /// xUnit makes a new instance for each case, so each one starts with one club card, 7 days
    /// without films and a bought parcel. The test of purchases under a wrong clock adds a second
    /// card and 7 more days to these, and expects 60 and 14.
    /// </summary>
    public ClockTests()
    {
        // On this day the giant's league, the New Year's orchard and the letter event are open.
        Game.Reopen(9 * s_day);
        Gates.OpenAll();
        // The test with a clock that is wrong at each start goes on from here to quests 37, 38 and
        // 39.
        PlayerService.QuestService.GoTo(36);
        PlayerService.MembershipService.OnPurchaseMembershipPack();
        PlayerService.AdsService.OnAddNewRemoveAd(7);
        PlayerService.NewbieGiftService.PurchaseNewbieGift(PlayerService.NewbieGiftService.GetNewbieGifts()[0].productId);
        Visit();
    }

    /// <summary>
    /// Returns what the player holds and leaves zero, so a second call gives 0 until the game has
    /// handed out more.
    /// </summary>
    static double Spend(MoneyType money)
    {
        double count = PlayerService.MoneyService.GetMoney(money).GetValueInDouble();
        PlayerService.MoneyService.SetMoney(money, BigNumber.Zero);
        return count;
    }

    /// <summary>
    /// Uses up the films that can be watched now and returns their number. With two left it gives 1
    /// + (1 + 0) = 2. The recursion ends only because CountOne brings CanWatch closer to false.
    /// </summary>
    static double Watch(DailyFilms films)
    {
        if (!films.CanWatch) return 0;
        films.CountOne();
        return 1 + Watch(films);
    }

    /// <summary>Lets each feature that has seasons check whether a new one has begun.</summary>
    static void Visit()
    {
        PlayerService.BattlePassService.OnEnterBattlePassCalculate();
        PlayerService.EventAngryGiantService.OnEnterEventCalculate();
        PlayerService.EventNewYearService.OnCalculateEvent();
        PlayerService.EventLetterService.OnCalculateEvent();
    }

    /// <summary>
    /// Moves the clock relative to where it is, back if the span is negative. If the game is open,
    /// it must notice the jump while running; otherwise it is closed and started again at the new
    /// time.
    /// </summary>
    void Set(TimeSpan by, bool isOpen)
    {
        if (isOpen) Game.Clock.Shift += by;
        else
        {
            Game.Reopen(by);
            Gates.OpenAll();
        }
        // Runs the game for longer than one loop of the lands' idle reward, so that a land can be
        // full at the next claim. Visit comes last, when the services have had time to notice the
        // new date.
        Installation.Pass(WorldLandConstant.IDLE_REWARD_TIME_LOOP + 2);
        Visit();
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void Repeated_rewards_are_paid_once_and_again_on_the_next_day(bool isOpen)
    {
        // Takes what is there at the start. The result is not checked, since only what comes later
        // matters.
        Take();
        Set(s_year, isOpen);
        // The cards from the constructor cannot last a year, so they are renewed before the
        // rewards are claimed again.
        PlayerService.MembershipService.OnPurchaseMembershipPack();
        PlayerService.AdsService.OnAddNewRemoveAd(7);
        Assert.Equal(s_comesAgain.Keys, Take());
        Set(-s_year, isOpen);
        // Back on the first day, which was paid before the jump, nothing may be paid again.
        Assert.Equal([], Take());
        Set(s_day, isOpen);
        // This day is still 364 days before the latest claim. A reward that only waited for the
        // date of its last claim to pass would be missing here.
        Assert.Equal(s_comesAgain.Keys, Take());

        static List<string> Take()
        {
            // Calls each entry once, in the order of the table, and keeps the names of those that
            // paid. Torches and keys stand before the post, so what the mail brings is still there
            // afterwards.
            List<string> paid = [.. s_comesAgain.Where(each => each.Value() > 0).Select(each => each.Key)];
            // The mail has brought torches and keys as well, which must not count the next time.
            Spend(MoneyType.mini_game_torch);
            Spend(MoneyType.dungeon_gold_key);
            return paid;
        }
    }

    /// <summary>Days by which the clock is wrong, and whether it changes while the game is open.</summary>
    public static TheoryData<int, bool> Wrong => new()
    {
        { 3, true }, { 20, false }, { 40, false }, { 365, true }, { 365, false }, { -3, false }, { -20, true }, { -40, false }, { -365, true }, { -365, false },
    };

    [Theory]
    [MemberData(nameof(Wrong))]
    public void Cards_and_seasons_run_day_by_day_with_a_clock_that_is_wrong_at_each_start(int days, bool isOpen)
    {
        // Gives the season some progress, so that a season started anew by mistake would show as a
        // lower level or a locked golden page.
        PlayerService.BattlePassService.CheatLevelBp(5);
        PlayerService.BattlePassService.OnPurchaseBattlePassPremiumPack("lw_pass");
        Set(s_day, isOpen);
        var before = s_lasts.ToDictionary(each => each.Key, each => each.Value());
        for (int day = 0; day < 3; day++)
        {
            // The true day moves on by one in each round but the first. With days = 3 the clock
            // goes +3 and -3, then +4 and -3, so the net time passed equals the value of day.
            Set((day == 0 ? days : days + 1) * s_day, isOpen);
            // A quest that begins under a wrong clock must not shorten the cards and seasons.
            PlayerService.QuestService.GoTo(37 + day);
            Set(-days * s_day, isOpen);
            foreach (var (name, left) in before)
            {
                // Cards and seasons lose one day per true day, while progress, marked by "its",
                // must stay the same.
                double now = s_lasts[name](), due = name.StartsWith("its") ? left : left - day;
                // The margin of 0.01 days is about 14 minutes, which covers the time that Set lets
                // the game run. The diary has only a lower limit, so it may last longer than due.
                Assert.True(now > due - 0.01 && (now < due + 0.01 || name == "the diary"), $"{name} on day {day}: {due}, {now}");
            }
        }
    }

    [Theory]
    [MemberData(nameof(Wrong))]
    public void A_purchase_under_a_wrong_clock_lasts_its_whole_time_and_ends(int days, bool isOpen)
    {
        Set(days * s_day, isOpen);
        PlayerService.MembershipService.OnPurchaseMembershipPack();
        PlayerService.AdsService.OnAddNewRemoveAd(7);
        PlayerService.BattlePassService.OnPurchaseBattlePassPremiumPack("lw_pass");
        Set(-days * s_day, isOpen);
        // The new purchases are added to those of the constructor: 7 + 7 days without films, and
        // two cards for 60 days. Rounding hides the short time that the game has run.
        Assert.Equal((60, 14), (Math.Round(s_lasts["the club's card"]()), Math.Round(s_lasts["days without films"]())));
        Assert.True(PlayerService.BattlePassService.IsUnlockPremium);
        // Two cards last 60 days. A wrong clock may add the length of one card, but no more.
        int evenings = 0;
        // The limit ends the loop if the card never runs out. The count is then 91, which fails
        // the range check below.
        while (evenings <= 90 && PlayerService.MembershipService.IsInActiveTime)
        {
            Set(s_day, isOpen: true);
            evenings++;
        }
        Assert.InRange(evenings, 60, 90);
        // At least 60 days have passed here, so the 14 days without films and the season of the
        // pass must be over too.
        Assert.False(PlayerService.AdsService.CanActiveRemoveAd() || PlayerService.BattlePassService.IsUnlockPremium);
    }

    [Theory]
    [InlineData(35)]
    [InlineData(50)]
    public void A_battle_pass_lasts_beyond_a_date_that_a_fast_clock_has_already_shown(int days)
    {
        // Starts the game once on a date that lies ahead, then returns. The pass is bought only
        // after that.
        Set(days * s_day, isOpen: false);
        Set(-days * s_day, isOpen: false);
        PlayerService.BattlePassService.OnPurchaseBattlePassPremiumPack("lw_pass");
        PlayerService.BattlePassService.CheatLevelBp(20);
        // Walks in steps of two days until just past the date shown before: 18 steps or 36 days
        // for 35, and 26 steps or 52 days for 50.
        for (int day = 0; day <= days; day += 2)
        {
            Set(2 * s_day, isOpen: false);
            Assert.Equal((20, 1), (s_lasts["its level"](), s_lasts["its golden page"]()));
        }
    }

    [Fact]
    public void A_day_counts_once_even_if_one_of_two_clocks_is_ahead()
    {
        Ahead();
        PlayerService.MembershipService.OnPurchaseMembershipPack();
        double before = s_lasts["the club's card"]();
        for (int day = 0; day < 10; day++)
        {
            Set(s_day, isOpen: false);
            Ahead();
        }
        // Ten true days may cost ten days of the card, with a margin of one day, although the game
        // has seen each of the dates twice or more.
        Assert.Equal(before - 10, s_lasts["the club's card"](), 1.0);

        void Ahead()
        {
            // Leaves the true time as it was, but the game has now been started three days ahead.
            Set(3 * s_day, isOpen: false);
            Set(-3 * s_day, isOpen: false);
        }
    }

    [Theory]
    [InlineData(1, true)]
    [InlineData(1, false)]
    [InlineData(-1, true)]
    [InlineData(-1, false)]
    public void A_season_goes_on_when_the_date_is_back_in_it_and_pays_once(int years, bool isOpen)
    {
        // Gives each event some progress that differs from a fresh season, so that Tell can show a
        // loss.
        PlayerService.EventAngryGiantService.CheatSetRankAndLevel(EventAngryGiantRankType.gold, 9);
        PlayerService.EventAngryGiantService.CheatSetTrophy(1_000_000);
        PlayerService.EventNewYearService.Orchard.OnSummon(7);
        PlayerService.EventLetterService.OnGetTicket(new ResourceItem(ResourceType.event_letter_ticket, 0, 3));
        var before = Tell();
        Set(years * s_year, isOpen);
        Set(-years * s_year, isOpen);
        Assert.Equal(before, Tell());

        // Counted after the clock is back, so that gems paid during the jump are left out.
        int gems = Gems();
        Set(7 * s_day, isOpen);
        // A year ahead already lay beyond the season, so nothing more may follow. After a year
        // back the season ends only in this week, and pays 1800 gems.
        Assert.Equal(years > 0 ? 0 : 1800, Gems() - gems);

        static (EventAngryGiantRankType, int, int, int, int) Tell() => (
            PlayerService.EventAngryGiantService.GetRank(), PlayerService.EventAngryGiantService.GetBattleLevel(),
            PlayerService.EventAngryGiantService.GetPlayerTrophy(), PlayerService.EventNewYearService.Orchard.TotalSummon,
            PlayerService.EventLetterService.GetTicket());
        static int Gems() => PlayerService.MoneyService.GetMoney(MoneyType.gem).GetValueInInteger();
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void No_record_keeps_a_date_that_is_far_ahead(bool isOpen)
    {
        // These dates may be far ahead, since they have rules of their own.
        string[] others = ["SeasonStartTime", "Season", "LastSaveTime", "LatestDay", "VisitDay", "MembershipActiveTime",
            "MembershipEndByVisits", "RemoveAdActiveTime", "RemoveAdEndByVisits", "TimeRefreshNewSeason", "SeasonEndByVisits", "TimeStart", "TimeEnd",
            "EndByVisits", "TimeExpire"];
        Set(s_year, isOpen);
        var dates = Dates().ToList();
        // Guards against a search that finds nothing, with which the test would pass without
        // checking anything.
        Assert.True(dates.Count > 50);
        // Pretends that everything happened under the fast clock, so that each date lies a year
        // ahead once the clock is set back.
        foreach (var (owner, date) in dates) date.SetValue(owner, TimeService.CurrentTime);
        Set(-s_year, isOpen);
        // Dates up to 31 days ahead are allowed. The others are listed by record and property, so
        // a failure names the culprits.
        Assert.Equal([], Dates().Where(each => !others.Contains(each.Date.Name) && (DateTime)each.Date.GetValue(each.Owner)! > TimeService.CurrentTime + 31 * s_day)
            .Select(each => $"{each.Owner.GetType().Name}.{each.Date.Name}"));
    }

    /// <summary>
    /// Finds the player components by reflection, so a new one is covered without a change here.
    /// Components without a record are skipped. The search runs anew at each enumeration, and so
    /// sees the current values.
    /// </summary>
    static IEnumerable<(object Owner, PropertyInfo Date)> Dates()
    {
        var saves = Singleton.Of<PlayerSaveLoadService>();
        return typeof(BasePlayerComponent).Assembly.GetTypes().Where(type => type.IsSubclassOf(typeof(BasePlayerComponent)) && !type.IsAbstract)
            .Select(type => ((dynamic)saves.GetType().GetMethod("Of")!.MakeGenericMethod(type).Invoke(saves, [])!).GetSnapshot())
            .Where(record => record != null).SelectMany(record => (IEnumerable<(object, PropertyInfo)>)DatesIn((object)record));
    }

    /// <summary>
    /// Returns each date with the object that holds it, so that callers can read and write it. Only
    /// maps are followed further, through their values. Types from System or without a namespace
    /// yield nothing.
    /// </summary>
    static IEnumerable<(object Owner, PropertyInfo Date)> DatesIn(object owner)
    {
        if (owner is IDictionary map) return map.Values.Cast<object>().SelectMany(DatesIn);
        if (owner.GetType().Namespace?.StartsWith("System") != false) return [];
        // Indexers are left out because they cannot be read without an argument, and read-only
        // properties because the test writes to the dates.
        var properties = owner.GetType().GetProperties().Where(property => property.CanWrite && property.GetIndexParameters().Length == 0).ToList();
        return properties.Where(property => property.PropertyType == typeof(DateTime)).Select(date => (owner, date))
            .Concat(properties.Select(property => property.GetValue(owner)).OfType<IDictionary>().SelectMany(DatesIn));
    }
}
