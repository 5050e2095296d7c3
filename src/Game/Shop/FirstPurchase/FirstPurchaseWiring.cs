/*
 * Connects the first-purchase gifts to unlocking, directions, the hero's meeting place and the
 * main screen. The routes end in FirstPurchaseActivity: the direction and the side button open it
 * outright, while the pop-up goes through OpenIfDue, which first checks for something to introduce
 * or claim.
 */
using FirstPurchase;

namespace PlayerData;

/// <summary>Registers the gifts for the first purchase. Called from the wing's Wiring.cs.</summary>
static class FirstPurchaseWiring
{
    public static void Register()
    {
        PlayerService.UnlockFeatureService.AddFeatures(FeatureType.first_purchase);
        Templates.Add<FirstPurchaseActivity>(nameof(ActivityType.activity_first_purchase));
        var way = new Way().Past(FeatureType.first_purchase).Then(_ => FirstPurchaseActivity.Open().Forget());
        PlayerService.DirectionService.Add(DirectionType.first_purchase, way);
        MeetingPlaces.Add(HeroUnlockConditionType.first_purchase, new MeetingPlace
        {
            Way = new Way().To(DirectionType.first_purchase), Gate = FeatureType.first_purchase,
            HasHero = _ => !PlayerService.ShopService.IsClaimedFirstPurchase,
        });
        MainMenuEntries.AddSideButton(SideButton.first_purchase, () => new FirstPurchaseBtn());
        // The same pop-up introduces the gifts and hands them over, so it counts as an offer only
        // while nothing is waiting to be claimed.
        MainMenuEntries.AddPopUp(EntryPopUp.first_purchase, new PopUp(FirstPurchaseActivity.OpenIfDue)
        {
            Feature = FeatureType.first_purchase, View = nameof(ActivityType.activity_first_purchase),
            IsOffer = () => !PlayerService.ShopService.CanClaimFirstPurchase,
        });
    }
}
