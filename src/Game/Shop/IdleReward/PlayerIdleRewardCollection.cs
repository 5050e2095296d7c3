using System.Text.Json.Serialization;

namespace IdleReward;

/// <summary>The player's last claim of the idle rewards.</summary>
public sealed class PlayerIdleRewardCollection : BasePlayerComponent
{
    [CloudField("last_claimed_time")] public DateTime LastClaimedTime { get; set; } = TimeService.CurrentTime;

    /// <summary>Whether the player has ever claimed the idle rewards.</summary>
    [CloudField("has_claimed")] public bool HasClaimed { get; set; }

    /// <summary>Rewards that the player can add to the last claim for an advertisement.</summary>
    [JsonIgnore] public List<ResourceItem> ExtraRewards { get; set; } = [];
}
