using Campaign;
using Outside;
using VelFirebase;

namespace Leaderboard;

/// <summary>
/// The leaderboard of the players who have come farthest, and the rewards for reaching each hour of the night, as the campaign's levels of difficulty
/// are called.
/// </summary>
public sealed class LeaderboardService
{
    readonly LeaderboardRewardConfigData _configData = Singleton.Of<LoadResourceService>().LoadCsv<LeaderboardRewardConfigData>();
    readonly Travellers _travellers = new();

    static CloudDocument Board => Singleton.Of<FirebaseService>().GetDocument("server_admin", "leader_board");

    /// <summary>Whether this player may be listed on the board. That takes a linked account and at least one purchase.</summary>
    public static bool CanBeListed => PlayerService.PlayerAuthService.IsAccountConnectedToAnyProvider() && PlayerService.TrackingService.GetIAPCount() > 0;

    /// <summary>Reads the board, and updates the player's row if the player may be listed. Returns null if the board could not be read.</summary>
    /// <param name="ignoreBinding">Whether a developer is listed even if <see cref="CanBeListed"/> is false.</param>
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

    /// <summary>Removes the player from the board. Returns false if the player may still be on it.</summary>
    public Task<bool> RemovePlayer() => Board.Change(stored =>
    {
        var board = new LeaderboardCollection();
        board.Read(stored);
        return board.TopPlayers.Remove(PlayerService.PlayerAuthService.GetPlayerId()) ? board.Write() : null;
    });

    /// <summary>Returns the player's row. A player who isn't on the board gets one that shows the campaign's current stage.</summary>
    public LeaderboardPlayerData GetCurrentPlayer(LeaderboardCollection leaderboardCollection, out bool inLeaderboard)
    {
        inLeaderboard = leaderboardCollection.TopPlayers.TryGetValue(PlayerService.PlayerAuthService.GetPlayerId(), out var player);
        return player ?? MakeRow(PlayerService.CampaignService.GetCurrentStage());
    }

    /// <summary>Returns the place that the player would take among the given players. The first place is 1.</summary>
    public int GetPlaceWaiting(List<LeaderboardPlayerData> topPlayers)
    {
        var player = MakeRow(PlayerService.CampaignService.GetMaxStage());
        return 1 + topPlayers.Count(other => other.CompareTo(player) >= 0);
    }

    public List<ResourceItem> GetRewards(CampaignDifficultLevel difficulty) => ResourceService.FromTable(_configData.Rewards.GetValueOrDefault(difficulty) ?? []);

    /// <summary>Pays the next reward, if the player has reached its hour of the night.</summary>
    /// <returns>The paid reward, or an empty list.</returns>
    public List<ResourceItem> ClaimReward()
    {
        var campaign = PlayerService.CampaignService;
        if (campaign.GetCampaignRewardState(out var difficulty) != CampaignRewardState.CAN_CLAIM) return [];
        campaign.ClaimReward((int)difficulty);
        return ResourceService.AddAll(GetRewards(difficulty), EarnSource.leader_board, $"{(int)difficulty}", ResourceFromType.normal);
    }

    async Task UpdatePlayer(LeaderboardCollection board)
    {
        // A wrong clock would put a wrong date into the player's row, and rows leave the board by their date.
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
