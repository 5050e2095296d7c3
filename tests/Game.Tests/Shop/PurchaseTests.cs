/*
 * Checks that a paid pouch of gems arrives exactly once when the game is cut off, when the store
 * repeats an old purchase and when a delivery throws. An Installation runs the game on a folder of
 * its own with a disk that can fail. After a restart, ProcessUnfinished takes up what the store
 * still lists, and the purchase must leave that list once it has been paid. Gems reads the live
 * balance, which the tests compare with the one before the purchase.
 */
using Accounts;
using Boot;
using IAP;

namespace Shop;

[Collection("Game")]
public sealed class PurchaseTests : IDisposable
{
    const string Pouch = "lw_gem_2";
    /// <summary>
    /// Bought is the number of gems in the pouch. MostSteps bounds the search, so a game that is
    /// cut off at every budget fails the test instead of running on.
    /// </summary>
    const int Bought = 2200, MostSteps = 200;

    readonly string _folder = Directory.CreateTempSubdirectory("purchases").FullName;

    static int Gems => PlayerService.MoneyService.GetMoney(MoneyType.gem).GetValueInInteger();

    /// <summary>
    /// The saves and the static state outlive a test, so they are cleared here. The saves are let
    /// go before their folder is deleted.
    /// </summary>
    public void Dispose()
    {
        Host.Saves.Dispose();
        StaticState.Reset();
        Loop.Reset();
        Directory.Delete(_folder, recursive: true);
    }

    /// <summary>The game is cut off at each step of writing its files in turn.</summary>
    [Fact]
    public void A_purchase_arrives_once_wherever_the_game_is_cut_off()
    {
        // The budget of steps grows until some is left over after the purchase. If the purchase
        // took five steps, budgets of 0 to 5 would end at zero, and 6 would leave one and end the
        // loop.
        bool isCut = true;
        for (int steps = 0; isCut && steps < MostSteps; steps++)
        {
            string folder = Path.Combine(_folder, $"{steps}");
            var game = new Installation(folder, Path.Combine(_folder, "cloud"));
            game.Start();
            // A first session is played and left in the regular way, so the cut hits a game that
            // already has a save. The budget is set only after the second start and is spent from
            // the purchase on.
            Installation.Pass(4);
            Installation.Quit();
            game.Start();
            int before = Gems;
            game.Disk.StepsLeft = steps;
            PlayerService.IAPService.PurchasePack(Pouch);
            Installation.Pass(0.1);
            isCut = game.Disk.StepsLeft == 0;
            // The running game pays even though its disk has stopped writing. Whether the payment
            // was saved shows only after the kill.
            Assert.Equal(before + Bought, Gems);

            game.Kill();
            game.Start();
            // Pays if the save was lost and only settles the purchase if it was kept. Both ways
            // must end at the same balance with nothing left in the store's list.
            PlayerService.IAPService.ProcessUnfinished();
            Assert.Equal(before + Bought, Gems);
            Assert.Empty(Host.Outside.Store.Unfinished);
        }
        // The last round must have run uncut; otherwise the steps ran out before the whole
        // purchase was covered.
        Assert.False(isCut);
    }

    [Fact]
    public void A_purchase_that_the_store_still_lists_as_unfinished_is_not_paid_twice()
    {
        // The witness keeps a copy of the store's file from the middle of the purchase. It reads
        // again as long as the copy has fewer than five characters, so an empty list does not
        // count, and then holds on to the first real one.
        string purchases = Path.Combine(_folder, "purchases.json"), unfinished = "";
        var game = new Installation(_folder, Path.Combine(_folder, "cloud"))
        {
            Disk = new Witness(Path.Combine(_folder, "saves"), () =>
                unfinished = File.Exists(purchases) && unfinished.Length < 5 ? File.ReadAllText(purchases) : unfinished),
        };
        game.Start();
        int before = Gems;
        PlayerService.IAPService.PurchasePack(Pouch);
        Assert.Equal(before + Bought, Gems);
        // Puts the old list back, as if the store had never heard that the purchase was settled.
        // The game's own save already holds the gems.
        File.WriteAllText(purchases, unfinished);

        game.Start();
        Assert.Single(Host.Outside.Store.Unfinished);
        PlayerService.IAPService.ProcessUnfinished();
        Assert.Equal(before + Bought, Gems);
        Assert.Empty(Host.Outside.Store.Unfinished);
    }

    [Fact]
    public void A_failed_delivery_is_repeated_and_delays_no_other_purchase()
    {
        new Installation(_folder, Path.Combine(_folder, "cloud")).Start();
        int before = Gems;
        var deliver = StoreProducts.DeliveryOf(IAPProductType.shop_gems)!;
        // Each purchase uses up one failure. The first pass uses the third on one purchase and
        // still delivers the other, and the second pass delivers the one that is left.
        int holes = 3;
        StoreProducts.Deliver(IAPProductType.shop_gems, id => holes-- > 0 ? throw new InvalidOperationException("The pouch has a hole.") : deliver(id));
        PlayerService.IAPService.PurchasePack(Pouch);
        PlayerService.IAPService.PurchasePack(Pouch);
        Assert.Equal(before, Gems);
        PlayerService.IAPService.ProcessUnfinished();
        Assert.Equal(before + Bought, Gems);
        Assert.Single(Host.Outside.Store.Unfinished);
        PlayerService.IAPService.ProcessUnfinished();
        Assert.Equal(before + 2 * Bought, Gems);
        Assert.Empty(Host.Outside.Store.Unfinished);
    }

    sealed class Witness(string folder, Action look) : FailingDisk(folder)
    {
        /// <summary>
        /// Looks before writing, so the copy shows the store's file as it was when the game was
        /// about to save.
        /// </summary>
        public override void Write(string file, byte[] content, bool isFlushed)
        {
            look();
            base.Write(file, content, isFlushed);
        }
    }
}
