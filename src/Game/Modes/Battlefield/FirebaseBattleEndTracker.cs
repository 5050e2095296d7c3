/*
 * Turns each kind of battle's memo into one "battle_end" event with the same fields, so that
 * campaign, dungeon, event and mine battles can be compared. The public methods choose the battle
 * type and any extra fields, and the shared Log builds the event. No state is kept here, so a
 * caller must itself avoid reporting a battle twice, as ManagerModeAway does by dropping its memo.
 */
using Campaign;
using Dungeons;
using Miner;

namespace Modes;

/// <summary>
/// The numbers are sent as the event's "win" field, so renumbering would change the meaning of the
/// reports.
/// </summary>
public enum BattleEndResultEnum
{
    lose = 0,
    win = 1,
    /// <summary>The player left early, or ran out of time in a dungeon or against the angry giant.</summary>
    other = 2,
}

/// <summary>Reports to analytics how battles end.</summary>
public sealed class FirebaseBattleEndTracker
{
    public void LogBattleEndCampaign(BattleEndResultEnum result, CampaignTrackingBattleEndMemo memo)
    {
        Log("CAMPAIGN", result, memo.stageId, memo.playTime, memo.GetHeroUsed(), (long)memo.maxWave, ("battle_info", memo.GetBattleInfo()));
        // Only a win adds the second event, with one field per stat.
        if (result != BattleEndResultEnum.win) return;
        Analytics.Log("battle_stats", () =>
            [("stage_id", (long)memo.stageId), .. PlayerService.PlayerStatsService.GetStatLevel().Select(stat => ($"{stat.Key}", (object?)(long)stat.Value))]);
    }

    /// <summary>
    /// The type comes from the mode's name: gold_dungeon is sent as "GOLD DUNGEON", so renaming a
    /// member changes the reports.
    /// </summary>
    public void LogBattleEndDungeon(GameplayMode mode, BattleEndResultEnum result, DungeonTrackingBattleEndMemo memo) =>
        Log($"{mode}".Replace('_', ' ').ToUpperInvariant(), result, memo.stageId, memo.playTime, memo.GetHeroUsed(), (long)memo.maxWave);

    public void LogBattleEndEventAngryGiant(BattleEndResultEnum result, DungeonTrackingBattleEndMemo memo, Enum rank) =>
        Log("ANGRY EVENT", result, memo.stageId, memo.playTime, memo.GetHeroUsed(), (long)memo.maxWave,
            ("battle_info", $$"""{"player_rank":"{{rank}}"}"""));

    /// <summary>
    /// Sends empty text as "max_wave", where the other battles send a number; hence Log takes an
    /// object.
    /// </summary>
    public void LogEndMineLevelInArea(BattleEndResultEnum result, MineTrackingAreaEnd memo) =>
        Log("MINE", result, memo.stageId, memo.playTime, memo.GetHeroUsed(), "", ("battle_info", memo.GetBattleInfo()));

    /// <summary>
    /// Casting drops fractions of a second: 59.9 is sent as 59.
    /// </summary>
    static void Log(
        string type, BattleEndResultEnum result, long stage, double seconds, string heroes, object maxWave, params (string, object?)[] more) =>
        Analytics.Log("battle_end", () =>
        [
            ("battle_type", type),
            ("stage_id", stage),
            ("win", (long)result),
            ("play_time", (long)seconds),
            ("hero_used", heroes),
            ("max_wave", maxWave),
            .. more,
        ]);
}
