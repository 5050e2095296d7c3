/*
 * Runs the registration of each shop feature, one after another, as the shop's share of the
 * wiring; a new shop feature takes effect here through its own Register call.
 */
namespace PlayerData;

public static partial class Wiring
{
    static partial void Shop()
    {
        AdsWiring.Register();
        IdleRewardWiring.Register();
        RouletteWiring.Register();
        PurchaseWiring.Register();
        MailWiring.Register();
        MarketWiring.Register();
        FirstPurchaseWiring.Register();
        MembershipWiring.Register();
        BattlePassWiring.Register();
        NewbieGiftWiring.Register();
        EndlessTreasureWiring.Register();
        SummonWiring.Register();
        SegmentWiring.Register();
        RateUsWiring.Register();
    }
}
