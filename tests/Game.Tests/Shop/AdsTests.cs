/*
 * Plays films on the game screen and checks what the player gets for them. Ask requests a film for
 * the roulette, then Room.Run lets time pass, and the tests compare the callbacks in _answers, the
 * messages in _watched, the open film and Loop.TimeScale. In _answers, true means paid and false
 * means that there was no film, while a film closed early leaves no entry. The services and the
 * Loop are static, hence the shared "Game" collection and the Room that is disposed after each
 * test.
 */
using Ads;
using Outside;
using Views;

namespace Shop;

[Collection("Game")]
public sealed class AdsTests : IDisposable
{
    readonly Room _room = new();
    readonly List<bool> _answers = [];
    readonly List<string> _watched = [];

    /// <summary>
    /// Field initialisers run before this body, so the Room already exists when the subscription is
    /// made.
    /// </summary>
    public AdsTests() => this.Sub<string>(MessageId.watch_ads_succeed, _watched.Add);

    public void Dispose() => _room.Dispose();

    static AdsService Ads => PlayerService.AdsService;
    static ActivityAd? Film => Scene.Find<ActivityAd>();

    void Ask() => Ads.ShowAd(_answers.Add, AdPlacementType.roulette);

    [Theory]
    [InlineData("watch", 1, true)]
    [InlineData("close", 1, null)]
    [InlineData("back key", 2, null)]
    [InlineData("fail", 2, false)]
    [InlineData("crash", 2, false)]
    public void The_battle_pauses_behind_a_film_and_goes_on_as_fast_as_before(string way, float speed, bool? answer)
    {
        // Double speed is switched on through the service, so the battle has a speed other than 1
        // to return to.
        if (speed > 1) Ads.Speed.OnWatchAdsX2SpeedSuccess();
        if (way == "fail") Templates.Add<NoFilm>(ActivityAd.Key);
        if (way == "crash") FeatureLinks.ShowAd = (_, _) => throw new InvalidOperationException();
        // The second tap comes before the film has opened.
        Ask();
        Ask();
        Room.Run(0.3);
        if (way is "watch" or "close" or "back key")
        {
            double time = Loop.GameTime;
            Room.Run(1);
            // Game time stands still while Room.Run goes on, which shows that the battle is paused
            // and not merely slow.
            Assert.Equal(time, Loop.GameTime);
            Assert.Empty(_answers);
            if (way == "close") _room.Tap(Room.Named(Film!, "close"));
            if (way == "back key") Touch.GoBack();
            Room.Run(way == "watch" ? 2.5 : 0.1);
            Assert.Empty(_room.Errors);
        }
        Assert.Null(Film);
        Assert.Equal(speed, Loop.TimeScale);
        // Two taps open one film, so a watched film gives one answer. If no film opens, each tap
        // is refused by itself and gives two. Closing the film gives none.
        Assert.Equal(answer is { } told ? way is "watch" ? [told] : [told, told] : [], _answers);
        Assert.Equal(answer == true ? ["roulette"] : [], _watched);
        Assert.Equal(_watched.Count, Ads.GetAdCount());
    }

    [Fact]
    public void A_waiting_view_opens_once_the_player_has_seen_the_reward_of_a_film()
    {
        var (pet, wasCovered) = (new ResourceItem(ResourceType.pet, 104, 1), false);
        Ads.ShowAd(_ => UIService.ShowReward(pet), AdPlacementType.roulette);
        Room.Run(1);
        UIService.OpenModalInTurn(ModalType.modal_rename).Forget();
        // Six seconds, checked frame by frame, so that even a single frame in which a modal and
        // the reward are both visible is noticed.
        for (int frame = 0; frame < 60 * 6; frame++)
        {
            Room.Run(1 / 60.0);
            wasCovered |= Room.Modals.Views.Count > 0 && Scene.Find<UIController>()!.Object.GetInChildren<ShortItemReward>() is { Visible: true };
        }
        // The modal has to be open in the end, as otherwise the check for overlap would pass with
        // nothing to cover the reward.
        Assert.Equal((1, false), (Room.Modals.Views.Count, wasCovered));
    }

    /// <summary>
    /// An empty modal under the film's key: a view opens, but it is not an ActivityAd.
    /// </summary>
    sealed class NoFilm : Modal;

    [Fact]
    public void A_film_that_does_not_open_says_so_at_the_first_tap_and_pays_nothing()
    {
        Templates.Add<NoFilm>(ActivityAd.Key);
        var films = PlayerService.GachaService.FilmsOf(Gacha.GachaType.skill);
        films.Watch(() => _answers.Add(true));
        Room.Run(0.3);
        // The callback has not run, and the failed film has not used up one of the day's films.
        Assert.Equal((0, films.PerDay), (_answers.Count, films.Left));
        Assert.Equal(GetLocalizedString("ad_not_available"), Scene.Find<ActivityToastNotification>()?.Object
            .GetInChildren<ToastNotificationItem>()!.Object.GetInChildren<Label>()!.Text);
    }

