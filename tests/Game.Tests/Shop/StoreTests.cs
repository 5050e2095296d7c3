using Boot;
using IAP;
using Views;

namespace Shops;

[Collection("Game")]
public sealed class StoreTests
{
    [Fact]
    public void The_store_asks_and_then_delivers()
    {
        using var room = new Room(prepare: Gates.OpenAll);
        int before = Gems();
        foreach (var (answer, paid) in new[] { ("no", 0), ("yes", 2200) })
        {
            PlayerService.IAPService.PurchasePack("lw_gem_2");
            Room.Run(0.5);
            room.Tap(Room.Named(Scene.Find<ActivityPurchase>()!, answer));
            Room.Run(1);
            Assert.Equal(before + paid, Gems());
        }
        Assert.Empty(Host.Outside.Store.Unfinished);
        Assert.Empty(room.Errors);

        static int Gems() => PlayerService.MoneyService.GetMoney(MoneyType.gem).GetValueInInteger();
    }
}
