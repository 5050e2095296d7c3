namespace Miner;

/// <summary>The hill cut open: the moles load carts, somebody comes up a gallery, and there is a market.</summary>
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
    }

    public override Task Initialize(object?[] args)
    {
        ReloadData();
        _marketItem.Visible = false;
        return Task.CompletedTask;
    }

    void ReloadData()
    {
        _heroRecruit.InitData();
        _marketItem.InitData();
        LoadCart();
    }

    void LoadCart()
    {
        int? next = Mine.ExpRequireNextLevel;
        _processLevelDetailUI.SetData(Mine.MineLevel, Mine.MineLevelExp, next ?? 0, isMaxLevel: next == null);
        var type = Mine.GetPlayMineType();
        _quantity.Text = $"{Mine.GetMineIdleReward()}";
        _cart.Tint = type == PlayMineType.None ? Palette.Unlit : Color.White;
        _quantity.Visible = type != PlayMineType.None;
        _miner.Visible = type != PlayMineType.None;
        _filmBtn.Visible = type == PlayMineType.Ad;
        _filmBtn.SetButtonName($"x{Mine.GetCartsLeft()}");
        _claimBtn.Visible = type != PlayMineType.Ad;
        _claimBtn.SetSprite(type == PlayMineType.Free);
        _cartsLeft.Visible = type == PlayMineType.Free;
        _cartsLeft.Text = $"{Mine.GetCartsLeft()}";
    }

    void OnClickClaim()
    {
        if (Mine.GetPlayMineType() != PlayMineType.None) Mine.ClaimIdleReward(ShowCart);
        else if (Mine.IsPurchasesSpecialPack || !Templates.Has(nameof(ModalType.modal_mine_special_pack)))
            UIService.ShowToastNotification(GetLocalizedString("reach_limited_time_play_mine"));
        else UIService.OpenModalAsync(ModalType.modal_mine_special_pack).Forget();
    }

    /// <summary>It is emptied, and the next one rolls in.</summary>
    void ShowCart(List<ResourceItem> crystals)
    {
        const float Far = 760, Seconds = 0.5f, Pouring = 0.45f;
        _cart.PourTo(_crystals.Icon.Sprite!, _crystals.Icon);
        _cart.Punch(0.08f);
        _miner.Punch(0.12f);
        LoadCart();
        var place = _cart.AnchoredPosition;
        Tween.Run(_cart, "roll", Seconds, t => _cart.AnchoredPosition = place + new Vector2(Far * (1 - t), 0), realTime: true, delay: Pouring);
    }

    void ShowTab(int tab)
    {
        const float Rising = 0.3f, Height = 180;
        bool isMarket = tab == 1;
        (_heroRecruit.Visible, _marketItem.Visible, _seller.Visible) = (!isMarket, isMarket, isMarket);
        Scenery.MoveCloth(isMarket ? MarketTop : ClothTop);
        if (!isMarket) return;
        var place = _seller.AnchoredPosition;
        Tween.Run(_seller, "rise", Rising, t => _seller.AnchoredPosition = place - new Vector2(0, Height * (1 - t)), Ease.BackOut, realTime: true);
    }
}
