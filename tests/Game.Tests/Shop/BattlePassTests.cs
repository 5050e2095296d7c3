/*
 * Takes the battle pass through pages, purchases, tasks and changes of season. Game.Reopen
 * restarts the game and moves the clock by the given span, counted from where it stood, so spans
 * add up over a test. OnEnterBattlePassCalculate settles a season that has ended and begins the
 * next. The constructor calls it once to begin the first season, and tests call it again after
 * moving the clock, before they read the season's state.
 */
using BattlePass;

namespace Shop;

public sealed class BattlePassTests : GameTest
{
    /// <summary>
    /// The length of a season in days.
    /// </summary>
    const int Season = 30;

    public BattlePassTests() => Pass.OnEnterBattlePassCalculate();

    static BattlePassService Pass => PlayerService.BattlePassService;

    static ResultCode Claim(int level, bool isPremium = false) => Pass.OnClaimBattlePassReward(level, isPremium, out _);

    /// <summary>
    /// Progress of int.MaxValue completes a task whatever its goal. Claiming it remains a separate
    /// step.
    /// </summary>
    static void Finish(int questId) => Pass.Quests.Find(questId)!.BaseQuest!.UpdateProgress(int.MaxValue);

    [Theory]
    [InlineData(1, 0, 35, 2, 15)]
    [InlineData(1, 0, 45, 3, 5)]
    [InlineData(29, 15, 30, 30, 5)]
    [InlineData(30, 5, 20, 30, 5)]
    public void Experience_leads_on_to_the_last_page(int level, int exp, int earned, int reached, int left)
    {
        Pass.CheatLevelBp(level);
        Pass.OnReceiveBattlePassExp(exp);
        Pass.OnReceiveBattlePassExp(earned);
        // A page takes 20 points: 45 from page 1 give page 3 with 5 left. On page 30 the level
        // stays, but each full 20 is still taken off, so 15 + 30 on page 29 leave 45 - 40 = 5.
        Assert.Equal((reached, left), (Pass.GetLevel(), Pass.GetExp()));
    }

    [Fact]
    public void A_page_pays_once_and_has_a_second_reward_for_the_golden_page()
    {
        Pass.CheatLevelBp(4);
        int gems = Gems;
        // Page 5 is neither reached nor bought here, and the missing level is reported first.
        Assert.Equal(LogicCode.EVENT_BATTLE_PASS_NOT_UNLOCK_ENOUGH_LEVEL, Claim(5, isPremium: true).LogicCode);
        Assert.Equal(LogicCode.EVENT_BATTLE_PASS_NOT_PURCHASE_PREMIUM, Claim(1, isPremium: true).LogicCode);
        Assert.Equal(LogicCode.SUCCESS, Claim(1).LogicCode);
        Assert.Equal(LogicCode.EVENT_BATTLE_PASS_ALREADY_CLAIMED_REWARD, Claim(1).LogicCode);
        Assert.Equal(gems + 50, Gems);
        for (int level = 2; level <= 4; level++) Claim(level);
        // The golden rewards of pages 1 to 4 are still unclaimed, but they do not count before the
        // purchase.
        Assert.False(Pass.IsHaveClaimableReward());

        Pass.OnPurchaseBattlePassPremiumPack("lw_pass");
        Assert.True(Pass.IsHaveClaimableReward());
        // The purchase also opens pages reached earlier, but none beyond the current level.
        Assert.Equal((BattlePassRewardState.claimable, BattlePassRewardState.not_claimable), (Pass.GetRewardState(4, true), Pass.GetRewardState(5, true)));
    }

    static int Gems => PlayerService.MoneyService.GetMoney(MoneyType.gem).GetValueInInteger();

    [Fact]
    public void A_golden_page_stays_open_from_the_first_to_the_last_day_of_the_season()
    {
        Game.Reopen(TimeSpan.FromDays(1));
        Pass.OnPurchaseBattlePassPremiumPack("lw_pass_plus");
        // Days 2 to 29 are all within the season. The reopening after the loop makes 30 days, and
        // with it the next season begins.
        for (int day = 2; day < Season; day++)
        {
            Game.Reopen(TimeSpan.FromDays(1));
            Assert.True(Pass.OnEnterBattlePassCalculate().IsSuccess && Pass.IsUnlockPremium, $"Closed on day {day}.");
        }
        Game.Reopen(TimeSpan.FromDays(1));
        Assert.True(Pass.OnEnterBattlePassCalculate().IsSuccess);
        Assert.Equal((false, 1, 112), (Pass.IsUnlockPremium, Pass.GetLevel(), Pass.GetCurrentHeroShow()));
    }

