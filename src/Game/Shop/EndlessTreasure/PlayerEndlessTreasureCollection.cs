namespace EndlessTreasure;

/// <summary>The player's progress in the bottomless trunk.</summary>
public sealed class PlayerEndlessTreasureCollection : BasePlayerComponent
{
    /// <summary>Id of the last layer that was emptied, or 0.</summary>
    [CloudField("stage_claimed")] public int StageClaimed { get; set; }

    /// <summary>Time at which the trunk closes. The default date until the trunk has opened.</summary>
    [CloudField("time_end")] public DateTime TimeEnd { get; set; }
    [CloudField("end_by_visits")] public DateTime EndByVisits { get; set; }

    /// <summary>Whether the trunk's view has already opened by itself.</summary>
    [CloudField("is_shown")] public bool IsShown { get; set; }

    /// <summary>The rewards that the player has chosen, by layer.</summary>
    [CloudField("reward_selected_stage")] public Dictionary<int, PlayerStageSelectedReward> RewardStageSelected { get; set; } = [];

    protected override void Mend() => StageClaimed = Math.Max(0, StageClaimed);
}

public sealed class PlayerStageSelectedReward
{
    [CloudKey, CloudField("stage_id")] public int StageId { get; set; }

    /// <summary>The chosen rewards, by their place in the layer.</summary>
    [CloudField("reward_selected_dic")] public Dictionary<int, PlayerSelectedReward> RewardSelected { get; set; } = [];
}

public sealed class PlayerSelectedReward
{
    [CloudKey, CloudField("index")] public int Index { get; set; }
    [CloudField("reward_selected")] public ResourceItem RewardSelected { get; set; } = new();
}
