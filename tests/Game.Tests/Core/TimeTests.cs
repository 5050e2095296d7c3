/*
 * Checks the beat that calls listeners, the text of time spans and the correction of the clock by
 * a server. The constructor boots an installation in a temporary folder, and Installation.Pass
 * lets game time go by. Server answers HTTP requests in place of a network and keeps them for the
 * tests to inspect.
 */
using System.Net;
using Accounts;
using Boot;

namespace Time;

public sealed class TimeTests : IDisposable
{
    readonly string _folder = Directory.CreateTempSubdirectory("time").FullName;
    readonly Installation _game;

    public TimeTests()
    {
        _game = new Installation(_folder, _folder);
        _game.Boot();
    }

    public void Dispose()
    {
        // The game's static state is reset first, and its folder is deleted after that.
        StaticState.Reset();
        Loop.Reset();
        Directory.Delete(_folder, recursive: true);
    }

    /// <summary>
    /// Both kinds of time go to the same delegate, so the registration decides which one is heard.
    /// </summary>
    sealed class Listener(Action<float> heard) : IUpdateInGameTime, IUpdateRealTime
    {
        public void UpdateInGameTime(float deltaTime) => heard(deltaTime);
        public void UpdateRealTime(float deltaTime) => heard(deltaTime);
    }

    [Fact]
    public void Listeners_are_called_at_a_steady_pace_even_if_one_fails()
    {
        var beat = Singleton.Of<TimeUpdateService>();
        var inGame = new List<float>();
        var real = new List<float>();
        int errors = 0;
        var report = Loop.OnError;
        Loop.OnError = (_, _) => errors++;
        var good = new Listener(inGame.Add);
        // The failing listener is registered first, so the good one is heard only if the error
        // does not end the round.
        beat.RegisterUpdateInGameTime(new Listener(_ => throw new InvalidOperationException()));
        beat.RegisterUpdateInGameTime(good);
        // Registered twice, it must still be called once per beat.
        beat.RegisterUpdateInGameTime(good);
        beat.RegisterUpdateRealTime(new Listener(real.Add));

        const float frame = 1 / 60f;
        for (int i = 0; i < 15; i++) beat.Update(frame, frame);
        Assert.Empty(inGame);
        // 15 frames come to about 0.25 s and bring no call yet. 32 frames come to about 0.53 s,
        // which makes two calls with 0.25 and one error for each.
        for (int i = 15; i < 32; i++) beat.Update(frame, frame);
        Assert.Equal([0.25f, 0.25f], inGame);
        Assert.Equal(2, errors);

        // Only real time goes on. A long stall causes only one call.
        for (int i = 32; i < 62; i++) beat.Update(0, frame);
        beat.Update(0, 30);
        // 62 real frames are about 1.03 s and give one call; the stall of 30 s adds one more,
        // again with 1 and not 30.
        Assert.Equal([1f, 1f], real);
        Assert.Equal(2, inGame.Count);

        beat.RemoveUpdateInGameTime(good);
        // These frames would bring two more beats, so one removal must have undone both
        // registrations.
        for (int i = 0; i < 32; i++) beat.Update(frame, 0);
        Assert.Equal(2, inGame.Count);
        Loop.OnError = report;
    }

    /// <summary>
    /// 93784 s are one day of 86400 s and 02:03:04. Without days, the 24 hours are added to the 2.
    /// </summary>
    [Theory]
    [InlineData(0, true, "00:00")]
    [InlineData(184, false, "03:04")]
    [InlineData(7384, true, "02:03:04")]
    [InlineData(93784, false, "26:03:04")]
    [InlineData(93784, true, "1d 02:03:04")]
    public void A_countdown_is_written_in_two_digits_for_each_unit(int seconds, bool showDays, string text) =>
        Assert.Equal(text, TimeSpan.FromSeconds(seconds).ToStringForDisplay(showDays));

