/*
 * Connects the gifts to the tables, the save, the store, the main menu and the test players. Most
 * entries are functions that run later, so registering does not yet need the service. A purchase
 * in the store ends in PurchaseNewbieGift, and the rewards follow through claims in the view.
 */
using IAP;
using NewbieGift;

namespace PlayerData;

public static partial class PlayerService
{
    public static NewbieGiftService NewbieGiftService => Singleton.Of<NewbieGiftService>();
}

/// <summary>Registers the small parcels. Called from the wing's Wiring.cs.</summary>
static class NewbieGiftWiring
{
    static NewbieGiftService Parcels => PlayerService.NewbieGiftService;

    public static void Register()
    {
        Tables.Add(() => NewbieGiftConfigData.Compute(Curves.Read<NewbieGiftConfigData.Row[]>("newbieGift")));
        PlayerSaveLoadService.AddCollection<PlayerNewbieGiftCollection>(PlayerCollectionName.PLAYER_NEWBIE_GIFT, "newbie_gift");
        PlayerService.AddToStart(StartOrder.newbie_gift, () => Parcels);
        StoreProducts.Add(() => Singleton.Of<LoadResourceService>().LoadCsv<NewbieGiftConfigData>().Products);
        StoreProducts.Deliver(IAPProductType.newbie_gift, id =>
        {
            Parcels.PurchaseNewbieGift(id);
            // The purchase only records the gift, so there are no rewards to show yet; each parcel
            // is paid out by its own claim.
            return [];
        });

        PlayerService.UnlockFeatureService.AddFeatures(FeatureType.newbie_gift);
        PlayerService.NotificationService.Add(NotificationType.newbie_gift, FeatureType.newbie_gift, () => Parcels.HasNews);
        Templates.Add<ModalNewbieGift>(nameof(ModalType.modal_newbie_gift));
        // The button goes away once each gift is bought and its last parcel claimed.
        MainMenuEntries.AddSideButton(SideButton.newbie_gift, () =>
            new MenuFeatureButton(FeatureType.newbie_gift, "parcels", ModalType.modal_newbie_gift, NotificationType.newbie_gift)
            {
                IsOffered = () => !Parcels.IsClaimAllNewbieGifts(), SecondsBetweenChecks = 1,
            });
        // The pop-up counts as an offer only while no parcel waits to be unwrapped.
        MainMenuEntries.AddPopUp(EntryPopUp.newbie_gift, new PopUp(OpenIfDue)
        { Feature = FeatureType.newbie_gift, View = nameof(ModalType.modal_newbie_gift), IsOffer = () => !Parcels.HasNews });

        Templates.Add<CheatNewbieGift>(nameof(CheatNewbieGift));
        PatientPlayer.AddHabit(FeatureType.newbie_gift, () =>
        {
            // Claiming a gift that has no open parcel returns an empty list and changes nothing,
            // so no check is needed.
            foreach (var gift in Parcels.GetNewbieGifts()) Parcels.ClaimNewbieGift(gift);
        });
        RichPlayer.AddWealth(() => Parcels.PurchaseNewbieGift(Parcels.GetNewbieGifts()[1].productId));
    }

    /// <summary>
    /// The order matters: TryTakeAutoOpen saves that the parcels were introduced, so it must not
    /// run while the feature is locked, or the introduction would be used up unseen.
    /// </summary>
    static async Task<bool> OpenIfDue() => PlayerService.UnlockFeatureService.IsUnlocked(FeatureType.newbie_gift) && Parcels.TryTakeAutoOpen()
        && await UIService.OpenModalAsync(ModalType.modal_newbie_gift);
}
