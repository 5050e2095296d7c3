/*
 * Plays purchases in a room from the store's question to the rewards. PurchasePack opens
 * ActivityPurchase, a tap or room.Buy answers it, and the gems or the view of the rewards show the
 * result. Time matters here: a yes that comes too soon is ignored, so the tests let the room run
 * between the steps. Later tests look at what may get in the way of a delivery, such as a store
 * that cannot save, other views or a crash.
 */
using Boot;
using FirstPurchase;
using IAP;
using Views;

namespace Shop;

[Collection("Game")]
public sealed class StoreTests
{
    [Fact]
    public void The_store_asks_and_then_delivers_but_not_by_a_hasty_yes()
    {
        using var room = new Room(prepare: Gates.OpenAll);
        int before = Gems();
        // The times are seconds for reading the question. A no after 0.4 buys nothing, a yes after
        // 0.2 is ignored, and a yes after 0.4 pays.
        foreach (var (reading, answer, paid) in new[] { (0.4, "no", 0), (0.2, "yes", 0), (0.4, "yes", 2200) })
        {
            Room.Run(1);
            // The ignored yes leaves its question open, so the third round answers that one and
            // asks for no second purchase.
            if (Scene.Find<ActivityPurchase>() == null) PlayerService.IAPService.PurchasePack("lw_gem_2");
            Room.Run(reading);
            room.Tap(Room.Named(Scene.Find<ActivityPurchase>()!, answer));
            Room.Run(0.3);
            // Only the hasty yes may leave the question on the screen.
            Assert.Equal(answer == "yes" && paid == 0, Scene.Find<ActivityPurchase>() != null);
            Assert.Equal(before + paid, Gems());
        }
        Assert.Empty(Host.Outside.Store.Unfinished);
        Assert.Empty(room.Errors);

        static int Gems() => PlayerService.MoneyService.GetMoney(MoneyType.gem).GetValueInInteger();
    }

    [Theory]
    [InlineData(0.2), InlineData(0.3), InlineData(0.5), InlineData(0.7)]
    public void Four_taps_where_the_price_was_buy_nothing_and_one_after_a_pause_does(double rhythm)
    {
        using var room = new Room(prepare: Gates.OpenAll);
        PlayerService.IAPService.PurchasePack("lw_gem_2");
        Room.Run(0.5);
        // A first question shows where the yes button lies. It is then closed unanswered, so that
        // the taps can aim at this place before the next question appears.
        var yes = Room.Named(Scene.Find<ActivityPurchase>()!, "yes").CanvasRect.Center;
        Touch.GoBack();
        Room.Run(1);
        int before = PlayerService.MoneyService.GetMoney(MoneyType.gem).GetValueInInteger();
        for (int tap = 0; tap < 4; tap++)
        {
            Loop.AttachThread();
            room.Finger.Tap(yes);
            // The question opens just after the first tap, so the other three hit the yes. Even at
            // 0.7 seconds apart they buy nothing, although 0.4 seconds of reading suffice in the
            // test above, where no other tap came shortly before.
            if (tap == 0) PlayerService.IAPService.PurchasePack("lw_gem_2");
            Room.Run(rhythm);
        }
        Assert.NotNull(Scene.Find<ActivityPurchase>());
        // After a second without taps, a single one on the same place buys.
        Room.Run(1);
        room.Finger.Tap(yes);
        Room.Run(0.5);
        Assert.Equal(before + 2200, PlayerService.MoneyService.GetMoney(MoneyType.gem).GetValueInInteger());
    }

    [Fact]
    public void A_store_that_cannot_save_its_purchases_sells_nothing_and_says_so()
    {
        string saves = Directory.CreateTempSubdirectory("store").FullName;
        // The block ends the room before its folder is deleted.
        using (var room = new Room(saves: saves, prepare: Gates.OpenAll))
        {
            // A folder of this name keeps the store from writing its file.
            Directory.CreateDirectory(Path.Combine(saves, "outside", "purchases.json.new"));
            int before = PlayerService.MoneyService.GetMoney(MoneyType.gem).GetValueInInteger();
            PlayerService.IAPService.PurchasePack("lw_gem_2");
            Room.Run(0.5);
            room.Buy();
            Room.Run(0.5);
            // The message is made of two texts: the reason is inserted into the general one about
            // a failed purchase.
            string why = GetLocalizedString("purchase_failed", GetLocalizedString("purchase_PurchasingUnavailable"));
            Assert.Contains(Scene.Find<ActivityToastNotification>()!.Object.GetAllInChildren<Label>(), label => label.Text == why);
            Assert.Equal(before, PlayerService.MoneyService.GetMoney(MoneyType.gem).GetValueInInteger());
        }
        Directory.Delete(saves, recursive: true);
    }

