/*
 * Checks the gifts a player gets for watching films, by tapping through the running game. The
 * constructor replaces the film player with one that succeeds at once and counts, so each test can
 * compare what was given with the number of films it cost. Time limits are reached by handing
 * seconds straight to the ads service, and a new day by shifting the room's clock.
 */
using Ads;
using Views;

namespace Shop;

/// <summary>Gifts for films: double speed, flying lanterns and a hero who comes along.</summary>
[Collection("Game")]
public sealed class FilmGiftTests : IDisposable
{
    readonly Room _room = new(prepare: Gates.OpenAll);
    int _films;

    /// <summary>
    /// The finished task stands for a film watched to its end. The count rises with each request,
    /// so a film that is asked for needlessly shows up in the assertions.
    /// </summary>
    public FilmGiftTests() => FeatureLinks.ShowAd = (_, _) =>
    {
        _films++;
        return Task.FromResult(true);
    };

    public void Dispose() => _room.Dispose();

    static AdsService Ads => PlayerService.AdsService;

    /// <summary>
    /// Looks through all views for a widget of that name which can be touched at this moment, as
    /// hidden ones may bear the same name. First throws if there is none, so each tap also proves
    /// that the button is in reach.
    /// </summary>
    void Tap(string name)
    {
        var widgets = Scene.FindAll<View>().SelectMany(view => view.Object.GetAllInChildren<Widget>());
        _room.Tap(widgets.First(widget => widget.Object.Name == name && widget.IsWithinTouch));
        Room.Run(0.5);
    }

    [Fact]
    public void Double_speed_is_free_once_and_then_costs_a_film()
    {
        Tap("double_speed");
        Assert.Equal((2, 0), (Loop.TimeScale, _films));
        // Double speed is on already.
        Tap("double_speed");
        // Half an hour of real time uses up the free turn; the next one costs the first film.
        Ads.Speed.UpdateRealTime(1800);
        Assert.Equal(1, Loop.TimeScale);
        Tap("double_speed");
        Assert.Equal((2, 1), (Loop.TimeScale, _films));

        // A player who has removed films can switch double speed off and on.
        Ads.OnAddNewRemoveAd(7);
        // Speed is on at this point, so the first tap turns it off and the second on again, while
        // the film count stays at 1.
        foreach (int speed in new[] { 1, 2 })
        {
            Tap("double_speed");
            Assert.Equal((speed, 1), (Loop.TimeScale, _films));
        }
        Assert.Empty(_room.Errors);
    }

    [Fact]
    public void A_lantern_with_a_gift_drifts_by_ten_times_a_day()
    {
        int seen = 0;
        this.Sub(MessageId.open_movable_ads, () => seen++);
        for (int i = 0; i < 12; i++)
        {
            // Three minutes bring the next lantern as long as the day's ten aren't used up.
            Ads.UpdateRealTime(180);
            Room.Run(1);
            // Rounds 10 and 11 merely wait, to show that no eleventh lantern comes on the same
            // day.
            if (i > 9) continue;
            double before = Purse();
            Tap("lantern");
            Tap("watch");
            Room.Run(3);
            Assert.True(Purse() > before + 10);
        }
        Assert.Equal((10, 10), (seen, _films));
        _room.Clock.Shift += TimeSpan.FromDays(1);
        Room.Run(2);
        Ads.UpdateRealTime(180);
        Assert.Equal(11, seen);
        Assert.Empty(_room.Errors);

        // A gift may be gems or gold, so both are put into one number. A single gem adds 100,
        // which passes the check for more than 10 just as a fair sum of gold does.
        static double Purse() => PlayerService.MoneyService.GetMoney(MoneyType.gem).GetValueInDouble() * 100
            + PlayerService.MoneyService.GetMoney(MoneyType.gold).GetValueInDouble();
    }

    [Fact]
    public void A_lantern_pays_what_it_offered_even_if_another_has_come_since()
    {
        ResourceItem? flying = null;
        this.Sub<MovableAdsData>(MessageId.open_movable_ads, gift => flying = gift.reward);
        FlyWith(MoneyType.gem);
        Tap("lantern");
        int gems = Gems();
        // The gold lantern arrives between the tap on the gem lantern and its film. If the window
        // paid the latest gift, the gems would not rise.
        FlyWith(MoneyType.gold);
        Tap("watch");
        Assert.True(Gems() > gems);
        Assert.Empty(_room.Errors);

        void FlyWith(MoneyType money)
        {
            // Sends lanterns until one carries the wanted money. The subscription above must have
            // set the gift by the time the condition reads it.
            do Ads.ShowMovableAds();
            while (flying!.ResourceId != (int)money);
            Room.Run(1);
        }

        static int Gems() => PlayerService.MoneyService.GetMoney(MoneyType.gem).GetValueInInteger();
    }

    [Fact]
    public void A_hero_comes_along_after_three_films()
    {
        Tap("bag");
        Tap("first_ad_bonus");
        for (int film = 0; film < 3; film++)
        {
            // Checked before each of the three films, so neither none, one nor two are enough.
            Assert.False(Ads.CanClaimFirstAdBonus);
            Tap("watch");
            Room.Run(3);
        }
        Tap("claim");
        Assert.True(PlayerService.HeroService.IsHeroOwned(103));
        Assert.False(Room.Named(Scene.Find<ScreenMainMenu>()!, "first_ad_bonus").Visible);
        Assert.Equal(3, _films);
        Assert.Empty(_room.Errors);
    }
}
