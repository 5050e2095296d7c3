namespace Shop;

/// <summary>The stall of a pack: what is in it, what it costs, how often still and until when. Sold out, it lies in the dark.</summary>
public sealed class PackStall : Widget
{
    readonly ShopPack _pack;
    readonly Stall _stall;

    public PackStall(ShopPack pack)
    {
        _pack = pack;
        this.Sized(Stall.Width, Stall.Height);
        var row = pack.Row;
        string value = row.packProfit > 0 ? $"x{row.packProfit:0.#}" : "";
        _stall = Add(new Stall(row.backgroundPath, GetLocalizedString(row.gameProductId), PlayerService.IAPService.GetPriceStringById(row.gameProductId), value).Fill());
        foreach (var reward in row.GetRewards())
        {
            var cell = new ModuleUiItemReward();
            cell.InitData(reward, showAllValues: true);
            _stall.AddGoods(cell);
        }
        _stall.PriceButton.OnClick += Buy;
        Show();
    }

    protected override void OnCreated() => this.Sub(_pack.Section.Sold, Show);

    void Show() => _stall.IsSoldOut = !_pack.CanPurchase;

    void Buy()
    {
        if (UIService.Refuses(_pack.Section.CanPurchase(_pack.Row.gameProductId))) return;
        PlayerService.IAPService.PurchasePack(_pack.Row.gameProductId);
    }
}
