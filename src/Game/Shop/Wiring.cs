namespace PlayerData;

public static partial class Wiring
{
    static partial void Shop()
    {
        AdsWiring.Enter();
        IdleRewardWiring.Enter();
        RouletteWiring.Enter();
        PurchaseWiring.Enter();
        MailWiring.Enter();
        MarketWiring.Enter();
        FirstPurchaseWiring.Enter();
        MembershipWiring.Enter();
        BattlePassWiring.Enter();
        NewbieGiftWiring.Enter();
        EndlessTreasureWiring.Enter();
        SummonWiring.Enter();
        SegmentWiring.Enter();
        RateUsWiring.Enter();
    }
}
