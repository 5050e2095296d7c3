namespace UI;

/// <summary>An item for sale, with its price until it is sold.</summary>
public sealed class OfferCell : Widget
{
    readonly ModuleUiItemReward _itemReward = new();
    readonly SpentButtonUI _buyBtn = new SpentButtonUI().Named("buy");
    readonly Label _boughtBanner;
    Func<ResultCode> _buy = () => LogicCode.SUCCESS;

    /// <param name="width">Width of the button with the price.</param>
    public OfferCell(float side = 190, float width = 260)
    {
        Add(Pieces.Row().Fill());
        Add(_itemReward.Anchored(0.5f, 1, side, side, 0, -33 - side / 2));
        Add(_buyBtn.Anchored(0.5f, 0, width, 96, 0, 66)).OnClick += Buy;
        _boughtBanner = Pieces.Text(Styles.Body with { Size = 32 }, GetLocalizedString("sold"), Align.Center);
        Add(_boughtBanner.Anchored(0.5f, 0, width, 60, 0, 70));
    }

    /// <param name="buy">Pays the price and grants the item, or returns why that was refused.</param>
    public void SetData(ResourceItem item, Price price, bool isSold, Func<ResultCode> buy)
    {
        _buy = buy;
        _itemReward.InitData(item);
        _buyBtn.Show(price);
        ShowSold(isSold);
    }

    void ShowSold(bool isSold)
    {
        _itemReward.IsTaken = _boughtBanner.Visible = isSold;
        _buyBtn.Visible = !isSold;
    }

    void Buy()
    {
        if (UIService.Refuses(_buy())) return;
        UIService.ShowReward(_itemReward.ResourceItem);
        ShowSold(true);
    }
}
