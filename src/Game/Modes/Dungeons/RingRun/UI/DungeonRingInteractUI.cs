/*
 * Lets the player pick a card before a floor, and passes the choice to the screen, which starts
 * the floor. The constructor builds the scenery, the ring and the buttons from the run, then deals
 * the cards. A click on a card stores it in _selectingCardData, which the battle button reads
 * later. Other cards come only after an advertisement: the service replaces them in the run, and
 * the screen is then asked to go on.
 */
using Ads;
using Ring;

namespace Dungeons;

/// <summary>The page before each floor: the ring in the fire, and three cards to choose from.</summary>
public sealed class DungeonRingInteractUI : Widget
{
    const float RingSize = 620, RingTop = 160, WidestPlate = 340, DealtApart = 0.08f, ButtonHeight = 140;
    static readonly TextStyle s_floor = Styles.OnBattle with { Size = 112, Outline = 8 };

    readonly ScreenDungeonRing _screen;
    readonly Widget _picture, _plate;
    readonly DungeonRingProcessUI processUI = new(RingSize);
    readonly AdsButtonUI refreshCardBtn = new AdsButtonUI(GetLocalizedString("other_cards")).Named("other_cards");
    readonly BaseButtonUI enterBattleBtn;
    readonly List<DungeonRingCardElement> _ringCards = [];
    RingDungeonCardData? _selectingCardData;

    public DungeonRingInteractUI(ScreenDungeonRing screen, PlayerDungeonRing run)
    {
        _screen = screen;
        var scenery = Add(new Scenery("forge"));
        _picture = scenery.Picture;
        Add(new Sign(GetLocalizedString("ring_dungeon"), 68, 340).Tied(0.5f, 1, 0, -60));
        Add(Pieces.HelpButton(() => UIService.OpenModalAsync(ModalType.modal_dungeon_ring_creating_detail).Forget())
            .Anchored(0, 1, 84, 84, 62, -60));
        Add(Pieces.CloseButton(screen.AskToQuit).Anchored(1, 1, 92, 92, -62, -60));

        _picture.Add(processUI.At(540 - RingSize / 2, RingTop, RingSize, RingSize));
        processUI.UpdateStage(run.CurrentFloor - 1, hasNext: true);
        // On floor 1 this passes 0, and Kindle does nothing.
        processUI.Kindle(run.CurrentFloor - 1);
        processUI.Add(Pieces.Text(Styles.OnBattle, GetLocalizedString("floor"), Align.Center).At(160, 186, 300, 44));
        processUI.Add(Pieces.Text(s_floor, $"{run.CurrentFloor}", Align.Center).At(160, 222, 300, 120));
        // The width of 0 is only a start: the plate fits its text and, with its pivot in the
        // middle, grows equally to both sides of the ring's centre.
        _plate = processUI.Add(Plate(run.RingCreating)).At(RingSize / 2, 374, 0, 56);

        enterBattleBtn = new BaseButtonUI(ButtonLook.Primary, GetLocalizedString(run.IsSweep ? "take_it" : "battle")).Named("battle");
        enterBattleBtn.OnClick += OnClickEnterBattle;
        refreshCardBtn.OnClick += OnClickRefreshCard;
        enterBattleBtn.Sized(0, ButtonHeight);
        // Checked only while the page is built. Without the second button, the battle button has
        // the row to itself.
        if (Service.IsRingDungeonCanWatchAdRefreshCard) scenery.AddButtons(62, (refreshCardBtn, 1), (enterBattleBtn, 1));
        else scenery.AddButtons(62, (enterBattleBtn, 1));
        // Deal needs _picture and enterBattleBtn, so both must be set before this call.
        Deal(run);
    }

    static DungeonService Service => PlayerService.DungeonService;

    /// <summary>
    /// The plate's width depends on the translated text, so the scale is worked out from the
    /// measured size. A plate 425 wide is scaled by 340 / 425 = 0.8, and one up to 340 wide keeps
    /// its size.
    /// </summary>
    protected override void OnResized() => _plate.Object.Scale = new Vector2(Math.Min(1, WidestPlate / _plate.Size.X));

    /// <summary>Returns a plate with the ring's rarity and level.</summary>
    static Stack Plate(PlayerRing ring)
    {
        var plate = new Stack { Horizontal = true, FitWidth = true, Padding = new Insets(22, 3, 22, 0), Pivot = new(0.5f) };
        plate.Add(new Image("ui/pill") { IgnoresLayout = true }.Fill());
        plate.Add(new Label(Styles.Rarity(RarityService.GetColor(ring.Rarity), 29), DungeonRingOptionElement.Describe(ring)) { FitWidth = true }
            .Sized(0, 50));
        return plate;
    }

    void Deal(PlayerDungeonRing run)
    {
        var table = Service.DungeonRingConfigData;
        foreach (var card in run.RingDungeonCards)
        {
            // The count is read before the card is added, so it serves as the place: 0, 1, 2. It
            // also delays each card's entrance a little more than the last.
            var element = _picture.Add(new DungeonRingCardElement(card, _ringCards.Count, table.GetDungeonRingModeDetail(card), run.IsSweep));
            element.OnClick += () => OnCardSelect(card);
            element.PopIn(DealtApart * _ringCards.Count, 0.2f);
            _ringCards.Add(element);
        }
        // This does not replace the check in OnClickEnterBattle, which answers a click made before
        // any card is chosen.
        enterBattleBtn.SetSprite(interactable: false);
    }

    void OnCardSelect(RingDungeonCardData card)
    {
        _selectingCardData = card;
        // Compares references, so of two cards with the same content only the clicked one is
        // marked.
        foreach (var element in _ringCards) element.IsSelected = element.Card == card;
        enterBattleBtn.SetSprite(interactable: true);
    }

    void OnClickEnterBattle()
    {
        if (_selectingCardData == null) UIService.ShowLogicCodePopup(LogicCode.DUNGEON_RING_CARD_NOT_SELECTED_YET);
        else _screen.Play(_selectingCardData);
    }

    void OnClickRefreshCard() => PlayerService.AdsService.ShowAd(isPaid =>
    {
        // The answer comes after the advertisement, when a card may already be chosen or the run
        // ended. The service then returns false and the page stays as it is.
        if (isPaid && Service.OnRingDungeonRefreshCard()) _screen.GoOn();
    }, AdPlacementType.ring_dungeon_refresh_card);
}
