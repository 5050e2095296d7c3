/*
 * Shows the merchant's offer in one slot as locked, for sale or sold out. The constructor builds
 * the parts for all three states, and Reload looks the offer up again and shows those that apply.
 * The widget subscribes to nothing, so its owner must call Reload at first and after each change
 * of offers or gold.
 */
namespace Miner;

/// <summary>One of the merchant's offers. A tap on its picture explains the item.</summary>
public sealed class MerchantItemSellUI : Widget
{
    readonly int _slotId;
    readonly ItemCell _icon = new();
    readonly SpentButtonUI _buyBtn = new SpentButtonUI().Named("buy");
    readonly Image _lockObj;
    readonly Label _soldOutObj;

    public MerchantItemSellUI(int slotId, Action<int> callback)
    {
        _slotId = slotId;
        Add(Pieces.Row().Fill());
        Add(_icon.Anchored(0.5f, 1, 172, 172, 0, -112)).OnClick += ShowPreview;
        _buyBtn.SetMoneyIcon(LoadSpriteService.LoadMineIconMoney());
        Add(_buyBtn.Anchored(0.5f, 0, 270, 92, 0, 62)).OnClick += () => callback(slotId);
        _soldOutObj = Add(Pieces.Text(Styles.Body with { Size = 32 }, GetLocalizedString("sold"), Align.Center).Anchored(0.5f, 0, 270, 60, 0, 64));
        _lockObj = Add(new Image("icons/lock") { KeepShape = true }.Anchored(0.5f, 0.5f, 120, 120));
    }

    public void Reload()
    {
        var offer = Offer;
        // A missing offer gives false here, so a locked slot shows neither the button nor the
        // sold-out text.
        bool isBuy = offer is { IsBuy: true };
        (_lockObj.Visible, _icon.Visible) = (offer == null, offer != null);
        (_buyBtn.Visible, _soldOutObj.Visible) = (offer != null && !isBuy, isBuy);
        if (offer == null) return;
        _icon.Show(LoadSpriteService.LoadMinerIconItemNonConsumable(offer.Item)).IsTaken = isBuy;
        _buyBtn.SetData(offer.Cost, canInteractable: true, isNotEnoughMoney: PlayerService.MinerService.Pocket.Gold < offer.Cost);
    }

    /// <summary>The merchant's offer in this place; null if the place is locked.</summary>
    PlayerMineMerchantItem? Offer => PlayerService.MinerService.MerchantItems.GetValueOrDefault(_slotId);

    /// <summary>
    /// The offer can't be null for a tap on the picture, since Reload hides the picture of a locked
    /// slot.
    /// </summary>
    void ShowPreview() => PreviewService.ShowPreview(MerchantInstructionItem.Describe(Offer!.Item));
}
