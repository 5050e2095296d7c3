/*
 * Checks the rules of the lands on the service itself, without a screen: gathering, bonuses,
 * storage, world levels, the placing of heroes and the chain of tasks. A typical test sends Wick
 * to land 1, moves the clock with BeAway and compares the soul held with a number of rounds times
 * the soul of a round. BeAway ends with Beat, because moving the clock alone does not make the
 * service count. The expected values follow from rounds of five seconds and a storage of 1440
 * rounds, which is two hours.
 */
using WorldLand;

namespace Modes;

/// <summary>Lands that gather soul, even while the game is closed, and what the soul brings.</summary>
public sealed class WorldLandTests : GameTest
{
    /// <summary>
    /// Ids of heroes. Wick is owned from the start, while Bodd has to be earned before a land
    /// accepts him.
    /// </summary>
    const int Wick = 101, Bodd = 104;
    /// <summary>Soul that Wick gathers in a round of five seconds, without and with an advertisement.</summary>
    const double Plain = 2.2, Lit = 4.2;
    /// <summary>Rounds until the land is full.</summary>
    const double Full = 1440;

    static WorldLandService Lands => PlayerService.WorldLandService;
    static double Soul => Lands.GetAllIdleSoul().GetValueInDouble();

    void BeAway(double seconds)
    {
        Game.Clock.Shift += TimeSpan.FromSeconds(seconds);
        Beat();
    }

    /// <summary>Lets the lands gather the soul of the time that has passed.</summary>
    static void Beat()
    {
        // The argument only makes a round due. How much soul is added follows from the clock: the
        // same call gives 2 rounds after 12.5 seconds and 720 after an hour.
        Lands.UpdateRealTime(WorldLandConstant.IDLE_REWARD_TIME_LOOP);
        Lands.UpdateRealTime(0);
    }

    void SendWick()
    {
        Assert.Equal(LogicCode.SUCCESS, Lands.OnBindingHeroToLand(Wick, 1).LogicCode);
        // Counts once at the moment of sending, so that the time measured by a test begins here.
        Beat();
    }

    /// <summary>
    /// Time is divided by five seconds and rounded to the nearest whole round, with halves going to
    /// the even number, as Math.Round does. So 12.5 seconds are 2.5 rounds and give 2, while 17.5
    /// seconds are 3.5 rounds and give 4. From 7200 seconds on the land is full, and a clock put
    /// back gives nothing.
    /// </summary>
    [Theory]
    [InlineData(2, 0)]
    [InlineData(12.5, 2)]
    [InlineData(17.5, 4)]
    [InlineData(3600, 720)]
    [InlineData(7200, Full)]
    [InlineData(400 * 86400, Full)]
    [InlineData(-86400, 0)]
    public void An_absence_gathers_soul_in_whole_rounds(double seconds, double rounds)
    {
        SendWick();
        BeAway(seconds);
        Assert.Equal(Plain * rounds, Soul, 0.1);
    }

    [Fact]
    public void An_hour_with_the_game_open_gathers_as_much_soul_as_an_hour_away()
    {
        SendWick();
        // The service is called once a second, five times in each round. The sum must still be
        // 3600 / 5 = 720 rounds, so no part of a round may be lost or counted twice between calls.
        for (int second = 0; second < 3600; second++)
        {
            Game.Clock.Shift += TimeSpan.FromSeconds(1);
            Lands.UpdateRealTime(TimeConstant.TIME_STEP_REAL_TIME);
        }
        Assert.Equal(720 * Plain, Soul, 0.1);
    }

