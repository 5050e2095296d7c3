using Campaign;
using Outside;
using VelFirebase;

namespace Leaderboard;

/// <summary>Who has come farthest on the road, and the reward of each hour of the night.</summary>
public sealed class LeaderboardService
{
    readonly LeaderboardRewardConfigData _configData = Singleton.Of<LoadResourceService>().LoadCsv<LeaderboardRewardConfigData>();
    readonly Travellers _travellers = new();

    static CloudDocument Board => Singleton.Of<FirebaseService>().GetDocument("server_admin", "leader_board");

    /// <summary>Only who has an account, and has bought something once, is seen by others.</summary>
    public static bool CanBeListed => PlayerService.PlayerAuthService.IsAccountConnectedToAnyProvider() && PlayerService.TrackingService.GetIAPCount() > 0;

    /// <summary>Reads the board afresh, and writes the player on it. Nothing if it could not be read.</summary>
    /// <param name="ignoreBinding">Writes a developer on it, whatever the account is.</param>
    public async Task<LeaderboardCollection?> LoadLeaderboardData(bool ignoreBinding = false)
    {
        var answer = await Board.Get();
        if (answer.State == DocumentState.Failed)
        {
            LogHelper.LogWarning($"[LEADERBOARD] The board was not read: {answer.Error}");
            return null;
        }
        var board = new LeaderboardCollection { Travellers = await _travellers.GetRows(TimeService.CurrentTime) };
        board.Read(answer);
        if (CanBeListed || ignoreBinding && PlayerService.IsDeveloper) await UpdatePlayer(board);
        return board;
    }

    /// <summary>Takes the player off it. False when he may still stand there.</summary>
    public Task<bool> RemovePlayer() => Board.Change(stored =>
    {
        var board = new LeaderboardCollection();
        board.Read(stored);
        return board.TopPlayers.Remove(PlayerService.PlayerAuthService.GetPlayerId()) ? board.Write() : null;
    });

    /// <summary>The player's row, or what it would be.</summary>
    public LeaderboardPlayerData GetCurrentPlayer(LeaderboardCollection leaderboardCollection, out bool inLeaderboard)
    {
        inLeaderboard = leaderboardCollection.TopPlayers.TryGetValue(PlayerService.PlayerAuthService.GetPlayerId(), out var player);
        return player ?? MakeRow(PlayerService.CampaignService.GetCurrentStage());
    }

    /// <summary>The place that the player would take among these, from 1 on.</summary>
    public int GetPlaceWaiting(List<LeaderboardPlayerData> topPlayers)
    {
        var player = MakeRow(PlayerService.CampaignService.GetMaxStage());
        return 1 + topPlayers.Count(other => other.CompareTo(player) >= 0);
    }

    public List<ResourceItem> GetRewards(CampaignDifficultLevel difficulty) => ResourceService.FromTable(_configData.Rewards.GetValueOrDefault(difficulty) ?? []);

    /// <summary>Pays the reward that is next, once.</summary>
    /// <returns>What the player has got; nothing if that hour is still to come.</returns>
    public List<ResourceItem> ClaimReward()
    {
        var campaign = PlayerService.CampaignService;
        if (campaign.GetCampaignRewardState(out var difficulty) != CampaignRewardState.CAN_CLAIM) return [];
        campaign.ClaimReward((int)difficulty);
        return ResourceService.AddAll(GetRewards(difficulty), EarnSource.leader_board, $"{(int)difficulty}", ResourceFromType.normal);
    }

    async Task UpdatePlayer(LeaderboardCollection board)
    {
        // With a clock that is off the player would throw out the others.
        var (succeed, now) = await TimeService.GetServerTime();
        if (!succeed || now.Date != TimeService.CurrentTime.Date) return;
        var player = MakeRow(PlayerService.CampaignService.GetMaxStage());
        bool isWritten = await Board.Change(stored =>
        {
            // Others may have written meanwhile.
            board.Read(stored);
            bool isChanged = board.RemoveOfflinePlayer(now, _configData.MaxOfflineTime);
            isChanged |= board.CheckAddPlayerToLeaderboard(player);
            return isChanged ? board.Write() : null;
        });
        if (!isWritten) LogHelper.LogError("[LEADERBOARD] The player's place was not written. The next visit tries again.");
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
