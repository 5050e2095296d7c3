/*
 * Separates two kinds of time: Clock.Shift moves the clock without the game running, as sleep
 * does, while Room.Run lets the game itself go on. The tests shift the clock by hours or days, run
 * two seconds so that services and views can follow, and then compare the countdowns, the speed or
 * a button with what should have changed.
 */
using Ads;
using Booster;
using Research;
using Shop;

namespace Views;

/// <summary>Views after the computer has slept, or when a day ends while they are open.</summary>
[Collection("Game")]
public sealed class ClockScreenTests : IDisposable
{
    readonly Room _room = new(prepare: Gates.OpenAll);

    public void Dispose() => _room.Dispose();

    static AdsService Ads => PlayerService.AdsService;

    static Widget SpeedButton => Room.Named(Scene.Find<ActivityHubMainMenu>()!, "double_speed");

    static TimeRemainUI TimeOn(Widget widget) => widget.Object.GetAllInChildren<TimeRemainUI>()[0];

    [Fact]
    public void Playing_time_stands_still_while_the_computer_sleeps()
    {
        Ads.Speed.OnWatchAdsX2SpeedSuccess();
        PlayerService.BoosterService.OnReceiveBooster(BoosterType.attack);
        PlayerService.PlayerAuthService.SetPlayerOnlineTime(7200);
        UIService.OpenModalAsync(ModalType.modal_booster).Forget();
        Room.Run(2);
        var surprise = Scene.Find<UISurpriseGiftBtn>()!;
        // The countdowns are picked before the clock moves, and the same widgets are read again
        // afterwards. The first one is compared with its service at the end.
        TimeRemainUI[] times = [TimeOn(SpeedButton), TimeOn(Room.Named(Room.Modals.Current!, "attack")), TimeOn(surprise)];
        double[] before = times.Select(time => time.RemainTime.TotalSeconds).ToArray();
        double played = PlayerService.TrackingService.GetOnlineTime();
        _room.Clock.Shift += TimeSpan.FromHours(3);
        Room.Run(2);
        Assert.InRange(PlayerService.TrackingService.GetOnlineTime() - played, 1, 3);
        // Second is the earlier reading, so the difference is the time counted down. It must match
        // the two seconds played and not the three hours slept.
        Assert.All(times.Zip(before), time => Assert.InRange(time.Second - time.First.RemainTime.TotalSeconds, 1, 3));
        Assert.True(surprise.Visible);
        Assert.Equal(Ads.Speed.GetX2SpeedTimeRemain(), times[0].RemainTime.TotalSeconds, 1.0);
    }

    [Fact]
    public void Double_speed_and_its_button_follow_the_days_without_advertisements()
    {
        Ads.OnAddNewRemoveAd(1);
        Assert.Equal(2, Loop.TimeScale);
        // The single day without advertisements is over, so the speed must fall back to 1.
        _room.Clock.Shift += TimeSpan.FromDays(1);
        Room.Run(2);
        Assert.Equal(1, Loop.TimeScale);

        Ads.Speed.OnWatchAdsX2SpeedSuccess();
        Assert.True(TimeOn(SpeedButton).Visible);
        // With -1 the double speed has no countdown to show, and it still holds after a run of
        // 1800 seconds.
        Ads.OnAddNewRemoveAd(-1);
        Assert.False(TimeOn(SpeedButton).Visible);
        Room.Run(1800);
        Assert.Equal(2, Loop.TimeScale);
    }

    [Fact]
    public void The_workbench_offers_its_advertisements_again_at_midnight()
    {
        var bench = PlayerService.AlchemyService;
        var plan = (ResearchRequireDetail)bench.Board.Nodes.First();
        bench.CheatLevel(plan, plan.levelMax - 1);
        // Exactly the price of the last level, which starts a research that films can then
        // shorten.
        PlayerService.MoneyService.SetMoney(MoneyType.ore, bench.GetPrice(plan).Amount);
        bench.EnhanceResearch(plan);
        while (bench.Films.CanWatch) bench.Films.CountOne();
        UIService.OpenModalAsync(ModalType.modal_alchemy).Forget();
        Room.Run(1);
        var film = (AdsButtonUI)Room.Named(Room.Modals.Current!, "film");
        Assert.False(film.Interactable);
        // Twelve hours cross midnight only if the room's clock stands at noon or later. The modal
        // stays open, so the button has to notice the new day by itself.
        _room.Clock.Shift += TimeSpan.FromHours(12);
        Room.Run(2);
        Assert.True(film.Interactable);
    }
}