    /// <summary>
    /// Each film adds 1800 seconds of bonus, or 360 rounds. One film and an hour away give 360 *
    /// 4.2 + 360 * 2.2 = 2304 soul. Five films last 1800 rounds, but the storage ends the gathering
    /// at 1440 * 4.2 = 6048.
    /// </summary>
    [Theory]
    [InlineData(1, 1800, 360 * Lit)]
    [InlineData(1, 3600, 360 * Lit + 360 * Plain)]
    [InlineData(3, 86400, 1080 * Lit)] // more than the land can hold without the advertisement's bonus
    [InlineData(5, 86400, Full * Lit)]
    public void An_advertisements_bonus_counts_only_until_it_ends(int films, double seconds, double soul)
    {
        SendWick();
        for (int i = 0; i < films; i++) Lands.OnWatchAdGetBuff();
        BeAway(seconds);
        Assert.Equal(soul, Soul, 0.5);
        BeAway(3600);
        // Without the bonus the limit falls to 1440 * 2.2 = 3168, yet soul already held above it
        // is kept. After one film and an hour, 2304 + 1584 would pass the limit and gives 3168.
        // After three films the land stays at 4536.
        Assert.Equal(Math.Max(soul, Math.Min(soul + 720 * Plain, Full * Plain)), Soul, 0.5);
    }

    [Theory]
    [InlineData(0)]
    [InlineData(1)] // the bonus ends long before the land is full
    [InlineData(3)] // the land is full when the bonus ends, since it can hold less from then on
    [InlineData(5)] // the land is full before the bonus ends
    public void A_land_is_full_when_it_says_so(int films)
    {
        const double Moment = 10;
        SendWick();
        for (int i = 0; i < films; i++) Lands.OnWatchAdGetBuff();
        BeAway(600);
        // Stops ten seconds, or two rounds, before the announced moment, and the next step ends
        // ten seconds after it. With one film the bonus brings 1512 soul, and the remaining 1656
        // take about 753 plain rounds, so the forecast has to reckon with both rates.
        BeAway(Lands.GetTimeUntilFull(Lands.GetPlayerLand(1)!).TotalSeconds - Moment);
        Assert.False(Lands.IsHaveAnyLandReachMaxIdleSoul());
        BeAway(2 * Moment);
        Assert.True(Lands.IsHaveAnyLandReachMaxIdleSoul());
    }

    [Fact]
    public void The_lands_gather_while_the_game_is_closed_and_after_the_clock_is_put_back()
    {
        SendWick();
        BeAway(600);
        Assert.Equal(LogicCode.SUCCESS, Game.Reopen(TimeSpan.FromSeconds(600)));
        // 600 seconds open and 600 closed make 1200 / 5 = 240 rounds.
        Assert.Equal(240 * Plain, Soul, 0.1);
        // Putting the clock back neither takes soul away nor stops the gathering. Counting starts
        // again from the earlier time, so the next 50 seconds bring ten more rounds.
        BeAway(-86400);
        Assert.Equal(240 * Plain, Soul, 0.1);
        BeAway(50);
        Assert.Equal(250 * Plain, Soul, 0.1);
    }

    [Fact]
    public void Collected_soul_is_paid_once_and_gives_the_world_experience()
    {
        SendWick();
        BeAway(55);
        var first = Lands.OnClaimIdleRewardOneLand(1);
        // Eleven rounds hold 24.2 soul and give 2 experience, as 3168 soul give 316 below: a
        // tenth, cut to a whole number.
        Assert.Equal((LogicCode.SUCCESS, 2), (first.LogicCode, first.Collected!.expReceive));
        Assert.Equal(LogicCode.WORLD_LAND_NOT_HAVE_SOUL_TO_COLLECT, Lands.OnClaimIdleRewardOneLand(1).LogicCode);
        Assert.Equal(LogicCode.WORLD_LAND_NOT_HAVE_SOUL_TO_COLLECT, Lands.OnClaimIdleRewardAll().LogicCode);
        Assert.Equal(11 * Plain, PlayerService.MoneyService.GetMoney(MoneyType.soul).GetValueInDouble(), 0.01);

        // Two hours of soul give 316 experience. World level 1 takes 60, and level 2 takes 130.
        BeAway(7200);
        var second = Lands.OnClaimIdleRewardAll();
        // The rewards of both levels come back in the order of the levels, and the second one is
        // the new land.
        Assert.Equal([ResourceType.money, ResourceType.land], second.LevelRewards!.Select(reward => reward.ResourceType));
        Assert.Equal((2, 2, true), (Lands.GetWorldLevel(), Lands.GetNewestLand(), Lands.IsHaveLand(2)));
        Assert.Equal(2 + 316 - 60 - 130, Lands.GetWorldExpByWorldMaxExp().Held);
    }

