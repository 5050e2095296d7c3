using Campaign;
using static Campaign.CampaignConstant;

namespace UI;

/// <summary>
/// The sign with the stage's name at the top of the campaign's battle. Below it hang a lantern for each wave, the boss's health and the time left, or
/// the button that challenges a boss again.
/// </summary>
public sealed class CampaignLevelProgressUi : Widget, IFindable
{
    const float Width = 448;
    /// <summary>Distance of the time bar from the top before and after the boss appears, and seconds of the move between them.</summary>
    const float TimeAlone = 110, TimeBelowHealth = 144, Sinking = 0.15f;
    /// <summary>
    /// Seconds until a boss begins to blow out the lanterns, seconds that this takes, and seconds from the boss's death until the lanterns are back.
    /// </summary>
    const float BlownFrom = 0.08f, BlownFor = 0.4f, LitAgain = 0.4f;

    readonly LandCard _landCard;
    readonly Label _landTxt, _levelTxt;
    readonly Lamps _stageProgressObj;
    readonly EffectImage _breath, _burst;
    readonly BaseButtonUI _bossChallengeBtn;
    readonly Widget _bossWithinReach;
    readonly UIBossHealth _bossHealthUI;
    readonly UIInGameTimeCount _bossFightInGameTime;
    int _lit;
    bool _isNewLand;

    public CampaignLevelProgressUi()
    {
        IsInGameTime = true;
        this.Sized(Width, 190);
        _landCard = Add(new LandCard { Visible = false }.Tied(0.5f, 1, 12, -312));
        _stageProgressObj = Add(new Lamps().At(0, 76, Width, 72));
        _breath = Add(new EffectImage { IsInGameTime = true }.At(0, 76, Width, 72));
        _bossWithinReach = Add(new Widget { Visible = false }.At(54, 94, 340, 92));
        _bossWithinReach.Add(new Image("fx/glow") { Tint = Palette.Accent }.Fill(-190, -150, -190, -150));
        _bossWithinReach.Add(new Image(Art.Sprite("ui/btn-danger").White) { Tint = Palette.Accent }.Fill(-9, -9, -9, -9));
        var sign = Add(new Image("ui/plaque").At(0, 0, Width, 84));
        _landTxt = sign.Add(Pieces.Text(new TextStyle(23, Weight.SemiBold, Color.Parse("#FFE2B0"), 3, Color.Parse("#5A3222")), "", Align.Center).Fill(44, 4, 44, 44));
        _levelTxt = sign.Add(Pieces.Text(Styles.OnBattle, "", Align.Center).Fill(44, 34, 44, 12));
        _burst = sign.Add(new EffectImage { IsInGameTime = true }.Fill());
        _bossHealthUI = Add(new UIBossHealth { Visible = false }.At(16, 96, Width - 32, 40));
        _bossFightInGameTime = Add(new UIInGameTimeCount { Visible = false }.At(60, TimeBelowHealth, Width - 120, 26));
        _bossChallengeBtn = Add(new BaseButtonUI(ButtonLook.Danger, GetLocalizedString("face_the_boss")) { Visible = false }.At(54, 94, 340, 92));
        _bossChallengeBtn.Add(new Image("icons/cycle") { IsTouchTarget = true }.Anchored(1, 1, 60, 60, -4, -4));
        _bossChallengeBtn.OnClick += () => this.Pub(MessageId.campaign_click_fight_boss, true);
        _bossChallengeBtn.OnClick += () =>
        {
            PlayerService.TutorialService.Flags.IsFirstTapFightBoss = true;
            PlayerService.TutorialService.SavePlayerCollection();
        };
    }