    [Fact]
    public void A_player_who_has_removed_films_is_paid_without_one()
    {
        ResourceService.Add(new ResourceItem(ResourceType.remove_ads, 0, 2), EarnSource.shop, null, ResourceFromType.iap);
        Ads.OnAddNewRemoveAd(7);
        // The 2 days from the resource and the 7 added make 9 days, in seconds, give or take 2
        // seconds.
        Assert.Equal(9 * 86400, ResourceService.GetRemainValue(ResourceType.remove_ads, 0), 2.0);
        Ask();
        // No time has passed since Ask, so the answer comes within the call itself.
        Assert.Equal([true], _answers);
        Assert.Null(Film);
        Assert.Equal(2, Loop.TimeScale);

        // Shift is set and not added to, so the three shifts mean 9, 8 and again 9 days from the
        // start.
        _room.Clock.Shift = TimeSpan.FromDays(9);
        Assert.False(Ads.CanActiveRemoveAd());
        _room.Clock.Shift = TimeSpan.FromDays(8);
        Assert.True(Ads.CanActiveRemoveAd());
        _room.Clock.Shift = TimeSpan.FromDays(9);
        Ads.OnAddNewRemoveAd(7);
        // Once the old time has run out, new days count from now: 7 remain, with nothing carried
        // over.
        Assert.Equal(7 * 86400, Ads.GetRemoveAdRemainTime(), 2.0);
        Ads.OnAddNewRemoveAd(-1);
        Ads.OnAddNewRemoveAd(7);
        // After -1 has been added, 7 more days do not turn it back into a countdown.
        Assert.Equal(-1, Ads.GetRemoveAdRemainTime());
    }

    [Fact]
    public void Double_speed_ends_by_itself_even_behind_a_film()
    {
        Ads.Speed.OnWatchAdsX2SpeedSuccess();
        Room.Run(10);
        Assert.Equal(2, Loop.TimeScale);
        // Brings double speed close to its end, which then falls while the film holds the time
        // scale at 0. When the film is over, the battle must go on at 1 and not at the 2 it had
        // before.
        Ads.Speed.UpdateRealTime(1788);
        Ask();
        Room.Run(3);
        Assert.Equal(0, Loop.TimeScale);
        Room.Run(1);
        Assert.Equal(1, Loop.TimeScale);
    }

    [Fact]
    public void A_film_button_looks_disabled_while_there_is_no_film()
    {
        var device = (LocalDevice)Boot.Host.Outside.Device;
        PlayerService.NotificationService.Add(NotificationType.roulette, () => ShowNotificationType.ad);
        var button = Scene.Find<UIController>()!.Add(new AdsButtonUI("Again"));
        button.OnClick += Ask;
        Assert.Equal((ButtonLook.Ad.Sprite, ShowNotificationType.ad), Look());

        device.IsOnline = false;
        Room.Run(1.5);
        // The source registered above still says ad, so it is the notification service that holds
        // the badge back.
        Assert.Equal((ButtonLook.Disabled.Sprite, ShowNotificationType.none), Look());
        button.Click();
        Assert.Equal([false], _answers);

        device.IsOnline = true;
        // Long enough for the next attempt to load a film, as the waits have grown while the
        // device was offline.
        Room.Run(70);
        Assert.Equal((ButtonLook.Ad.Sprite, ShowNotificationType.ad), Look());

        // A player who has removed films needs no network.
        device.IsOnline = false;
        Ads.OnAddNewRemoveAd(1);
        Assert.Equal((ButtonLook.Ad.Sprite, ShowNotificationType.dot), Look());

        (string, ShowNotificationType) Look() => (button.Object.GetInChildren<Image>()!.Sprite!.Name,
            PlayerService.NotificationService.CheckCanShowNotification(NotificationType.roulette));
    }

    [Fact]
    public void Without_a_network_a_film_is_loaded_again_after_longer_and_longer_waits()
    {
        var device = (LocalDevice)Boot.Host.Outside.Device;
        // The waits are in real time, even at double speed.
        Ads.Speed.OnWatchAdsX2SpeedSuccess();
        Ask();
        // The network goes while the first film is playing. That film still pays, but no other can
        // be loaded after it.
        device.IsOnline = false;
        Room.Run(4);
        Ask();
        Assert.Equal([true, false], _answers);
        // New attempts come after 2, 6 and 14 seconds.
        Room.Run(6);
        // The network returns between the attempts at 6 and 14 seconds. The request at about 12 is
        // therefore still refused, and the one after 14 opens a film.
        device.IsOnline = true;
        Room.Run(6);
        Ask();
        Assert.Equal([true, false, false], _answers);
        Room.Run(2);
        Ask();
        Room.Run(0.2);
        Assert.NotNull(Film);
    }
}
