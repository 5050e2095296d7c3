/*
 * Checks the market as a player sees it: ways that lead to a stall, purchases, the swap of a hero,
 * and offers that open by themselves. GoTo moves to a stall, Stall finds it by its product, and
 * Buy goes through the purchase and leaves the window that follows. The constructor first clears
 * away the gifts of the first purchase, and Dispose ends each test by making sure that no errors
 * were logged.
 */
using Shop;
using Views;

namespace Shops;

/// <summary>The market's pages and offers on screen.</summary>
[Collection("Game")]
public sealed class MarketScreenTests : IDisposable
{
    readonly Room _room = new(prepare: Gates.OpenAll);

    /// <summary>Claims the gifts of the first purchase, whose windows would otherwise cover the stalls.</summary>
    public MarketScreenTests()
    {
        // The first purchase has to be marked before its gifts can be claimed. The claim opens a
        // window, which is closed without animation after it has had time to appear.
        PlayerService.ShopService.SetFirstPurchase();
        PlayerService.ShopService.ClaimFirstPurchase();
        Room.Run(0.5);
        UIService.CloseModal(playAnimation: false);
        Room.Run(0.5);
    }

    /// <summary>
    /// Searches the active stalls anew at each call, because the market may have replaced them. The
    /// result is null when the product has no stall, which the test of sold-out offers relies on.
    /// </summary>
    static PackStall Stall(string product) => Scene.Find<SheetShop>()!.Object.GetAllInChildren<PackStall>(alsoInactive: false)
        .Find(stall => stall.Pack.Row.gameProductId == product)!;

    static Activity? Suggestion => Scene.Find<ActivityBundleSuggest>();

    public void Dispose()
    {
        Assert.Empty(_room.Errors);
        _room.Dispose();
    }

    void Tap(Widget place, string button, double then = 1)
    {
        _room.Tap(Room.Named(place, button));
        Room.Run(then);
    }

    /// <summary>
    /// The tap starts the purchase and the room's Buy completes it. Going back closes the window
    /// that would otherwise cover the stalls for the next step.
    /// </summary>
    void Buy(Widget place)
    {
        Tap(place, "buy", 0.5);
        _room.Buy();
        Room.Run(2);
        Touch.GoBack();
        Room.Run(1);
    }

    static void GoTo(DirectionType way, int pack = -1)
    {
        PlayerService.DirectionService.GotoFeature(way, pack);
        // Long enough for the market to open and scroll to the stall.
        Room.Run(2.5);
    }

    /// <summary>
    /// The centre decides, so a stall that is cut off at the edge still counts.
    /// </summary>
    static bool IsInSight(Widget stall) => Boot.Application.Canvas.CanvasRect.Contains(stall.CanvasRect.Center);

    [Fact]
    public void A_way_leads_to_a_stall_which_is_sold_out_or_removed_after_the_purchase()
    {
        GoTo(DirectionType.shop_bundle, 4);
        var chest = Stall("lw_bundle_4");
        Assert.True(IsInSight(chest));
        Buy(chest);
        // This bundle keeps its stall and loses the button, while the special offer below loses
        // the whole stall.
        Assert.True(chest.Pack.IsSoldOut);
        Assert.False(Room.Named(chest, "buy").Object.ActiveInHierarchy);

        GoTo(DirectionType.shop_special, 10);
        Assert.True(IsInSight(Stall("lw_special_10")));
        Buy(Stall("lw_special_10"));
        Assert.Null(Stall("lw_special_10"));

        _room.Tap(Scene.Find<MainCurrencyUI>()!.Object.GetInChildren<BaseButtonUI>()!);
        Room.Run(2.5);
        Assert.True(IsInSight(Stall("lw_gem_1")));
    }

