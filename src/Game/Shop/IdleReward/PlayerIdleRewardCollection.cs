using System.Text.Json.Serialization;

namespace IdleReward;

/// <summary>Since when the company has been collecting.</summary>
public sealed class PlayerIdleRewardCollection : BasePlayerComponent
{
    [CloudField("last_claimed_time")] public DateTime LastClaimedTime { get; set; } = TimeService.CurrentTime;

    /// <summary>At least once in the journey.</summary>
    [CloudField("has_claimed")] public bool HasClaimed { get; set; }

    /// <summary>What an advertisement would add to the last claim.</summary>
    [JsonIgnore] public List<ResourceItem> ExtraRewards { get; set; } = [];
}
