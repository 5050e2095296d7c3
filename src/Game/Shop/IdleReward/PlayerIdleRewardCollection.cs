using System.Text.Json.Serialization;

namespace IdleReward;

/// <summary>The last claim, since which the company has been collecting.</summary>
public sealed class PlayerIdleRewardCollection : BasePlayerComponent
{
    [CloudField("last_claimed_time")] public DateTime LastClaimedTime { get; set; } = TimeService.CurrentTime;

    /// <summary>Whether the player has claimed at least once in the journey.</summary>
    [CloudField("has_claimed")] public bool HasClaimed { get; set; }

    /// <summary>Rewards that an advertisement would add to the last claim.</summary>
    [JsonIgnore] public List<ResourceItem> ExtraRewards { get; set; } = [];
}