    [Fact]
    public void The_gifts_of_the_first_purchase_appear_after_the_player_has_seen_the_bought_rewards()
    {
        using var room = new Room(prepare: Gates.OpenAll);
        PlayerService.IAPService.PurchasePack("lw_gem_1");
        Room.Run(0.5);
        room.Buy();
        Room.Run(2);
        // Anything in Showing holds the gifts back; the test itself merely serves as an object to
        // put there.
        UIService.Showing.Add(this);   // as if a new land were being shown
        UIService.CloseModal(Scene.Find<ModalShowRewardUI>()!);
        Room.Run(2);
        Assert.Null(Scene.Find<FirstPurchaseActivity>());
        // The gifts are only delayed and not lost: they appear once nothing is being shown any
        // more.
        UIService.Showing.Remove(this);
        Room.Run(2);
        room.Tap(Room.Named(Scene.Find<FirstPurchaseActivity>()!, "take"));
        Room.Run(1);
        Assert.True(PlayerService.ShopService.IsClaimedFirstPurchase && PlayerService.HeroService.IsHeroOwned(FirstPurchaseActivity.Hero));
        // A second claim returns no rewards.
        Assert.Empty(PlayerService.ShopService.ClaimFirstPurchase());
        Assert.Empty(room.Errors);
    }

    [Fact]
    public void A_broken_table_of_the_market_does_not_keep_the_game_from_opening()
    {
        // The table throws when it is read. The main menu must open all the same, with the fault
        // reported once.
        using var room = new Room(prepare: () =>
        {
            Gates.OpenAll();
            Tables.Add<ShopDataConfig>(() => throw new InvalidDataException("a fault"));
        });
        Assert.NotNull(Scene.Find<ScreenMainMenu>());
        Assert.Contains("a fault", Assert.Single(room.Errors));
    }

    [Fact]
    public void Bought_rewards_are_shown_even_if_another_view_opens_at_that_moment()
    {
        using var room = new Room(prepare: Gates.OpenAll);
        PlayerService.IAPService.PurchasePack("lw_gem_1");
        Room.Run(0.5);
        room.Buy();
        while (UIService.Busy.Count == 0) Room.Run(0.02);
        // The loop before waits for the delivery to begin. This time then lets the other view open
        // just as the rewards are due.
        Room.Run(0.54);
        UIService.OpenModalPreview(ModalType.modal_preview_skill, 104).Forget();
        Room.Run(1);
        Assert.NotNull(Scene.Find<ModalShowRewardUI>());
    }

    [Fact]
    public void A_purchase_from_before_a_crash_arrives_before_it_can_be_made_again()
    {
        using var room = new Room(prepare: Gates.OpenAll);
        var chest = PlayerService.ShopService.Bundles.Find("lw_bundle_4")!;
        // The game does not know of this purchase yet.
        Host.Outside.Store.Buy(new Outside.Product(chest.Row.gameProductId, "", "")).Forget();
        Room.Run(0.5);
        room.Buy();
        Room.Run(0.5);
        // The store has been paid but the game has not been told, so the chest still looks as if
        // it could be bought.
        Assert.True(chest.CanPurchase);
        // Going to the shop makes the game ask the store for open purchases. The chest is
        // delivered and sold out before the player could pay for it again.
        PlayerService.DirectionService.GotoFeature(DirectionType.shop_bundle, -1);
        Room.Run(2);
        Assert.True(chest.IsSoldOut);
        Assert.NotNull(Scene.Find<ModalShowRewardUI>());
        Assert.Empty(room.Errors);
    }
}
