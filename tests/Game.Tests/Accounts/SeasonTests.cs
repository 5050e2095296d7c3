/*
 * Checks when events and sales are open by moving the game's clock to a chosen UTC time and
 * comparing what EventTime, BundleTime and SeasonHelper report. Two tests build their seasons by
 * hand, so the expected dates can be worked out from 2024-01-01. Another walks the loaded schedule
 * through ten years day by day, and the last one gives the loader absent, broken and partly usable
 * JSON. GoTo has to run before a season is asked, because a season reads the game's clock, whereas
 * a sale is handed its time.
 */
using Events;
using ServerAdminDatabase;
using Shop;

namespace Accounts;

/// <summary>Live events and sales, which follow the dates in the operator's documents.</summary>
public sealed class SeasonTests : GameTest
{
    const long Day = TimeConstant.SECONDS_OF_ONE_DAY;
    static readonly DateTime s_first = Date("2024-01-01");

    /// <summary>
    /// Looked up on each use, so that a check after a restart does not hold on to an instance from
    /// before it.
    /// </summary>
    static ServerAdminLoadService Schedule => Singleton.Of<ServerAdminLoadService>();

    /// <summary>
    /// The added Z makes the text UTC, so the results do not depend on the time zone of the
    /// computer.
    /// </summary>
    static DateTime Date(string text) => DateTimeOffset.Parse(text + "Z").UtcDateTime;

    /// <summary>
    /// Adds only the difference between the wanted and the present time, so it can be called again
    /// and again, forwards or backwards.
    /// </summary>
    void GoTo(DateTime time) => Game.Clock.Shift += time - Game.Clock.GetUtcNow().UtcDateTime;

    /// <summary>
    /// The interval runs from start to start: with 14 days, seasons begin on 1, 15 and 29 January,
    /// and on the 23rd the ended one of the 15th is still reported. The end is exclusive, as 8
    /// January shows. SeasonHelper.Year follows the calendar: five times 365 days would lead to
    /// 2028-12-30, but the season returns on 2029-01-01.
    /// </summary>
    [Theory]
    [InlineData("2024-01-17 12:00", 14 * Day, true, "2024-01-15", true)]
    [InlineData("2024-01-23", 14 * Day, true, "2024-01-15", false)]
    [InlineData("2024-01-29", 14 * Day, true, "2024-01-29", true)]
    [InlineData("2023-12-12", 14 * Day, true, "2024-01-15", false)]
    [InlineData("2024-01-07 23:59:59", 0, true, "2024-01-01", true)]
    [InlineData("2024-01-08", 0, true, "2024-01-01", false)]
    [InlineData("2024-01-17", 14 * Day, false, "2024-01-01", false)]
    [InlineData("2029-01-01", SeasonHelper.Year, true, "2029-01-01", true)]
    [InlineData("2028-12-31 23:59:59", SeasonHelper.Year, true, "2028-01-01", false)]
    [InlineData("2023-06-01", SeasonHelper.Year, true, "2024-01-01", false)]
    public void A_season_of_seven_days_returns_after_its_interval(string now, long interval, bool isLoop, string start, bool isOpen)
    {
        GoTo(Date(now));
        var season = new EventTime { FirstSeason = s_first, SeasonDuration = 7 * Day, Interval = interval, IsLoopNew = isLoop };
        season.CalculateEventTime();
        Assert.Equal((Date(start), Date(start).AddDays(7), isOpen), (season.StartTime, season.EndTime, SeasonHelper.IsOpen(season)));
        // Once a season has ended the remaining time is negative, for example minus one day on 23
        // January.
        Assert.Equal(season.EndTime - Date(now), season.GetRemainTimeInCurrentSeason());
        season.IsActive = false;
        Assert.False(SeasonHelper.IsOpen(season));

        var sale = new BundleTime { StartTime = s_first, Duration = 7 * Day, Interval = interval, IsLoop = isLoop };
        // The tuple is evaluated from left to right, so since is read after the call has set it.
        // It is compared for closed sales too.
        Assert.Equal((isOpen, Date(start).TimeInSeconds()), (sale.GetStartTime(Date(now).TimeInSeconds(), out long since), since));
    }

