/*
 * Builds the mine page's widgets and places them once, in the constructor; the class's other part
 * fills, shows and moves them. The scene with cart, shaft, moles and gallery belongs to Picture,
 * while the tabs and their two panels lie on Cloth. Several widgets share a place on purpose, and
 * the loading methods and ShowTab decide which of them is visible.
 */
namespace Miner;

public sealed partial class ModalMine
{
    const float ClothTop = 1250, MarketTop = 880;

    readonly ProcessLevelDetailUI _processLevelDetailUI = new();
    readonly Image _cart = new("mine/cart");
    readonly Label _quantity;
    readonly Image _miner, _seller;
    /// <summary>
    /// Resting places of cart and seller. The animations compute from them and not from the current
    /// position, so repeated runs don't drift.
    /// </summary>
    readonly Vector2 _cartPlace, _sellerPlace;
    readonly BaseButtonUI _claimBtn = new BaseButtonUI(ButtonLook.Claim, GetLocalizedString("mine_bring_up")).Named("claim");
    readonly AdsButtonUI _filmBtn = new AdsButtonUI().Named("film");
    readonly Badge _cartsLeft = new();
    readonly Widget _shaft = new Widget().Fill();
    /// <summary>Crystals that the next play would pay for a won area instead of a cart.</summary>
    readonly Pill _below = new(LoadSpriteService.LoadCurrencyIcon(MoneyType.crystal));
    readonly CurrencyMoneyIconUI _crystals = new(MoneyType.crystal);
    readonly Segments _tabs = new(GetLocalizedString("mine_who_joins"), GetLocalizedString("mine_market"));
    readonly MinerHeroRecruitUI _heroRecruit;
    readonly MinerMarketItemUI _marketItem = new();

    public ModalMine() : base(GetLocalizedString("mine_sign"), "mine", ClothTop)
    {
        Add(_crystals.Anchored(0, 1, 234, 58, 141, -60));
        // Checked once, when the page is built. Without a pack on offer, More is left alone and no
        // purchase page is tied to the crystals.
        if (ModalMineConfirmBuyCrystal.FindParcel() != null) _crystals.More = () => UIService.OpenModalMineConfirmBuyCrystal().Forget();
        var help = Pieces.HelpButton(() => UIService.OpenModalAsync(ModalType.modal_mine_market_instruction).Forget());
        Add(help.Anchored(0, 1, 76, 76, 62, -144));
        Add(_processLevelDetailUI.Tied(0.5f, 1, 0, -134));

        var light = Palette.Accent.Fade(0.3f);
        Picture.Add(Pieces.Glow(900, 219, 420, light));
        Picture.Add(new Image("home/moon").At(800, 119, 200, 200));
        Picture.Add(Pieces.Glow(236, 400, 560, light));
        Picture.Add(new Image($"places/{FeatureType.mine}").At(74, 172, 346, 326));
        Picture.Add(Pieces.Glow(560, 720, 900, light));
        Picture.Add(new Image("fx/shadow").At(322, 806, 360, 44));
        Picture.Add(_cart.At(316, 548, 370, 291));
        // Has to be read after At has placed the cart and before any roll moves it.
        _cartPlace = _cart.AnchoredPosition;
        Picture.Add(_shaft);
        var hook = _shaft.Add(new Widget { Pivot = new(0.5f, 1) }.At(194, 684, 88, 190));
        hook.Add(new Image("mine_run/rope").At(38, 0, 12, 56));
        // The two pieces of rope overlap by 2, from 54 to 56, and the hook starts at 100, above
        // the rope's end at 110, so no gap shows.
        hook.Add(new Image("mine_run/rope").At(38, 54, 12, 56));
        hook.Add(new Image("mine_run/hook").At(1, 100, 86, 94));
        hook.Object.Add(new Swing(6));
        var down = new OpenModalButtonUI(ButtonLook.Secondary, GetLocalizedString("mine_go_down"), ModalType.modal_mine_select_area);
        _shaft.Add(down.Named("down").At(112, 868, 252, 92)).Add(new NotificationObserver(NotificationType.mine));
        _shaft.Add(_below.At(157, 976, 162, 52));
        // A child of the cart, so the number rolls and fades along with it.
        _quantity = _cart.Add(Pieces.Text(Styles.OnBattle with { Size = 62 }, align: Align.Center).At(70, 160, 230, 78));
        _miner = Picture.Add(new Image("mine/mole").At(642, 629, 189, 215));
        // Both buttons get the same place, as LoadClaim makes exactly one of them visible.
        foreach (var button in new[] { _claimBtn, _filmBtn }) Picture.Add(button).At(826, 712, 226, 98);
        _claimBtn.Add(_cartsLeft);
        // The gallery goes into the picture while the recruits' panel goes onto the cloth; the
        // panel keeps the reference and moves the hero in it.
        _heroRecruit = new MinerHeroRecruitUI(Picture.Add(new MinerGallery()));
        // The mole leans on the edge of the cloth.
        _seller = Picture.Add(new Image("mine/mole") { Visible = false }.At(11, 682, 275, 312));
        _sellerPlace = _seller.AnchoredPosition;

        Cloth.Add(_tabs.At(24, 33, 1032, 68));
        Cloth.Add(_heroRecruit.At(24, 125, 1032, 500).Named("recruits"));
        Cloth.Add(_marketItem.At(24, 114, 1032, 900).Named("market"));
    }
}
