using Ads;

namespace EndlessTreasure;

/// <summary>
/// The bottomless trunk, which is open only once, for some days. The player empties its layers from the top down, some of them for an
/// advertisement or money.
/// </summary>
public sealed class EndlessTreasureService : PlayerServiceBase<PlayerEndlessTreasureCollection>
{
    readonly EndlessTreasureConfigData _configData = Singleton.Of<LoadResourceService>().LoadCsv<EndlessTreasureConfigData>();

    public EndlessTreasureService()
    {
        CreateOrLoadPlayerCollection();
        CheckOpen();
        // Opens the trunk before the views ask whether it is open.
        this.Sub(MessageId.unlock_feature_has_new_unlocked, CheckOpen, MessagePriority.HIGHEST);
    }

    public IReadOnlyList<EndlessTreasureStageCsv> Stages => _configData.stages;
    public int StageClaimed => Collection.StageClaimed;
    public TimeSpan TimeRemaining => Collection.TimeEnd == default ? TimeSpan.Zero
        : new LastingTime(Collection.TimeEnd.AddSeconds(-_configData.duration), _configData.duration, Collection.EndByVisits).TimeLeft;

    public bool IsOpen => Next != null && TimeRemaining > TimeSpan.Zero;

    public bool HasNews => IsOpen && Next is { type: StageType.FREE };

    EndlessTreasureStageCsv? Next => StageClaimed < Stages.Count ? Stages[StageClaimed] : null;

    /// <summary>Whether the trunk's view should open by itself now, which happens only once.</summary>
    public bool TryTakeAutoOpen()
    {
        if (Collection.IsShown || !HasNews) return false;
        Collection.IsShown = true;
        SavePlayerCollection();
        return true;
    }

    /// <summary>Rewards of a layer, with the player's picks in place of the choices.</summary>
    public List<ResourceItem> GetRewards(EndlessTreasureStageCsv stage)
    {
        var chosen = Collection.RewardStageSelected.GetValueOrDefault(stage.stageId)?.RewardSelected;
        return ResourceService.FromTable(stage.rewards, slot => chosen?.GetValueOrDefault(slot)?.RewardSelected.GetKeyCheckSame());
    }

    public void SetSelectedReward(int stageId, int slot, ResourceItem reward)
    {
        if (!Collection.RewardStageSelected.TryGetValue(stageId, out var stage))
            Collection.RewardStageSelected[stageId] = stage = new PlayerStageSelectedReward { StageId = stageId };
        stage.RewardSelected[slot] = new PlayerSelectedReward { Index = slot, RewardSelected = reward };
        SavePlayerCollection();
    }

    /// <summary>Lets the player choose again in layers that are not empty yet.</summary>
    public void ClearSelectedRewards()
    {
        foreach (int stage in Collection.RewardStageSelected.Keys.Where(stage => stage > StageClaimed).ToArray())
            Collection.RewardStageSelected.Remove(stage);
        SavePlayerCollection();
    }

    /// <summary>Empties the layer if it is the next one. If it has a price, the player pays first.</summary>
    /// <param name="show">Called with the granted rewards, except those of a purchase, which the store shows itself.</param>
    public void ClaimStageReward(int stageId, Action<List<ResourceItem>> show)
    {
        if (Next is not { } stage || stage.stageId != stageId) return;
        if (GetRewards(stage).Exists(reward => reward.IsChoice))
        {
            UIService.ShowToastNotification(GetLocalizedString("not_select_reward"));
            return;
        }
        switch (stage.type)
        {
            case StageType.FREE:
                show(ClaimRewards(stage, ResourceFromType.normal));
                break;
            case StageType.AD:
                PlayerService.AdsService.ShowAd(isPaid =>
                {
                    if (isPaid && Next == stage) show(ClaimRewards(stage, ResourceFromType.ads));
                }, AdPlacementType.@default);
                break;
            case StageType.IAP:
                // The chosen rewards are saved first, so that they arrive even if the purchase is cut off.
                if (!stage.rewards.Exists(reward => reward.IsChoice) || Singleton.Of<PlayerSaveLoadService>().SaveNow())
                    PlayerService.IAPService.PurchasePack(stage.ProductId);
                break;
        }
    }

    /// <summary>Delivers a layer that was paid for.</summary>
    public List<ResourceItem> PurchasePack(string productId) =>
        Array.Find(_configData.stages, stage => stage.type == StageType.IAP && stage.ProductId == productId) is { } stage
            ? ClaimRewards(stage, ResourceFromType.iap) : [];

    /// <summary>Opens the trunk again, with the given layer next.</summary>
    public void CheatOpen(int nextStage)
    {
        Open();
        Collection.StageClaimed = nextStage - 1;
        this.Pub(MessageId.endless_treasure_claimed_reward);
    }

    void CheckOpen()
    {
        // The trunk opens only once. If its table could not be read, it waits.
        if (Stages.Count > 0 && Collection.TimeEnd == default && PlayerService.UnlockFeatureService.IsUnlocked(FeatureType.endless_treasure)) Open();
    }

    void Open()
    {
        var time = new LastingTime(TimeService.CurrentTime, _configData.duration);
        (Collection.TimeEnd, Collection.EndByVisits) = (time.End, time.EndByVisits);
        Collection.StageClaimed = 0;
        SavePlayerCollection();
    }

    List<ResourceItem> ClaimRewards(EndlessTreasureStageCsv stage, ResourceFromType origin)
    {
        Collection.StageClaimed = stage.stageId;
        SavePlayerCollection();
        // A gift code can grant a layer before the player has made a choice. Then only the other rewards are granted.
        var paid = ResourceService.AddAll(
            GetRewards(stage).Where(reward => !reward.IsChoice), EarnSource.endless_treasure, $"{stage.stageId}", origin);
        this.Pub(MessageId.endless_treasure_claimed_reward);
        return paid;
    }
}
