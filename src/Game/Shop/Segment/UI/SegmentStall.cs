/*
 * Sells one personal offer: a stall with a price button, a shelf for each part of the pack, and a
 * cell for each reward on a shelf. A tap on the price first leads to a reward that is still to be
 * chosen, and only then to the purchase. The purchase comes back as a message with the pack's id,
 * upon which the stall either leaves the page or redraws its shelves. Cells keep no reward of
 * their own choosing but read it from the segment service, where a choice is stored.
 */
using Shop;

namespace Segment;

/// <summary>Shows a personal offer as a stall of the market, with a shelf for each part.</summary>
sealed class SegmentStall : Widget
{
    readonly ComboSegmentPackCsv _pack;
    readonly Action<Widget> _gone;
    readonly Stall _stall;
    readonly SegmentChildPackUI[] _shelves;

    /// <param name="gone">Called shortly after the offer was bought, or can no longer be bought.</param>
    public SegmentStall(ComboSegmentPackCsv pack, Action<Widget> gone)
    {
        (_pack, _gone) = (pack, gone);
        var look = Singleton.Of<LoadResourceService>().LoadCsv<SegmentConfigData>().LookOf(pack);
        var price = new BaseButtonUI(ButtonLook.Primary, PlayerService.IAPService.GetPriceStringById(pack.Id));
        price.OnClick += Buy;
        _shelves = Array.ConvertAll(pack.Parts, part => new SegmentChildPackUI(pack.Id, part));
        _stall = Add(new Stall(look.Awning, GetLocalizedString(pack.Id), price, shelves: _shelves.Length * SegmentChildPackUI.Pitch)
        {
            OldPrice = IAP.IAPService.ToText(pack.Was),
        });
        look.StandBehind(_stall);
        _stall.AddGoods(_shelves);
        // Takes its height from the stall, so the stall has to be built first.
        this.Sized(Stall.Width, _stall.SizeDelta.Y).Named(pack.Id);
    }

    /// <summary>
    /// The message names the pack that was bought, and stalls of other packs hear it too. A stall
    /// whose pack can no longer be bought leaves, but shows itself as sold only if the id is its
    /// own. If its pack can still be bought, it stays and redraws its rewards.
    /// </summary>
    protected override void OnCreated() => this.Sub<string>(MessageId.segment_purchase_pack, pack =>
    {
        // Another offer may have brought a part that the player can have only once.
        if (!PlayerService.SegmentService.CanStillBuy(_pack)) Leave(isSold: pack == _pack.Id).Forget();
        else foreach (var shelf in _shelves) shelf.Show();
    });

    /// <summary>The player has to choose all rewards before the store asks for the payment.</summary>
    void Buy()
    {
        // Opens the first unfinished choice in the order of the shelves, and does not come back to
        // the purchase afterwards. With two open choices, the first two taps lead to them, and the
        // third asks for the payment.
        if (Array.Find(_shelves, shelf => shelf.OpenChoice != null)?.OpenChoice is { } open) open.Choose();
        else PlayerService.IAPService.PurchasePack(_pack.Id);
    }

    async Task Leave(bool isSold)
    {
        // Disabled before the wait, so that no further tap can start a purchase while the stall is
        // still visible. The owner removes the stall only after the wait, through the callback.
        _stall.PriceButton.SetInteractable(false);
        if (isSold) _stall.Sell();
        await Wait.RealSeconds(IAP.IAPService.Selling, Lifetime);
        _gone(this);
    }
}

/// <summary>Shelf for a part of an offer: its name, rewards and lasting improvements.</summary>
sealed class SegmentChildPackUI : Widget
{
    /// <summary>
    /// Height that a stall reserves for each shelf: 42 + 156 + 10 = 208. The shelf itself is 12
    /// lower, 196. A pack with three parts therefore asks its stall for 624.
    /// </summary>
    public const float Pitch = Name + Cell + 10;
    const float Name = 42, Cell = 156, Gap = 12, Small = 84;

    readonly List<SegmentRewardUI> _cells = [];