    protected override void OnCreated()
    {
        this.Sub<bool>(MessageId.campaign_stage_change, OnStageChange);
        this.Sub<int>(MessageId.campaign_wave_change, OnWaveChange);
        this.Sub(MessageId.hero_die, _bossFightInGameTime.Stop);
        this.Sub(MessageId.campaign_boss_fight_win, OnBossWin);
        this.Sub(RoadMessage.land_reached, () => _isNewLand = true);
        this.Sub<BossInstanceIdMessage>(MessageId.boss_instance_id, OnBossSpawn);
        this.Sub(MessageId.player_stat_enhance_success, ShowReach);
        this.Sub(MessageId.player_stat_change, ShowReach);
    }

    public void Initialize()
    {
        ShowStage();
        OnWaveChange(WAVE_MIN);
    }

    /// <summary>After a victory the sign keeps the old stage's name until the clouds have closed.</summary>
    void OnStageChange(bool isForward)
    {
        if (!isForward || PlayerService.CampaignService.CurrentWave != WAVE_BOSS) ShowStage();
    }

    void ShowStage()
    {
        int stage = PlayerService.CampaignService.GetCurrentStage();
        _landTxt.Text = CampaignHelper.GetLocalizeLand(stage);
        _levelTxt.Text = CampaignHelper.GetLocalizeStage(stage);
    }

    void OnWaveChange(int wave)
    {
        Tween.Kill(_landCard);
        _landCard.Visible = _isNewLand;
        if (_isNewLand) _landCard.Play(new Vector2(-12, 270)).Then(Arrive);
        else ShowStage();
        bool hasLanterns = _stageProgressObj.Visible;
        Tween.Kill(this, "lanterns");
        _stageProgressObj.Visible = wave > 0 && !_isNewLand;
        _bossChallengeBtn.Visible = wave == WAVE_LOOP;
        _bossFightInGameTime.Visible = wave == WAVE_BOSS;
        _bossHealthUI.Visible = false;
        ShowReach();
        if (wave > 0)
        {
            _stageProgressObj.Show(WAVE_MAX + 1, wave - 1, hasBoss: true);
            if (wave > WAVE_MIN) _stageProgressObj.Punch(0.12f, 0.3f);
        }
        else if (wave == WAVE_BOSS)
        {
            StartBossTime();
            if (hasLanterns) BlowOut();
        }
        else Beckon();
        _isNewLand = false;
    }

    /// <summary>Shows the new land's name once its picture has reached the sign.</summary>
    void Arrive()
    {
        _landCard.Visible = false;
        _stageProgressObj.Visible = true;
        ShowStage();
        _burst.Effect.Start("lantern-bursts", scale: 0.8f);
    }

    void StartBossTime()
    {
        HangTime(TimeAlone);
        float time = Singleton.Of<EffectService>().GetBossBattleTime(BOSS_FIGHT_TIME);
        _bossFightInGameTime.InitData(time, () => this.Pub(MessageId.campaign_boss_fight_run_out_of_time));
    }

    /// <summary>Blows out the lanterns, one after the other. Then the time bar drops into their place.</summary>
    void BlowOut()
    {
        _bossFightInGameTime.IsShown = false;
        ShowLanterns(WAVE_MAX);
        _breath.Effect.Start("cold-breath");
        Tween.Run(this, "lanterns", BlownFor, t => ShowLanterns(WAVE_MAX - (int)(t * WAVE_MAX)), Ease.Linear, delay: BlownFrom).Then(() =>
        {
            _stageProgressObj.Visible = false;
            _bossFightInGameTime.IsShown = true;
            Tween.Run(_bossFightInGameTime, "hang", 0.2f, t => HangTime(TimeAlone - 50 * (1 - t)), Ease.BackOut);
        });
    }

    void ShowLanterns(int lit)
    {
        if (_stageProgressObj.Visible && lit == _lit) return;
        (_stageProgressObj.Visible, _lit) = (true, lit);
        _stageProgressObj.Show(WAVE_MAX + 1, lit, hasNext: false, hasBoss: lit <= WAVE_MAX);
    }

    void HangTime(float top) => _bossFightInGameTime.AnchoredPosition = _bossFightInGameTime.AnchoredPosition with { Y = -top - 13 };

