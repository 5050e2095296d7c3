using static Campaign.CampaignConstant;

namespace Campaign;

/// <summary>
/// The battle along the road: four waves and a boss, then the next stage. A lost wave costs one stage. After a lost boss fight, waves come
/// in a loop until the player challenges the boss again.
/// <para>
/// One flow runs at a time: a wave, the way to a boss, a victory or a defeat. Starting another flow cancels the current one at its pause. Once a
/// fight is decided, its result can't change.
/// </para>
/// </summary>
public sealed class ManagerModeCampaign() : ManagerModeBase(GameplayMode.campaign), IUpdateRealTime
{
    /// <summary>Seconds before a wave, before a boss is announced, and without music after a victory.</summary>
    const float WaveGap = 1.5f, BossGap = 1, Quiet = 0.5f;

    readonly CampaignConfigData _campaignData = Singleton.Of<LoadResourceService>().LoadCsv<CampaignConfigData>();
    /// <summary>Real seconds since a defeat showed a tip.</summary>
    float _timeShowLosePopup = float.MaxValue;
    double _bossCame;
    EffectSum _goldEarnEffectBuff;
    BigNumber _idleGoldEarn;
    float _timerUpdateTrackingIdleEarn;

    static CampaignService Progress => PlayerService.CampaignService;

    float BossHealthLeft => Progress.CurrentWave == WAVE_BOSS && Boss != null ? Boss.AgentStats.GetCurrentHealthPercent() : 1;

    /// <summary>Share of the boss fight's time for which the hero survived; 1 only if the time ran out.</summary>
    float Stood => Player!.AgentStats.IsDead()
        ? Math.Clamp((float)(Loop.GameTime - _bossCame) / PlayerService.EffectService.GetBossBattleTime(BOSS_FIGHT_TIME), 0.01f, 0.99f) : 1;

    bool IsTipDue => _timeShowLosePopup >= _campaignData.TimeDelayShowLoseTip;

    /// <summary>Region whose landscape is shown. A defeat doesn't change it.</summary>
    public int Land { get; private set; }

    protected override void OnCreated()
    {
        base.OnCreated();
        this.Sub(MessageId.hero_change, ChangeHero, MessagePriority.MEDIUM);
        this.Sub(MessageId.campaign_click_fight_boss, ChallengeBoss);
        this.Sub(MessageId.campaign_boss_fight_run_out_of_time, OnBossTimeOut);
        this.Sub<EffectCampaignGoldEarnMessage>(MessageId.effect_campaign_gold_earn_active, OnGoldEffect);
    }

    public override async Task OnOpenModeAsync()
    {
        await base.OnOpenModeAsync();
        LoadBackground();
        SpawnInstanceHero();
        PlayBGM();
        // The player comes back to the announcement of a boss, not to the middle of its fight.
        if (Progress.CurrentWave == WAVE_BOSS) Progress.CurrentWave = WAVE_MAX;
        NotifyChangeWave();
        Start(Progress.CurrentWave == WAVE_MAX ? GoToBoss : SendWave);
        if (Progress.CurrentWave != WAVE_MIN) Progress.ContinueOldTracking(PlayerService.HeroService.GetHeroUsing());
        Singleton.Of<TimeUpdateService>().RegisterUpdateRealTime(this);
        IsRunning = true;
    }

    public override void OnCloseMode()
    {
        base.OnCloseMode();
        Singleton.Of<TimeUpdateService>().RemoveUpdateRealTime(this);
        Progress.PushTracking(BattleEndResultEnum.other, BossHealthLeft);
        DespawnAllAgents();
        UIService.Showing.Remove(this);
        // The boss is announced, but hasn't come yet.
        if (UIService.HasBoss && Boss == null) this.Pub(MessageId.campaign_cancel_fight_boss, false);
        UIService.HasBoss = false;
        // The next mode may have no music of its own, and must not keep that of a boss.
        PlayBGM();
    }

    /// <summary>Puts the player at the beginning of a stage.</summary>
    public static void GoTo(int stage)
    {
        Progress.CheatState(stage);
        Progress.CurrentWave = WAVE_MIN;
        if (Instance is ManagerModeCampaign) BackToRoad().Forget();
    }

    /// <summary>Starts a flow, and ends the one that was running.</summary>
    void Start(Func<Task> flow)
    {
        CancelDelay();
        flow().Forget();
    }

    // --- The flows ---

    async Task SendWave()
    {
        var wave = _campaignData.GetEnemySpawnMessage(Progress.GetCurrentStage());
        await DelayTime(WaveGap);
        for (int i = 0; i < wave.enemyNumber; i++)
        {
            await WaitForNoHitStop();
            var place = GetEnemySpawnPos(isBoss: false);
            SpawnFoe(wave.GetEnemy(), (wave.healthStat, wave.attackStat), isBoss: false, place);
            await DelayTime(Chance.Range(0.1f, 0.3f));
        }
    }

