/*
 * Runs the shop between two levels, with goods paid for in the gold of the run. Gold, offers, tool
 * levels and the re-roll price live in MineRunRecord; after a purchase or a re-roll, ReloadItems
 * reads them again and has each slot do the same. Initialize stores the caller's data, and
 * DidPopExit runs the callback in it, which is how the run goes on. Closing by way of Close swaps
 * that callback for a pause first. Until the tutorial has been heard to its end, it starts each
 * time the shop is entered.
 */
using Tutorial;

namespace MineRun;

/// <summary>Between two levels: a mole behind his goods, which cost what was brought up.</summary>
public sealed class ModalMinerMerchant : PlaceFrame
{
    const float ClothTop = 790, Gap = 15, SlotWidth = 334, SlotHeight = 330, ToolWidth = 104;
    const int Columns = 3;

    readonly Pill _goldEarn = new(LoadSpriteService.LoadMineIconMoney());
    readonly Label _levelMerchant;
    readonly BaseButtonUI _infoBtn, _nextBtn = new BaseButtonUI(ButtonLook.Primary, GetLocalizedString("mine_go_deeper")).Named("next");
    readonly CostButton _reRollBtn = new CostButton(ButtonLook.Secondary, GetLocalizedString("other_goods")).Named("reroll");
    readonly MerchantItemSellUI[] _merchantItemSellUIs;
    MerchantModalData _data;

    public ModalMinerMerchant() : base(GetLocalizedString("mine_merchant_sign"), "mine", ClothTop)
    {
        Add(_goldEarn.Anchored(0, 1, 234, 58, 141, -60));
        _infoBtn = Add(Pieces.HelpButton(OpenInstruction).Anchored(0, 1, 76, 76, 62, -144));
        Picture.Add(Pieces.Glow(330, 630, 760, Palette.Accent.Fade(0.45f)));
        // He leans on the edge of the cloth, behind his goods.
        Picture.Add(new Image("mine/mole").At(150, 458, 352, 400));
        Picture.Add(new Image(LoadSpriteService.LoadMinerIconItemNonConsumable(ItemNonConsumableType.medal)) { KeepShape = true }.At(516, 648, 96, 96));
        Picture.Add(Pieces.Tag(out _levelMerchant).At(510, 734, 108, 44));
        // The hero is drawn only if details are found for the id. He is there to be seen, so his
        // tap does nothing.
        if (PlayerService.HeroService.GetHeroDetailCsv(Record.HeroSelected, out var hero))
            Picture.Add(new HeroChangeHeroItem(hero, _ => { }) { Equipped = Record.HeroSelected }.At(880, 566, 134, 180));

        // Three slots of 334 and two gaps of 15 make 1032, the whole width. The height is reckoned
        // for two rows.
        var slots = Cloth.Add(new Grid { Columns = Columns, Cell = new(SlotWidth, SlotHeight), Gap = new(Gap) }.At(24, 36, 1032, 2 * SlotHeight + Gap));
        _merchantItemSellUIs = [.. Enumerable.Range(0, MineRunRecord.Slots).Select(slot => slots.Add(new MerchantItemSellUI(slot, Buy)))];
        var tools = Cloth.Add(new Stack { Horizontal = true, Gap = 12 }.At(24, 738, 1032, 152));
        foreach (var tool in Enum.GetValues<ItemNonConsumableType>()) tools.Add(new ItemNonConsumableLevelUI(tool).Sized(ToolWidth, 152));
        _reRollBtn.OnClick += ReRoll;
        // Leaves _data as it is, so DidPopExit runs the callback that the caller gave.
        _nextBtn.OnClick += () => UIService.CloseModal(this);
        Cloth.Add(Pieces.Buttons(1032, 134, (_reRollBtn, 1), (_nextBtn, 1.3f)).At(24, 926, 1032, 134));
    }

    static MineRunRecord Record => Singleton.Of<MineRunRecord>();

