/*
 * Connects the personal offers to the saved data, the store and the main menu. Each offer in the
 * table becomes a store product, and a delivered purchase returns to SegmentService under the same
 * id.
 */
using IAP;
using Segment;

namespace PlayerData;

public static partial class PlayerService
{
    public static SegmentService SegmentService => Singleton.Of<SegmentService>();
}

/// <summary>Registers the personal offers. Called from the wing's Wiring.cs.</summary>
static class SegmentWiring
{
    public static void Register()
    {
        Tables.Add(() => Curves.Read<SegmentConfigData>("segment"));
        PlayerSaveLoadService.AddCollection<PlayerSegmentCollection>(PlayerCollectionName.PLAYER_SEGMENT, "segment_offers");
        PlayerService.AddToStart(StartOrder.segment, () => PlayerService.SegmentService);
        StoreProducts.Add(() => Singleton.Of<LoadResourceService>().LoadCsv<SegmentConfigData>().Combos
            .Select(combo => new IAPProductCsv(combo.Id, combo.Price, IAPProductType.segment)));
        // The id is the combo's Id from the product list above, which OnPurchaseSegmentPack needs
        // to find the offer; an unknown id is logged and grants nothing.
        StoreProducts.Deliver(IAPProductType.segment, id => PlayerService.SegmentService.OnPurchaseSegmentPack(id));

        Templates.Add<ActivitySegmentSuggest>(nameof(ActivityType.activity_segment_suggest), () => [PlayerService.SegmentService.GetPacks.ToArray()]);
        Templates.Add<CheatSegment>(nameof(CheatSegment));
        // SegmentService publishes segment_show_pack 60 seconds after its creation; until then
        // TakeUnseenOffer returns null.
        MainMenuEntries.AddPopUp(EntryPopUp.segment, new PopUp(ActivitySegmentSuggest.OpenNews)
        { View = nameof(ActivityType.activity_segment_suggest), OpensAgainAfter = MessageId.segment_show_pack, IsOffer = () => true });
        // GetPacks is computed on each call, and an offer drops out once any of its parts can no
        // longer be bought, so purchases made elsewhere can also empty it.
        MainMenuEntries.AddSideButton(SideButton.bundles, () => new MenuOfferButton("segment", Art.Sprite("icons/stall"), GetLocalizedString("segment_offers"),
            ActivitySegmentSuggest.Open, () => PlayerService.SegmentService.GetPacks.Any(),
            NotificationType.none, MessageId.segment_change_pack, MessageId.shop_special_purchase_success,
            MessageId.battle_pass_premium_pack_purchase_success, MessageId.on_earn_hero));
    }
}
