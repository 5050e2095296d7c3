using Miner;
using Views;

namespace MiniGames;

/// <summary>A visit to the mine.</summary>
[Collection("Game")]
public sealed class MineScreenTests : IDisposable
{
    readonly Room _room = new(prepare: Gates.OpenAll);

    static MinerService Mine => PlayerService.MinerService;
    static Modal View => Scene.Find<ModalMine>()!;

    static int Count(MoneyType money) => PlayerService.MoneyService.GetMoney(money).GetValueInInteger();

    static bool IsOffered(string name) => Room.Named(View, name).Object.ActiveInHierarchy;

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

    public void Dispose()
    {
        Assert.Empty(_room.Errors);
        _room.Dispose();
    }

    [Fact]
    public void Carts_are_brought_up_for_free_then_for_films_until_the_next_day_begins()
    {
        FeatureLinks.ShowAd = (_, _) => Task.FromResult(true);
        foreach (string button in new[] { "claim", "claim", "film", "film" }) Tap(button);
        Assert.Equal(240, Count(MoneyType.crystal));
        Tap("claim");
        Assert.Equal(240, Count(MoneyType.crystal));
        _room.Clock.Shift += TimeSpan.FromDays(1);
        Room.Run(2);
        Tap("claim");
        Assert.Equal(304, Count(MoneyType.crystal));
    }

    [Fact]
    public void Whoever_is_on_the_way_arrives_before_the_players_eyes_and_is_let_in()
    {
        for (int lamp = 1; lamp <= 12; lamp++)
        {
            PlayerService.MoneyService.SetMoney(MoneyType.crystal, BigNumber.Normal(150));
            Tap("recruit");
            Assert.False(IsOffered("recruit"));
            _room.Clock.Shift += TimeSpan.FromHours(4);
            Room.Run(3);
            Assert.Equal(lamp < 12, IsOffered("recruit"));
        }
        Tap("welcome");
        Assert.True(PlayerService.HeroService.IsHeroOwned(107));
        Assert.False(IsOffered("welcome") || IsOffered("recruit"));
        Tap("hero_113");
        Assert.True(IsOffered("recruit"));
    }

    [Fact]
    public void Goods_are_bought_on_the_other_page()
    {
        PlayerService.MoneyService.SetMoney(MoneyType.crystal, BigNumber.Normal(200));
        _room.Tap(View.Object.GetInChildren<Segments>()![1]);
        Room.Run(1);
        Tap("buy");
        Assert.Equal((20, 80, true), (Count(MoneyType.elder_stone), Count(MoneyType.crystal), Mine.GetMarketItems()[0].IsSold));
        Assert.False(IsOffered("buy") || IsOffered("refresh"));
    }
}