    [Fact]
    public void A_purchase_after_the_last_day_counts_for_the_next_season()
    {
        Game.Reopen(TimeSpan.FromDays(Season));
        // Bought after the season has run out but before the next has been entered, so the
        // purchase must not be spent on the old one.
        Pass.OnPurchaseBattlePassPremiumPack("lw_pass");
        Assert.True(Pass.OnEnterBattlePassCalculate().IsSuccess && Pass.IsUnlockPremium);
        Assert.InRange(Pass.GetRemainTimeToEndSeason().TotalDays, Season - 1, Season);
    }

    [Fact]
    public void Unclaimed_rewards_are_granted_when_the_season_is_over()
    {
        Assert.Empty(Pass.Forgotten);
        Pass.OnPurchaseBattlePassPremiumPack("lw_pass");
        Pass.CheatLevelBp(2);
        Claim(1);
        Game.Reopen(TimeSpan.FromDays(Season + 5));
        Pass.OnEnterBattlePassCalculate();
        Assert.True(PlayerService.HeroService.IsHeroOwned(111));
        // Of the four rewards on two pages, only the free one of page 1 was claimed. The three
        // others are granted, among them hero 111.
        Assert.Equal([1, 10, 40], Pass.Forgotten.Select(reward => reward.Count));
        Assert.Equal((1, 112), (Pass.GetLevel(), Pass.GetCurrentHeroShow()));
    }

    /// <param name="days">Days from the last visit to the season's end.</param>
    [Theory]
    [InlineData(1, false, 4, 10)]
    [InlineData(1, true, 5, 5)]
    [InlineData(2, false, 3, 10)]
    [InlineData(8, false, 1, 0)]
    public void Finished_tasks_count_once_at_the_seasons_end_unless_they_would_have_begun_again(int days, bool isGolden, int level, int exp)
    {
        // With all heroes, no season follows that would clear the record.
        foreach (int hero in new[] { 111, 112, 115 }) PlayerService.HeroService.OnEarnNewHero(hero);
        Game.Reopen(TimeSpan.FromDays(Season - days));
        if (isGolden) Pass.OnPurchaseBattlePassPremiumPack("lw_pass");
        // Finished but not claimed. One day before the end they bring 70 points (3 pages of 20,
        // and 10), or 85 with the golden page. Two days before, the daily ones would have begun
        // again, which leaves 50. Eight days before, the weekly ones drop out too.
        foreach (var quest in Pass.Quests.All) Finish(quest.QuestId);
        Game.Reopen(TimeSpan.FromDays(days));
        for (int start = 0; start < 2; start++)
        {
            Pass.OnEnterBattlePassCalculate();
            // The second start finds the same level and points and nothing more to grant, so the
            // end of the season is settled only once.
            Assert.Equal((level, exp, start == 0), (Pass.GetLevel(), Pass.GetExp(), Pass.Forgotten.Count > 0));
            Game.Reopen();
        }
    }

    [Fact]
    public void The_golden_page_brings_the_hero_whom_the_player_chose()
    {
        Assert.Equal(111, Pass.GetCurrentHeroShow());
        // Hero 101 already belongs to the player, as the list of owned heroes below shows.
        Assert.Equal(LogicCode.EVENT_BATTLE_PASS_HERO_NOT_HAVE_TO_CHANGE, Pass.OnChangeHero(101).LogicCode);
        Assert.True(Pass.OnChangeHero(115).IsSuccess);
        Pass.OnPurchaseBattlePassPremiumPack("lw_pass");
        Assert.Equal(LogicCode.EVENT_BATTLE_PASS_CAN_NOT_CHANGE_HERO, Pass.OnChangeHero(112).LogicCode);
        Game.Reopen();
        Claim(1, isPremium: true);
        Assert.Equal([101, 115], PlayerService.HeroService.GetAllHeroesOwned());
        Pass.OnEnterBattlePassCalculate();
        // Hero 115 is now owned but stays on show, since this season's golden page was bought for
        // him.
        Assert.Equal(115, Pass.GetCurrentHeroShow());
    }

