namespace Campaign;

/// <summary>Keeps the player's current and highest stage on the road, and reports each attempt to analytics.</summary>
public sealed class CampaignService : PlayerServiceBase<PlayerCampaignCollection>
{
    CampaignTrackingBattleEndMemo? _trackingMemo;

    public CampaignService() => CreateOrLoadPlayerCollection();

    /// <summary>1 to 4, <see cref="CampaignConstant.WAVE_BOSS"/> or <see cref="CampaignConstant.WAVE_LOOP"/>. Not saved.</summary>
    public int CurrentWave { get; set; } = CampaignConstant.WAVE_MIN;

    /// <summary>The lost boss fight that the player can repeat, if there is one.</summary>
    public LostBoss? LostBoss { get; set; }

    /// <summary>Number of boss fights lost since the player came to this stage. Not saved.</summary>
    public int Losses { get; set; }

    /// <summary>
    /// Whether the player should train this stat after a defeat. A player below the highest stage has lost a wave, and needs health.
    /// </summary>
    public bool SuggestsTraining(StatType stat) => LostBoss?.SuggestsTraining(stat) ?? stat == StatType.health && GetCurrentStage() < GetMaxStage();

    public bool FirstDie => Collection.FirstDie;

    public int GetCurrentStage() => Collection.CurrentStage;

    public int GetMaxStage() => Collection.MaxReachedStage;

    public void OnStageClear()
    {
        AppsFlyerService.LogEventCompleteCampaign(Collection.CurrentStage);
        int next = CampaignHelper.GetNextCampaignLevel(Collection.CurrentStage);
        MoveTo(next, Math.Max(next, Collection.MaxReachedStage));
    }

    void MoveTo(int stage, int maxStage)
    {
        bool isNew = Collection.MaxReachedStage < maxStage;
        (Collection.CurrentStage, Collection.MaxReachedStage, Losses) = (stage, maxStage, 0);
        SavePlayerCollection();
        this.Pub(MessageId.campaign_stage_change, true);
        if (isNew) this.Pub(MessageId.campaign_reach_new_max_stage);
    }

    public void OnStageLose()
    {
        (Collection.CurrentStage, Losses) = (CampaignHelper.GetPreviousCampaignLevel(Collection.CurrentStage), 0);
        SavePlayerCollection();
        this.Pub(MessageId.campaign_stage_change, false);
    }

    /// <summary>Moves the player to this stage, which also becomes the highest one.</summary>
    public void CheatState(int stage)
    {
        if (!CampaignHelper.IsStage(stage))
        {
            Logging.LogHelper.LogError($"[CAMPAIGN] There is no stage {stage}, so the player was not moved.");
            return;
        }
        MoveTo(stage, stage);
    }

    public void SetFirstDie()
    {
        if (Collection.FirstDie) return;
        Collection.FirstDie = true;
        SavePlayerCollection();
        this.Pub(MessageId.hero_first_die);
    }

    // --- The reward of each difficulty, taken in order ---

    /// <param name="level">The difficulty whose reward comes next.</param>
    public CampaignRewardState GetCampaignRewardState(out CampaignDifficultLevel level)
    {
        int reached = CampaignHelper.GetDifficulty(Collection.MaxReachedStage);
        for (level = CampaignDifficultLevel.normal; level <= CampaignDifficultLevel.legendary; level++)
        {
            if (reached < (int)level) return CampaignRewardState.LOCK;
            if (!Collection.RewardsClaimed.Contains(level)) return CampaignRewardState.CAN_CLAIM;
        }
        level = CampaignDifficultLevel.endless;
        if (reached <= (int)CampaignDifficultLevel.legendary) return CampaignRewardState.LOCK;
        return Collection.RewardsClaimed.Contains(level) ? CampaignRewardState.CLAIMED_ALL : CampaignRewardState.CAN_CLAIM;
    }

    /// <summary>Saves that the reward of this difficulty was paid.</summary>
    public void ClaimReward(int difficultyLevel)
    {
        Collection.RewardsClaimed.Add((CampaignDifficultLevel)difficultyLevel);
        SavePlayerCollection();
    }

    // --- Analytics of an attempt at a stage ---

    public void StartNewTracking(int heroId)
    {
        _trackingMemo = new CampaignTrackingBattleEndMemo(Collection.CurrentStage, CurrentWave, TimeService.CurrentTime);
        OnChangeHeroToTracking(heroId);
    }

    public void ContinueOldTracking(int heroId)
    {
        if (_trackingMemo?.stageId != Collection.CurrentStage)
        {
            StartNewTracking(heroId);
            return;
        }
        _trackingMemo.lastStartTime = TimeService.CurrentTime;
        OnChangeHeroToTracking(heroId);
    }

    public void OnChangeHeroToTracking(int heroId) => _trackingMemo?.heroUsed.Add(heroId);

    public void UpdateTrackingGoldEarn(in BigNumber gold)
    {
        if (_trackingMemo is { } memo) memo.totalGoldEarn += gold;
    }

    public void PushTracking(BattleEndResultEnum battleResult, float bossHealthPercent)
    {
        if (_trackingMemo is not { } memo) return;
        _trackingMemo = null;
        memo.playTime += (TimeService.CurrentTime - memo.lastStartTime).TotalSeconds;
        memo.bossRemainHp = bossHealthPercent;
        memo.maxWave = CurrentWave;
        Singleton.Of<FirebaseBattleEndTracker>().LogBattleEndCampaign(battleResult, memo);
        Singleton.Of<FirebaseResourceTracker>().LogEarnResource([memo.GetGoldEarn()], EarnSource.campaign, $"{memo.stageId}");
    }
}