    async Task GoToBoss()
    {
        await DelayTime(BossGap);
        if (UIService.IsDistractedByGame)
        {
            // The player would not notice the boss, so the last wave comes again.
            PlayerPassStage();
            Start(SendWave);
            return;
        }
        Progress.CurrentWave = WAVE_BOSS;
        Start(FightBoss);
        NotifyChangeWave();
    }

    async Task FightBoss()
    {
        var boss = _campaignData.GetBossSpawnMessage(Progress.GetCurrentStage());
        string bossType = boss.GetEnemy();
        this.Pub(MessageId.campaign_fight_boss, new FightBossMessage(PlayerService.HeroService.GetHeroUsing(), bossType));
        AudioUtil.PlayMusic(AudioClipName.bgm_boss_stage);
        await DelayTime(BossEnters.Falls);
        SpawnFoe(bossType, (boss.healthStat, boss.attackStat), isBoss: true, GetEnemySpawnPos(isBoss: true));
        _bossCame = Loop.GameTime;
    }

    async Task WinStage()
    {
        // Unlike after a defeat, the hero's skills go on.
        IsDecided = true;
        Progress.PushTracking(BattleEndResultEnum.win, 0);
        Progress.OnStageClear();
        Progress.CurrentWave = WAVE_MIN;
        this.Pub(MessageId.campaign_boss_fight_win);
        // A new land begins in silence. Its music starts together with its light.
        bool isNewLand = CampaignHelper.GetMedium(Progress.GetCurrentStage()) != Land;
        PlayBGM(isNewLand ? AfterFight + CloudTransitionEffect.ClosingTime + LandReached.Wakes : Quiet);
        await DelayTime(AfterFight);
        await CloseClouds();
        LoadBackground();
        if (isNewLand) this.Pub(RoadMessage.land_reached);
        NotifyChangeWave();
        RefreshHero();
        PlayerPassStage();
        if (isNewLand) await DelayTime(LandReached.Held);
        await SendWave();
    }

    async Task Lose()
    {
        UIService.Showing.Add(this);
        bool isBossLost = Progress.CurrentWave == WAVE_BOSS;
        if (isBossLost) Progress.Losses++;
        Progress.LostBoss = Boss is { } boss ? new LostBoss(boss.EnemyType, BossHealthLeft, Stood) : null;
        Progress.SetFirstDie();
        // This comes before Decide, which ends effects that the advice counts.
        ShowDefeatTip();
        Decide(isWon: false);
        Progress.PushTracking(BattleEndResultEnum.lose, BossHealthLeft);
        if (isBossLost) this.Pub(MessageId.campaign_stage_change, false);
        else Progress.OnStageLose();
        Progress.CurrentWave = isBossLost ? WAVE_LOOP : WAVE_MIN;
        await DelayTime(AfterFight);
        await CloseClouds();
        if (isBossLost)
        {
            PlayBGM();
            ClearSkills();
        }
        NotifyChangeWave();
        ClearAllEnemies();
        SpawnInstanceHero().SkeletonAnim.Sit();
        // The hero is back, even if the wave is won before all its enemies have come.
        try { await SendWave(); }
        finally
        {
            if (IsRunning) this.Pub(MessageId.hero_respawn);
        }
    }

    /// <summary>Shows what would have helped, or only the result if such a tip was shown shortly before.</summary>
    void ShowDefeatTip()
    {
        bool showTip = IsTipDue;
        if (!UIService.OpenLoseCampaignActivity(showTip)) return;
        if (showTip) _timeShowLosePopup = 0;
        Progress.LostBoss?.IsTipShown = true;
    }

    /// <summary>Completes as soon as the clouds hide the scene.</summary>
    Task CloseClouds()
    {
        Scene.Find<CloudTransitionEffect>()?.Transition();
        return DelayTime(CloudTransitionEffect.ClosingTime);
    }

    // --- What happens in the battle ---

    protected override void OnPlayerDead()
    {
        this.Pub(MessageId.hero_die);
        Start(Lose);
    }

    protected override void OnFoeDead(IAgent foe)
    {
        DropGold(foe);
        Forget(foe.InstanceId);
        this.Pub(MessageId.enemy_campaign_die);
        if (DictEnemies.Count == 0 && !IsDecided) OnAllEnemiesDead();
    }

    void OnAllEnemiesDead()
    {
        this.Pub(MessageId.campaign_wave_win);
        if (Progress.CurrentWave == WAVE_BOSS) Start(WinStage);
        else if (Progress.CurrentWave == WAVE_MAX) Start(GoToBoss);
        else
        {
            if (Progress.CurrentWave != WAVE_LOOP) Progress.CurrentWave++;
            NotifyChangeWave();
            PlayerPassStage();
            Start(SendWave);
        }
    }

