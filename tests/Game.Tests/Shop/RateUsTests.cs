/*
 * Checks when the question for a rating appears and what its buttons do. Play writes the address
 * of the rating page into the settings before it builds the room, and it collects opened pages in
 * a list instead of starting a browser. Draw reports summoned rarities, which is one of the
 * moments that bring up the question, and Answer taps a button of it.
 */
using RateUs;
using Views;

namespace Shop;

[Collection("Game")]
public sealed class RateUsTests : IDisposable
{
    readonly string _saves = Directory.CreateTempSubdirectory("rating").FullName;
    readonly List<Uri> _opened = [];

    /// <summary>
    /// The tests dispose of their rooms with using, so the game has ended before its folder is
    /// deleted.
    /// </summary>
    public void Dispose() => Directory.Delete(_saves, recursive: true);

    /// <summary>
    /// The page is put into the JSON as it stands, so it must not contain quotes or backslashes.
    /// </summary>
    Room Play(string page, Action? prepare = null)
    {
        File.WriteAllText(Path.Combine(_saves, "settings.json"), $$"""{"settings": {"RatePage": "{{page}}"} }""");
        return new Room(saves: _saves, prepare: prepare, ask: options => options with
        {
            OpenPage = opened =>
            {
                _opened.Add(opened);
                return true;
            },
        });
    }

    void Draw(params RarityEnum[] rarities)
    {
        Loop.AttachThread();
        this.Pub(MessageId.rate_us_summon_item_rarity, rarities);
        Room.Run(1);
    }

    /// <summary>
    /// Needs an open question; without one the search returns null and the test fails here.
    /// </summary>
    static void Answer(Room room, string answer)
    {
        room.Tap(Room.Named(Scene.Find<ActivityRateUs>()!, answer));
        Room.Run(1);
    }

    [Fact]
    public void The_player_is_asked_once_at_each_good_moment_until_the_game_is_rated()
    {
        using var room = Play("https://example.org/rate");
        // Mythic and epic do not bring up the question, but a single legendary among the results
        // does. A second legendary brings nothing, because this moment has been used.
        Draw(RarityEnum.mythic, RarityEnum.epic);
        Assert.Null(Scene.Find<ActivityRateUs>());
        Draw(RarityEnum.common, RarityEnum.legendary);
        Answer(room, "rate_us_close");
        Draw(RarityEnum.legendary);
        Assert.Null(Scene.Find<ActivityRateUs>());

        Loop.AttachThread();
        // Reaching this stage is a moment of its own, so the player is asked again although the
        // first question was closed.
        PlayerService.CampaignService.CheatState(10802);
        Room.Run(1);
        // A hasty double tap opens the page only once.
        for (int taps = 0; taps < 2; taps++) room.Tap(Room.Named(Scene.Find<ActivityRateUs>()!, "rate_us_yes"));
        Room.Run(1);
        Assert.Equal(["https://example.org/rate"], _opened.Select(page => page.AbsoluteUri));
        // Two hours of game time in steps of a second: after the yes, the question does not
        // return.
        for (int second = 0; second < 7200; second++) Loop.Tick(1);
        Assert.Null(Scene.Find<ActivityRateUs>());
        Assert.Empty(room.Errors);
    }

    [Fact]
    public void No_offer_opens_right_after_the_question_for_a_rating()
    {
        int offers = 0;
        // This offer is always willing to open and counts its openings, so only the question for a
        // rating can hold it back.
        using var room = Play("https://example.org/rate", prepare: () => MainMenuEntries.AddPopUp(EntryPopUp.segment, new PopUp(() =>
        {
            offers++;
            return Task.FromResult(true);
        })
        { IsOffer = () => true, Feature = FeatureType.newbie_gift }));
        Draw(RarityEnum.legendary);
        Loop.AttachThread();
        // Announces the offer's feature while the question is open. Closing the question would
        // then be the offer's chance.
        this.Pub(MessageId.unlock_feature_told, FeatureType.newbie_gift);
        Answer(room, "rate_us_close");
        Assert.Equal(0, offers);
    }

    [Fact]
    public void Without_a_page_for_ratings_the_player_is_not_asked()
    {
        using var room = Play("");
        Draw(RarityEnum.legendary);
        Assert.Null(Scene.Find<ActivityRateUs>());
    }

    /// <summary>
    /// None of these is an address with a web scheme, not even the bare host name. The question
    /// still appears, but the yes opens nothing, leaves the question open and reports one error
    /// that names the page.
    /// </summary>
    [Theory]
    [InlineData("/bin/sh")]
    [InlineData("file:///bin/sh")]
    [InlineData("javascript:alert(1)")]
    [InlineData("example.org")]
    public void Only_web_addresses_are_opened(string page)
    {
        using var room = Play(page);
        Draw(RarityEnum.legendary);
        Answer(room, "rate_us_yes");
        Assert.Empty(_opened);
        Assert.NotNull(Scene.Find<ActivityRateUs>());
        Assert.Contains(page, Assert.Single(room.Errors));
    }
}
