/*
 * Shows a dungeon's fight in a DungeonRoom: the level or wave on the sign, the reward on the
 * cloth, the time and the boss's health. Initialize sets the first level and wave; from then on
 * messages drive the screen, each handled by a small Show method. The level is kept in one field,
 * which both the sign and the reward are made from.
 */
namespace Dungeons;

/// <summary>The screen of a fight in a dungeon.</summary>
public sealed class ScreenDungeon : Screen
{
    const float PrizeHeight = 172;

    readonly Dungeon _dungeon;
    readonly DungeonRoom _room;
    readonly ModuleShowItemRewards _prize = new() { FitWidth = true, Pivot = new(1, 0.5f) };
    int _level;

    public ScreenDungeon(Dungeon dungeon)
    {
        _dungeon = dungeon;
        _room = Add(new DungeonRoom(dungeon.Name));
        _room.Cloth.Add(Pieces.Text(Styles.Name with { Color = Palette.Accent }, GetLocalizedString("you_win")).At(8, 32, 300, PrizeHeight));
        _room.Cloth.Add(_prize.Anchored(1, 1, 0, PrizeHeight, 0, -32 - PrizeHeight / 2));
    }

    static DungeonService Service => PlayerService.DungeonService;

    string LevelName => GetLocalizedString("level_x", _level);

    protected override void OnCreated()
    {
        if (_dungeon.WaveChange is { } change) this.Sub<int>(change, ShowWave);
        this.Sub<BossInstanceIdMessage>(MessageId.boss_instance_id, OnBossSpawn);
        // Without levels to choose from, the level starts at DEFAULT_LEVEL and follows these
        // messages during the fight.
        if (!_dungeon.HasLevels)
            this.Sub<DungeonTraitBossLevelChangeMessage>(MessageId.dungeon_trait_level_change, boss => ShowLevel(boss.level));
        this.Sub<AwayMessage, bool>(AwayMessage.decided, ShowEnd);
        // A booster that runs out changes the reward.
        this.Sub(MessageId.effect_passive_changed, () =>
        {
            // Once the fight is decided the reward stays as it was shown, even if a booster runs
            // out afterwards.
            if (ManagerModeBase.Instance is ManagerModeAway { IsDecided: false }) ShowPrize();
        });
    }

    public override Task Initialize(object?[] args)
    {
        // The level must come first: ShowWave uses it in its text, and ShowLevel would overwrite
        // the sign and lose the count of waves.
        ShowLevel(_dungeon.HasLevels ? Service.GetSelectedDungeonLevel(_dungeon.Mode) : DungeonConstant.DEFAULT_LEVEL);
        if (_dungeon.WaveChange != null) ShowWave(_dungeon.FirstWave);
        return Task.CompletedTask;
    }

    /// <summary>
    /// The clock only publishes the dungeon's own message when time runs out. The screen itself
    /// changes when the decision arrives through ShowEnd.
    /// </summary>
    public override void DidPushEnter(object?[] args) =>
        _room.Time.InitData(Service.GetDungeonTime(_dungeon.Mode), () => this.Pub(_dungeon.OutOfTime));

    void ShowLevel(int level)
    {
        _level = level;
        _room.Sign = LevelName;
        ShowPrize();
    }

    void ShowPrize() => _prize.InitData(Service.GetDungeonClearReward(_dungeon.Mode, _level));

    void ShowWave(int cleared) => _room.Sign = $"{LevelName} · {cleared}/{DungeonConstant.WAVES}";

    void OnBossSpawn(BossInstanceIdMessage boss)
    {
        // Bosses of other modes send this message too, and must not take over the health bar.
        if (boss.gameplayMode != _dungeon.Mode) return;
        _room.BossHealth.Visible = true;
        _room.BossHealth.InitData(boss.bossInstanceId, GetLocalizedString($"enemy_name_{_dungeon.Foe}"));
    }

    void ShowEnd(bool isWon)
    {
        _room.ShowEnd(isWon, GetLocalizedString("dungeon_won"));
        if (isWon) _prize.Punch(0.2f);
    }
}
