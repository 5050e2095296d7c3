/*
 * Checks how the calendars count evenings and pay gifts, without their screens. An evening counts
 * on a day with a visit, whether the game is started on that day or already running when it
 * begins, and gifts not claimed pile up for the next claim. `GoTo` restarts the game on a chosen
 * day, while a shift of the clock followed by `Installation.Pass` lets a day begin during play.
 * `Tell` turns the gifts into short texts that the tests can compare.
 */
using Accounts;
using Calendars;
using SevenEvenings;

namespace Events;

public sealed class CalendarTests : GameTest
{
    static SevenDayLoginService Seven => PlayerService.SevenDayLoginService;

    /// <summary>Each calendar, with the first evenings of two successive seasons.</summary>
    public static TheoryData<string, string, string> Calendars => new()
    {
        { nameof(EventLoginService), "2027-01-28", "2027-03-25" },
        { nameof(EventHalloweenService), "2027-10-20", "2028-10-20" },
    };

    /// <summary>
    /// Asks `PlayerService` anew at each call, because `GoTo` restarts the game between the checks.
    /// </summary>
    static ICalendar Find(string name) => name == nameof(EventLoginService) ? PlayerService.EventLoginService : PlayerService.EventHalloweenService;

    [Theory]
    [MemberData(nameof(Calendars))]
    public void Each_evening_with_a_visit_lights_a_lamp_and_forgotten_gifts_come_with_the_next_one(string name, string season, string next)
    {
        GoTo(season, -1);
        Assert.Equal((false, 0), (Find(name).IsDue, Find(name).Evenings.Reached));

        GoTo(season);
        // The restart has already counted this evening, and asking again on the same day does not
        // add another.
        Assert.Equal(1, Find(name).CountEvening());
        Assert.True(Find(name).IsDue);
        Assert.Equal(["gem 50"], Tell(Find(name).Claim()));
        Assert.Empty(Find(name).Claim());
        GoTo(season);
        Assert.Equal((false, 1), (Find(name).IsDue, Find(name).Evenings.Reached));

        // The player is away on one evening, lights no lamp on the next, and plays into the third.
        GoTo(season, 2);
        // One day was skipped, so this is the second evening, not the third. Its gift is left for
        // the claim after the next day, which pays for both evenings at once.
        Assert.True(Find(name).IsDue);
        Game.Clock.Shift += TimeSpan.FromDays(1);
        Installation.Pass(2);
        Assert.True(Find(name).IsDue);
        Assert.Equal(["exp_shard 10", "mini_game_torch 10", "gem 100"], Tell(Find(name).Claim()));

        // The last lamp's gift, if not taken, is paid when the next season begins.
        GoTo(season, 19);
        Assert.True(Find(name).IsDue);
        GoTo(season, 21);
        // After the season nothing can be claimed, but the count of 4 stays until the next one
        // begins.
        Assert.Equal((false, 4), (Find(name).IsDue, Find(name).Evenings.Reached));
        // The Road Book's gems are claimed now, or the end of its season would pay them meanwhile.
        PlayerService.BattlePassService.OnClaimBattlePassReward(1, isPremium: false, out _);
        var gems = PlayerService.MoneyService.GetMoney(MoneyType.gem);
        GoTo(next);
        Assert.True(Find(name).IsDue);
        // The 80 gems are the fourth evening's gift, paid without a claim. The new season then
        // starts again with the first gift.
        Assert.Equal(gems + BigNumber.Normal(80), PlayerService.MoneyService.GetMoney(MoneyType.gem));
        Assert.Equal(["gem 50"], Tell(Find(name).Claim()));
    }

    [Fact]
    public void An_evening_counts_wherever_the_player_is_when_it_begins()
    {
        GoTo("2027-01-28", -1);
        Assert.Equal(0, PlayerService.EventLoginService.CountEvening());
        for (int day = 1; day <= 3; day++)
        {
            Game.Clock.Shift += TimeSpan.FromDays(1);
            // A badge may ask before the new day is announced.
            _ = PlayerService.EventLoginService.IsDue;
            Installation.Pass(2);
        }
        Assert.Equal(3, PlayerService.EventLoginService.Evenings.Reached);
    }