    /// <summary>
    /// Seasons count from zero. After 17.5 days of 7-day seasons, two are over, 3.5 days of the
    /// third have passed and 3.5 remain. Day 14 already belongs to the next season. Before the
    /// first start the season stays 0 and the day is negative. A length of zero gives NaN as the
    /// day, which the comparison treats as equal to itself.
    /// </summary>
    [Theory]
    [InlineData(17.5, 7, 2, 3.5, 3.5)]
    [InlineData(14, 7, 2, 7, 0)]
    [InlineData(-3, 7, 0, 10, -3)]
    [InlineData(1, 0, 0, -1, double.NaN)]
    public void Seasons_that_follow_each_other_without_a_break_are_counted(double days, int length, int season, double remainingDays, double day)
    {
        GoTo(s_first.AddDays(days));
        var league = new EventTime { FirstSeason = s_first, SeasonDuration = length * Day };
        Assert.Equal((season, TimeSpan.FromDays(remainingDays), day, length), (league.GetSeason(TimeService.CurrentTime),
            league.GetRemainTimeInCurrentSeasonAngryGiant(), league.GetCurrentDayInCurrentSeason(), league.GetSeasonDurationByDays()));
    }

    [Fact]
    public void For_ten_years_an_event_is_always_open_and_each_event_and_sale_returns()
    {
        Assert.Equal(Enum.GetValues<EventType>(), Schedule.EventTimes.Keys.Order());
        var starts = Schedule.EventTimes.Keys.ToDictionary(type => type, _ => new HashSet<DateTime>());
        var sales = Schedule.BundleTimes.Keys.ToDictionary(type => type, _ => new HashSet<DateTime>());
        for (var day = Date("2026-01-01"); day.Year < 2036; day = day.AddDays(1))
        {
            GoTo(day);
            var open = Schedule.EventTimes.Values.Where(SeasonHelper.IsOpen).ToList();
            Assert.NotEmpty(open);
            foreach (var season in open)
            {
                // Brings StartTime up to date for the day just set. The sets keep distinct starts,
                // so a season seen on several days counts once.
                season.CalculateEventTime();
                starts[season.EventType].Add(season.StartTime);
            }
            foreach (var (type, sale) in Schedule.BundleTimes)
                if (sale.GetStartTime(day.TimeInSeconds(), out long since)) sales[type].Add(TimeConstant.TimeBase.AddSeconds(since));
        }
        Assert.All(starts, times => Assert.True(times.Value.Count >= 10, $"{times.Key}"));
        Assert.All(sales, times =>
        {
            // One start in each of the ten years. A yearly sale already running on 2026-01-01
            // would add its start of 2025 and make eleven.
            Assert.Equal(10, times.Value.Count);
            // The same month, day and time each year, which a fixed interval of 365 days would
            // miss after a leap year.
            Assert.Single(times.Value.Select(start => $"{start:MM-dd HH:mm}").Distinct());
        });
        Assert.Contains(PackType.christmas, sales.Keys);
    }

    [Fact]
    public void The_game_starts_with_whatever_the_operator_publishes()
    {
        string folder = Directory.CreateTempSubdirectory("operator").FullName;
        string events = Path.Combine(folder, "event_times_new.json"), sales = Path.Combine(folder, "shop_bundle_start_time.json");
        Game.OperatorFolder = folder;
        Restart();
        Assert.Empty(Schedule.EventTimes);

        File.WriteAllText(events, """{"events": [{"event_type": "one"}]}""");
        File.WriteAllText(sales, """{"start_time_pack": """);
        Restart();
        Assert.Empty(Schedule.EventTimes);
        Assert.Empty(Schedule.BundleTimes);

        // An unusable entry is dropped without harming its neighbours, and the first usable one of
        // a type wins: type 6 gets 70 because its oversized duration was refused, and type 8 keeps
        // 60 although 80 follows.
        File.WriteAllText(events, """
            {"events": [null, {"event_type": 6, "season_duration": 9000000000000000000}, {"event_type": 8, "season_duration": 60},
            {"event_type": 6, "season_duration": 70}, {"event_type": 8, "season_duration": 80}]}
            """);
        File.WriteAllText(sales, """{"start_time_pack": {"easter": null, "any": {"pack_type": 12}, "ever": {"pack_type": 21, "duration": 9000000000000000000}, "none": {}}}""");
        Assert.True(Schedule.OnOnlineLoadData(loadShopBundle: true).IsCompletedSuccessfully);
        Assert.Equal(["event_letter 60", "event_login 70"], Schedule.EventTimes.Select(time => $"{time.Key} {time.Value.SeasonDuration}"));
        Assert.Equal([PackType.christmas], Schedule.BundleTimes.Keys);

        // The documents are still in the folder, so the empty schedule comes from being offline
        // alone.
        Game.IsOnline = false;
        Restart();
        Assert.Empty(Schedule.EventTimes);
        Directory.Delete(folder, recursive: true);

        // Whatever the documents hold, the start itself has to report success.
        void Restart() => Assert.Equal(LogicCode.SUCCESS, Game.Reopen());
    }
}
