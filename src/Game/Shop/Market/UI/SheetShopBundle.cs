namespace Shop;

/// <summary>The stalls of the market, one below the other.</summary>
public sealed class SheetShopBundle : RoomFrame
{
    const float Top = 206, Gap = 24;

    public SheetShopBundle() : base("market")
    {
        var stalls = Add(new ScrollView().Fill(0, Top)).SetContent(new Stack { Gap = Gap, Along = 0.5f, Padding = new Insets(0, Gap, 0, Gap) });
        foreach (var pack in PlayerService.ShopService.Bundles.Packs) stalls.Add(new PackStall(pack));
    }
}
