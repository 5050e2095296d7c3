/*
 * Connects the trunk to the rest of the game: table, saved progress, start-up, store, unlocking,
 * notification, views, main screen, cheats and the automatic player. Register reaches the trunk's
 * service only inside lambdas. That service loads its table and its saved collection while it is
 * constructed, so both must be registered before its first use.
 */
using EndlessTreasure;
using IAP;

namespace PlayerData;

public static partial class PlayerService
{
    public static EndlessTreasureService EndlessTreasureService => Singleton.Of<EndlessTreasureService>();
}

/// <summary>Registers the bottomless trunk. Called from the wing's Wiring.cs.</summary>
static class EndlessTreasureWiring
{
    static EndlessTreasureService Treasure => PlayerService.EndlessTreasureService;

    public static void Register()
    {
        Tables.Add(() => EndlessTreasureConfigData.Compute(Curves.Read<EndlessTreasureConfigData.Numbers>("endlessTreasure")));
        PlayerSaveLoadService.AddCollection<PlayerEndlessTreasureCollection>(PlayerCollectionName.PLAYER_ENDLESS_TREASURE, "endless_treasure");
        PlayerService.AddToStart(StartOrder.endless_treasure, () => Treasure);
        StoreProducts.Add(() => Singleton.Of<LoadResourceService>().LoadCsv<EndlessTreasureConfigData>().Products);
        StoreProducts.Deliver(IAPProductType.endless_treasure, id => Treasure.PurchasePack(id));

        PlayerService.UnlockFeatureService.AddFeatures(FeatureType.endless_treasure);
        PlayerService.NotificationService.Add(NotificationType.endless_treasure, FeatureType.endless_treasure, () => Treasure.HasNews);
        Templates.Add<ModalEndlessTreasure>(nameof(ModalType.modal_endless_treasure));
        MainMenuEntries.AddSideButton(SideButton.endless_treasure, () => new EndlessTreasureButton());
        // TryTakeAutoOpen saves its flag before the view opens, so the trunk opens by itself at
        // most once.
        MainMenuEntries.AddPopUp(EntryPopUp.endless_treasure, new PopUp(async () =>
            Treasure.TryTakeAutoOpen() && await UIService.OpenModalAsync(ModalType.modal_endless_treasure))
        { Feature = FeatureType.endless_treasure, View = nameof(ModalType.modal_endless_treasure), IsOffer = () => true });

        Templates.Add<CheatEndlessTreasure>(nameof(CheatEndlessTreasure));
        PatientPlayer.AddHabit(FeatureType.endless_treasure, () =>
        {
            // HasNews holds only if the next layer is free, so this habit never starts an
            // advertisement or a purchase. StageClaimed + 1 is that layer's id, and the empty
            // callback means that no rewards view appears.
            if (Treasure.HasNews) Treasure.ClaimStageReward(Treasure.StageClaimed + 1, _ => { });
        });
    }
}
