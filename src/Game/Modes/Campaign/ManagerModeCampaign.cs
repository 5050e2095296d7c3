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

    CampaignConfigData _campaignData = null!;
    BigNumber _currentEnemyGoldDrop, _currentBossGoldDrop;
    bool _isDecided;
    bool _isShowActivityBossFight;
    float _timeShowLosePopup;
    double _bossCame;

    List<EffectData> _goldEarnPassiveBuff = [];
    EffectSum _goldEarnEffectBuff;

    BigNumber _idleGoldEarn;
    float _timerUpdateTrackingIdleEarn;

    static CampaignService Progress => PlayerService.CampaignService;

    float BossHealthLeft => Progress.CurrentWave == WAVE_BOSS && Boss != null ? Boss.AgentStats.GetCurrentHealthPercent() : 1;

    /// <summary>Share of the boss fight's time that has passed; 1 would mean that the time ran out.</summary>
    float Stood => Math.Clamp((float)(Loop.GameTime - _bossCame) / PlayerService.EffectService.GetBossBattleTime(BOSS_FIGHT_TIME), 0.01f, 0.99f);

    /// <summary>The boss, even after its fall; null while the next one is announced.</summary>
    public IAgent? Boss { get; private set; }

    /// <summary>Region whose landscape is shown. A defeat doesn't change it.</summary>
    public int Land { get; private set; }

    protected override void OnCreated()
    {
        base.OnCreated();
        this.Sub(MessageId.hero_change, ChangeHero, MessagePriority.MEDIUM);
        this.Sub<int>(MessageId.character_die, OnCharacterDie);
        this.Sub(MessageId.campaign_click_fight_boss, ChallengeBoss);
        this.Sub(MessageId.campaign_boss_fight_run_out_of_time, OnBossTimeOut);
        this.Sub<EffectCampaignGoldEarnMessage>(MessageId.effect_campaign_gold_earn_active, OnGoldEffect);
        this.Sub(MessageId.effect_passive_changed, LoadPassiveGoldEffects);
    }

    public override async Task OnOpenModeAsync()
    {
        await base.OnOpenModeAsync();
        _campaignData = Singleton.Of<LoadResourceService>().LoadCsv<CampaignConfigData>();
        _timeShowLosePopup = _campaignData.TimeDelayShowLoseTip;
        LoadBackground();
        LoadPassiveGoldEffects();
        SpawnInstanceHero();
        PlayBGM();
        if (Progress.CurrentWave is WAVE_BOSS or >= WAVE_MAX)
        {
            Progress.CurrentWave = WAVE_MAX;
            NotifyChangeWave();
            Start(GoToBoss);
        }
        else
        {
            NotifyChangeWave();
            Start(SendWave);
        }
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
        UIService.HasBoss = false;
        if (_isShowActivityBossFight) this.Pub(MessageId.campaign_cancel_fight_boss, false);
        _isShowActivityBossFight = false;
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
        int stage = Progress.GetCurrentStage();
        SetGoldDropValue(stage);
        var wave = _campaignData.GetEnemySpawnMessage(stage);
        var stats = StatsOf(wave);
        await DelayTime(WaveGap);
        for (int i = 0; i < wave.enemyNumber; i++)
        {
            await WaitForNoHitStop();
            SpawnInstanceEnemy(GetEnemySpawnPos(isBoss: false), wave.GetEnemy(), isBoss: false).AgentStats.InitStatCustom(stats);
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
            await SendWave();
            return;
        }
        Progress.CurrentWave = WAVE_BOSS;
        var fight = FightBoss();
        NotifyChangeWave();
        await fight;
    }

    async Task FightBoss()
    {
        int stage = Progress.GetCurrentStage();
        SetGoldDropValue(stage);
        var boss = _campaignData.GetBossSpawnMessage(stage);
        string bossType = boss.GetEnemy();
        Boss = null;
        _isShowActivityBossFight = true;
        this.Pub(MessageId.campaign_fight_boss, new FightBossMessage(PlayerService.HeroService.GetHeroUsing(), bossType));
        AudioUtil.PlayMusic(AudioClipName.bgm_boss_stage);
        await DelayTime(BossEnters.Falls);
        _isShowActivityBossFight = false;
        Boss = SpawnInstanceEnemy(GetEnemySpawnPos(isBoss: true), bossType, isBoss: true);
        Boss.AgentStats.InitStatCustom(StatsOf(boss));
        _bossCame = Loop.GameTime;
        this.Pub(MessageId.boss_instance_id, new BossInstanceIdMessage(gameplayMode, Boss.InstanceId));
    }

    async Task WinStage()
    {
        _isDecided = true;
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
        _isDecided = true;
        UIService.Showing.Add(this);
        var (isBossLost, isByTime) = (Progress.CurrentWave == WAVE_BOSS, Player is { } beaten && !beaten.AgentStats.IsDead());
        if (isBossLost) Progress.Losses++;
        Progress.LostBoss = isBossLost && Boss is { } boss ? new LostBoss(boss.EnemyType, BossHealthLeft, isByTime ? 1 : Stood) : null;
        Progress.SetFirstDie();
        ShowDefeatTip();
        SetImmortalAllEnemies();
        StopAllEnemies();
        this.Pub(MessageId.skill_remove_all_active_object);
        // If the time ran out, the hero sits down as after any other defeat.
        if (isByTime) Player!.AgentStates.ToState(StateDefine.Die);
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
        try { await SendWave(); }
        finally
        {
            if (IsRunning) this.Pub(MessageId.hero_respawn);
        }
    }

    /// <summary>Shows what would have helped, or only the result if such a tip was shown shortly before.</summary>
    void ShowDefeatTip()
    {
        bool showTip = _timeShowLosePopup >= _campaignData.TimeDelayShowLoseTip;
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

    void OnCharacterDie(int id)
    {
        if (Player?.InstanceId == id)
        {
            if (_isDecided) return;
            this.Pub(MessageId.hero_die);
            Start(Lose);
        }
        else if (GetEnemyById(id) is { } enemy)
        {
            DropGold(enemy);
            Forget(id);
            this.Pub(MessageId.enemy_campaign_die);
            if (DictEnemies.Count == 0 && !_isDecided) OnAllEnemiesDead();
        }
    }

    void OnAllEnemiesDead()
    {
        this.Pub(MessageId.campaign_wave_win);
        switch (Progress.CurrentWave)
        {
            case WAVE_BOSS:
                Start(WinStage);
                return;
            case WAVE_MAX:
                Start(GoToBoss);
                return;
            case WAVE_LOOP:
                this.Pub(MessageId.campaign_wave_change, WAVE_LOOP);
                break;
            default:
                Progress.CurrentWave++;
                NotifyChangeWave();
                break;
        }
        Start(SendWave);
        PlayerPassStage();
    }

    void ChallengeBoss()
    {
        if (Progress.CurrentWave != WAVE_LOOP || _isDecided) return;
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
        if (Progress.CurrentWave == WAVE_BOSS && !_isDecided) Start(Lose);
    }

    void ChangeHero()
    {
        // After a defeat, the new hero appears with the next wave anyway.
        if (Player is not { Trans.Active: true } old) return;
        var (position, seen, health, target) = (old.Position, old.SkeletonAnim.Feet, old.AgentStats.GetCurrentHealthPercent(), old.Target);
        var hero = SpawnInstanceHero();
        hero.Position = position;
        hero.SkeletonAnim.TakeOver(seen);
        hero.Target = target;
        hero.AgentStats.ChangeHealthByPercent(health);
        Progress.OnChangeHeroToTracking(hero.HeroId);
    }

    void NotifyChangeWave()
    {
        _isDecided = false;
        UIService.Showing.Remove(this);
        UIService.HasBoss = Progress.CurrentWave == WAVE_BOSS;
        if (Progress.CurrentWave != WAVE_LOOP) Progress.LostBoss = null;
        this.Pub(MessageId.campaign_wave_change, Progress.CurrentWave);
        PushTrackingIdleEarn();
        if (Progress.CurrentWave is WAVE_MIN or WAVE_BOSS) ClearSkills();
        if (Progress.CurrentWave == WAVE_MIN) Progress.StartNewTracking(PlayerService.HeroService.GetHeroUsing());
    }

    void ClearSkills()
    {
        this.Pub(MessageId.skill_remove_all_active_object);
        this.Pub(MessageId.skill_refresh_cool_down_new_mode);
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

    static Stats StatsOf(in CampaignSpawnMessage wave)
    {
        var stats = new Stats();
        stats.ReplaceStat(StatType.health, wave.healthStat);
        stats.ReplaceStat(StatType.attack, wave.attackStat);
        return stats;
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

    void SetGoldDropValue(int stage)
    {
        _currentEnemyGoldDrop = _campaignData.GetEnemyGoldDrop(stage);
        _currentBossGoldDrop = _campaignData.GetBossGoldDrop(stage);
    }

    /// <summary>The gold is paid when the coins have flown to the gold counter.</summary>
    void DropGold(IAgent enemy)
    {
        var gold = Progress.CurrentWave == WAVE_BOSS ? _currentBossGoldDrop : _currentEnemyGoldDrop;
        gold = EffectHelper.CalculateEffectValue(gold, _goldEarnPassiveBuff);
        gold = EffectHelper.CalculateEffectValue(gold, _goldEarnEffectBuff);
        this.Pub(MessageId.campaign_gold_drop, new GoldDropMessage(gold, enemy.SkeletonAnim.Chest));
        if (Progress.CurrentWave == WAVE_LOOP) _idleGoldEarn += gold;
        else Progress.UpdateTrackingGoldEarn(gold);
    }

    void LoadPassiveGoldEffects() =>
        _goldEarnPassiveBuff = Singleton.Of<EffectService>().GetEffectData(EffectType.campaign_gold_earn);

    void OnGoldEffect(EffectCampaignGoldEarnMessage effect)
    {
        if (effect.isActive) _goldEarnEffectBuff.Add(effect.calculationType, effect.value);
        else _goldEarnEffectBuff.Remove(effect.calculationType, effect.value);
    }

    public void UpdateRealTime(float deltaTime)
    {
        _timeShowLosePopup += deltaTime;
        // A player who was in another view during the defeat gets the tip on returning.
        if (Progress.LostBoss is { IsTipShown: false } && _timeShowLosePopup >= _campaignData.TimeDelayShowLoseTip) ShowDefeatTip();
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