    /// <summary>
    /// 532,800 s are 6 days (518,400) and 4 hours (14,400). The rest below the last unit is cut
    /// off, so 754 s give 12 min and 12 s give 0 min.
    /// </summary>
    [Theory]
    [InlineData(532_800, 2, "6 d 4 h")]
    [InlineData(86_400, 2, "1 d 0 h")]
    [InlineData(33_120, 2, "9 h 12 min")]
    [InlineData(754, 2, "12:34")]
    [InlineData(532_800, 1, "6 d")]
    [InlineData(754, 1, "12 min")]
    [InlineData(12, 1, "0 min")]
    public void A_long_wait_is_written_in_its_largest_units(int seconds, int units, string text) =>
        Assert.Equal(text, TimeSpan.FromSeconds(seconds).ToUnits(units));

    /// <summary>
    /// The answer is asked for at each request, so a test can change it between two requests.
    /// </summary>
    sealed class Server(Func<string> answer) : HttpMessageHandler
    {
        public readonly List<HttpRequestMessage> Requests = [];

        protected override Task<HttpResponseMessage> SendAsync(HttpRequestMessage request, CancellationToken cancellationToken)
        {
            Requests.Add(request);
            return Task.FromResult(new HttpResponseMessage(HttpStatusCode.OK) { Content = new StringContent(answer()) });
        }
    }

    [Fact]
    public void The_server_corrects_the_clock_and_a_failing_one_is_asked_less_often()
    {
        string answer = "{}";
        var server = new Server(() => answer);
        var sync = Singleton.Of<TimeSyncService>();
        sync.Http = new HttpClient(server);
        Installation.Pass(10);
        Assert.Empty(server.Requests);

        Host.Settings.TimeServer = new ApiUtilsConfig { apiHost = "localhost", apiPort = 1, apiVersion = 3, apiSecretKey = "secret" };
        Installation.Pass(600);
        // An answer without a time counts as a failure: it is tried again, but at most 12 times in
        // 600 s.
        Assert.InRange(server.Requests.Count, 2, 12);
        Assert.Equal(0, sync.ServerTimeDeltaInSeconds);

        answer = $"{{\"currentTimeInMillisecond\":{_game.Clock.GetUtcNow().AddHours(1).ToUnixTimeMilliseconds()}}}";
        Installation.Pass(600);
        // The answer is a fixed text, one hour ahead when it was made. It ages while up to 600 s
        // pass, so the difference found may be up to 600 s smaller than 3600.
        Assert.InRange(sync.ServerTimeDeltaInSeconds, 2900, 3600);
        var request = server.Requests[^1];
        string Header(string name) => Assert.Single(request.Headers.GetValues(name));
        // The + 3 adds to the number before the key is appended as text: a time of 1000 would give
        // 1003 and then the key.
        string signed = long.Parse(Header("created_time")) + 3 + "secret";
        Assert.Equal(Convert.ToHexStringLower(System.Security.Cryptography.SHA256.HashData(System.Text.Encoding.UTF8.GetBytes(signed))), Header("hash"));

        int requests = server.Requests.Count;
        // After a success the next request is more than 3000 s away, and it comes within the 700 s
        // that follow.
        Installation.Pass(3000);
        Assert.Equal(requests, server.Requests.Count);
        Installation.Pass(700);
        Assert.Equal(requests + 1, server.Requests.Count);
    }

    [Fact]
    public void Without_a_server_the_devices_time_counts_while_there_is_a_network()
    {
        // The exact comparison needs a clock that stands still between the two readings.
        Assert.Equal(new ServerTimeOutBound(true, _game.Clock.GetUtcNow().UtcDateTime), Installation.Run(TimeService.GetServerTime()));
        ((Outside.LocalDevice)Host.Outside.Device).IsOnline = false;
        Assert.False(Installation.Run(TimeService.GetServerTime()).succeed);
    }
}