    [Fact]
    public void A_clock_that_was_ahead_repeats_no_evening()
    {
        // The third visit returns to a day that was already counted and pays nothing. The fourth
        // is a new day and pays again, which makes two evenings.
        foreach (var (day, paid) in new[] { ("2027-01-28", 1), ("2027-03-25", 1), ("2027-01-28", 0), ("2027-01-29", 1) })
        {
            GoTo(day);
            Assert.Equal(paid, PlayerService.EventLoginService.Claim().Count);
        }
        Assert.Equal(2, PlayerService.EventLoginService.Evenings.Reached);
    }

    [Fact]
    public void Without_a_network_no_evening_counts_until_it_is_back()
    {
        // Has to be set before `GoTo`, because the evening would otherwise count at the restart.
        // The same day counts once the network is back.
        Game.IsOnline = false;
        GoTo("2027-01-28");
        Assert.Equal((false, 0), (PlayerService.EventLoginService.IsDue, PlayerService.EventLoginService.Evenings.Reached));
        Game.IsOnline = true;
        GoTo("2027-01-28");
        Assert.Equal((true, 1), (PlayerService.EventLoginService.IsDue, PlayerService.EventLoginService.Evenings.Reached));
    }

    [Fact]
    public void A_calendar_without_evenings_does_not_open()
    {
        Tables.Add(() => new CalendarConfigData());
        Gates.OpenAll();
        Gates.Begin(EventType.event_login);
        // An empty table keeps the event closed even though its season has begun and all features
        // are unlocked.
        Assert.False(PlayerService.EventService.IsEventOpen(EventType.event_login));
        Assert.False(PlayerService.EventLoginService.IsDue);
    }

    [Fact]
    public void The_seven_evenings_may_have_gaps_and_the_last_brings_a_hero()
    {
        Assert.Empty(Seven.CheckIn());
        PlayerService.QuestService.GoTo(30);
        // Each pair holds the days since the last visit and the gift it brings. A gap skips
        // nothing: after 7 days away the third gift follows the second.
        foreach (var (days, brought) in new[] { (0, "gem 100"), (2, "exp_shard 20"), (7, "gem 200"), (1, "skill 5"), (1, "gem 300"), (1, "relic 500"), (1, "hero 1") })
        {
            Game.Reopen(TimeSpan.FromDays(days));
            Assert.Equal([brought], Tell(Seven.CheckIn()));
            Assert.Empty(Seven.CheckIn());
        }
        // The text "hero 1" tells only the count, so the hero's id is checked here.
        Assert.True(PlayerService.HeroService.IsHeroOwned(104));
        Game.Reopen(TimeSpan.FromDays(1));
        Assert.False(Seven.CanCheckIn);
    }

    /// <summary>
    /// Money is named by its own type, as in "gem 50"; anything else only by its sort of resource,
    /// as in "skill 5", without an id.
    /// </summary>
    static List<string> Tell(List<ResourceItem> paid) => paid.ConvertAll(item =>
        $"{(item.ResourceType == ResourceType.money ? (MoneyType)item.ResourceId : item.ResourceType)} {item.Count}");

    /// <summary>Restarts the game at noon of the given day, with all features unlocked.</summary>
    void GoTo(string date, int daysLater = 0)
    {
        // `Reopen` takes a span of time, not a date, so the present time is subtracted; going back
        // gives a negative span. Noon keeps the visit well away from the change of day.
        var noon = DateTime.Parse(date, System.Globalization.CultureInfo.InvariantCulture).AddDays(daysLater).AddHours(12);
        Game.Reopen(noon - Game.Clock.GetUtcNow().UtcDateTime);
        Gates.OpenAll();
    }
}
