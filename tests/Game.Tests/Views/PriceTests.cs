/*
 * Checks how prices are paid, how buttons show them and what happens when a currency is missing.
 * The tests set the balance in the player's wallet and then pay directly or tap the widgets. The
 * last test goes through the registered sheets and modals and tries each priced widget it can
 * touch, to make sure that a series of purchases that runs out of money doesn't end in an offer.
 */
namespace Views;

[Collection("Game")]
public sealed class PriceTests : IDisposable
{
    readonly Room _room = new();

    public void Dispose() => _room.Dispose();

    static MoneyService Wallet => PlayerService.MoneyService;

    [Fact]
    public void A_price_is_paid_whole_or_not_at_all_and_its_button_shows_it()
    {
        var price = new Price(MoneyType.gem, 500);
        // 5 gems can't pay 500, so the wallet must stay at 5. With 1,000 more it holds 1,005, and
        // paying leaves 505.
        Wallet.SetMoney(MoneyType.gem, BigNumber.Normal(5));
        var button = Boot.Application.Canvas.Add(new CostButton(ButtonLook.Primary, "Tea").Show(price, besideOwned: true));
        var refused = price.Pay(SpendSource.rename, null);
        Assert.Equal((LogicCode.NOT_ENOUGH_RESOURCES, MoneyType.gem), (refused.LogicCode, refused.Missing));
        Assert.Equal(("5 / 500", false), Seen());

        Wallet.AddMoney(MoneyType.gem, 1000);
        Assert.Equal(("1,005 / 500", true), Seen());
        Assert.True(price.Pay(SpendSource.rename, null).IsSuccess);
        Assert.Equal(("505 / 500", true), Seen());

        (string, bool) Seen()
        {
            // The button has several labels, and the last one shows the price. Its colour tells
            // whether the player can afford it.
            var text = button.Object.GetAllInChildren<Label>()[^1];
            return (text.Text, text.Color != Palette.TooDear);
        }
    }

    [Theory]
    [InlineData(MoneyType.exp_shard, typeof(ModalNotEnough))]
    [InlineData(MoneyType.gem, null)]
    public void A_missing_currency_shows_where_to_get_it(MoneyType money, Type? window)
    {
        Wallet.SetMoney(money, BigNumber.Zero);
        // The wallet is empty, but a price of 0 is still not refused. A price of 1 is the smallest
        // that is.
        Assert.False(UIService.Refuses(new Price(money, 0).Check()));
        Assert.True(UIService.Refuses(new Price(money, 1).Check()));
        Room.Run(1);
        Assert.Equal(window, Room.Modals.Current?.GetType());
        // Without a window, a toast must name the currency instead. With a window there must be no
        // such toast.
        Assert.Equal(window == null, Scene.Find<ActivityToastNotification>()?.Object.GetAllInChildren<Label>(alsoInactive: false)
            .Exists(label => label.Text.StartsWith(GetLocalizeResourceName(ResourceType.money, (int)money))) == true);
        Assert.Empty(_room.Errors);
    }

    /// <summary>Tries all sheets and modals that are registered as templates. New ones are included automatically.</summary>
    [Fact]
    public void Only_a_tap_after_a_pause_offers_more_currency_never_one_in_a_series_of_purchases()
    {
        Gates.OpenAll();
        // Gives the player an artifact and a hero on a land, for the detail modals of both.
        PlayerService.ArtifactService.Artifacts.Earn(101);
        PlayerService.WorldLandService.OnBindingHeroToLand(HeroConstant.HERO_DEFAULT, 1);
        var (much, tried, faults) = (BigNumber.Normal(1_000_000), new HashSet<string>(), new List<string>());
        foreach (string view in Templates.KeysOf<Sheet>().Concat(Templates.KeysOf<Modal>()))
        {
            Loop.AttachThread();
            ViewOpener.Open(view).Forget();
            Room.Run(1.2);
            // Stays null if the view didn't open under its own key, and then no prices are tried.
            var open = Scene.FindAll<View>().LastOrDefault(each => each.ResourcePath == view);
            foreach (var price in open?.Object.GetAllInChildren<Widget>(alsoInactive: false).FindAll(widget => widget is IPriced) ?? [])
                if (price.IsWithinTouch) Try($"{view}/{price.Object.Name}", price);
            Room.CloseAll();
        }
        Assert.Empty(faults);
        // Without this check the test would also pass if no price had been tried at all.
        Assert.Superset(new HashSet<string> { "sheet_character/enhance", "modal_artifact_detail/enhance", "modal_land_detail/raise", "modal_mine/recruit" }, tried);
        Assert.Empty(_room.Errors);

        // Finds out by tapping what the widget costs, then sets the wallet so that the money runs
        // out during a series. Widgets that offer nothing when the wallet is empty are skipped.
        void Try(string name, Widget price)
        {
            Fill(BigNumber.Zero);
            if (!Offers(() => _room.Tap(price))) return;
            Fill(much);
            Room.Run(1);
            _room.Tap(price);
            // The currency that has dropped below the starting amount is the one that was paid.
            // Find returns 0 if there is none, and then nothing was bought.
            if (Array.Find(Enum.GetValues<MoneyType>(), money => Wallet.GetMoney(money) < much) is not (> 0 and var paid)) return;
            tried.Add(name);
            var cost = much - Wallet.GetMoney(paid);
            // At a steady price this pays 24 times and leaves half a price over, so holding the
            // button ends in a purchase that can't be paid.
            Wallet.SetMoney(paid, cost * 24.5f);
            if (Offers(Hold)) faults.Add($"{name} held");
            foreach (double pause in new[] { 0.15, 0.45 })
            {
                // Enough for two purchases at a steady price, so most of the ten taps meet a price
                // that is too high.
                Wallet.SetMoney(paid, cost * 2.5f);
                if (Offers(() => TapOnAndOn(pause))) faults.Add($"{name} tapped every {pause} s");
            }

            void Hold()
            {
                Loop.AttachThread();
                _room.Finger.Press(price.CanvasRect.Center);
                // Holds until the money has run out, but for 1.5 s at most. The tap that follows
                // the lifting comes so soon that it still belongs to the series.
                for (int i = 0; i < 30 && ((IPriced)price).IsPayable; i++) Room.Run(0.05);
                Room.Run(0.2);
                _room.Finger.Lift(price.CanvasRect.Center);
                Room.Run(0.2);
                _room.Tap(price);
            }

            void TapOnAndOn(double pause)
            {
                for (int i = 0; i < 10; i++)
                {
                    _room.Tap(price);
                    Room.Run(pause);
                }
            }
        }

        static void Fill(BigNumber amount)
        {
            foreach (var money in Enum.GetValues<MoneyType>()) Wallet.SetMoney(money, amount);
        }

        // Tells whether the action has opened the window for missing currency. Whatever modal is
        // new gets closed again, so that the next attempt finds the view as before.
        static bool Offers(Action press)
        {
            var before = Room.Modals.Current;
            press();
            Room.Run(0.5);
            if (Room.Modals.Current is not { } opened || opened == before) return false;
            Touch.GoBack();
            Room.Run(0.5);
            return opened is ModalNotEnough;
        }
    }
}
