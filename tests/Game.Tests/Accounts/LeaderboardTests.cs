/*
 * Checks who is on the shared leaderboard, in which order and for how long. Load goes through
 * LeaderboardService, which also writes the player's own row and removes outdated ones if the
 * player may be listed. Stored and Store go straight to the cloud's document, so a test can
 * prepare a board and see what was really saved. Buy and Link come before a Load that should
 * write, because a listed player needs both a purchase and an account.
 */
using Boot;
using Campaign;
using Leaderboard;

namespace Accounts;

public sealed class LeaderboardTests : GameTest
{
    const string Collection = "server_admin", Board = "leader_board";

    static LeaderboardService Service => PlayerService.LeaderboardService;
    static string PlayerId => PlayerService.PlayerAuthService.GetPlayerId();

    static LeaderboardCollection Load() => Installation.Run(Service.LoadLeaderboardData())!;
    static LeaderboardCollection Stored()
    {
        var board = new LeaderboardCollection();
        board.Read(Installation.Run(Host.Outside.Cloud.Get(Collection, Board)));
        return board;
    }

    static void Store(LeaderboardCollection board) => Assert.True(Installation.Run(Host.Outside.Cloud.Set(Collection, Board, board.Write())));

    /// <summary>
    /// The id serves as the name too. Power decides between players at the same stage.
    /// </summary>
    static LeaderboardPlayerData Player(string id, int stage, float power = 100) =>
        new() { PlayerId = id, PlayerName = id, CurrentStage = stage, Power = BigNumber.Normal(power) };

    /// <summary>A full board, on which players with lower ids have come farther.</summary>
    static LeaderboardCollection Full()
    {
        var board = new LeaderboardCollection();
        // The whole-number division puts places 1 to 4 at 300 lamps, 5 to 9 at 299, and so on.
        // Place 100 is alone at 280, which makes it the one to leave.
        for (int place = 1; place <= LeaderboardCollection.MAX_TOP_PLAYER; place++)
            board.CheckAddPlayerToLeaderboard(Player($"{place}", CampaignHelper.GetStageAt(300 - place / 5)));
        return board;
    }

    [Fact]
    public void Only_a_player_with_an_account_and_a_purchase_is_listed()
    {
        Load();
        Installation.Buy(1);
        // A purchase alone isn't enough: the account is linked only afterwards.
        Assert.DoesNotContain(Load().GetTopPlayers(), player => player.PlayerId == PlayerId);
        Assert.Equal(LogicCode.SUCCESS, Installation.Link());

        PlayerService.CampaignService.CheatState(20305);
        PlayerService.CampaignService.OnStageLose();
        Assert.Equal(20304, Service.GetCurrentPlayer(new LeaderboardCollection(), out bool isListed).CurrentStage);
        Assert.False(isListed);
        var board = Load();
        Assert.Equal(20305, Service.GetCurrentPlayer(board, out isListed).CurrentStage);
        Assert.True(isListed);
        Assert.Equal([PlayerId], Stored().TopPlayers.Keys);
        // Travellers (invented players) are shown, but not stored.
        Assert.True(board.GetTopPlayers().Count > 30);
    }

    [Fact]
    public void A_guest_sees_the_place_that_linking_an_account_would_give()
    {
        PlayerService.CampaignService.CheatState(20305);
        PlayerService.CampaignService.OnStageLose();
        // Places count from 1, hence the index place - 1 below.
        int place = Service.GetPlaceWaiting(Load().GetTopPlayers());
        Installation.Buy(1);
        Installation.Link();
        Assert.Equal(PlayerId, Load().GetTopPlayers()[place - 1].PlayerId);
    }

    [Fact]
    public void A_row_that_cannot_be_read_harms_no_other()
    {
        // Four rows are written properly and three of them then damaged in the plain document,
        // since the typed data couldn't hold such values. Loading as a listed player has to drop
        // the bad rows and keep the good one.
        var board = new LeaderboardCollection();
        foreach (string id in new[] { "good", "nobody", "lost", "text" }) board.CheckAddPlayerToLeaderboard(Player(id, 10203));
        var document = board.Write();
        var rows = (Dictionary<string, object?>)document["top_players"]!;
        ((Dictionary<string, object?>)rows["nobody"]!).Remove("player_id");
        ((Dictionary<string, object?>)rows["lost"]!)["current_stage"] = 7L;
        ((Dictionary<string, object?>)rows["text"]!)["player_level"] = "ten";
        // The same row under a second key, which no longer agrees with the player_id in it.
        rows["twice"] = rows["good"];
        rows["empty"] = null;
        Installation.Run(Host.Outside.Cloud.Set(Collection, Board, document));

        Installation.Buy(1);
        Installation.Link();
        Load();
        Assert.Equal(["good", PlayerId], Stored().TopPlayers.Keys);
    }

