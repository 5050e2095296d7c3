/*
 * Checks the rewards for time away at the level of the service: how much an absence pays, that no
 * time is paid twice, and how the sum depends on the stage. The tests shift the game's clock,
 * claim, and compare the player's gold and the claimed items with sums worked out here. The
 * constructor opens the gates first, and the test that reopens the game does so again.
 */
using IdleReward;

namespace Shop;

public sealed class IdleRewardTests : GameTest
{
    /// <summary>
    /// What a new player gets for 43,200 seconds, the longest absence that counts.
    /// </summary>
    const double FullGold = 5 * 20160;

    public IdleRewardTests() => Gates.OpenAll();

    static IdleRewardService Pockets => PlayerService.IdleRewardService;
    static double Gold => PlayerService.MoneyService.GetMoney(MoneyType.gold).GetValueInDouble();

    /// <summary>
    /// Moves the clock without restarting the game; a negative number puts it back.
    /// </summary>
    void BeAway(double seconds) => Game.Clock.Shift += TimeSpan.FromSeconds(seconds);

    /// <summary>
    /// Each case names the seconds away and the seconds paid. Less than 600 pays nothing, thirty
    /// days pay no more than half a day, and a clock put back pays nothing.
    /// </summary>
    [Theory]
    [InlineData(60, 0)]
    [InlineData(599, 0)]
    [InlineData(600, 600)]
    [InlineData(31337, 31337)]
    [InlineData(43200, 43200)]
    [InlineData(30 * 86400, 43200)]
    [InlineData(-86400, 0)]
    public void An_absence_pays_to_the_second_and_once(double seconds, double counted)
    {
        BeAway(seconds);
        var claim = Pockets.OnClickClaimReward();
        // From one hour on, the claim also offers extra rewards, which a different code tells.
        Assert.Equal(counted == 0 ? LogicCode.IDLE_REWARD_NOT_REACH_MIN_TIME : counted < 3600 ? LogicCode.SUCCESS
            : LogicCode.IDLE_REWARD_SUCCESS_WITH_EXTRA_REWARDS, claim.LogicCode);
        Assert.Equal(FullGold * counted / 43200, Gold, FullGold * 1e-6);
        // Half a day brings 12 common items, 5 uncommon ones, and 5 keys.
        double share = counted / 43200;
        // Each kind is rounded down by itself. 31,337 seconds are a share of about 0.725: 12 gives
        // 8.7, so 8, and 5 gives 3.6, so 3, which makes 11; rounding the sum of 17 would give 12.
        // Keys are money and are checked separately.
        Assert.Equal((int)(12 * share) + (int)(5 * share), claim.Rewards.Where(item => item.ResourceType != ResourceType.money).Sum(item => item.Count));
        Assert.Equal((int)(5 * share), PlayerService.MoneyService.GetMoney(MoneyType.trait_key).GetValueInInteger());

        double before = Gold;
        Assert.Equal(LogicCode.IDLE_REWARD_NOT_REACH_MIN_TIME, Pockets.OnClickClaimReward().LogicCode);
        Assert.Equal(before, Gold);
    }

    [Fact]
    public void A_clock_that_was_put_forward_and_back_pays_no_time_twice()
    {
        BeAway(86400);
        Pockets.OnClickClaimReward();
        BeAway(-86400);
        Assert.False(Pockets.IsCanActiveIdleReward());
        // The clock now stands 599 seconds after the claim made in the future, not a day and more
        // after the present one. Time counts from that later claim, so one second is still
        // missing.
        BeAway(86400 + 599);
        Assert.False(Pockets.IsCanActiveIdleReward());
        Assert.Equal(TimeSpan.FromSeconds(1), Pockets.CheckClaim().Wait);
        BeAway(1);
        Assert.True(Pockets.IsCanActiveIdleReward());
    }

    [Fact]
    public void The_second_cart_pays_once_and_for_the_stage_that_is_played()
    {
        PlayerService.CampaignService.CheatState(10201);
        PlayerService.CampaignService.OnStageLose();
        BeAway(7200);
        var claim = Pockets.OnClickClaimReward();
        double gold = Gold;
        // The extra cart is worth half the time, one of the two hours, at the rate of stage 10110,
        // where the defeat has left the player. The gold is the first entry of the rewards.
        double expected = Pockets.GetIdleReward(10110, 3600)[0].ResourceBigNumber.GetValueInDouble();
        // Makes sure that the two carts have different rates, as the test could not tell the
        // stages apart otherwise.
        Assert.True(expected < claim.Rewards[0].ResourceBigNumber.GetValueInDouble() / 2);

        Assert.Equal(LogicCode.SUCCESS, Pockets.OnWatchAdSuccessClaimExtraReward().LogicCode);
        Assert.Equal(LogicCode.IDLE_REWARD_NOT_HAVE_EXTRA_REWARDS_TO_CLAIM, Pockets.OnWatchAdSuccessClaimExtraReward().LogicCode);
        Assert.Equal(gold + expected, Gold, gold * 1e-5);
    }

    [Fact]
    public void A_claim_pays_only_once_even_if_the_game_closes_right_after_it()
    {
        BeAway(43200);
        Pockets.OnClickClaimReward();
        double gold = Gold;
        Game.Reopen(TimeSpan.FromMinutes(1));
        Gates.OpenAll();
        // The minute away is too short to pay, so a higher sum would mean that the claimed half
        // day had been paid again.
        Assert.Equal(gold, Gold, 1.0);
        Assert.False(Pockets.IsCanActiveIdleReward());
    }

    [Fact]
    public void A_night_is_worth_as_much_fighting_in_the_second_year_as_on_the_first_day()
    {
        var road = Singleton.Of<LoadResourceService>().LoadCsv<Campaign.CampaignConfigData>();
        foreach (int stage in new[] { 10101, 501010, 510101, 990101 })
        {
            var night = Pockets.GetIdleReward(stage, 43200);
            // Half a day has 720 minutes, so a night is worth 35 percent of that time spent
            // fighting, at each of these stages.
            Assert.Equal(252, night[0].ResourceBigNumber / road.GetGoldPerMinute(stage), 0.1);
            // Later stages bring 64 items in a night; the first stage has smaller numbers and is
            // left out.
            if (stage > 10101) Assert.Equal(25 + 20 + 12 + 5 + 2, night.Where(item => item.ResourceType != ResourceType.money).Sum(item => item.Count));
        }
    }
}
