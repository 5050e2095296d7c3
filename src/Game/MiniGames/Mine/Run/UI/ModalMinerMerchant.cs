/*
 * Runs the shop between two levels of a mine run. The constructor builds the page once, Initialize
 * takes the opener's data, and ReloadItems copies gold, medal, prices and goods from MinerService
 * into the widgets. Buy and ReRoll ask the service first and reload the page when it accepts. The
 * page ends through DidPopExit, which calls whatever callback _data then holds: the opener's, or
 * the pause that Close puts in its place. On entering, Explain gives the tutorial until the
 * service has recorded it as done.
 */
using Tutorial;

namespace Miner;

/// <summary>The merchant between two levels, a mole who sells tools and supplies for the gold of the run.</summary>
public sealed class ModalMinerMerchant : PlaceFrame
{
    const float ClothTop = 790, Gap = 15, SlotWidth = 334, SlotHeight = 330;
    const int Columns = 3;

    readonly Pill _goldEarn = new(LoadSpriteService.LoadMineIconMoney());
    readonly MineItemImage _medal = new(ItemNonConsumableType.medal);
    readonly Label _levelMerchant;
    readonly BaseButtonUI _infoBtn;
    readonly CostButton _nextBtn = new CostButton(ButtonLook.Primary, GetLocalizedString("mine_go_deeper")).Named("next");
    readonly CostButton _reRollBtn = new CostButton(ButtonLook.Secondary, GetLocalizedString("other_goods")).Named("reroll");
    readonly MerchantItemSellUI[] _merchantItemSellUIs;
    MerchantModalData _data;

    public ModalMinerMerchant() : base(GetLocalizedString("mine_merchant_sign"), "mine", ClothTop)
    {
        Add(_goldEarn.Anchored(0, 1, 234, 58, 141, -60));
        _infoBtn = Add(Pieces.HelpButton(OpenInstruction).Anchored(0, 1, 76, 76, 62, -144));
        Picture.Add(Pieces.Glow(330, 630, 760, Palette.Accent.Fade(0.45f)));
        // The mole leans on the edge of the cloth.
        Picture.Add(new Image("mine/mole").At(150, 458, 352, 400));
        Picture.Add(_medal.At(516, 648, 96, 96));
        Picture.Add(Pieces.Tag(out _levelMerchant).At(510, 734, 108, 44));
        // The hero's picture is left out if the service finds no details for the digger. Its click
        // handler is empty on purpose, as the hero can't be changed here.
        if (PlayerService.HeroService.GetHeroDetailCsv(Mine.HeroSelected, out var hero))
            Picture.Add(new HeroChangeHeroItem(hero, _ => { }) { Equipped = Mine.HeroSelected }.At(880, 566, 134, 180));

        var slots = Cloth.Add(new Grid { Columns = Columns, Cell = new(SlotWidth, SlotHeight), Gap = new(Gap) }.At(24, 36, 1032, 2 * SlotHeight + Gap));
        // The slot's index, from 0 to Places - 1, is what Buy later receives and passes to the
        // service.
        _merchantItemSellUIs = [.. Enumerable.Range(0, MineMerchant.Places).Select(slot => slots.Add(new MerchantItemSellUI(slot, Buy)))];
        var tools = Cloth.Add(new Stack { Horizontal = true, Gap = 16 }.At(26, 756, 1032, 116));
        foreach (var tool in Enum.GetValues<ItemNonConsumableType>()) tools.Add(new ItemNonConsumableLevelUI(tool));
        _reRollBtn.OnClick += ReRoll;
        // Closes through UIService and not through Close, so no warning appears and the opener's
        // callback stays in place.
        _nextBtn.OnClick += () => UIService.CloseModal(this);
        Cloth.Add(Pieces.Buttons(1032, 134, (_reRollBtn, 1), (_nextBtn, 1.3f)).At(24, 926, 1032, 134));
    }

    static MinerService Mine => PlayerService.MinerService;

