using Campaign;
using static Campaign.CampaignConstant;

namespace UI;

/// <summary>
/// The sign over the campaign's battle: where the player is, and under it a lantern for each wave, the boss's health and time, or the
/// button that calls the boss.
/// </summary>
public sealed class CampaignLevelProgressUi : Widget
{
    const float Width = 448;

    readonly Label _landTxt, _levelTxt;
    readonly Lamps _stageProgressObj;
    readonly BaseButtonUI _bossChallengeBtn;
    readonly Image _loopStageIcon;
    readonly UIBossHealth _bossHealthUI;
    readonly UIInGameTimeCount _bossFightInGameTime;

    public CampaignLevelProgressUi()
    {
        this.Sized(Width, 190);
        _stageProgressObj = Add(new Lamps().At(0, 76, Width, 72));
        var sign = Add(new Image("ui/plaque").At(0, 0, Width, 84));
        _landTxt = sign.Add(Pieces.Text(new TextStyle(23, Weight.SemiBold, Color.Parse("#FFE2B0"), 3, Color.Parse("#5A3222")), "", Align.Center).Fill(44, 4, 44, 44));
        _levelTxt = sign.Add(Pieces.Text(Styles.OnBattle, "", Align.Center).Fill(44, 34, 44, 12));
        _loopStageIcon = sign.Add(new Image("icons/cycle") { Visible = false }.Anchored(1, 0, 60, 60, -6, 10));
        _bossHealthUI = Add(new UIBossHealth { Visible = false }.At(16, 96, Width - 32, 40));
        _bossFightInGameTime = Add(new UIInGameTimeCount { Visible = false }.At(60, 144, Width - 120, 26));
        _bossChallengeBtn = Add(new BaseButtonUI(ButtonLook.Danger, GetLocalizedString("face_the_boss")) { Visible = false }.At(54, 94, 340, 92));
        _bossChallengeBtn.OnClick += () => this.Pub(MessageId.campaign_click_fight_boss, true);
    }

    protected override void OnCreated()
    {
        this.Sub(MessageId.campaign_stage_change, ShowStage);
        this.Sub<int>(MessageId.campaign_wave_change, OnWaveChange);
        this.Sub(MessageId.hero_die, _bossFightInGameTime.Stop);
        this.Sub(MessageId.campaign_boss_fight_win, OnBossWin);
        this.Sub<BossInstanceIdMessage>(MessageId.boss_instance_id, OnBossSpawn);
    }

    public void Initialize()
    {
        ShowStage();
        OnWaveChange(WAVE_MIN);
    }

    void ShowStage()
    {
        var stage = PlayerService.CampaignService.GetCurrentStage();
        _landTxt.Text = CampaignHelper.GetLocalizeLand(stage);
        _levelTxt.Text = CampaignHelper.GetLocalizeStage(stage);
    }

    void OnWaveChange(int wave)
    {
        _stageProgressObj.Visible = wave > 0;
        _bossChallengeBtn.Visible = _loopStageIcon.Visible = wave == WAVE_LOOP;
        _bossFightInGameTime.Visible = wave == WAVE_BOSS;
        _bossHealthUI.Visible = false;
        if (wave > 0)
        {
            _stageProgressObj.Show(WAVE_MAX + 1, wave - 1, hasBoss: true);
            if (wave > WAVE_MIN) _stageProgressObj.Punch(0.12f, 0.3f);
        }
        else if (wave == WAVE_BOSS) StartBossTime();
        else Beckon();
    }

    void StartBossTime()
    {
        var time = Singleton.Of<EffectService>().GetBossBattleTime(BOSS_FIGHT_TIME);
        _bossFightInGameTime.InitData(time, () => this.Pub(MessageId.campaign_boss_fight_run_out_of_time));
    }

    /// <summary>All lanterns burn while the stage is celebrated.</summary>
    void OnBossWin()
    {
        _bossFightInGameTime.Visible = _bossHealthUI.Visible = false;
        _stageProgressObj.Visible = true;
        _stageProgressObj.Show(WAVE_MAX + 1, WAVE_MAX + 1, hasBoss: true);
        _stageProgressObj.Punch(0.12f, 0.3f);
    }

    /// <summary>The button breathes until it is pressed.</summary>
    void Beckon() => Tween.Run(_bossChallengeBtn, "beckon", 1.6f, t => _bossChallengeBtn.Object.Scale = new(1 + 0.04f * MathF.Sin(t * MathF.Tau)), Ease.Linear)
        .Then(() =>
        {
            if (_bossChallengeBtn.Visible) Beckon();
        });

    void OnBossSpawn(BossInstanceIdMessage boss)
    {
        if (boss.gameplayMode != GameplayMode.campaign) return;
        var type = ManagerModeBase.Instance?.GetEnemyById(boss.bossInstanceId)?.EnemyType;
        _bossHealthUI.Visible = true;
        _bossHealthUI.InitData(boss.bossInstanceId, GetLocalizedString($"enemy_name_{type}"));
    }
}
