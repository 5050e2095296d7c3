/*
 * Looks up its mode in Dungeon.All to give the base battle a land, screen and time-out message, so
 * a mode missing there throws on creation. Battles end in a dungeon report.
 */
namespace Dungeons;

/// <summary>A battle in a dungeon.</summary>
public abstract class ManagerModeDungeon(GameplayMode mode)
    : ManagerModeAway(mode, Dungeon.Of(mode).Land, Dungeon.Of(mode).Screen, Dungeon.Of(mode).OutOfTime)
{
    protected static DungeonService Service => PlayerService.DungeonService;
    protected Dungeon Dungeon { get; } = Dungeon.Of(mode);
    public override int Level => Service.GetSelectedDungeonLevel(gameplayMode);

    protected override void Report(FirebaseBattleEndTracker tracker, BattleEndResultEnum result, DungeonTrackingBattleEndMemo memo) =>
        tracker.LogBattleEndDungeon(gameplayMode, result, memo);
}
