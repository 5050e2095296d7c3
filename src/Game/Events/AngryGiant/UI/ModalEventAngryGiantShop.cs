/*
 * Sells a hero in the upper panel and a grid of daily offers below it, both supplied by the
 * league's service. The constructor makes a fixed number of cells once, and LoadItems refills them
 * at the start, on a new day and after a refresh. LoadRefreshBtn chooses which of two refresh
 * buttons is seen, and both lead to OnClickRefresh. The hero's panel is a separate widget that
 * updates itself after a purchase.
 */
namespace AngryGiant;

/// <summary>The giant's shop, where candy buys a hero and today's goods.</summary>
public sealed class ModalEventAngryGiantShop : ModalFrame
{
    const float RowHeight = 82, Gap = 16, CellHeight = 316;
    const int Columns = 4;

    readonly Grid _shopItemParent;
    readonly BaseButtonUI _refreshBtn;
    readonly AdsButtonUI _refreshByAdBtn;
    readonly TimePill _timeRemain = new(isPressing: false);

    public ModalEventAngryGiantShop() : base(GetLocalizedString("league_shop"))
    {
        Body.Add(new EventAngryGiantShopHero());

        var row = Body.Add(new Widget().Sized(Width, RowHeight));
        var until = row.Add(new Stack { Horizontal = true, Gap = 12 }.At(0, 0, 560, RowHeight));
        until.Add(new Label(Styles.Body, GetLocalizedString("new_goods_in")) { FitWidth = true }.Sized(0, 56));
        until.Add(_timeRemain);
        _refreshBtn = row.Add(new BaseButtonUI(ButtonLook.Secondary, GetLocalizedString("other_goods")) { Stake = Stake.Much }.Named("refresh"));
        _refreshBtn.At(Width - 320, 0, 320, RowHeight);
        _refreshByAdBtn = row.Add(new AdsButtonUI(GetLocalizedString("other_goods")).At(Width - 360, 0, 360, RowHeight).Named("film"));
        _refreshBtn.OnClick += OnClickRefresh;
        _refreshByAdBtn.OnClick += OnClickRefresh;

        // Four columns have three gaps between them, so 48 units are taken off the width before it
        // is divided by four.
        const float CellWidth = (Width - (Columns - 1) * Gap) / Columns;
        _shopItemParent = Body.Add(new Grid { Columns = Columns, Cell = new(CellWidth, CellHeight), Gap = new(Gap), FitHeight = true }.Sized(Width, 0));
        for (int i = 0; i < EventAngryGiantConstant.SHOP_DAILY_ITEM_NUMBER; i++) _shopItemParent.Add(new OfferCell(side: 150, width: CellWidth - 24));
        // Comes last because it fills the cells and switches the refresh buttons, which must exist
        // by then.
        LoadItems();
    }

    static EventAngryGiantService League => PlayerService.EventAngryGiantService;

    protected override void OnCreated()
    {
        this.Sub(MessageId.new_day, LoadItems);
        // The league's pack allows more refills.
        this.Sub(MessageId.shop_special_purchase_success, LoadRefreshBtn);
    }

    /// <summary>
    /// Reuses the cells instead of creating new ones, so it can run any number of times while the
    /// shop is open.
    /// </summary>
    void LoadItems()
    {
        var offers = League.GetShopItems();
        var cells = _shopItemParent.Object.Children;
        for (int i = 0; i < cells.Count; i++)
        {
            // With fewer offers than cells, the spare cells are hidden. They are switched back on
            // when a later load has enough offers.
            cells[i].Active = i < offers.Count;
            if (i >= offers.Count) continue;
            // A variable of this pass, so that each cell's purchase action keeps its own slot.
            var offer = offers[i];
            ((OfferCell)cells[i].Widget!).SetData(offer.ItemSelling, offer.Price, offer.IsSold, () => League.OnShopDailyItemPurchase(offer.ItemSlot));
        }
        _timeRemain.Start(TimeService.GetTimeRemainEndOfDay());
        LoadRefreshBtn();
        Body.CountAsNew();
    }

    /// <summary>
    /// Exactly one of the two buttons is visible. The plain one also stays when no refill is left,
    /// since a click on it can then lead to the offers with the league's pack.
    /// </summary>
    void LoadRefreshBtn()
    {
        var type = League.GetRefreshShopType();
        _refreshByAdBtn.Visible = type == RefreshShopType.Ad;
        _refreshBtn.Visible = type != RefreshShopType.Ad;
        _refreshBtn.SetSprite(type == RefreshShopType.Free);
    }

    void OnClickRefresh()
    {
        // If no refill is left, shows offers that include the league's pack, which brings more refills.
        if (League.GetRefreshShopType() == RefreshShopType.None && !League.IsPurchaseSpecialPack && Shortages.Open(MoneyType.candy)) return;
        // The goods are reloaded only in the callback given to the service, so a refused refresh
        // leaves the grid as it was.
        UIService.Refuses(League.OnShopRefreshDailyItems(() =>
        {
            LoadItems();
            _shopItemParent.PopIn();
        }));
    }
}

/// <summary>
/// Shows the shop's hero on the road beside the giant, with a button to buy him. Ownership is read
/// again after a purchase, which hides the button and changes the sign.
/// </summary>
public sealed class EventAngryGiantShopHero : Widget
{
    const float Height = 376, HeroX = 486, Road = 34;

    readonly PictureWindow _window;
    readonly HeroSign _sign = new();
    readonly FigureImage _heroAnim;
    readonly CostButton _buyBtn;

    public EventAngryGiantShopHero()
    {
        this.Sized(ModalFrame.Width, Height);
        _window = Add(new PictureWindow("night-road", zoom: 0.72f, top: 560).Fill());
        _window.Inside.Add(new GiantOnPillow(League.GetRank(), zoom: 0.44f, isAsleep: false).Tied(0, 0, 186, 40));
        _window.Inside.Add(new Image("fx/shadow").Anchored(0, 0, 170, 36, HeroX, Road));
        _heroAnim = _window.AddBefore(new FigureImage(GameplayConstant.Hero(League.ShopHero)) { Zoom = 0.94f }.StandOnEdge(0, HeroX, Road));
        _window.AddBefore(_sign.At(24, 16, 700, 88));
        _buyBtn = Add(new CostButton(ButtonLook.Primary, GetLocalizedString("league_come_along")).Anchored(1, 0, 290, 130, -166, 86).Named("hero"));
        _buyBtn.OnClick += OnBuyHero;
        LoadButtons();
    }

    static EventAngryGiantService League => PlayerService.EventAngryGiantService;

    void LoadButtons()
    {
        bool isOwned = PlayerService.HeroService.IsHeroOwned(League.ShopHero);
        _sign.Show(League.ShopHero, isOwned ? GetLocalizedString("league_came_along") : "");
        _buyBtn.Visible = !isOwned;
        _buyBtn.Show(League.ShopHeroPrice);
    }

    /// <summary>
    /// A refusal ends the method before the cheer and the reward. LoadButtons has to follow the
    /// purchase, as it asks the hero service who is owned.
    /// </summary>
    void OnBuyHero()
    {
        if (UIService.Refuses(League.OnBuyHero())) return;
        _heroAnim.Puppet.Cheer();
        LoadButtons();
        UIService.ShowReward(new ResourceItem(ResourceType.hero, League.ShopHero, 1));
    }
}
