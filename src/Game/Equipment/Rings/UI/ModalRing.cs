/*
 * Shows the chosen ring above a scrolling grid of the player's rings, with buttons to wear,
 * improve or melt it. Between taps it keeps the chosen id and the ids in grid order, and reads the
 * rings themselves from the service again. A tap on a cell goes through Select to Reload; an
 * action goes through Try, which reloads only if the service accepted it. Animations start after
 * that, because Reload stops any that are running.
 */
namespace Ring;

/// <summary>All rings that the player owns, below the chosen one in its box.</summary>
public sealed class ModalRing : ModalFrame
{
    /// <summary>
    /// TagRoom widens the page beyond the body on both sides; ButtonRoom is what the list gives up
    /// at its bottom while the buttons are shown.
    /// </summary>
    const float LineHeight = 80, PageHeight = 846, TagRoom = 24, ButtonRoom = 146;

    readonly RingService _service = PlayerService.RingService;
    readonly RingDetail _ringDetail;
    readonly Label _ringNumberTxt, _dismantleTxt;
    readonly ScrollView _scroll;
    readonly Grid _ringItemParent;
    readonly Stack _buttons;
    readonly BaseButtonUI _dismantleBtn, _equipBtn;
    readonly CostButton _enhanceBtn;
    /// <summary>
    /// Cell i shows the ring with the id at index i; cells past the end of the list stay empty.
    /// </summary>
    List<long> _allRings = [];
    /// <summary>
    /// Keeps its value after the ring is melted, so it may name a ring that the player no longer
    /// owns.
    /// </summary>
    long _selectedRingId;

    public ModalRing() : base(GetLocalizedString("ring"))
    {
        _ringDetail = Body.Add(new RingDetail());

        var line = Body.Add(new Widget().Sized(Width, LineHeight));
        _ringNumberTxt = line.Add(Pieces.Text(Styles.Body with { Color = Palette.Quiet }).Fill(0));
        _dismantleBtn = line.Add(new BaseButtonUI("ui/btn-danger").Named("dismantle").Anchored(1, 0.5f, 400, LineHeight, -200));
        var dust = _dismantleBtn.Add(new Stack { Horizontal = true, Gap = 14, FitWidth = true, Pivot = new(0.5f) });
        dust.Anchored(0.5f, 0.5f, 0, 54, 0, 4);
        var style = ButtonLook.Danger.Text with { Size = 34 };
        dust.Add(new Label(style, GetLocalizedString("melt")) { FitWidth = true }.Sized(0, 54));
        dust.Add(new Image(LoadSpriteService.LoadCurrencyIcon(MoneyType.ring_dust)) { KeepShape = true }.Sized(54, 54));
        _dismantleTxt = dust.Add(new Label(style) { FitWidth = true }.Sized(0, 54));
        _dismantleBtn.OnClick += OnClickDismantle;

        var page = Body.Add(new Widget().Sized(Width + 2 * TagRoom, PageHeight));
        _scroll = page.Add(new ScrollView());
        _ringItemParent = _scroll.SetContent(new Grid { Gap = new(17, 16), Padding = new Insets(0, 14, 0, 20) });
        _equipBtn = new BaseButtonUI(ButtonLook.Secondary).Named("equip");
        _equipBtn.OnClick += OnClickEquip;
        _enhanceBtn = new CostButton(ButtonLook.Primary, GetLocalizedString("one_more_star")).Named("enhance");
        _enhanceBtn.OnClick += OnClickEnhance;
        _buttons = page.Add(Pieces.Buttons(Width, 0, (_equipBtn, 1), (_enhanceBtn, 1.26f)));
        _buttons.Anchored(0.5f, 0, _buttons.SizeDelta.X, _buttons.SizeDelta.Y, 0, _buttons.SizeDelta.Y);
    }

    /// <summary>
    /// Looked up at each use, so it is null when no owned ring has the chosen id.
    /// </summary>
    PlayerRing? Selected => _service.GetRing(_selectedRingId);

    public override Task Initialize(object?[] args)
    {
        // Has to come first, as it fills the id list and the cells that the scrolling below
        // depends on.
        Select(_service.GetEquippingRingId());
        // The badge that leads here may mean a better ring.
        if ((_service.GetBetterRing() ?? Selected) is not { } ring) return Task.CompletedTask;
        // Reload has just added the cells, so they need their places before an offset can be read.
        _scroll.LayoutNow();
        _scroll.ScrollTo(_ringItemParent.OffsetOf(_allRings.IndexOf(ring.Id), _scroll.Size.Y), duration: 0);
        return Task.CompletedTask;
    }

    void Select(long ringId)
    {
        _selectedRingId = ringId;
        Reload();
    }

