namespace IdleReward;

/// <param name="IdleTime">Seconds for which the player got rewards.</param>
/// <param name="RewardExtra">Additional rewards that an advertisement can bring, or has just brought.</param>
public sealed record IdleRewardResultCode(int LogicCode, double IdleTime, List<ResourceItem> Rewards, List<ResourceItem> RewardExtra)
    : ResultCode(LogicCode);

/// <summary>
/// The idle rewards: gold, trait keys and items for the time since the last claim, even while the game was closed.
/// </summary>
public sealed class IdleRewardService : PlayerServiceBase<PlayerIdleRewardCollection>
{
    readonly IdleRewardConfigData _config = Singleton.Of<LoadResourceService>().LoadCsv<IdleRewardConfigData>();

    public IdleRewardService()
    {
        CreateOrLoadPlayerCollection();
        // A new record must be saved, since its idle time begins now.
        SavePlayerCollection();
    }

    public bool IsCanActiveIdleReward() =>
        PlayerService.UnlockFeatureService.IsUnlocked(FeatureType.idle_reward) && HasEnough;

    /// <summary>If a table could not be read, there is no gold. The time since the last claim is then kept for later.</summary>
    bool HasEnough => GetCurrentIdleTime() >= _config.Min && GetGoldReward(_config.Max).ResourceBigNumber.IsGreaterThanZero();

    /// <summary>False until there is anything to claim.</summary>
    public bool CanBeIntroduced => HasClaimed || HasEnough;

    protected override void KeepDates(StoredDates dates) => Collection.LastClaimedTime = dates.NotInFuture(Collection.LastClaimedTime);

    public ResultCode CheckClaim() => IsCanActiveIdleReward() ? LogicCode.SUCCESS
        : new ResultCode(LogicCode.IDLE_REWARD_NOT_REACH_MIN_TIME) { Wait = TimeSpan.FromSeconds(_config.Min - GetCurrentIdleTime()) };

    /// <summary>Seconds since the last claim, up to the longest time that counts.</summary>
    public double GetCurrentIdleTime() => Math.Min((TimeService.CurrentTime - Collection.LastClaimedTime).TotalSeconds, _config.Max);

    public float GetIdleTimeMax() => _config.Max;

    public bool HasClaimed => Collection.HasClaimed;

    /// <summary>Whether nothing more is collected until the next claim.</summary>
    public bool IsFull => GetCurrentIdleTime() >= _config.Max;

    /// <summary>Computes the idle rewards: gold first, then keys, then items.</summary>
    /// <param name="idleTime">In seconds.</param>
    public List<ResourceItem> GetIdleReward(int campaignLevel, double idleTime)
    {
        var (row, share) = (_config.GetRow(campaignLevel), GetShare(idleTime));
        List<ResourceItem> found = [Gold(row, share)];
        var keys = row.TraitReward * share;
        if (keys.GetValueInInteger() > 0) found.Add(new ResourceItem(ResourceType.money, (int)MoneyType.trait_key, keys));
        found.AddRange(Singleton.Of<ItemRandomService>().RandomItems(row.Items.ToDictionary(item => item.Key, item => (int)(item.Value * share))));
        return found;
    }

    /// <summary>Computes the gold for some seconds at the farthest stage. Claims nothing.</summary>
    public ResourceItem GetGoldReward(float idleTime) => Gold(_config.GetRow(PlayerService.CampaignService.GetMaxStage()), GetShare(idleTime));

    /// <summary>Grants everything that was collected since the last claim.</summary>
    public IdleRewardResultCode OnClickClaimReward()
    {
        if (!IsCanActiveIdleReward()) return new IdleRewardResultCode(LogicCode.IDLE_REWARD_NOT_REACH_MIN_TIME, 0, [], []);
        var (road, idleTime) = (PlayerService.CampaignService, GetCurrentIdleTime());
        var rewards = GetIdleReward(road.GetMaxStage(), idleTime);
        (Collection.LastClaimedTime, Collection.HasClaimed) = (TimeService.CurrentTime, true);
        Collection.ExtraRewards = idleTime < _config.Extra ? [] : GetIdleReward(road.GetCurrentStage(), idleTime * _config.ExtraShare);
        SavePlayerCollection();
        ResourceService.AddAll(rewards, EarnSource.idle_reward, null, ResourceFromType.normal);
        this.Pub(MessageId.idle_reward_obtain);
        int code = Collection.ExtraRewards.Count > 0 ? LogicCode.IDLE_REWARD_SUCCESS_WITH_EXTRA_REWARDS : LogicCode.SUCCESS;
        return new IdleRewardResultCode(code, idleTime, rewards, Collection.ExtraRewards);
    }

    public IdleRewardResultCode OnWatchAdSuccessClaimExtraReward()
    {
        var extra = Collection.ExtraRewards;
        if (extra.Count == 0) return new IdleRewardResultCode(LogicCode.IDLE_REWARD_NOT_HAVE_EXTRA_REWARDS_TO_CLAIM, 0, [], []);
        Collection.ExtraRewards = [];
        ResourceService.AddAll(extra, EarnSource.idle_reward, null, ResourceFromType.ads);
        return new IdleRewardResultCode(LogicCode.SUCCESS, 0, [], extra);
    }

    float GetShare(double idleTime) => (float)(idleTime / _config.Max);

    static ResourceItem Gold(IdleRewardCsv row, float share) => new(ResourceType.money, (int)MoneyType.gold, row.GoldReward * share);
}
