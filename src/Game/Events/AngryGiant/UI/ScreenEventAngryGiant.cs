namespace AngryGiant;

/// <summary>Screen of the fight against the giant, with his health and the time left.</summary>
public sealed class ScreenEventAngryGiant : Screen
{
    /// <summary>Zoom at which the background fills the window.</summary>
    public const float LandZoom = 1.48f;
    /// <summary>Factor by which the fight is larger than on the road.</summary>
    const float Closeness = 1.15f;
    /// <summary>Height of the ground above the window's lower edge.</summary>
    const float Ground = 500;

    readonly Sign _level;
    readonly UIBossHealth _bossHealth;
    readonly TimeRemainUiGameTime _inGameTimeCount;
    readonly BaseButtonUI _runAwayBtn;

    public ScreenEventAngryGiant()
    {
        var night = Add(new Scenery("night-road"));
        night.Land!.Zoom = LandZoom;
        Add(new BattleWindow(Ground, Closeness).Across(0, Canvas.Height));
        _level = Add(new Sign("", 68, 480).Tied(0.5f, 1, 0, -60));
        _bossHealth = Add(new UIBossHealth("angry_giant_rank/face", 100) { ShowsNumber = true }.Anchored(0.5f, 1, 920, 54, -6, -146));
        Add(new Image("icons/moon") { KeepShape = true }.Anchored(0.5f, 1, 92, 92, 432, -146));
        var pill = Add(new Image("ui/pill").Anchored(0.5f, 1, 230, 56, 0, -220));
        pill.Add(new Image("icons/hourglass") { KeepShape = true }.Anchored(0, 0.5f, 48, 48, 34, 1));
        _inGameTimeCount = pill.Add(new TimeRemainUiGameTime(Styles.Body with { Weight = Weight.Bold }) { WarningTime = TimeSpan.FromSeconds(10) }.Fill(56, 0, 16, 2));
        _runAwayBtn = Add(Pieces.CloseButton(() => ManagerModeAway.Leave()).Anchored(1, 1, 92, 92, -62, -60));
    }

    protected override void OnCreated()
    {
        this.Sub<BossInstanceIdMessage>(MessageId.boss_instance_id, giant =>
            _bossHealth.InitData(giant.bossInstanceId, PlayerService.EventAngryGiantService.GetGiant().Health.GetValueTextInNormal(includeNormalType: false)));
        this.Sub<AwayMessage, bool>(AwayMessage.decided, ShowEnd);
    }

    public override Task Initialize(object?[] args)
    {
        int level = PlayerService.EventAngryGiantService.GetBattleLevel();
        _level.Name = $"{GetLocalizedString($"enemy_name_{EventAngryGiantConstant.GIANT}")} {level}";
        return Task.CompletedTask;
    }

    public override void DidPushEnter(object?[] args) =>
        _inGameTimeCount.SetData(TimeSpan.FromSeconds(PlayerService.EventAngryGiantService.GetBattleTime()),
            () => this.Pub(MessageId.event_angry_giant_battle_run_out_of_time), warningRunOutTime: true);

    /// <summary>Hides the button that leaves the fight, since the league now opens by itself.</summary>
    void ShowEnd(bool isWon)
    {
        _inGameTimeCount.RemoveUpdateTime();
        _runAwayBtn.Visible = false;
        if (!isWon) return;
        AudioUtil.PlaySfx("stage_won");
        Add(Pieces.Title(out _, GetLocalizedString("giant_sleeps")).Anchored(0.5f, 1, 620, 104, 0, -340)).PopIn(0.2f);
    }
}