    void Reload()
    {
        var ring = Selected;
        _allRings = _service.GetAllRingsId();
        _ringDetail.ShowData(ring, GetLocalizedString(_allRings.Count > 0 ? "no_ring_chosen" : "no_rings"));
        _ringNumberTxt.Text = GetLocalizedString("x_of_y_rings", _allRings.Count, RingConstant.RING_NUMBER_MAX);
        // Runs before the return below, so that the grid is also redrawn when no ring is chosen,
        // as after melting.
        ShowCells();

        bool isWorn = ring != null && _service.IsEquipping(ring.Id);
        // A worn ring has to be taken off before it can be melted here, although the service would
        // take it off by itself.
        _dismantleBtn.Visible = ring != null && !isWorn;
        _buttons.Visible = ring != null;
        _scroll.Fill(0, 0, 0, ring != null ? ButtonRoom : 0);
        if (ring == null) return;
        var table = _service.RingConfigData;
        _dismantleTxt.Text = $"+{table.GetRingDismantleReturn(ring.Star).GetValueTextInNormal(false)}";
        _equipBtn.SetButtonName(GetLocalizedString(isWorn ? "take_off" : "wear"));
        _equipBtn.Stake = isWorn ? Stake.Much : Stake.None;
        // A better ring must be worth more than the worn one, so this mark never appears while the
        // button says "take_off".
        _equipBtn.SetNoti(_service.GetBetterRing() == ring);
        var (dust, price) = (PlayerService.MoneyService.GetMoney(MoneyType.ring_dust), _service.GetEnhancePrice(ring));
        _enhanceBtn.SetPrice(LoadSpriteService.LoadCurrencyIcon(MoneyType.ring_dust), $"{dust.GetValueTextInNormal(false)} / {price}", price.CanPay);
        // Follows the service's HasNews, which also counts a payable star for the worn ring only.
        _enhanceBtn.SetNoti(isWorn && price.CanPay);
    }

    void ShowCells()
    {
        // Found once for all cells, since each search goes through the whole collection.
        var better = _service.GetBetterRing();
        // Empty places are shown up to the maximum, and a player with more rings than that still
        // gets a cell for each.
        int places = Math.Max(RingConstant.RING_NUMBER_MAX, _allRings.Count);
        // Starts at the number of existing cells, so later calls add only what is missing. Cells
        // are reused and not removed: when four rings become three, the fourth cell is shown
        // empty.
        for (int i = _ringItemParent.Object.Children.Count; i < places; i++) AddCell();
        for (int i = 0; i < _ringItemParent.Object.Children.Count; i++)
        {
            var cell = (ItemCell)_ringItemParent.Object.Children[i].Widget!;
            var ring = i < _allRings.Count ? _service.GetRing(_allRings[i]) : null;
            cell.IsSelected = ring != null && ring.Id == _selectedRingId;
            cell.IsInUse = ring != null && _service.IsEquipping(ring.Id);
            // An empty cell takes no taps, which keeps the index in its click handler within the
            // id list.
            cell.Interactable = ring != null;
            cell.Show(ring);
            cell.SetNoti(ring != null && ring == better);
        }
    }

    void AddCell()
    {
        // The count before adding is the new cell's index. The handler captures this place and not
        // a ring, so a tap chooses whichever ring stands there at that time.
        int place = _ringItemParent.Object.Children.Count;
        var cell = _ringItemParent.Add(new ItemCell().Named($"ring_{place}"));
        cell.OnClick += () =>
        {
            Select(_allRings[place]);
            // The buttons may have just appeared over the ring.
            _scroll.ScrollIntoView(cell);
        };
    }

    void OnClickEquip()
    {
        if (!Try(_service.IsEquipping(_selectedRingId) ? _service.UnEquipRing() : _service.EquipRing(_selectedRingId))) return;
        AudioUtil.PlaySfx(AudioClipName.equip);
    }

    void OnClickEnhance()
    {
        if (!Try(_service.EnhanceRing(_selectedRingId))) return;
        // Try has reloaded by now, so Selected holds the new number of stars. It can't be null, as
        // the service improves only owned rings.
        _ringDetail.Celebrate(Selected!.Star);
        AudioUtil.PlaySfx(ConstantAudio.SFX_UPGRADE);
    }

    void OnClickDismantle()
    {
        // Nothing is melted until the player confirms, which calls DismantleRing. The window reads
        // its arguments by position: the question first, then the amount of dust.
        var question = new ModalConfirmData(GetLocalizedString("warning"), GetLocalizedString("warning_dismantle_ring"),
            DismantleRing, null, GetLocalizedString("confirm"), GetLocalizedString("cancel")) { IsYesForGood = true };
        var dust = _service.RingConfigData.GetRingDismantleReturn(Selected!.Star);
        UIService.OpenModalAsync(ModalType.modal_ring_confirm_dismental, args: [question, dust.GetValueTextInNormal(false)]).Forget();
    }

    void DismantleRing()
    {
        // The reload finds no ring under the old id and hides the picture; Melt then brings it
        // back for its last animation.
        if (!Try(_service.DismantleRing(_selectedRingId))) return;
        _ringDetail.Melt();
        AudioUtil.PlaySfx(ConstantAudio.SFX_COIN);
    }

    /// <summary>Shows what has changed, or a message if the action was refused.</summary>
    bool Try(ResultCode result)
    {
        if (UIService.Refuses(result)) return false;
        Reload();
        return true;
    }
}
