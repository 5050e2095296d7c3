/*
 * Drives the mine's page: ReloadData copies the state of MinerService into the widgets, on opening
 * and on messages about a new day, a sweep or the special pack. A claim goes from OnClickClaim to
 * the service, which receives BringUp as its callback to animate the cart and refresh what
 * changed. ShowTab switches between heroes and market without loading anything.
 */
namespace Miner;

/// <summary>The mine's page, with the carts of crystals, the heroes who come up, and the market.</summary>
public sealed partial class ModalMine : PlaceFrame
{
    static MinerService Mine => PlayerService.MinerService;

    protected override void OnCreated()
    {
        _claimBtn.OnClick += OnClickClaim;
        _filmBtn.OnClick += OnClickClaim;
        _tabs.Tapped += ShowTab;
        this.Sub(MessageId.on_mine_purchase_special_pack, ReloadData);
        this.Sub(MessageId.new_day, ReloadData);
        this.Sub(MessageId.on_mine_sweep, ReloadData);
    }

    public override Task Initialize(object?[] args)
    {
        ReloadData();
        // Has to follow ReloadData, which selects the recruits' panel's own last hero. An opener
        // can pass a hero's id to have that one selected instead.
        if (args is [int hero, ..]) _heroRecruit.Select(hero);
        _marketItem.Visible = false;
        return Task.CompletedTask;
    }

    void ReloadData()
    {
        _heroRecruit.InitData();
        _marketItem.InitData();
        LoadLevel();
        LoadClaim();
        LoadCart();
    }

    void LoadLevel()
    {
        // Null means that there is no further level; the 0 passed in its place counts for nothing
        // beside isMaxLevel.
        int? next = Mine.ExpRequireNextLevel;
        _processLevelDetailUI.SetData(Mine.MineLevel, Mine.MineLevelExp, next ?? 0, isMaxLevel: next == null);
    }

    void LoadClaim()
    {
        var type = Mine.GetPlayMineType();
        _filmBtn.Visible = type == PlayMineType.Ad;
        _filmBtn.SetButtonName(GetLocalizedString("x_left", Mine.GetCartsLeft()));
        // The claim button also stays when no play is left, without its free look and badge, so
        // that a press can explain why through ShowNoneLeft.
        _claimBtn.Visible = type != PlayMineType.Ad;
        _claimBtn.SetSprite(type == PlayMineType.Free);
        _cartsLeft.Visible = type == PlayMineType.Free;
        _cartsLeft.Text = $"{Mine.GetCartsLeft()}";
    }

    /// <summary>Shows the next cart, dark and without its mole if none is left today.</summary>
    void LoadCart()
    {
        bool isFull = Mine.GetPlayMineType() != PlayMineType.None;
        _cart.Tint = isFull ? Color.White : Palette.Unlit;
        // Visible follows the carts left, while ShowTab uses IsShown for the mole. Keeping them
        // apart stops a reload from undoing the tab's choice.
        _quantity.Visible = _miner.Visible = isFull;
        _quantity.Text = $"{Mine.GetMineIdleReward()}";
        _below.Visible = isFull;
        _below.Text = $"{Mine.GetNextPay(Mine.NextArea)}";
    }

    void OnClickClaim()
    {
        if (Mine.GetPlayMineType() == PlayMineType.None)
        {
            ShowNoneLeft();
            return;
        }
        Mine.ClaimIdleReward(BringUp);
    }

    /// <summary>Shows that no play is left today, or offers the charter, which adds one a day.</summary>
    public static void ShowNoneLeft()
    {
        // The order matters: with the charter owned, the offer isn't tried at all and the toast
        // appears. Without it, the toast is the fallback for when no offer opens.
        if (Mine.IsPurchasesSpecialPack || !Shortages.OpenAfterPause(MoneyType.crystal))
            UIService.ShowToastNotification(GetLocalizedString("reach_limited_time_play_mine"));
    }

    /// <summary>The cart pours out its crystals and rolls into the shaft, and the next one comes.</summary>
    void BringUp()
    {
        const float Pouring = 0.4f, Rolling = 0.35f, ToShaft = -230, FromFar = 760;
        _cart.FlyCoinsTo(_crystals.Icon.Sprite!, _crystals.Icon);
        _miner.Punch(0.12f);
        // Level and buttons change at once, but LoadCart waits until the cart has faded out, so
        // the full cart isn't swapped before the player's eyes. The whole takes 0.4 + 0.35 + 0.35
        // = 1.1 seconds.
        LoadLevel();
        LoadClaim();
        Tween.Run(_cart, "roll", Rolling, t => Roll(ToShaft * t, 1 - t), Ease.QuadIn, realTime: true, delay: Pouring).Then(() =>
        {
            LoadCart();
            Tween.Run(_cart, "roll", Rolling, t => Roll(FromFar * (1 - t), 1), realTime: true);
        });

        // Offsets count from the resting place: halfway out, at t = 0.5, the cart is 115 to the
        // left with alpha 0.5. The next one starts 760 to the right and ends at 0.
        void Roll(float right, float alpha) => (_cart.AnchoredPosition, _cart.Alpha) = (_cartPlace + new Vector2(right, 0), alpha);
    }

    void ShowTab(int tab)
    {
        const float Rising = 0.3f, Height = 180;
        bool isMarket = tab == 1;
        (_heroRecruit.Visible, _marketItem.Visible, _seller.Visible) = (!isMarket, isMarket, isMarket);
        _shaft.Visible = !isMarket;
        // The mole at the cart is also the seller.
        _miner.IsShown = !isMarket;
        Scenery.MoveCloth(isMarket ? MarketTop : ClothTop);
        if (isMarket) Tween.Run(_seller, "rise", Rising, Rise, Ease.BackOut, realTime: true);

        // Starts 180 below the resting place and reaches it at t = 1; BackOut carries the mole
        // slightly past it before it settles.
        void Rise(float t) => _seller.AnchoredPosition = _sellerPlace - new Vector2(0, Height * (1 - t));
    }
}
