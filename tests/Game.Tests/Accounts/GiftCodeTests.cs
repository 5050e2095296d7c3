/*
 * Plays gift code claims through a running game and compares what the player then owns, and checks
 * GiftCodeService's requests against a fake HTTP handler. Publish writes the gift of the single
 * code WORD to the operator folder, Claim runs the game's loop until the claim service answers,
 * and Deliver finishes claims left open by an earlier run. Tests of delays, lost answers or server
 * errors exchange IGiftCodes through Game.Replace, which has to be set before the game is reopened
 * or started, since it takes effect only then.
 */
using System.Net;
using Boot;
using GiftCode;
using Outside;
using static Accounts.Installation;

namespace Accounts;

/// <summary>A gift code gives its gift once, and whole or not at all.</summary>
public sealed class GiftCodeTests : GameTest
{
    readonly string _operator = Directory.CreateTempSubdirectory("operator").FullName;

    public GiftCodeTests()
    {
        Art.Open(LaunchOptions.FindContent(), _ => { });
        Game.OperatorFolder = _operator;
        // The operator folder is handed to the services while the game boots, so the new path has
        // no effect until the game is reopened.
        Game.Reopen();
    }

    public override void Dispose()
    {
        base.Dispose();
        Directory.Delete(_operator, recursive: true);
    }

    static int Gems => PlayerService.MoneyService.GetMoney(MoneyType.gem).GetValueInInteger();

    [Fact]
    public void A_gift_is_given_once_and_saved()
    {
        Publish("""{ "items": [{ "type": 0, "id": 1, "number": 30 }, { "type": 5, "id": 104, "number": 2 }], "campaign": 10203 }""");
        Assert.False(Claim("nonsense"));
        Assert.True(Claim("word"));
        Assert.False(Claim("word"));
        // Reopening saves and loads the journey, so the next lines prove that the gift and the use
        // of the code are both stored. Outer spaces and case don't make it another code.
        Game.Reopen();
        Assert.False(Claim(" Word "));
        Assert.Equal((30, 2, 10203), (Gems, PlayerService.SkillService.GetSkillFragmentOwned(104), PlayerService.CampaignService.GetMaxStage()));
    }

    [Fact]
    public void Repeated_taps_during_the_claim_give_the_gift_once()
    {
        Publish("""{ "items": [{ "type": 0, "id": 1, "number": 30 }] }""");
        Game.Replace = outside => outside with { GiftCodes = new Slow(outside.GiftCodes) };
        Game.Reopen();
        var claims = new List<Task<bool>>();
        // One frame passes after each press. Slow holds back both answers by a frame, so some
        // presses fall into the check and the claim of the first one, and others come after its
        // end.
        for (int press = 0; press < 10; press++, Pass(Frame)) claims.Add(Singleton.Of<GiftCodeClaimService>().ClaimGiftCode("word"));
        Assert.Single(Run(Task.WhenAll(claims)), isGiven => isGiven);
        Assert.Equal(30, Gems);
    }

    /// <summary>
    /// Check waits before it asks, but Claim waits after the code is used up. This leaves a frame
    /// in which the server has given the gift and the game doesn't know it yet.
    /// </summary>
    sealed class Slow(IGiftCodes codes) : IGiftCodes
    {
        public async Task<GiftCodeAnswer> Check(string playerId, string code)
        {
            await Wait.NextFrame();
            return await codes.Check(playerId, code);
        }

        public async Task<GiftCodeAnswer> Claim(string playerId, string code)
        {
            var answer = await codes.Claim(playerId, code);
            await Wait.NextFrame();
            return answer;
        }
    }

