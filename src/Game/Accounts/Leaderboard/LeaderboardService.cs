using Campaign;
using Outside;
using VelFirebase;

namespace Leaderboard;

/// <summary>The leaderboard of the players who have come farthest, and the rewards for reaching each hour of the night.</summary>
public sealed class LeaderboardService
{
    readonly LeaderboardRewardConfigData _configData = Singleton.Of<LoadResourceService>().LoadCsv<LeaderboardRewardConfigData>();
    readonly Travellers _travellers = new();

    static CloudDocument Board => Singleton.Of<FirebaseService>().GetDocument("server_admin", "leader_board");

    public static bool CanBeListed => PlayerService.PlayerAuthService.IsAccountConnectedToAnyProvider() && PlayerService.TrackingService.GetIAPCount() > 0;

    /// <summary>Reads the board and updates the player's row. Returns null if the board cannot be read.</summary>
    /// <param name="ignoreBinding">Lists a developer even if <see cref="CanBeListed"/> is false.</param>
    public async Task<LeaderboardCollection?> LoadLeaderboardData(bool ignoreBinding = false)
    {
        var answer = await Board.Get();
        if (answer.State == DocumentState.Failed)
        {
            LogHelper.LogWarning($"[LEADERBOARD] The board cannot be read: {answer.Error}");
            return null;
        }
        var board = new LeaderboardCollection { Travellers = await _travellers.GetRows(TimeService.CurrentTime) };
        board.Read(answer);
        if (CanBeListed || ignoreBinding && PlayerService.IsDeveloper) await UpdatePlayer(board);
        return board;
    }

    /// <summary>Returns false if the player may still be on the board.</summary>
    public Task<bool> RemovePlayer() => Board.Change(stored =>
    {
        var board = new LeaderboardCollection();
        board.Read(stored);
        return board.TopPlayers.Remove(PlayerService.PlayerAuthService.GetPlayerId()) ? board.Write() : null;
    });

    /// <summary>Returns the player's row, or a new one if the player isn't on the board.</summary>
    public LeaderboardPlayerData GetCurrentPlayer(LeaderboardCollection leaderboardCollection, out bool inLeaderboard)
    {
        inLeaderboard = leaderboardCollection.TopPlayers.TryGetValue(PlayerService.PlayerAuthService.GetPlayerId(), out var player);
        return player ?? MakeRow(PlayerService.CampaignService.GetCurrentStage());
    }

    /// <summary>Returns the place that the player would take on the board, 1 for the first.</summary>
    public int GetPlaceWaiting(List<LeaderboardPlayerData> topPlayers)
    {
        var player = MakeRow(PlayerService.CampaignService.GetMaxStage());
        return 1 + topPlayers.Count(other => other.CompareTo(player) >= 0);
    }

    public List<ResourceItem> GetRewards(CampaignDifficultLevel difficulty) => ResourceService.FromTable(_configData.Rewards.GetValueOrDefault(difficulty) ?? []);

    /// <summary>Pays the next reward, if the player has reached its hour of the night.</summary>
    public List<ResourceItem> ClaimReward()
    {
        var campaign = PlayerService.CampaignService;
        if (campaign.GetCampaignRewardState(out var difficulty) != CampaignRewardState.CAN_CLAIM) return [];
        campaign.ClaimReward((int)difficulty);
        return ResourceService.AddAll(GetRewards(difficulty), EarnSource.leader_board, $"{(int)difficulty}", ResourceFromType.normal);
    }

    async Task UpdatePlayer(LeaderboardCollection board)
    {
        // A wrong clock would put a wrong date into the row, and old rows leave the board.
        var (succeed, now) = await TimeService.GetServerTime();
        if (!succeed || now.Date != TimeService.CurrentTime.Date) return;
        var player = MakeRow(PlayerService.CampaignService.GetMaxStage());
        bool isWritten = await Board.Change(stored =>
        {
            // Other players may have changed the board since it was read.
            board.Read(stored);
            bool isChanged = board.RemoveOfflinePlayer(now, _configData.MaxOfflineTime);
            isChanged |= board.CheckAddPlayerToLeaderboard(player);
            return isChanged ? board.Write() : null;
        });
        if (!isWritten) LogHelper.LogError("[LEADERBOARD] The player's place was not saved. The next visit to the board tries again.");
    }

    static LeaderboardPlayerData MakeRow(int stage)
    {
        var heroes = PlayerService.HeroService;
        return new LeaderboardPlayerData
        {
            PlayerId = PlayerService.PlayerAuthService.GetPlayerId(),
            PlayerName = PlayerService.PlayerAuthService.GetPlayerName(),
            CurrentStage = stage,
            Power = PlayerService.PlayerStatsService.GetPower(),
            HeroUsing = heroes.GetHeroUsing(),
            PlayerLevel = heroes.GetTotalMasteryPoint() + heroes.GetTotalAscensionPoint(),
        };
    }
}