    [Fact]
    public void Huge_experience_reaches_the_last_world_level_and_no_more()
    {
        // The largest long shows that adding experience does not overflow. The second call adds it
        // to experience already held, and a wrapped sum would change that number or make it
        // negative.
        Lands.OnReceiveWorldExp(long.MaxValue);
        Assert.True(Lands.IsWorldInMaxLevel());
        Assert.Equal(12, Lands.GetNewestLand());
        long held = Lands.GetWorldExpByWorldMaxExp().Held;
        Assert.True(held > 0);
        Assert.Empty(Lands.OnReceiveWorldExp(long.MaxValue));
        SendWick();
        BeAway(3600);
        var collected = Lands.OnClaimIdleRewardAll();
        // At the last level soul can still be collected, but it brings no experience and no
        // rewards.
        Assert.Equal((0, 0), (collected.Collected!.expReceive, collected.LevelRewards!.Count));
        Assert.Equal(held, Lands.GetWorldExpByWorldMaxExp().Held);
    }

    [Fact]
    public void A_hero_works_in_one_land_and_gathers_most_where_the_trade_matches()
    {
        Assert.Equal(LogicCode.WORLD_LAND_HERO_IS_NOT_SELECTED, Lands.OnBindingHeroToLand(-1, 1).LogicCode);
        Assert.Equal(LogicCode.HERO_NOT_OWNED, Lands.OnBindingHeroToLand(Bodd, 1).LogicCode);
        Assert.Equal(LogicCode.WORLD_LAND_LAND_NOT_UNLOCKED_YET, Lands.OnBindingHeroToLand(Wick, 2).LogicCode);
        SendWick();
        Assert.False(Lands.CanSendHero());
        Lands.OnUnlockLand(2);
        Lands.OnBindingHeroToLand(Wick, 2);
        // A hero is moved, not copied: binding Wick to land 2 empties land 1. Land 1 then has
        // room, but there is no free hero until Bodd is earned.
        Assert.Equal((false, true), (Lands.GetPlayerLand(1)!.HasHero, Lands.GetPlayerLand(2)!.HasHero));
        Assert.False(Lands.CanSendHero());
        PlayerService.HeroService.OnEarnNewHero(Bodd);
        Assert.True(Lands.CanSendHero());
        // Land 1 gives 2 soul a round at level 0, times the hero's factor. Bodd's factor here is
        // 1.6, while Wick's 2.2 soul mean a factor of 1.1.
        Assert.Equal(2 * 1.6, Lands.GetCurrentIdleSoulAddOfLand(1, 0, Bodd).GetValueInDouble(), 0.01);
        Lands.OnPurchasePackBuff();
        // The pack adds 0.5 to the factor and does not multiply it: 1.6 becomes 2.1, so a round
        // gives 4.2. It also doubles the storage, from 1440 rounds to 2880.
        Assert.Equal(2 * 2.1, Lands.GetCurrentIdleSoulAddOfLand(1, 0, Bodd).GetValueInDouble(), 0.01);
        Assert.Equal(2 * Full, Lands.GetMaxStorage(BigNumber.One).GetValueInDouble(), 0.01);
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void Badges_lead_the_heroes_to_the_best_lands_and_then_disappear(bool isNewestFirst)
    {
        // A land a day, and a hero every third day. The player raises the lands where heroes work.
        var friends = new Queue<int>([102, Bodd, 105, 108]);
        for (int day = 1; day <= 12; day++)
        {
            Lands.OnUnlockLand(day);
            // Days 3, 6, 9 and 12 take the four friends, so the queue is empty exactly at the end.
            if (day % 3 == 0) PlayerService.HeroService.OnEarnNewHero(friends.Dequeue());
            PlayerLand[] lands = [.. Enumerable.Range(1, day).Select(land => Lands.GetPlayerLand(land)!)];
            // The badge is followed in the order of this array, so both orders have to end with a
            // good placing.
            if (isNewestFirst) Array.Reverse(lands);
            int moves = 0;
            while (lands.FirstOrDefault(Lands.CanSendHero) is { } land)
            {
                Lands.OnBindingHeroToLand(Lands.GetBestHero(land), land.LandId);
                // Two lands that kept claiming each other's hero would keep this loop running. The
                // limit turns that into a failed test.
                Assert.True(++moves < 20, "The lands ask for heroes for ever.");
            }
            double gathered = lands.Sum(land => PerRound(land, land.HeroBinding));
            double possible = GetMost(lands, [.. PlayerService.HeroService.GetAllHeroesOwned()]);
            Assert.InRange(gathered / possible, 0.9, 1.001);
            // Raising the lands with heroes changes which land is best for whom, so the next day
            // begins with a placing that may be out of date.
            foreach (var land in lands.Where(land => land.HasHero)) land.Level += 4;
        }

        static double PerRound(PlayerLand land, int hero) =>
            Lands.GetCurrentIdleSoulAddOfLand(land.LandId, land.Level, hero).GetValueInDouble();

        // Tries the first hero in each land and solves the rest with the remaining heroes and
        // lands, which covers each possible placing. DefaultIfEmpty makes the result 0 when no
        // land is left. On day 12, five heroes and twelve lands give 12 * 11 * 10 * 9 * 8 = 95,040
        // placings, so more heroes or days soon make this slow.
        static double GetMost(PlayerLand[] lands, int[] heroes) => heroes.Length == 0 ? 0 : lands.Select(land =>
            PerRound(land, heroes[0]) + GetMost([.. lands.Where(other => other != land)], heroes[1..])).DefaultIfEmpty().Max();
    }

    [Theory]
    [InlineData(1, 20_000)]
    [InlineData(12, 6_345_000)] // as much as the land can hold
    public void The_deed_gives_the_soul_of_an_evening_as_its_offer_says(int land, double expected)
    {
        if (land > 1) Lands.CheatUnlockAllLands();
        Lands.OnBindingHeroToLand(Wick, land);
        // The amount is read before the delivery, because the player has to receive what the offer
        // promised before it was bought. The delivery also turns on the pack's buff.
        double sign = PlayerService.ShopService.Find("lw_special_9")!.Row.GetRewards()[0].ResourceBigNumber.GetValueInDouble();
        PlayerService.IAPService.Deliver("lw_special_9");
        Assert.Equal(sign, PlayerService.MoneyService.GetMoney(MoneyType.soul).GetValueInDouble(), 1);
        Assert.Equal(expected, sign, 1000d);
        Assert.True(Lands.IsBuffPackBought());
    }

    [Fact]
    public void Levels_are_bought_with_soul_and_the_chain_of_tasks_pays_to_its_end()
    {
        Assert.Equal(LogicCode.NOT_ENOUGH_RESOURCES, Lands.OnEnhanceLand(1).LogicCode);
        // The first two levels cost 300 and 450, so the exact sum leaves a balance of 0.
        PlayerService.MoneyService.AddMoney(MoneyType.soul, 300 + 450);
        Assert.Equal(LogicCode.SUCCESS, Lands.OnEnhanceLand(1).LogicCode);
        Assert.Equal(LogicCode.SUCCESS, Lands.OnEnhanceLand(1).LogicCode);
        Assert.Equal(0, PlayerService.MoneyService.GetMoney(MoneyType.soul).GetValueInDouble());
        Assert.Equal(2, Lands.GetWorldQuest().QuestProgress);
        Assert.Equal(LogicCode.WORLD_LAND_QUEST_IS_NOT_FINISH, Lands.ClaimWorldQuest().LogicCode);

        Lands.CheatUnlockAllLands();
        // The cheat also raises land 1 to its last level, so the refusal is about the level and
        // not about soul.
        Assert.Equal(LogicCode.WORLD_LAND_LAND_REACHED_MAX_LEVEL, Lands.OnEnhanceLand(1).LogicCode);
        int paid = 0;
        while (Lands.ClaimWorldQuest().LogicCode == LogicCode.SUCCESS) paid++;
        // After 33 paid tasks the quest id stands at 34, one past the last task that pays, and
        // nothing more can be claimed.
        Assert.Equal((33, 34, false), (paid, Lands.GetWorldQuest().QuestId, Lands.GetWorldQuest().IsClaimable));
    }
}
