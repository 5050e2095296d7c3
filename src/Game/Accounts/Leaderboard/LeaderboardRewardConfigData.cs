using Campaign;

namespace Leaderboard;

/// <summary>Static data of the leaderboard.</summary>
public sealed class LeaderboardRewardConfigData : ICheckedTable
{
    /// <summary>Seconds without a visit to the board after which a player leaves it.</summary>
    public long MaxOfflineTime { get; init; }
    /// <summary>Rewards for reaching each hour of the night.</summary>
    public Dictionary<CampaignDifficultLevel, List<ResourceItem>> Rewards { get; init; } = [];

    public void Check(TableCheck check)
    {
        check.Require(MaxOfflineTime > 0, "leaderboard.maxOfflineTime", "must be above 0, or nobody stays on the board");
        foreach (var hour in Enum.GetValues<CampaignDifficultLevel>())
            check.Require(hour == CampaignDifficultLevel.easy || Rewards.ContainsKey(hour), "leaderboard.rewards", $"{hour} has no reward");
    }
}