    /// <param name="isClaimed">Whether the server has used up the code, although its answer never came.</param>
    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void A_game_that_ends_during_the_claim_delivers_the_gift_at_the_next_start(bool isClaimed)
    {
        Publish("""{ "items": [{ "type": 0, "id": 1, "number": 30 }] }""");
        Game.Replace = outside => outside with { GiftCodes = new Silence(outside.GiftCodes, isClaimed) };
        Game.Reopen();
        // Silence never answers a claim, so the task is only looked at: Run would tick 10,000
        // frames and then fail.
        Assert.False(Singleton.Of<GiftCodeClaimService>().ClaimGiftCode("word").IsCompleted);
        Game.Replace = outside => outside;
        // Kill drops whatever isn't on the disk yet, so the next start can know of the open claim
        // only if it was written before the server's answer.
        Game.Kill();
        Game.Start();
        Assert.Equal(0, Gems);
        // The second round follows another kill and shows that the delivery itself was saved: the
        // gems stay at 30.
        for (int start = 0; start < 2; start++)
        {
            Run(Deliver());
            Assert.Equal(30, Gems);
            Assert.False(Claim("word"));
            Game.Kill();
            Game.Start();
        }
    }

    /// <param name="runs">The server's answers in each run: 0 for success with the gift, - for success without it, or an error code.</param>
    [Theory]
    [InlineData("0 1, 2, 51", 30)]
    [InlineData("0 2, 52", 30)]
    [InlineData("0 1, 0 51", 30)]
    [InlineData("0 51, 51", 0)]
    [InlineData("0 53, 53", 0)]
    [InlineData("0 1, 53, 51", 0)]
    [InlineData("- 0, 51", 30)]
    [InlineData("- 51, 51", 0)]
    public void A_claimed_code_gives_its_gift_once_and_a_refused_one_never(string runs, int gems)
    {
        // Only the first run enters the code; later ones just deliver what is still open. In "0 1,
        // 2, 51" the errors 1 and 2 leave the claim open, so 51 gives the 30 gems. In "0 1, 53,
        // 51" the 53 closes it, and the same 51 gives nothing.
        bool isFirst = true;
        foreach (string run in runs.Split(", "))
        {
            Game.Replace = outside => outside with { GiftCodes = new Script(new(run.Split(' '))) };
            Game.Kill();
            Game.Start();
            if (isFirst) Claim("word");
            else Run(Deliver());
            isFirst = false;
        }
        Assert.Equal(gems, Gems);
        // Whatever the answers were, no claim may stay open after the last run.
        Assert.Empty(PlayerService.TrackingService.Claims);
    }

    /// <summary>
    /// Run needs a task with a result, so the delivery is wrapped in one that returns true.
    /// </summary>
    static async Task<bool> Deliver()
    {
        await Singleton.Of<GiftCodeClaimService>().DeliverClaimed();
        return true;
    }

    sealed class Script(Queue<string> answers) : IGiftCodes
    {
        /// <summary>
        /// Check and Claim take their answers from one queue, in the order of the requests. A
        /// request beyond the script throws, since Dequeue fails on an empty queue.
        /// </summary>
        public Task<GiftCodeAnswer> Check(string playerId, string code) => Task.FromResult(answers.Dequeue() switch
        {
            "-" => new GiftCodeAnswer(GiftCodeAnswer.Success),
            "0" => new GiftCodeAnswer(GiftCodeAnswer.Success, """{ "items": [{ "type": 0, "id": 1, "number": 30 }] }"""),
            var error => new GiftCodeAnswer(int.Parse(error)),
        });

        public Task<GiftCodeAnswer> Claim(string playerId, string code) => Check(playerId, code);
    }

    [Fact]
    public void A_gift_never_lowers_the_players_stage_and_can_hold_a_store_product()
    {
        string product = Singleton.Of<LoadResourceService>().LoadCsv<IAP.IAPProductsData>().GetAllProducts().Keys.First(id => id.Contains("gem"));
        Publish($$"""{ "campaign": 10101, "iap_pack": "{{product}}" }""");
        // The player is already beyond the gift's 10101. The claim still succeeds, because the
        // product is left to give, and the stage stays as it is.
        PlayerService.CampaignService.CheatState(10203);
        Assert.True(Claim("word"));
        Assert.Equal(10203, PlayerService.CampaignService.GetMaxStage());
        Assert.True(Gems > 0);
    }

