/*
 * Checks plans at the workbench: what they give, what they cost, and how their time runs when the
 * clock is shifted, the game is closed or the save is changed. Begin pays for a plan and starts
 * it; Room.Run or Reopen then lets time pass, and the plan's level shows whether it has ended.
 * Plan 1 serves as the usual example, taking 240 seconds and 15 ore from level 0. The Room's clock
 * can be moved apart from the time that is played.
 */
using Research;
using Views;

namespace Companions;

/// <summary>Plans at the workbench.</summary>
[Collection("Game")]
public sealed class ResearchTests : IDisposable
{
    readonly Room _room = new(prepare: Gates.OpenAll);

    public void Dispose() => _room.Dispose();

    static AlchemyService Bench => PlayerService.AlchemyService;
    static MoneyService Wallet => PlayerService.MoneyService;
    static int Ore => Wallet.GetMoney(MoneyType.ore).GetValueInInteger();
    static int Gems => Wallet.GetMoney(MoneyType.gem).GetValueInInteger();
    static double Stat(StatType stat) => PlayerService.PlayerStatsService.GetPlayerStat(stat).GetValueInDouble();

    static ResearchRequireDetail Plan(int id) => (ResearchRequireDetail)Bench.Board.Nodes.First(plan => plan.id == id);
    static int LevelOf(int id) => Bench.Board.GetLevel(Plan(id));

    static void Begin(int id)
    {
        // The purse holds exactly the price for the current level, so a started plan leaves no
        // ore. Levels have to be set before this call, as they change the price.
        Wallet.SetMoney(MoneyType.ore, Bench.GetPrice(Plan(id)).Amount);
        Assert.True(Bench.EnhanceResearch(Plan(id)).IsSuccess);
    }

    [Theory]
    [InlineData(1, StatType.attack, 0.02)]
    [InlineData(5, StatType.health, 0.02)]
    [InlineData(12, StatType.attack, 0.02)]
    [InlineData(14, StatType.critical_damage, 0.01)]
    [InlineData(20, StatType.attack, 0.05)]
    public void Each_level_of_a_plan_gives_the_shown_gain_whatever_the_others_give(int id, StatType stat, double share)
    {
        // The other plans stand at 5, so the gain must multiply the whole stat. Were it added to
        // theirs, the ratio would come out smaller.
        foreach (var plan in Bench.Board.Nodes) Bench.CheatLevel(Plan(plan.id), plan.id == id ? 0 : 5);
        double without = Stat(stat);
        Bench.CheatLevel(Plan(id), 1);
        // The last argument is a tolerance of a hundredth of a percent, not a number of decimals.
        Assert.Equal(without * (1 + share), Stat(stat), without * 0.0001);
        Bench.CheatLevel(Plan(id), 4);
        Assert.Equal(without * (1 + 4 * share), Stat(stat), without * 0.0001);
    }

    [Fact]
    public void Price_and_time_double_with_each_level_and_only_one_plan_is_drawn_at_a_time()
    {
        Assert.Equal((new Price(MoneyType.ore, 15), TimeSpan.FromSeconds(240)), (Bench.GetPrice(Plan(1)), Bench.GetTime(Plan(1))));
        Bench.CheatLevel(Plan(1), 3);
        // Three levels double three times: 15 * 8 = 120 ore and 240 * 8 = 1920 seconds.
        Assert.Equal((new Price(MoneyType.ore, 120), TimeSpan.FromSeconds(1920)), (Bench.GetPrice(Plan(1)), Bench.GetTime(Plan(1))));
        Bench.CheatLevel(Plan(10), 5);
        // Five levels of plan 10 take 15% off the time: 1920 * 0.85 = 1632.
        Assert.Equal(TimeSpan.FromSeconds(1632), Bench.GetTime(Plan(1)));

        Wallet.SetMoney(MoneyType.ore, BigNumber.Normal(119));
        Assert.Equal(MoneyType.ore, Bench.EnhanceResearch(Plan(1)).Missing);
        Wallet.SetMoney(MoneyType.ore, BigNumber.Normal(1000));
        // There is ore enough for plan 4, so the refusal has another cause than the price.
        Assert.False(Bench.EnhanceResearch(Plan(4)).IsSuccess);
        Assert.True(Bench.EnhanceResearch(Plan(1)).IsSuccess);
        Assert.False(Bench.EnhanceResearch(Plan(2)).IsSuccess);
        // One payment of 120 was taken from 1000, so the refused attempts cost nothing.
        Assert.Equal(880, Ore);
    }

    [Theory]
    [InlineData(0, 119, 0)]
    [InlineData(0, 121, 1)]
    [InlineData(-100, 118, 0)]
    [InlineData(-100, 122, 1)]
    [InlineData(-86400, 118, 0)]
    [InlineData(-86400, 122, 1)]
    [InlineData(100, 18, 0)]
    [InlineData(100, 22, 1)]
    public void A_clock_that_is_set_back_does_not_make_a_plan_take_longer(double shift, double seconds, int level)
    {
        // Half of the 240 seconds pass before the clock moves. Set back, the plan still needs
        // about 120 more; set forward by 100, it needs about 20. The cases lie just before and
        // just after those points.
        Begin(1);
        Room.Run(120);
        _room.Clock.Shift = TimeSpan.FromSeconds(shift);
        // Checking the plan before the next update changes nothing.
        Bench.CheckResearchUpdateSuccess();
        Room.Run(seconds + 0.5);
        Assert.Equal(level, LevelOf(1));
    }