    void ChallengeBoss()
    {
        if (Progress.CurrentWave != WAVE_LOOP || IsDecided) return;
        ClearAllEnemies();
        RefreshHero();
        Progress.CurrentWave = WAVE_BOSS;
        NotifyChangeWave();
        Start(FightBoss);
        Progress.StartNewTracking(PlayerService.HeroService.GetHeroUsing());
        FirebaseButtonClickTracker.LogButtonClick("battle", $"{Progress.GetCurrentStage()}");
    }

    void OnBossTimeOut()
    {
        if (Progress.CurrentWave == WAVE_BOSS && !IsDecided) Start(Lose);
    }

    void ChangeHero()
    {
        // After a defeat, the new hero appears with the next wave anyway.
        if (Player is not { Trans.Active: true } old) return;
        var (position, seen, health, target) = (old.Position, old.SkeletonAnim.Feet, old.AgentStats.GetCurrentHealthPercent(), old.Target);
        var hero = SpawnInstanceHero(position);
        hero.SkeletonAnim.TakeOver(seen);
        hero.Target = target;
        hero.AgentStats.ChangeHealthByPercent(health);
        Progress.OnChangeHeroToTracking(hero.HeroId);
    }

    /// <summary>Announces the current wave, and forgets what belonged to the last one.</summary>
    void NotifyChangeWave()
    {
        int wave = Progress.CurrentWave;
        IsDecided = false;
        Boss = null;
        UIService.Showing.Remove(this);
        UIService.HasBoss = wave == WAVE_BOSS;
        this.Pub(MessageId.campaign_wave_change, wave);
        if (wave == WAVE_LOOP) return;
        Progress.LostBoss = null;
        PushTrackingIdleEarn();
        if (wave is WAVE_MIN or WAVE_BOSS) ClearSkills();
        if (wave == WAVE_MIN) Progress.StartNewTracking(PlayerService.HeroService.GetHeroUsing());
    }

    /// <summary>Puts the hero back to the start, in full health.</summary>
    void RefreshHero()
    {
        if (Player is not { } hero || hero.AgentStats.IsDead())
        {
            // A last blow has killed the hero after the victory.
            SpawnInstanceHero();
            return;
        }
        hero.Position = GetPlayerSpawnPos();
        hero.SkeletonAnim.Follow();
        hero.ReloadData();
    }

    /// <param name="after">Seconds of silence before the music.</param>
    static void PlayBGM(float after = 0) => AudioUtil.PlayMusic(CampaignConfigData.GetMusic(Progress.GetCurrentStage()), after);

    void LoadBackground()
    {
        int stage = Progress.GetCurrentStage();
        Land = CampaignHelper.GetMedium(stage);
        SpawnMap(CampaignConfigData.GetBackground(stage));
    }

    // --- Gold ---

    /// <summary>The gold is paid when the coins have flown to the gold counter.</summary>
    void DropGold(IAgent enemy)
    {
        int stage = Progress.GetCurrentStage();
        var gold = Progress.CurrentWave == WAVE_BOSS ? _campaignData.GetBossGoldDrop(stage) : _campaignData.GetEnemyGoldDrop(stage);
        gold = EffectHelper.CalculateEffectValue(gold, Singleton.Of<EffectService>().GetEffectData(EffectType.campaign_gold_earn));
        gold = EffectHelper.CalculateEffectValue(gold, _goldEarnEffectBuff);
        this.Pub(MessageId.campaign_gold_drop, new GoldDropMessage(gold, enemy.SkeletonAnim.Chest));
        if (Progress.CurrentWave == WAVE_LOOP) _idleGoldEarn += gold;
        else Progress.UpdateTrackingGoldEarn(gold);
    }

    void OnGoldEffect(EffectCampaignGoldEarnMessage effect)
    {
        if (effect.isActive) _goldEarnEffectBuff.Add(effect.calculationType, effect.value);
        else _goldEarnEffectBuff.Remove(effect.calculationType, effect.value);
    }

    public void UpdateRealTime(float deltaTime)
    {
        _timeShowLosePopup += deltaTime;
        // A player who was in another view during the defeat gets the tip on returning.
        if (Progress.LostBoss is { IsTipShown: false } && IsTipDue) ShowDefeatTip();
        if (Progress.CurrentWave != WAVE_LOOP) return;
        _timerUpdateTrackingIdleEarn += deltaTime;
        if (_timerUpdateTrackingIdleEarn > IDLE_EARN_TRACKING_UPDATE) PushTrackingIdleEarn();
    }

    void PushTrackingIdleEarn()
    {
        _timerUpdateTrackingIdleEarn = 0;
        if (!_idleGoldEarn.IsGreaterThanZero()) return;
        var gold = new ResourceItem(ResourceType.money, (int)MoneyType.gold, _idleGoldEarn);
        _idleGoldEarn = BigNumber.Zero;
        Singleton.Of<FirebaseResourceTracker>().LogEarnResource([gold], EarnSource.campaign_idle, $"{Progress.GetCurrentStage()}");
    }
}