    [Fact]
    public void A_code_for_a_stage_that_the_player_has_passed_is_not_used_up()
    {
        Publish("""{ "campaign": 10203 }""");
        // A gift of nothing but a stage already reached is refused. The same code then works with
        // stage 10204, so the refusal hasn't used it up.
        PlayerService.CampaignService.CheatState(10203);
        Assert.False(Claim("word"));
        Publish("""{ "campaign": 10204 }""");
        Assert.True(Claim("word"));
        Assert.Equal(10204, PlayerService.CampaignService.GetMaxStage());
    }

    /// <summary>
    /// Many cases put a valid item of 30 gems before the broken part, so a claim that gave items
    /// one by one would leave gems behind. 1e999 is too large for a double.
    /// </summary>
    [Theory]
    [InlineData("""{}""")]
    [InlineData("""null""")]
    [InlineData("""["gem"]""")]
    [InlineData("""{ "items": [null] }""")]
    [InlineData("""{ "items": [{ "type": 0, "id": 1, "number": 30 }], "campaign": 10211 }""")]
    [InlineData("""{ "items": [{ "type": 0, "id": 1, "number": 30 }], "iap_pack": "the_moon" }""")]
    [InlineData("""{ "items": [{ "type": 0, "id": 1, "number": 30 }, { "type": 0, "id": 77, "number": 1 }] }""")]
    [InlineData("""{ "items": [{ "type": 0, "id": 1, "number": 30 }, { "type": 777, "id": 1, "number": 1 }] }""")]
    [InlineData("""{ "items": [{ "type": 0, "id": 1, "number": 30 }, { "type": 1, "id": 999, "number": 1 }] }""")]
    [InlineData("""{ "items": [{ "type": 0, "id": 1, "number": 30 }, { "type": 7, "id": 0, "number": 1e9 }] }""")]
    [InlineData("""{ "items": [{ "type": 0, "id": 1, "number": 30 }, { "type": 8, "id": 9, "number": 1 }] }""")]
    [InlineData("""{ "items": [{ "type": 0, "id": 1, "number": 30 }, { "type": 10, "id": 0, "number": 604800 }] }""")]
    [InlineData("""{ "items": [{ "type": 0, "id": 1, "number": 30 }, { "type": 21, "id": 999, "number": 1 }] }""")]
    [InlineData("""{ "items": [{ "type": 0, "id": 1, "number": -1 }] }""")]
    [InlineData("""{ "items": [{ "type": 0, "id": 1, "number": 1e999 }] }""")]
    [InlineData("""{ "items": [{ "type": 0, "id": 1, "number": "many" }] }""")]
    public void An_invalid_gift_gives_nothing_and_its_code_is_not_used_up(string gift)
    {
        var log = new List<string>();
        void Remember(LogLevel level, string text) => log.Add(text);
        Publish(gift);
        int stage = PlayerService.CampaignService.GetMaxStage();
        // The event is static, so the handler is attached just for the claim, which has to write
        // exactly one message, and this must name the code.
        LogHelper.Written += Remember;
        Assert.False(Claim("word"));
        LogHelper.Written -= Remember;
        Assert.Contains("'word'", Assert.Single(log));
        Assert.Equal((0, stage), (Gems, PlayerService.CampaignService.GetMaxStage()));
        Publish("""{ "items": [{ "type": 0, "id": 1, "number": 5 }] }""");
        Assert.True(Claim("word"));
        Assert.Equal(5, Gems);
    }

