using Campaign;

namespace Dungeons;

/// <summary>
/// A fight away from the road: its room fills the window down to the cloth, on which the prize, the skills and the way out lie.
/// </summary>
public sealed class ScreenDungeon : Screen
{
    /// <summary>How much larger than on the road everything is, and how high its land is drawn, in all and below the road.</summary>
    const float Closeness = 1.3f, LandHeight = 960, BelowRoad = 214;
    const float ClothTop = Closeness * LandHeight - 8, SignTop = 26, SignHeight = 96, BarWidth = 416, PrizeHeight = 172;

    readonly Dungeon _dungeon;
    readonly Sign _sign;
    readonly UIInGameTimeCount inGameTimeCount;
    readonly UIBossHealth bossHealth;
    readonly ModuleShowItemRewards _prize = new() { FitWidth = true, Pivot = new(1, 0.5f) };
    readonly BaseButtonUI runAwayBtn;
    string _level = "";

    public ScreenDungeon(Dungeon dungeon)
    {
        _dungeon = dungeon;
        Add(new Image { Tint = Palette.Dark, IsTouchTarget = true }.Fill());
        Add(new BattleWindow(Closeness * BelowRoad, Closeness).Across(0, Closeness * LandHeight));
        _sign = Add(new Sign("", SignHeight, 448, dungeon.Name).Tied(0.5f, 1, 0, -SignTop - SignHeight / 2));
        bossHealth = Add(new UIBossHealth { Visible = false }.Anchored(0.5f, 1, BarWidth, 40, 0, -156));
        inGameTimeCount = Add(new UIInGameTimeCount().Anchored(0.5f, 1, BarWidth - 88, 26, 0, -204));

        var cloth = Add(Pieces.Sheet().Fill(-10, ClothTop, -10, -40));
        var column = cloth.Add(new Widget().Anchored(0.5f, 1, 1032, 640, 0, -320));
        column.Add(Pieces.Text(Styles.Name with { Color = Palette.Accent }, GetLocalizedString("you_win")).At(8, 32, 300, PrizeHeight));
        column.Add(_prize.Anchored(1, 1, 0, PrizeHeight, 0, -32 - PrizeHeight / 2));
        runAwayBtn = column.Add(new BaseButtonUI(ButtonLook.Danger, GetLocalizedString("leave")).At(0, 500, 300, 100).Named("leave"));
        runAwayBtn.OnClick += () => ManagerModeDungeon.Leave();
    }

    static DungeonService Service => PlayerService.DungeonService;

    protected override void OnCreated()
    {
        if (_dungeon.WaveChange is { } change) this.Sub<int>(change, ShowWave);
        this.Sub<BossInstanceIdMessage>(MessageId.boss_instance_id, OnBossSpawn);
        if (!_dungeon.HasLevels)
            this.Sub<DungeonTraitBossLevelChangeMessage>(MessageId.dungeon_trait_level_change, boss => ShowLevel(boss.level));
        this.Sub<DungeonMessage, bool>(DungeonMessage.decided, ShowEnd);
    }

    public override Task Initialize(object?[] args)
    {
        ShowLevel(_dungeon.HasLevels ? Service.GetSelectedDungeonLevel(_dungeon.Mode) : DungeonConstant.DEFAULT_LEVEL);
        if (_dungeon.WaveChange != null) ShowWave(_dungeon.FirstWave);
        inGameTimeCount.InitData(Service.GetDungeonTime(_dungeon.Mode), () => this.Pub(_dungeon.OutOfTime));
        return Task.CompletedTask;
    }

    void ShowLevel(int level)
    {
        _sign.Name = _level = GetLocalizedString("level_x", level);
        _prize.InitData(Service.GetDungeonClearReward(_dungeon.Mode, level));
    }

    void ShowWave(int cleared) => _sign.Name = $"{_level} · {cleared}/{DungeonConstant.WAVES}";

    void OnBossSpawn(BossInstanceIdMessage boss)
    {
        if (boss.gameplayMode != _dungeon.Mode) return;
        bossHealth.Visible = true;
        bossHealth.InitData(boss.bossInstanceId, GetLocalizedString($"enemy_name_{_dungeon.Foe}"));
    }

    /// <summary>After a victory the prize is on its way, and nobody can leave it behind any more.</summary>
    void ShowEnd(bool isWon)
    {
        inGameTimeCount.Stop();
        if (!isWon) return;
        runAwayBtn.Visible = false;
        inGameTimeCount.Thaw();
        AudioUtil.PlaySfx("stage_won");
        Add(Pieces.Title(out _, GetLocalizedString("dungeon_won")).Anchored(0.5f, 1, 620, 104, 0, -330)).PopIn(0.2f);
        _prize.Punch(0.2f);
    }
}