    public override Task Initialize(object?[] args)
    {
        if (args is [MerchantModalData data, ..]) _data = data;
        // Keep this before ReloadItems, which goes on to ask for the re-roll cost.
        Record.GetTimeReRoll(_data.resumeGame);
        ReloadItems();
        return Task.CompletedTask;
    }

    public override void DidPushEnter(object?[] args)
    {
        if (!Record.IsTutorialMerchantActivated) Explain().Forget();
    }

    /// <summary>
    /// Runs whichever callback _data holds at the moment of leaving: the caller's after the next
    /// button, the pause after Close.
    /// </summary>
    public override void DidPopExit(object?[] args) => _data.callback?.Invoke();

    void ReloadItems()
    {
        _goldEarn.Text = $"{Record.Gold}";
        _levelMerchant.Text = $"Lv.{Record.GetItem(ItemNonConsumableType.medal)}";
        int reRoll = Record.GetReRollCost();
        // A cost of 0 is shown as the word for free, and gold equal to the price is enough.
        _reRollBtn.SetPrice(LoadSpriteService.LoadMineIconMoney(), reRoll == 0 ? GetLocalizedString("daily_pack_free_name") : $"{reRoll}", Record.Gold >= reRoll);
        // All slots are reloaded, not just the one bought from, because less gold may put other
        // offers out of reach.
        foreach (var slot in _merchantItemSellUIs) slot.Reload();
    }

    void Buy(MerchantItemRandom offer)
    {
        // A refused purchase changes nothing here, with neither sound nor redraw.
        if (!Record.Buy(offer)) return;
        AudioUtil.PlaySfx(AudioClipName.equip);
        ReloadItems();
    }

    void ReRoll()
    {
        if (Record.ReRoll()) ReloadItems();
    }

    static void OpenInstruction() => UIService.OpenMineModalAsync(ModalType.modal_mine_merchant_instruction).Forget();

    /// <summary>Stops for tea. The goods stay as they are.</summary>
    protected override void Close() => UIService.OpenModalPopupWarning(() =>
    {
        // The callback has to be swapped before CloseModal, since DidPopExit reads it from _data.
        // It happens only once the player has confirmed; otherwise the shop goes on with the
        // caller's callback.
        _data = _data with { callback = ManagerModeMine.Pause };
        UIService.CloseModal(this);
    }, GetLocalizedString("confirm_pause_mine")).Forget();

    /// <summary>Once, thing by thing. Whoever does something else meanwhile hears it the next time.</summary>
    async Task Explain()
    {
        // Each name completes a text key, such as tutorial_mine_merchant_item, and is paired with
        // the widget that the text is about.
        foreach (var (text, about) in new (string, Widget)[]
            { ("item", _merchantItemSellUIs[0]), ("info", _infoBtn), ("reroll", _reRollBtn), ("next_level", _nextBtn) })
        {
            // Starts as false for each dialog, so one that vanishes without reporting back counts
            // as not heard and ends the tour.
            bool isHeard = false;
            var dialog = await TutorialHelper.ShowTutorialDialog(GetLocalizedString($"tutorial_mine_merchant_{text}"), about, heard => isHeard = heard);
            // The wait is bound to the Lifetime of this modal, so it does not go on without it.
            await Wait.Until(() => !dialog.IsAlive(), Lifetime);
            if (!isHeard) return;
        }
        // Reached only when all four texts were heard. Set any earlier, a tour broken off would
        // not come back.
        Record.IsTutorialMerchantActivated = true;
        await UIService.OpenModalWhenStill(ModalType.modal_mine_area_instruction);
    }
}