    /// <summary>Brings the lanterns back. When the lamp on the road flares up, the boss's symbol becomes a burning lantern too.</summary>
    void OnBossWin()
    {
        _bossFightInGameTime.Stop();
        _bossFightInGameTime.Thaw();
        int next = PlayerService.CampaignService.GetCurrentStage();
        if (CampaignHelper.GetMini(next) == LEVEL_MIN) _landCard.Prepare(next);
        Tween.Run(this, "lanterns", 0, _ =>
        {
            _bossFightInGameTime.Visible = _bossHealthUI.Visible = false;
            ShowLanterns(WAVE_MAX);
        }, delay: LitAgain).Then(() => Tween.Run(this, "lanterns", 0, _ =>
        {
            ShowLanterns(WAVE_MAX + 1);
            _stageProgressObj.Punch(0.12f, 0.3f);
        }, delay: LampIsLit.Flares - LitAgain));
    }

    /// <summary>Shows what helps against the boss of this stage: another try, boosters, a summon or training.</summary>
    public void ShowWayPastBoss()
    {
        var road = PlayerService.CampaignService;
        if (_bossWithinReach.Visible) TutorialHand.PointBrieflyAt(_bossChallengeBtn);
        else if (road.LostBoss is { Remedy: Remedy.another_try } || road.LostBoss == null && road.GetCurrentStage() >= road.GetMaxStage())
            UIService.ShowToastNotification(GetLocalizedString(road.LostBoss == null ? "under_way" : "another_try_may_do"), isOfRoad: true);
        else if (road.LostBoss is { Remedy: Remedy.boosters }) PlayerService.DirectionService.GotoFeature(DirectionType.booster);
        else if (PlayerService.GachaService.NextAffordable is { } summon)
            PlayerService.DirectionService.GotoFeature(DirectionType.summon, (int)summon.Type);
        else PlayerService.DirectionService.GotoFeature(DirectionType.enhance_stat, (int)(road.LostBoss?.Missing ?? StatType.health));
    }

    /// <summary>Lets the button that challenges the boss glow while another try may succeed.</summary>
    void ShowReach()
    {
        _bossWithinReach.Visible = _bossChallengeBtn.Visible && PlayerService.CampaignService.LostBoss is null or { Remedy: Remedy.another_try };
        if (!_bossWithinReach.Visible) TutorialHand.Hide(_bossChallengeBtn);
        // The hand points at this button until the player has used it once.
        else if (TutorialHand.Target == null && !PlayerService.TutorialService.Flags.IsFirstTapFightBoss)
            TutorialHand.PointAt(_bossChallengeBtn);
    }

    /// <summary>Lets the button and its glow swell and shrink until the button disappears.</summary>
    void Beckon()
    {
        Tween.Run(_bossChallengeBtn, "beckon", 1.6f, t =>
        {
            float breath = MathF.Sin(t * MathF.Tau);
            _bossChallengeBtn.Object.Scale = _bossWithinReach.Object.Scale = new(1 + 0.04f * breath);
            _bossWithinReach.Alpha = 0.75f + 0.25f * breath;
        }, Ease.Linear).Then(() =>
        {
            if (!_bossChallengeBtn.Visible) return;
            // Gold comes in and boosters run out, so the outlook for another try may have changed.
            ShowReach();
            Beckon();
        });
    }

    void OnBossSpawn(BossInstanceIdMessage boss)
    {
        if (boss.gameplayMode != GameplayMode.campaign) return;
        string? type = ManagerModeBase.Instance?.GetEnemyById(boss.bossInstanceId)?.EnemyType;
        _bossHealthUI.Visible = true;
        _bossHealthUI.InitData(boss.bossInstanceId, GetLocalizedString($"enemy_name_{type}"), BossEnters.Lands - BossEnters.Falls);
        Tween.Run(_bossFightInGameTime, "hang", Sinking, t => HangTime(TimeAlone + (TimeBelowHealth - TimeAlone) * t));
    }
}