    public SegmentChildPackUI(string pack, SegmentChildPackType part)
    {
        this.Sized(620, Pitch - Gap);
        Add(Pieces.Text(Styles.OnBattleSmall with { Size = 29, Color = ColorOf(part) }, GetLocalizedString(SegmentConfigData.NameOf(part))).At(4, 0, 616, Name));
        var goods = Add(new Stack { Horizontal = true, Gap = Gap }.At(0, Name, 620, Cell));
        // The place of a reward in this list is also the key under which its choices are read and
        // its replacement is stored.
        int places = Offers.GetRewards(pack, part).Count;
        for (int place = 0; place < places; place++)
        {
            var cell = goods.Add(new SegmentRewardUI(pack, part, place).Sized(Cell, Cell));
            _cells.Add(cell);
            foreach (var one in Offers.GetChoice(pack, part, place))
            {
                var way = goods.Add(new Button().Sized(Small, Small));
                way.Add(new Image(LoadSpriteService.LoadIcon(one.ResourceType, one.ResourceId)) { KeepShape = true }.Fill());
                // These small buttons show what can be chosen, but a tap on one does not select
                // it: each opens the same choice as the cell.
                way.OnClick += cell.Choose;
            }
        }
        if (Offers.GetChildPack(part).Product is not { Length: > 0 } product) return;
        // Improvements of the product come first. Its description is a fallback for a part that
        // has neither improvements nor rewards; a part with rewards alone shows just its cells.
        if (PlayerService.ShopService.Find(product)?.Row.look.Improves is { Count: > 0 } improves) goods.Add(new Improvements(improves, width: 480));
        else if (places == 0) goods.Add(Pieces.Paragraph(Styles.OnBattle, GetLocalizedString($"{product}_des")).Sized(620, 0));
    }

    static SegmentService Offers => PlayerService.SegmentService;

    public void Show()
    {
        foreach (var cell in _cells) cell.Show();
    }

    /// <summary>The first cell whose reward is still to be chosen.</summary>
    public SegmentRewardUI? OpenChoice => _cells.Find(cell => cell.ResourceItem.IsChoice);

    static Color ColorOf(SegmentChildPackType part) => part switch
    {
        SegmentChildPackType.EliteDungeon => Color.Parse("#FF66FD"),
        SegmentChildPackType.Adventure => Color.Parse("#FF7A40"),
        SegmentChildPackType.RemoveAd => Color.Parse("#A568FF"),
        SegmentChildPackType.AutoBlessing => Color.Parse("#6FD936"),
        SegmentChildPackType.Membership => Color.Parse("#FDEC50"),
        SegmentChildPackType.PremiumPass => Color.Parse("#FF5352"),
        SegmentChildPackType.HeroPack => Color.Parse("#22D2CC"),
        SegmentChildPackType.Ascension => Color.Parse("#F4336D"),
        _ => Color.White,
    };
}

/// <summary>A reward of an offer. If the player can choose it, a tap opens the choice.</summary>
sealed class SegmentRewardUI : ModuleUiItemReward
{
    readonly string _pack;
    readonly SegmentChildPackType _part;
    readonly int _place;
    readonly bool _hasChoice;

    public SegmentRewardUI(string pack, SegmentChildPackType part, int place)
    {
        (_pack, _part, _place) = (pack, part, place);
        // Has to be known before the first Show, which turns the preview off for a cell with a
        // choice, as a tap on it opens the choice instead.
        _hasChoice = IsHero ? HeroPack.HasChoice : Offers.GetChoice(pack, part, place).Count > 0;
        Show();
        if (!_hasChoice) return;
        Add(new Image("icons/cycle") { KeepShape = true }.Anchored(1, 1, 52, 52, -14, -14));
        SetOnClick(Choose);
        this.Named("choice");
    }

    static SegmentService Offers => PlayerService.SegmentService;
    static HeroPack HeroPack => PlayerService.ShopService.HeroPack;

    /// <summary>Whether the reward is the hero of the market's hero pack.</summary>
    bool IsHero => Offers.GetChildPack(_part).Rewards.ElementAtOrDefault(_place)?.ResourceType == ResourceType.select_hero_in_shop;

    protected override void OnCreated()
    {
        // The hero is chosen through the hero pack, which returns nothing to Choose, so this cell
        // learns of the new hero by message. Other cells redraw in the callback of their window.
        if (IsHero) this.Sub(MessageId.customize_reward_selected, ShowNew);
    }

    public void Choose()
    {
        if (IsHero) HeroPack.Ask();
        else
            UIService.OpenModalPreview(ModalType.modal_select_customize_reward, new SelectRewardData(Offers.GetChoice(_pack, _part, _place), reward =>
            {
                Offers.ReplaceReward(_pack, _part, _place, reward);
                ShowNew();
            })).Forget();
    }

    void ShowNew()
    {
        Show();
        this.PopIn(0);
    }

    /// <summary>
    /// Reads the reward anew each time, so a replaced one appears without rebuilding the cell. The
    /// list must still have an entry at this place.
    /// </summary>
    public void Show() => InitData(Offers.GetRewards(_pack, _part)[_place], isShowPreview: !_hasChoice, showAllValues: true);
}