/// <summary>What lies in one place of the merchant's cloth. A tap on the thing tells what it is good for.</summary>
public sealed class MerchantItemSellUI : Widget
{
    /// <summary>
    /// Names the entry of MerchantItems that this slot shows; it stays the same while the offers
    /// change.
    /// </summary>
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
        // The offer is looked up at the tap, not when the slot is built, as a re-roll may have
        // replaced it by then.
        Add(_buyBtn.Anchored(0.5f, 0, 270, 92, 0, 62)).OnClick += () => callback(ItemRandom!);
        _soldOutObj = Add(Pieces.Text(Styles.Body with { Size = 32 }, GetLocalizedString("sold"), Align.Center).Anchored(0.5f, 0, 270, 60, 0, 64));
        _lockObj = Add(new Image("icons/lock") { KeepShape = true }.Anchored(0.5f, 0.5f, 120, 120));
    }

    /// <summary>Nothing: the place is locked.</summary>
    public MerchantItemRandom? ItemRandom { get; private set; }

    public void Reload()
    {
        var record = Singleton.Of<MineRunRecord>();
        // A slot without an entry gives null, which stands for locked.
        ItemRandom = record.MerchantItems.GetValueOrDefault(_slotId);
        // Without an offer only the lock shows, with an unsold one the icon and the buy button,
        // and with a sold one the icon and the sold label. The null case counts as not bought.
        bool isBuy = ItemRandom is { IsBuy: true };
        (_lockObj.Visible, _icon.Visible) = (ItemRandom == null, ItemRandom != null);
        (_buyBtn.Visible, _soldOutObj.Visible) = (ItemRandom != null && !isBuy, isBuy);
        // A locked slot ends here; the icon and the price keep their old content, but both are
        // hidden.
        if (ItemRandom is not { } offer) return;
        _icon.Show(LoadSpriteService.LoadMinerIconItemNonConsumable(offer.item)).IsTaken = isBuy;
        _buyBtn.SetData(offer.cost, canInteractable: true, isNotEnoughMoney: record.Gold < offer.cost);
    }

    /// <summary>
    /// Relies on Reload hiding the icon while there is no offer, so it needs one Reload before the
    /// first tap.
    /// </summary>
    void ShowPreview() => PreviewService.ShowPreview(MerchantInstructionItem.Describe(ItemRandom!.item));
}

/// <summary>A tool, and a light for each of its levels.</summary>
public sealed class ItemNonConsumableLevelUI : BaseButtonUI
{
    const float PipSide = 20, PipGap = 4;

    readonly ItemNonConsumableType _type;
    readonly Image[] _levelImage = [.. Enumerable.Range(0, MineRunRecord.MAX_ITEM_NON_CONSUMABLE_LEVEL).Select(_ => new Image("ui/fill"))];

    /// <param name="tap">Something else than to tell what it is good for.</param>
    public ItemNonConsumableLevelUI(ItemNonConsumableType type, Action? tap = null) : base("ui/row")
    {
        _type = type;
        this.Named($"{type}");
        Add(new Image(LoadSpriteService.LoadMinerIconItemNonConsumable(type)) { KeepShape = true }.Anchored(0.5f, 1, 86, 86, 0, -58));
        var pips = Add(new Stack { Horizontal = true, Gap = PipGap, FitWidth = true }.Anchored(0.5f, 0, 0, PipSide, 0, 38));
        foreach (var pip in _levelImage) pips.Add(pip.Sized(PipSide, PipSide));
        // A given tap takes the place of the preview; it is not added to it.
        OnClick += tap ?? (() => PreviewService.ShowPreview(MerchantInstructionItem.Describe(type)));
    }

    protected override void OnCreated()
    {
        this.Sub(MessageId.on_miner_item_non_consumable_update, Reload);
        // The message tells only of later changes, so the present level has to be read once here.
        Reload();
    }

    void Reload()
    {
        int level = Singleton.Of<MineRunRecord>().GetItem(_type);
        // The pip's index is compared with the level: level 3 lights pips 0 to 2.
        for (int i = 0; i < _levelImage.Length; i++) _levelImage[i].Tint = i < level ? Palette.Accent : Palette.Well;
    }
}
