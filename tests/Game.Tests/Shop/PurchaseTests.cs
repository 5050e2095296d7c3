using Boot;
using Views;

namespace Shops;

/// <summary>What was paid for arrives once, wherever the game is cut off.</summary>
public sealed class PurchaseTests : IDisposable
{
    const string Pouch = "lw_gem_2";

    readonly Room _room = new(prepare: Gates.OpenAll);

    static BigNumber Gems => PlayerService.MoneyService.GetMoney(MoneyType.gem);

    public void Dispose() => _room.Dispose();

    [Fact]
    public void The_store_asks_first_and_then_delivers()
    {
        var before = Gems;
        Ask("no");
        Assert.Equal(before, Gems);
        Ask("yes");
        Assert.Equal(before + BigNumber.Normal(2200), Gems);
        Assert.Equal(1, PlayerService.TrackingService.GetIAPCount());
        Assert.Empty(Host.Outside.Store.Unfinished);
        Assert.Empty(_room.Errors);
    }

    void Ask(string answer)
    {
        PlayerService.IAPService.PurchasePack(Pouch);
        Room.Run(0.5);
        _room.Tap(Room.Named(Scene.Find<IAP.ActivityPurchase>()!, answer));
        Room.Run(1);
    }
}