    [Fact]
    public void A_clock_set_back_while_the_game_is_closed_costs_a_plan_at_most_its_whole_time()
    {
        Begin(1);
        _room.Reopen(TimeSpan.FromDays(-1));
        Room.Run(200);
        // The first 120 seconds of a restart are not the measure here: a day back must cost no
        // more than the full 240, so the plan is unfinished at 200 and done at 242.
        Assert.Equal(0, LevelOf(1));
        Room.Run(42);
        Assert.Equal(1, LevelOf(1));
    }

    [Fact]
    public void The_workbench_opens_at_the_plan_that_is_being_drawn()
    {
        Bench.CheatLevel(Plan(1), 5);
        // The last open plan is not the one the board would start with, so finding it selected
        // shows that the running plan decides.
        var last = (ResearchRequireDetail)Bench.Board.Nodes.Last(Bench.Board.IsOpen);
        Begin(last.id);
        UIService.OpenModalAsync(ModalType.modal_alchemy).Forget();
        Room.Run(1);
        var view = Room.Modals.Current!;
        Assert.Equal(last, view.Object.GetInChildren<Boards.BoardView>()!.Selected);
        Assert.True(Room.Named(view, "finish").Visible);

        // The plan's end moves back with the clock, but not forward again, so less time is left.
        _room.Clock.Shift = TimeSpan.FromSeconds(-100);
        // The game has to run while the clock is back, because the plan's end is moved by an
        // update.
        Room.Run(2);
        _room.Clock.Shift = TimeSpan.Zero;
        Room.Run(2);
        // The shown time must follow the moved end and not count down from the old one, which
        // would be about 100 seconds off.
        Assert.Equal(Bench.TimeLeft.TotalSeconds, view.Object.GetInChildren<TimeRemainUI>()!.RemainTime.TotalSeconds, 1.5);
    }

    [Fact]
    public void A_plan_is_drawn_while_the_game_is_closed_and_announced_once()
    {
        Begin(1);
        _room.Reopen(TimeSpan.FromHours(8));
        Room.Run(2);
        Assert.Equal(1, LevelOf(1));
        for (int opened = 0; opened < 2; opened++)
        {
            UIService.OpenModalAsync(ModalType.modal_alchemy).Forget();
            Room.Run(1);
            // The first opening shows the completed plan instead of the workbench, and the second
            // must not show it again.
            Assert.Equal(opened == 0, Room.Modals.Current is ModalAlchemyCompleted);
            UIService.CloseAllModalsAsync().Forget();
            Room.Run(1);
        }
        Assert.Empty(_room.Errors);
    }

    [Fact]
    public void Another_save_has_its_own_plan()
    {
        Begin(1);
        Singleton.Of<PlayerSaveLoadService>().Of<PlayerResearchCollection>().SaveData(new PlayerResearchCollection());
        // The message tells the services that the save has changed. The plan of the old save must
        // then be gone, and a new one must run its full time.
        this.Pub(MessageId.select_snapshot_finish, true);
        Assert.Null(Bench.Running);
        Begin(1);
        Room.Run(242);
        Assert.Equal(1, LevelOf(1));
    }

    /// <summary>
    /// Of 240 seconds, the waits of 178.5 and 179.5 lie on either side of the point where the price
    /// drops from 2 gems to 1. With nearly the whole time left it is 4.
    /// </summary>
    [Theory]
    [InlineData(179.5, 1)]
    [InlineData(178.5, 2)]
    [InlineData(1, 4)]
    public void Finishing_early_costs_what_the_button_says(double waited, int price)
    {
        UIService.OpenModalAsync(ModalType.modal_alchemy).Forget();
        Wallet.SetMoney(MoneyType.ore, BigNumber.Normal(15));
        Room.Run(1);
        var view = Room.Modals.Current!;
        _room.Tap(Room.Named(view, "enhance"));
        Room.Run(waited);
        var button = Room.Named(view, "finish");
        Assert.Contains($"{price}", button.Object.GetAllInChildren<Label>().Select(label => label.Text));
        Wallet.SetMoney(MoneyType.gem, BigNumber.Normal(10));
        _room.Tap(button);
        // The tap ends the plan at once, with no update in between, and takes the price that the
        // label showed.
        Assert.Equal((10 - price, 1, 0), (Gems, LevelOf(1), Ore));
    }

    [Fact]
    public void Films_shorten_a_plan_by_half_an_hour_three_times_a_day()
    {
        FeatureLinks.ShowAd = (_, _) => Task.FromResult(true);
        // At level 6 the plan takes 240 * 64 seconds, or 256 minutes, long enough not to end
        // during the films.
        Bench.CheatLevel(Plan(1), 6);
        Begin(1);
        var before = Bench.TimeLeft;
        for (int film = 0; film < 4; film++)
        {
            Bench.ReduceTimeByAd(() => { });
            Room.Run(0.1);
        }
        // Four films are tried but three count, so 90 minutes are gone. The tolerance of one
        // minute covers the time that passes meanwhile.
        Assert.Equal(90, (before - Bench.TimeLeft).TotalMinutes, 1.0);
        Assert.Equal(0, Bench.Films.Left);
        _room.Reopen(TimeSpan.FromDays(1));
        // A day later the films are available again, and the remaining 166 minutes have run out,
        // which lifts the plan to 7.
        Assert.Equal((3, 7), (Bench.Films.Left, LevelOf(1)));
    }
}
