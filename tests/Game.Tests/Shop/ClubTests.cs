/*
 * Checks the membership card, once against the service and once on the screen. ClubTests calls the
 * service directly and moves time by shifting the game's clock or by reopening the game after a
 * given span. ClubScreenTests builds a Room, shifts its clock and then runs it, so that the open
 * game can notice midnight by itself. Both judge a parcel by the gem balance, which rises by 100
 * for each.
 */
using Views;

namespace Shop;

/// <summary>
/// Tests of one xUnit collection don't run in parallel, which matters here because the player's
/// services are reached through static members.
/// </summary>
[Collection("Game")]
public sealed class ClubTests : GameTest
{
    const string Card = "lw_special_7";
    static readonly TimeSpan s_month = TimeSpan.FromDays(30);

    static Membership.MembershipService Club => PlayerService.MembershipService;
    static int Gems => PlayerService.MoneyService.GetMoney(MoneyType.gem).GetValueInInteger();

    [Fact]
    public void A_card_bought_twice_is_valid_twice_as_long_and_brings_a_parcel_a_day()
    {
        Assert.Equal(LogicCode.MEMBERSHIP_IS_NOT_ACTIVED, Club.OnClaimDailyBonus().LogicCode);
        Club.OnPurchaseMembershipPack();
        Club.OnPurchaseMembershipPack();
        // The second card adds to the first instead of replacing it: 2 * 30 = 60 days. Comparing
        // two decimals of a day ignores the moments the test itself takes.
        Assert.Equal(2 * s_month.TotalDays, Club.GetTimeRemain().TotalDays, 2);

        int before = Gems;
        Assert.True(Club.OnClaimDailyBonus().IsSuccess);
        Assert.Equal(LogicCode.MEMBERSHIP_DAILY_BONUS_RECEIVED, Club.OnClaimDailyBonus().LogicCode);
        Assert.Equal(before + 100, Gems);
        Game.Reopen(TimeSpan.FromDays(1));
        Assert.True(Club.CanClaimDailyBonus);

        // Now 61 days have gone by, one more than was paid for. The next card must therefore give
        // a full 30 days from today, without a debt for the gap.
        Game.Reopen(2 * s_month);
        Assert.False(Club.IsInActiveTime || Club.CanClaimDailyBonus);
        Club.OnPurchaseMembershipPack();
        Assert.Equal(s_month.TotalDays, Club.GetTimeRemain().TotalDays, 2);
    }

    [Fact]
    public void A_parcel_claimed_by_a_clock_that_was_ahead_blocks_one_day_at_most()
    {
        Club.OnPurchaseMembershipPack();
        Game.Clock.Shift += TimeSpan.FromDays(20);
        Club.OnClaimDailyBonus();
        // The claim is dated day 20 and the clock is back at day 0. The parcel stays blocked for
        // today, but must be free tomorrow, although the claim then still lies 19 days ahead.
        Game.Reopen(TimeSpan.FromDays(-20));
        Assert.False(Club.CanClaimDailyBonus);
        Game.Reopen(TimeSpan.FromDays(1));
        Assert.True(Club.CanClaimDailyBonus);
    }
}

[Collection("Game")]
public sealed class ClubScreenTests
{
    [Fact]
    public void Each_daily_parcel_comes_at_midnight_while_the_game_is_open()
    {
        using var room = new Room();
        PlayerService.MembershipService.OnPurchaseMembershipPack();
        PlayerService.MembershipService.OnClaimDailyBonus();
        // Read after the first parcel, so the 200 gems expected below belong to the two midnights
        // alone.
        int before = Gems;
        PassMidnight();
        PassMidnight();
        Touch.GoBack();
        Room.Run(3);
        Assert.IsType<Membership.ActivityMembershipDailyBonus>(ActivityContainer.Find(UiConstant.ACTIVITIES)!.Front);
        Assert.Equal(before + 200, Gems);

        void PassMidnight()
        {
            room.Clock.Shift += TimeSpan.FromDays(1);
            Room.Run(2);
            Assert.IsType<Membership.ActivityMembershipDailyBonus>(ActivityContainer.Find(UiConstant.ACTIVITIES)!.Front);
        }
    }

    static int Gems => PlayerService.MoneyService.GetMoney(MoneyType.gem).GetValueInInteger();
}
