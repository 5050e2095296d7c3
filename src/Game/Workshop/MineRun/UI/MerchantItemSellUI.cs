/*
 * Draws one slot of the merchant's goods, which is locked, for sale or sold. The constructor lays
 * out the parts for all three states, and Reload picks which of them are visible from the slot's
 * entry in MineRunRecord. The owner has to call Reload before the slot means anything, and again
 * after each purchase or change of gold.
 */
namespace MineRun;

/// <summary>What lies in one place of the merchant's cloth. A tap on the thing tells what it is good for.</summary>
public sealed class MerchantItemSellUI : Widget
{
    readonly int _slotId;
    readonly ItemCell _icon = new();
    readonly SpentButtonUI _buyBtn = new SpentButtonUI().Named("buy");
    readonly Image _lockObj;
    readonly Label _soldOutObj;

    public MerchantItemSellUI(int slotId, Action<MerchantItemRandom> callback)
    {
        _slotId = slotId;
        Add(Pieces.Row().Fill());
        Add(_icon.Anchored(0.5f, 1, 172, 172, 0, -112)).OnClick += ShowPreview;
        _buyBtn.SetMoneyIcon(LoadSpriteService.LoadMineIconMoney());
        // ItemRandom is read at the tap, so the callback gets the present offer. The button is
        // hidden while there is none.
        Add(_buyBtn.Anchored(0.5f, 0, 270, 92, 0, 62)).OnClick += () => callback(ItemRandom!);
        _soldOutObj = Add(Pieces.Text(Styles.Body with { Size = 32 }, GetLocalizedString("sold"), Align.Center).Anchored(0.5f, 0, 270, 60, 0, 64));
        _lockObj = Add(new Image("icons/lock") { KeepShape = true }.Anchored(0.5f, 0.5f, 120, 120));
    }

    /// <summary>Nothing: the place is locked.</summary>
    public MerchantItemRandom? ItemRandom { get; private set; }

    public void Reload()
    {
        var record = Singleton.Of<MineRunRecord>();
        ItemRandom = record.MerchantItems.GetValueOrDefault(_slotId);
        bool isBuy = ItemRandom is { IsBuy: true };
        (_lockObj.Visible, _icon.Visible) = (ItemRandom == null, ItemRandom != null);
        (_buyBtn.Visible, _soldOutObj.Visible) = (ItemRandom != null && !isBuy, isBuy);
        if (ItemRandom is not { } offer) return;
        _icon.Show(LoadSpriteService.LoadMinerIconItemNonConsumable(offer.item)).IsTaken = isBuy;
        // Too little gold is passed on as a state of its own; the button stays interactable.
        _buyBtn.SetData(offer.cost, canInteractable: true, isNotEnoughMoney: record.Gold < offer.cost);
    }

    void ShowPreview() => PreviewService.ShowPreview(MerchantInstructionItem.Describe(ItemRandom!.item));
}