    /// <summary>
    /// A readable answer is passed on as it is. Text that isn't JSON, a JSON null and a failed
    /// connection all become error 1 without data.
    /// </summary>
    [Theory]
    [InlineData("""{ "code": 0, "data": "{}" }""", 0, "{}")]
    [InlineData("""{ "code": 51, "data": null }""", 51, null)]
    [InlineData("""<html>Not here</html>""", 1, null)]
    [InlineData("""null""", 1, null)]
    [InlineData(null, 1, null)]
    public async Task The_operators_server_is_asked_in_its_own_format(string? reply, int code, string? data)
    {
        var server = new Server(reply);
        List<string> log = [];
        LogHelper.Written += Remember;
        var service = new GiftCodeService(new GiftCodeConfigData { apiHost = "gifts.example", apiPort = 81, apiVersion = 3, apiSecretKey = "hush", gameId = 7 })
        { Http = new HttpClient(server) };
        Assert.Equal(new GiftCodeAnswer(code, data), await service.Claim("abc", " spring"));
        LogHelper.Written -= Remember;
        long time = Game.Clock.GetUtcNow().ToUnixTimeSeconds();
        // The hash covers the code trimmed and in upper case, SPRING, while the form carries it as
        // entered, with the leading space encoded as +.
        string hash = Singleton.Of<Korvane.Core.Toolkit.Hash.HashService>().Hash($"20abcSPRING7{time}hush");
        Assert.Equal($"http://gifts.example:81/giftcode/claim 3 auth_provider=20&auth_token=abc&code=+spring&game_id=7&create_time={time}&hash={hash}", server.Asked);
        Assert.DoesNotContain(log, line => line.Contains("hush") || line.Contains(hash));

        void Remember(LogLevel level, string text) => log.Add(text);
    }

    /// <summary>
    /// A missing page or error 3 counts as success without a gift, which leaves the decision to the
    /// claim. A 502 becomes error 1 instead.
    /// </summary>
    [Theory]
    [InlineData(HttpStatusCode.NotFound, "<html>Not here</html>", 0)]
    [InlineData(HttpStatusCode.OK, """{ "code": 3 }""", 0)]
    [InlineData(HttpStatusCode.BadGateway, "<html>Later</html>", 1)]
    public async Task A_code_is_checked_by_its_claim_if_the_server_has_no_check(HttpStatusCode status, string reply, int code)
    {
        var service = new GiftCodeService(new GiftCodeConfigData { apiHost = "gifts.example" }) { Http = new HttpClient(new Server(reply, status)) };
        Assert.Equal(new GiftCodeAnswer(code), await service.Check("abc", "spring"));
    }

    void Publish(string gift) => File.WriteAllText(Path.Combine(_operator, "gift_codes.json"), $$"""{ "WORD": {{gift}} }""");

    static bool Claim(string code) => Run(Singleton.Of<GiftCodeClaimService>().ClaimGiftCode(code));

    /// <summary>
    /// With claims set, the code is used up before the answer is lost; otherwise the claim never
    /// reaches the wrapped service. Nothing completes the awaited task.
    /// </summary>
    sealed class Silence(IGiftCodes codes, bool claims) : IGiftCodes
    {
        public Task<GiftCodeAnswer> Check(string playerId, string code) => codes.Check(playerId, code);

        public async Task<GiftCodeAnswer> Claim(string playerId, string code)
        {
            if (claims) await codes.Claim(playerId, code);
            return await new TaskCompletionSource<GiftCodeAnswer>().Task;
        }
    }

    sealed class Server(string? reply, HttpStatusCode status = HttpStatusCode.OK) : HttpMessageHandler
    {
        public string Asked { get; private set; } = "";

        protected override async Task<HttpResponseMessage> SendAsync(HttpRequestMessage request, CancellationToken cancellation)
        {
            Asked = $"{request.RequestUri} {request.Headers.GetValues("api_version").Single()} {await request.Content!.ReadAsStringAsync(cancellation)}";
            // A null reply acts as a server that can't be reached, which HttpClient reports by
            // this exception.
            return reply == null ? throw new HttpRequestException("Nobody is there.") : new HttpResponseMessage(status) { Content = new StringContent(reply) };
        }
    }
}