    public override Task Initialize(object?[] args)
    {
        if (args is [MerchantModalData data, ..]) _data = data;
        Mine.GetTimeReRoll(_data.resumeGame);
        _nextBtn.SetPrice(Art.Sprite("miner_icon/hook"), GetLocalizedString("mine_level_wants", Mine.Run.GetTarget(Mine.Area, Mine.Level)));
        ReloadItems();
        return Task.CompletedTask;
    }

    public override void DidPushEnter(object?[] args)
    {
        if (!Mine.IsTutorialMerchantActivated) Explain().Forget();
    }

    public override void DidPopExit(object?[] args) => _data.callback?.Invoke();

    void ReloadItems()
    {
        _goldEarn.Text = $"{Mine.Pocket.Gold}";
        int medal = Mine.Pocket[ItemNonConsumableType.medal];
        (_levelMerchant.Text, _medal.IsOwned) = (GetLocalizedString("lv_x", medal), medal > 0);
        // A cost of 0 is shown as the word for free. With 30 gold and a cost of 40 the last
        // argument of SetPrice is false, with 40 gold it is true.
        int reRoll = Mine.ReRollCost;
        string price = reRoll == 0 ? GetLocalizedString("daily_pack_free_name") : $"{reRoll}";
        _reRollBtn.SetPrice(LoadSpriteService.LoadMineIconMoney(), price, Mine.Pocket.Gold >= reRoll);
        // Every slot is reloaded, not just the one bought, because a purchase changes the gold
        // that all the goods compete for.
        foreach (var slot in _merchantItemSellUIs) slot.Reload();
    }

    void Buy(int slotId)
    {
        // The service decides and reports whether it was paid. On false the popup has been shown
        // and the page stays as it was, without sound or reload.
        if (!IsPaid(Mine.Buy(slotId))) return;
        AudioUtil.PlaySfx(AudioClipName.equip);
        ReloadItems();
    }

    void ReRoll()
    {
        if (!IsPaid(Mine.ReRoll())) return;
        ReloadItems();
        Cloth.CountAsNew();
    }

    static bool IsPaid(bool isPaid)
    {
        if (!isPaid) UIService.ShowLogicCodePopup(LogicCode.NOT_ENOUGH_RESOURCES);
        return isPaid;
    }

    static void OpenInstruction() => UIService.OpenMineModalAsync(ModalType.modal_mine_merchant_instruction).Forget();

    /// <summary>Offers to pause the run. The goods stay as they are.</summary>
    protected override void Close() => UIService.OpenModalPopupWarning(() =>
    {
        // Must come before CloseModal, because DidPopExit calls the callback found in _data.
        // Swapped later, the opener's callback would run and the run would go on instead of
        // pausing.
        _data = _data with { callback = ManagerModeMine.Pause };
        UIService.CloseModal(this);
    }, GetLocalizedString("confirm_pause_mine")).Forget();

    /// <summary>Explains the page, and again on the next visit if the player leaves before the end.</summary>
    async Task Explain()
    {
        // The message that this page has opened comes later in this frame, and would send Maren away.
        await Wait.NextFrame(Lifetime);
        // The order must match the texts below, as Zip pairs them by position: "item" with the
        // first slot, "next_level" with the next button.
        Widget[] things = [_merchantItemSellUIs[0], _infoBtn, _reRollBtn, _nextBtn];
        foreach (var (text, about) in new[] { "item", "info", "reroll", "next_level" }.Zip(things))
        {
            // Maren doesn't point at the exit while the player can still buy something.
            if (about == _nextBtn && Mine.CanBuy) break;
            // Returning here skips TutorialMerchantActivated, so the tutorial starts again on the
            // next visit. The break above is different: it leaves out the last step but still
            // counts the tutorial as finished.
            if (!await TutorialHelper.ShowTutorialDialog(GetLocalizedString($"tutorial_mine_merchant_{text}"), about, things)) return;
        }
        Mine.TutorialMerchantActivated();
        // The player may have opened a page meanwhile.
        if (UIService.IsInSight(_infoBtn)) await UIService.OpenModalAsync(ModalType.modal_mine_area_instruction);
    }
}
