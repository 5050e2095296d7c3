/*
 * Checks the newbie gifts by buying them from NewbieGiftService, moving the days with Game.Reopen
 * and summing what a claim pays. Letters and Boxes are the first and second gift of the service's
 * list and are looked up at each use. Untie claims the letters and adds up the counts of the
 * rewards, so zero means that no parcel was waiting.
 */
using NewbieGift;

namespace Shop;

[Collection("Game")]
public sealed class ParcelTests : GameTest
{
    static readonly TimeSpan s_day = TimeSpan.FromDays(1);

    static NewbieGiftService Parcels => PlayerService.NewbieGiftService;
    static NewbieGiftCsv Letters => Parcels.GetNewbieGifts()[0];
    static NewbieGiftCsv Boxes => Parcels.GetNewbieGifts()[1];

    static int Untie() => Parcels.ClaimNewbieGift(Letters).Sum(reward => reward.Count);

    [Fact]
    public void Each_day_with_a_visit_brings_a_parcel_and_none_is_lost()
    {
        Assert.Equal(0, Untie());
        Parcels.PurchaseNewbieGift(Letters.productId);
        Assert.Equal(150, Untie());
        Assert.Equal(0, Untie());
        // Two visits in five days without a claim move the gift on by one day only: an unopened
        // parcel waits and is neither lost nor doubled. Days one to six pay 150 and day seven pays
        // 400.
        for (int day = 2; day <= 7; day++)
        {
            Game.Reopen(3 * s_day);
            Game.Reopen(2 * s_day);
            Assert.Equal(day, Parcels.GetCurrentDay(Letters.productId));
            Assert.True(Parcels.HasNews);
            Assert.Equal(day == 7 ? 400 : 150, Untie());
        }
        Game.Reopen(s_day);
        Assert.Equal(0, Untie());
        Assert.True(Parcels.IsFinished(Letters));
        // The boxes are still unclaimed, so the gifts as a whole are not done and the index moves
        // on to them.
        Assert.False(Parcels.IsClaimAllNewbieGifts());
        Assert.Equal(1, Parcels.GetIndexGift());
    }

    [Fact]
    public void The_gift_that_is_being_unwrapped_is_shown_first()
    {
        Assert.Equal(0, Parcels.GetIndexGift());
        Parcels.PurchaseNewbieGift(Boxes.productId);
        Assert.Equal(1, Parcels.GetIndexGift());
    }

    [Fact]
    public void The_parcels_open_by_themselves_once_and_then_only_if_one_waits()
    {
        // The first opening needs no purchase. After that only a waiting parcel allows another
        // one, and claiming it ends that again.
        Assert.True(Parcels.TryTakeAutoOpen());
        Assert.False(Parcels.TryTakeAutoOpen());
        Parcels.PurchaseNewbieGift(Letters.productId);
        Assert.True(Parcels.TryTakeAutoOpen());
        Untie();
        Assert.False(Parcels.TryTakeAutoOpen());
    }

    [Fact]
    public void A_parcel_opened_by_a_clock_that_was_ahead_blocks_one_day_at_most()
    {
        // The claim is made 20 days ahead. Back at the true date nothing is due, but the next day
        // pays 150 instead of waiting for the clock to catch up.
        Game.Reopen(20 * s_day);
        Parcels.PurchaseNewbieGift(Letters.productId);
        Untie();
        Game.Reopen(-20 * s_day);
        Assert.Equal(0, Untie());
        Game.Reopen(s_day);
        Assert.Equal(150, Untie());
    }

    [Fact]
    public void A_gift_that_is_no_longer_sold_does_no_harm()
    {
        // The purchase of an unknown product is remembered across the restart, yet it announces no
        // parcel.
        Parcels.PurchaseNewbieGift("lw_newbie_99");
        Game.Reopen(s_day);
        Assert.True(Parcels.IsPurchaseNewbieGift("lw_newbie_99"));
        Assert.False(Parcels.HasNews);
    }
}
