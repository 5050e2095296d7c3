/*
 * Plays the mine's page as a player would: buttons are tapped by name, game time is run on, and
 * the results are read from labels, modals and the wallet. The constructor opens the page through
 * the direction service, and Dispose checks that the room collected no errors. The tests share the
 * static player services with the page, so a sum set in the wallet is what the next tap has to
 * spend. After a tap or a shift of the clock, the room has to run for a while before the page can
 * be asked about it.
 */
using Miner;
using Views;

namespace MiniGames;

[Collection("Game")]
public sealed class MineScreenTests : IDisposable
{
    /// <summary>
    /// Field initializers run before the constructor's body, so the room stands before Enter asks
    /// for the mine.
    /// </summary>
    readonly Room _room = new(prepare: Gates.OpenAll);

    static MinerService Mine => PlayerService.MinerService;
    /// <summary>
    /// Looked up afresh on each use, because the tests close the page and enter it again; a kept
    /// reference would point to the closed one.
    /// </summary>
    static Modal View => Scene.Find<ModalMine>()!;

    static int Count(MoneyType money) => PlayerService.MoneyService.GetMoney(money).GetValueInInteger();

    static bool IsOffered(string name) => Room.Named(View, name).Object.ActiveInHierarchy;

    static bool IsTold(string text) => View.Object.GetAllInChildren<Label>().Exists(label => label.Text == text);

    static bool IsOnExpeditionPage(string text) =>
        Scene.Find<SheetExpedition>()!.Object.GetAllInChildren<Label>().Exists(label => label.Text == text);

    /// <summary>
    /// Taps a button of the mine's page and runs on for 1.5 seconds, so that what the tap started
    /// can show before the next check.
    /// </summary>
    void Tap(string name)
    {
        _room.Tap(Room.Named(View, name));
        Room.Run(1.5);
    }

    public MineScreenTests() => Enter();

    static void Enter()
    {
        PlayerService.DirectionService.GotoFeature(DirectionType.mine);
        Room.Run(1);
    }

    /// <summary>
    /// xUnit calls this after each test, so an error that the room has collected fails even a test
    /// whose own checks passed.
    /// </summary>
    public void Dispose()
    {
        Assert.Empty(_room.Errors);
        _room.Dispose();
    }

    [Fact]
    public void Carts_are_free_at_first_and_then_cost_advertisements_until_the_next_day()
    {
        FeatureLinks.ShowAd = (_, _) => Task.FromResult(true);
        // Two free carts and two paid with advertisements bring 60 crystals each: 4 * 60 = 240.
        foreach (string button in new[] { "claim", "claim", "film", "film" }) Tap(button);
        Assert.Equal(240, Count(MoneyType.crystal));
        Tap("claim");
        Assert.Equal(240, Count(MoneyType.crystal));
        // No cart is left today, so the game offers the charter.
        Assert.Equal($"{ModalType.modal_mine_special_pack}", Room.Modals.Current!.ResourcePath);
        UIService.CloseModal();
        // The four carts have raised the mine to level 2, where a cart brings 64 crystals: 240 +
        // 64 = 304.
        _room.Clock.Shift += TimeSpan.FromDays(1);
        Room.Run(2);
        Tap("claim");
        Assert.Equal(304, Count(MoneyType.crystal));
    }

    [Fact]
    public void A_hero_on_the_way_arrives_while_the_page_is_open_and_can_be_welcomed()
    {
        for (int lamp = 1; lamp <= 12; lamp++)
        {
            // One lamp of this hero costs 150 crystals. The sum is set anew in each round, because
            // the tap below spends it.
            PlayerService.MoneyService.SetMoney(MoneyType.crystal, BigNumber.Normal(150));
            Tap("recruit");
            Assert.False(IsOffered("recruit"));
            _room.Clock.Shift += TimeSpan.FromHours(4);
            Room.Run(3);
            // After the twelfth lamp there is no further way to pay for, so the hero can be
            // welcomed instead.
            Assert.Equal(lamp < 12, IsOffered("recruit"));
        }
        UIService.CloseModal();
        Room.Run(1);
        Assert.True(IsOnExpeditionPage("Sister Ember has come all the way up"));
        // The mine was closed to read the expedition page, and its buttons can be found only once
        // it is open again.
        Enter();
        Tap("welcome");
        Assert.True(PlayerService.HeroService.IsHeroOwned(107));
        Assert.IsType<ModalShowRewardUI>(Room.Modals.Current);
        UIService.CloseModal();
        Room.Run(1);
        Assert.False(IsOnExpeditionPage("Sister Ember has come all the way up"));
        Assert.False(IsOffered("welcome") || IsOffered("recruit"));
        Tap("hero_113");
        Assert.True(IsOffered("recruit"));
    }

    [Fact]
    public void The_way_from_the_heroes_page_leads_to_the_right_hero_in_the_mine()
    {
        PlayerService.MoneyService.SetMoney(MoneyType.crystal, BigNumber.Normal(250));
        UIService.CloseModal();
        Room.Run(1);
        this.Pub(MessageId.go_to_main_menu_sheet, new GotoMainMenuSheet(SheetType.sheet_hero, (int)SheetType.sheet_character));
        Room.Run(1);
        foreach (string button in new[] { "hero_113", "obtain" })
        {
            // These two buttons belong to the heroes' page, so the Tap helper, which searches the
            // mine's page, can't be used.
            _room.Tap(Room.Named(Scene.Find<SheetHeroUI>()!, button));
            Room.Run(1);
        }
        Tap("recruit");
        Assert.Equal(113, Mine.GetRecruitOnTheWay()?.Hero);
        Tap("hero_107");
        Assert.True(IsTold("Somebody is on the way to you already"));
        _room.Clock.Shift += TimeSpan.FromHours(6);
        Room.Run(3);
        // 1/24 is the progress of hero 113, who has just finished the first lamp; hero 107 has not
        // started and needs only 12.
        Assert.True(IsTold("4 hours on the way each time") && IsTold("1/24"));
    }

    [Fact]
    public void The_expedition_page_shows_the_crystals_that_were_brought_up()
    {
        Tap("claim");
        Assert.True(IsOnExpeditionPage("60"));
    }

    [Fact]
    public void Goods_are_bought_on_the_other_page()
    {
        PlayerService.MoneyService.SetMoney(MoneyType.crystal, BigNumber.Normal(200));
        _room.Tap(View.Object.GetInChildren<Segments>()![1]);
        Room.Run(1);
        Tap("buy");
        // The first offer costs 120 crystals and holds 20 elder stones, so 200 - 120 = 80 crystals
        // are left.
        Assert.Equal((20, 80, true), (Count(MoneyType.elder_stone), Count(MoneyType.crystal), Mine.GetMarketItems()[0].IsSold));
        Assert.Equal((false, true), (IsOffered("buy"), IsOffered("refresh")));
    }
}
