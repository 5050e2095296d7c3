using System.Text.Json.Serialization;

namespace IdleReward;

/// <summary>The player's last claim of the idle rewards.</summary>
public sealed class PlayerIdleRewardCollection : BasePlayerComponent
{
    [CloudField("last_claimed_time")] public DateTime LastClaimedTime { get; set; } = TimeService.CurrentTime;

    [CloudField("has_claimed")] public bool HasClaimed { get; set; }

    /// <summary>Rewards that an advertisement would add to the last claim.</summary>
    [JsonIgnore] public List<ResourceItem> ExtraRewards { get; set; } = [];
}
