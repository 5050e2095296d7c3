/*
 * Connects the item links to the game's registries: tables, saved records, effects, menu, dialogs,
 * notifications and automatic play. Register passes the link service on only inside delegates, so
 * registering does not create it.
 */
using ItemLinking;

namespace PlayerData;

public static partial class PlayerService
{
    public static ItemLinkingService ItemLinkingService => Singleton.Of<ItemLinkingService>();
}

static class LinkingWiring
{
    public static void Register()
    {
        // Compute itself asks for the gear, pet and skill tables, so these must be loadable when
        // this delegate runs.
        Tables.Add(() => ItemLinkingConfigData.Compute(Curves.Read<ItemLinkingConfigData.Numbers>("linking")));
        PlayerSaveLoadService.AddCollection<PlayerItemLinkingCollection>(PlayerCollectionName.PLAYER_ITEM_LINKING, "links");
        PlayerService.AddToStart(StartOrder.item_linking, () => PlayerService.ItemLinkingService);
        EffectSources.Add(EffectSource.item_linking,
            () => PlayerService.ItemLinkingService.GetAllActiveEffect(), MessageId.linking_enhance);

        // Unlike the link service, the unlock service is used at once, so it must be available
        // when Register runs.
        PlayerService.UnlockFeatureService.AddFeatures(FeatureType.item_linking);
        MainMenuEntries.AddSideButton(SideButton.item_linking, () =>
            new MenuFeatureButton(FeatureType.item_linking, "links", ModalType.modal_linking, NotificationType.item_linking));
        Templates.Add<ModalLinkingUI>(nameof(ModalType.modal_linking));
        // Each pass has its own kind variable, so every delegate keeps the right one.
        foreach (var kind in LinkingKind.All)
        {
            PlayerService.NotificationService.Add(kind.Mark, FeatureType.item_linking,
                () => PlayerService.ItemLinkingService.CanEnhanceAll(kind));
            Templates.Add($"{kind.Sheet}", () => new SheetLinkingUI(kind).Object);
        }
        PatientPlayer.AddHabit(FeatureType.item_linking,
            () => PlayerService.ItemLinkingService.Enhance(PlayerService.ItemLinkingService.Links));
    }
}
