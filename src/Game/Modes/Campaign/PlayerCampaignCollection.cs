namespace Campaign;

/// <summary>Names under which the campaign's data is stored in the cloud.</summary>
public static class CampaignTag
{
    public const string CURRENT_STAGE = "current_stage";
    public const string MAX_REACHED_STAGE = "max_reached_stage";
    public const string REWARD_CLAIMED = "reward_claimed_campaign";
    public const string FIRST_DIE = "first_die";
}

/// <summary>How far the player has come on the road.</summary>
public sealed class PlayerCampaignCollection : BasePlayerComponent
{
    [CloudField(CampaignTag.CURRENT_STAGE)]
    public int CurrentStage { get; set; } = CampaignHelper.GetFirstDefaultCampaignLevel();

    [CloudField(CampaignTag.MAX_REACHED_STAGE)]
    public int MaxReachedStage { get; set; } = CampaignHelper.GetFirstDefaultCampaignLevel();

    [CloudField(CampaignTag.REWARD_CLAIMED)]
    public List<CampaignDifficultLevel> RewardsClaimed { get; set; } = [];

    /// <summary>Whether the hero has ever been beaten.</summary>
    [CloudField(CampaignTag.FIRST_DIE)]
    public bool FirstDie { get; set; }

    protected override void Mend()
    {
        if (!CampaignHelper.IsStage(CurrentStage)) CurrentStage = MaxReachedStage;
        if (!CampaignHelper.IsStage(CurrentStage)) CurrentStage = CampaignHelper.GetFirstDefaultCampaignLevel();
        if (!CampaignHelper.IsStage(MaxReachedStage)) MaxReachedStage = CurrentStage;
    }
}