    [Fact]
    public void A_hero_who_has_joined_elsewhere_is_replaced_and_no_season_begins_once_all_have_joined()
    {
        PlayerService.HeroService.OnEarnNewHero(111);
        Pass.OnEnterBattlePassCalculate();
        Assert.Equal(112, Pass.GetCurrentHeroShow());
        PlayerService.HeroService.OnEarnNewHero(112);
        PlayerService.HeroService.OnEarnNewHero(115);
        Pass.CheatLevelBp(7);
        // Owning all heroes does not cut the running season short. Only the next one is refused.
        Assert.True(Pass.OnEnterBattlePassCalculate().IsSuccess);
        Game.Reopen(TimeSpan.FromDays(Season));
        Assert.Equal(LogicCode.EVENT_BATTLE_PASS_ALREADY_OWNED_ALL_HEROES, Pass.OnEnterBattlePassCalculate().LogicCode);
        // The old level stays on record, but its unclaimed pages no longer show as claimable.
        Assert.Equal((7, false), (Pass.GetLevel(), Pass.IsHaveClaimableReward()));
    }

    [Fact]
    public void The_free_daily_tasks_fill_a_page_and_reset_each_day_weekly_ones_after_seven_days()
    {
        const int Day = 2, Week = 5, Golden = 8;
        foreach (int quest in new[] { 1, 2, 3, 4 })
        {
            Finish(quest);
            Assert.True(Pass.OnClaimQuest(quest).IsSuccess);
        }
        // The four tasks together bring 20 points, just one page.
        Assert.Equal((2, 0), (Pass.GetLevel(), Pass.GetExp()));
        Assert.Equal(LogicCode.EVENT_BATTLE_PASS_QUEST_IS_NOT_CLAIMABLE, Pass.OnClaimQuest(Day).LogicCode);

        // Without the golden page, its task can be completed but not claimed.
        Finish(Golden);
        Assert.False(Pass.IsHaveClaimableQuest());
        Assert.Equal(LogicCode.EVENT_BATTLE_PASS_NOT_PURCHASE_PREMIUM, Pass.OnClaimQuest(Golden).LogicCode);
        Finish(Week);
        Assert.True(Pass.IsHaveClaimableQuest());

        Game.Reopen(TimeSpan.FromDays(1));
        // After one day the daily task begins again, while the finished weekly one keeps its
        // state.
        Assert.Equal((QuestState.doing, QuestState.done_not_claim), (StateOf(Day), StateOf(Week)));
        Game.Reopen(TimeSpan.FromDays(5));
        Assert.Equal(QuestState.done_not_claim, StateOf(Week));
        // The spans of 1, 5 and 1 days add up to the seven after which the weekly task begins
        // again.
        Game.Reopen(TimeSpan.FromDays(1));
        Assert.Equal(QuestState.doing, StateOf(Week));

        static QuestState StateOf(int quest) => Pass.Quests.Find(quest)!.QuestState;
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void A_golden_page_is_for_one_season_even_if_a_clock_was_ahead(bool isBoughtAhead)
    {
        if (!isBoughtAhead) Pass.OnPurchaseBattlePassPremiumPack("lw_pass");
        Game.Reopen(TimeSpan.FromDays(100));
        Pass.OnEnterBattlePassCalculate();
        if (isBoughtAhead) Pass.OnPurchaseBattlePassPremiumPack("lw_pass");
        // The spans follow one another: back to the first day, then one season on, then another.
        // Whether bought on the first day or 100 days ahead, the golden page holds on the first
        // day and in neither season after it.
        foreach (var (days, isGolden) in new[] { (-100, true), (Season, false), (Season, false) })
        {
            Game.Reopen(TimeSpan.FromDays(days));
            Pass.OnEnterBattlePassCalculate();
            Assert.Equal(isGolden, Pass.IsUnlockPremium);
            Assert.InRange(Pass.GetRemainTimeToEndSeason().TotalDays, Season - 1, Season);
        }
    }

    [Fact]
    public void A_clock_that_was_ahead_makes_neither_season_nor_task_longer()
    {
        Game.Reopen(TimeSpan.FromDays(40));
        Pass.OnEnterBattlePassCalculate();
        Finish(2);
        Pass.OnClaimQuest(2);
        Game.Reopen(TimeSpan.FromDays(-40));
        // The season begun 40 days ahead must not leave more than one season's length once the
        // clock is right again.
        Assert.InRange(Pass.GetRemainTimeToEndSeason().TotalDays, Season - 1, Season);
        Game.Reopen(TimeSpan.FromDays(1));
        // The task was claimed on a day still to come, yet it begins again on the next real day
        // instead of waiting for that date.
        Assert.Equal(QuestState.doing, Pass.Quests.Find(2)!.QuestState);
    }
}
