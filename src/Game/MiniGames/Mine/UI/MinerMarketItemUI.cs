/*
 * Shows the day's goods in a grid, with the time until the day ends and a button for other goods.
 * InitData can be called repeatedly: it reads the offers from MinerService and fills the cells
 * again. Refresh asks the service for new goods and calls InitData if it agrees.
 */
namespace Miner;

/// <summary>The goods that the moles sell today.</summary>
public sealed class MinerMarketItemUI : Widget
{
    const float Width = 1032, CellHeight = 374, Gap = 16;
    const int Columns = 3;

    readonly Grid _itemParent;
    /// <summary>
    /// Cells are added when offers outnumber them and never removed. After 6 offers, a day with 4
    /// reuses the first four cells and hides the other two.
    /// </summary>
    readonly List<OfferCell> _allElements = [];
    readonly TimePill _timeRemainUI = new(isPressing: false);
    readonly BaseButtonUI _refreshBtn;

    public MinerMarketItemUI()
    {
        var until = new Stack { Horizontal = true, Gap = 12 }.At(0, 0, 640, 80);
        Add(until).Add(new Label(Styles.Body, GetLocalizedString("new_goods_in")) { FitWidth = true }.Sized(0, 56));
        until.Add(_timeRemainUI);
        _refreshBtn = new BaseButtonUI(ButtonLook.Secondary, GetLocalizedString("other_goods")).Named("refresh");
        Add(_refreshBtn.At(Width - 300, 0, 300, 82));
        _refreshBtn.OnClick += Refresh;
        _itemParent = Add(new Grid { Columns = Columns, Cell = new((Width - (Columns - 1) * Gap) / Columns, CellHeight), Gap = new(Gap) });
        _itemParent.At(0, 102, Width, 2 * CellHeight + Gap);
    }

    static MinerService Mine => PlayerService.MinerService;

    public void InitData()
    {
        _refreshBtn.SetLocked(!Mine.IsPurchasesSpecialPack);
        _refreshBtn.SetSprite(Mine.CanRefreshMarketItem);
        var offers = Mine.GetMarketItems();
        while (_allElements.Count < offers.Count) _allElements.Add(_itemParent.Add(new OfferCell()));
        for (int i = 0; i < _allElements.Count; i++)
        {
            _allElements[i].Visible = i < offers.Count;
            if (i >= offers.Count) continue;
            var offer = offers[i];
            // The offer is declared inside the loop, so each cell's purchase keeps its own slot.
            _allElements[i].SetData(offer.ItemSelling, offer.Price, offer.IsSold, () => Mine.OnMarketItemPurchase(offer.ItemSlot));
        }
        _timeRemainUI.Start(TimeService.GetTimeRemainEndOfDay());
        CountAsNew();
    }

    void Refresh()
    {
        var result = Mine.OnMarketItemRefresh();
        // A missing special pack leads to the crystal offer and not to the usual refusal.
        if (result.LogicCode == LogicCode.MINER_MARKET_ITEM_PACK_IS_NOT_PURCHASED_YET)
            Shortages.Open(MoneyType.crystal);
        else if (!UIService.Refuses(result))
        {
            // The new offers have to be in the cells before these pop in.
            InitData();
            _itemParent.PopIn();
        }
    }
}