    /// <summary>
    /// The last of the full board has 280 lamps and a power of 100. A newcomer with 281 lamps, or
    /// with 280 and a power of 101, pushes it out; an exact tie doesn't, and power is no help to
    /// one with only 279.
    /// </summary>
    [Theory]
    [InlineData(300, 100, "100")]
    [InlineData(281, 100, "100")]
    [InlineData(280, 101, "100")]
    [InlineData(280, 100, null)]
    [InlineData(279, 1000, null)]
    public void A_newcomer_takes_the_last_place_of_a_full_board(int lamps, float power, string? leaves)
    {
        var board = Full();
        // Keys is a live view of the dictionary, so it is copied before the board changes.
        var before = board.TopPlayers.Keys.ToList();
        Assert.Equal(leaves != null, board.CheckAddPlayerToLeaderboard(Player("new", CampaignHelper.GetStageAt(lamps), power)));
        Assert.Equal(leaves == null ? [] : [leaves], before.Except(board.TopPlayers.Keys));
        Assert.Equal(LeaderboardCollection.MAX_TOP_PLAYER, board.GetTopPlayers().Count);
        Assert.Equal(board.GetTopPlayers().Select(player => player.CurrentStage).OrderDescending(), board.GetTopPlayers().Select(player => player.CurrentStage));
    }

    [Fact]
    public void A_player_who_was_not_online_for_a_month_leaves_the_board()
    {
        var board = new LeaderboardCollection();
        var now = TimeService.CurrentTime;
        // The rows lie a second beyond the limit of 30 days, exactly at it, and a second within.
        // Only the last one stays.
        foreach (int seconds in new[] { -1, 0, 1 })
        {
            var player = Player($"{seconds}", 10203);
            player.LastTimeOnline = now.AddDays(-30).AddSeconds(seconds);
            board.CheckAddPlayerToLeaderboard(player);
        }
        Store(board);
        // This player isn't listed yet, so loading leaves even the outdated rows in place.
        Assert.Equal(3, Load().TopPlayers.Count);

        Installation.Buy(1);
        Installation.Link();
        Load();
        Assert.Equal(new HashSet<string> { "1", PlayerId }, [.. Stored().TopPlayers.Keys]);
    }

    [Fact]
    public void A_player_with_a_wrong_date_does_not_change_the_board()
    {
        var board = new LeaderboardCollection();
        board.CheckAddPlayerToLeaderboard(Player("other", 10203));
        Store(board);
        Installation.Buy(1);
        Installation.Link();
        // The clock runs 40 days ahead, past the 30 after which players leave. Loading must
        // neither remove the other player's row nor add this player's own under a wrong date.
        TimeService.CheatTime = TimeSpan.FromDays(40).TotalSeconds;
        Load();
        Assert.Equal(["other"], Stored().TopPlayers.Keys);
    }

    [Fact]
    public void Deleting_the_account_removes_only_its_own_row()
    {
        var board = new LeaderboardCollection();
        board.CheckAddPlayerToLeaderboard(Player("other", 10203));
        Store(board);
        Installation.Buy(1);
        Installation.Link();
        Load();
        Assert.Equal(["other", PlayerId], Stored().TopPlayers.Keys);
        Assert.True(Installation.Run(Singleton.Of<Login.LoginService>().DeleteAccount()).IsSuccess);
        Assert.Equal(["other"], Stored().TopPlayers.Keys);
    }

    [Fact]
    public void The_travellers_move_on_once_a_day()
    {
        // The game starts at noon: 11 hours later it is 23:00 on the same day, and 2 more lead to
        // 01:00 on the next.
        Game.Clock.Shift = TimeSpan.Zero;
        var today = Places();
        Assert.DoesNotContain(today.Keys, name => name.StartsWith('#'));
        Game.Clock.Shift += TimeSpan.FromHours(11);
        Assert.Equal(today, Places());
        Game.Clock.Shift += TimeSpan.FromHours(2);
        var tomorrow = Places();
        // Some travellers start again from the beginning.
        Assert.True(tomorrow.Count(traveller => traveller.Value > today[traveller.Key]) > today.Count * 0.7);

        // ToDictionary throws on a repeated name, so this also checks that the names on the board
        // are unique.
        static Dictionary<string, int> Places() => Load().GetTopPlayers().ToDictionary(player => player.PlayerName!, player => player.CurrentStage);
    }

    [Fact]
    public void Each_reached_hour_of_the_night_pays_its_reward_once()
    {
        // A new player can already claim one reward. After the jump ahead, each call pays a single
        // further one, so the loop counts nine until an empty answer.
        Assert.NotEmpty(Service.ClaimReward());
        Assert.Empty(Service.ClaimReward());
        PlayerService.CampaignService.CheatState(CampaignHelper.GetStageAt(2000));
        int paid = 0;
        while (Service.ClaimReward().Count > 0) paid++;
        Assert.Equal(9, paid);
        Assert.Equal(15_000, PlayerService.MoneyService.GetMoney(MoneyType.gem).GetValueInInteger());
        // What has been paid must be remembered across a restart.
        Game.Reopen();
        Assert.Empty(Service.ClaimReward());
    }
}