    /// <summary>
    /// Confirming the window and going back from it must lead to the same parcel.
    /// </summary>
    [Theory, InlineData(true), InlineData(false)]
    public void A_club_card_brings_its_first_parcel_at_once_and_the_main_screen_shows_how_long_it_is_valid(bool isTapped)
    {
        GoTo(DirectionType.shop_special, 7);
        int before = PlayerService.MoneyService.GetMoney(MoneyType.gem).GetValueInInteger();
        Tap(Stall("lw_special_7"), "buy", 0.5);
        _room.Buy();
        Room.Run(2);
        if (isTapped) Tap(Room.Modals.Current!, "yes");
        else Touch.GoBack();
        Room.Run(1);
        Assert.IsType<Membership.ModalMembershipDailyBonus>(Room.Modals.Current);
        Touch.GoBack();
        Room.Run(1);
        Assert.Equal(before + 100, PlayerService.MoneyService.GetMoney(MoneyType.gem).GetValueInInteger());
        // One card has been bought, yet the stall still sells, as further cards prolong the
        // membership.
        Assert.Equal((1, true), (Stall("lw_special_7").Pack.NumberBought, Stall("lw_special_7").Pack.CanPurchase));
        var button = Scene.Find<ScreenMainMenu>()!.Object.GetAllInChildren<MenuFeatureButton>().Find(button => button.Holds(FeatureType.membership))!;
        // A few seconds of the 30 days have passed, and Days cuts off the fraction: 29.
        Assert.Equal(29, button.Object.GetInChildren<TimeRemainUI>()!.RemainTime.Days);
    }

    [Fact]
    public void The_stall_shows_the_hero_whom_the_player_looks_for()
    {
        // Following the way for hero 110 is what makes the stall show that hero.
        MeetingPlaces.Find(HeroUnlockConditionType.shop_bundle)!.Way!.Go(110);
        Room.Run(2.5);
        var stall = Stall("lw_bundle_1");
        Assert.Equal("hero_110", stall.Object.GetInChildren<FigureImage>()!.Puppet.Look);
        Tap(stall, "swap");
        // At midnight, the market sets up new stalls.
        this.Pub(MessageId.new_day);
        // The window was opened from a stall that has since been replaced; its choice must reach
        // the new one.
        Tap(Scene.Find<ModalSwapHero>()!, "hero_108");
        Tap(Scene.Find<ModalSwapHero>()!, "swap");
        // Looked up again, since the earlier variable still holds the old stall.
        stall = Stall("lw_bundle_1");
        Assert.Equal("hero_108", stall.Object.GetInChildren<FigureImage>()!.Puppet.Look);
        Buy(stall);
        Assert.True(PlayerService.HeroService.IsHeroOwned(108));
        // With hero 108 owned, the stall returns to the hero the player was looking for.
        Assert.Equal("hero_110", stall.Object.GetInChildren<FigureImage>()!.Puppet.Look);
    }

    [Fact]
    public void A_seasonal_offer_opens_by_itself_as_long_as_there_is_something_to_buy()
    {
        ShowSeason();
        Buy(Suggestion!);
        // The season has two things to buy, so the offer is still there after the first purchase.
        // After the second it is gone, and asking for it again opens nothing.
        Assert.NotNull(Suggestion);
        Buy(Suggestion!);
        Assert.Null(Suggestion);
        ShowSeason();
        Assert.Null(Suggestion);

        void ShowSeason()
        {
            // Not awaited, because the game moves on only while the room runs.
            ActivityBundleSuggest.ShowSeason().Forget();
            Room.Run(1);
        }
    }

    [Fact]
    public void A_surprise_offer_and_its_button_disappear_when_its_hour_is_over()
    {
        PlayerService.PlayerAuthService.SetPlayerOnlineTime(7200);
        Room.Run(1.5);
        var button = Scene.Find<UISurpriseGiftBtn>()!;
        Assert.True(button.Visible);
        // The button appears without the offer; this message, that the player is in the main menu,
        // opens the offer itself.
        this.Pub(MessageId.on_in_main_menu, true);
        Room.Run(1);
        Tap(Suggestion!, "close");
        Assert.Null(Suggestion);
        PlayerService.PlayerAuthService.SetPlayerOnlineTime(3600);
        // The button is the one found before, so the run gives it time to notice the end and hide
        // itself.
        Room.Run(1.5);
        Assert.False(button.Visible);
    }
}
