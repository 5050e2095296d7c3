/*
 * Lets a tester pick a gift by product id and record it as bought directly in the service, without
 * the store.
 */
namespace NewbieGift;

public sealed class CheatNewbieGift : CheatPanel
{
    public CheatNewbieGift() : base("Small parcels")
    {
        var gift = AddChoice([.. PlayerService.NewbieGiftService.GetNewbieGifts().Select(gift => gift.productId)]);
        AddButton("Buy", () => PlayerService.NewbieGiftService.PurchaseNewbieGift(gift.Value));
    }
}
