namespace EndlessTreasure;

/// <summary>How deep the player has come in the trunk.</summary>
public sealed class PlayerEndlessTreasureCollection : BasePlayerComponent
{
    /// <summary>The last layer that was emptied; 0 before the first.</summary>
    [CloudField("stage_claimed")] public int StageClaimed { get; set; }

    /// <summary>Has no value before the trunk was first opened.</summary>
    [CloudField("time_end")] public DateTime TimeEnd { get; set; }
    [CloudField("end_by_visits")] public DateTime EndByVisits { get; set; }

    /// <summary>It has opened by itself once, and never will again.</summary>
    [CloudField("is_shown")] public bool IsShown { get; set; }

    /// <summary>What the player has chosen, by layer.</summary>
    [CloudField("reward_selected_stage")] public Dictionary<int, PlayerStageSelectedReward> RewardStageSelected { get; set; } = [];

    protected override void Mend() => StageClaimed = Math.Max(0, StageClaimed);
}

public sealed class PlayerStageSelectedReward
{
    [CloudKey, CloudField("stage_id")] public int StageId { get; set; }

    /// <summary>By the place of the choice among the layer's rewards.</summary>
    [CloudField("reward_selected_dic")] public Dictionary<int, PlayerSelectedReward> RewardSelected { get; set; } = [];
}

public sealed class PlayerSelectedReward
{
    [CloudKey, CloudField("index")] public int Index { get; set; }
    [CloudField("reward_selected")] public ResourceItem RewardSelected { get; set; } = new();
}
