using Campaign;
using Dungeons;
using Miner;

namespace Modes;

public enum BattleEndResultEnum
{
    lose = 0,
    win = 1,
    /// <summary>Left before it was decided.</summary>
    other = 2,
}

/// <summary>Reports how battles end.</summary>
public sealed class FirebaseBattleEndTracker
{
    /// <summary>After a victory also with which training it was won.</summary>
    public void LogBattleEndCampaign(BattleEndResultEnum result, CampaignTrackingBattleEndMemo memo)
    {
        Analytics.Log("battle_end", () =>
        [
            ("battle_type", "CAMPAIGN"),
            ("stage_id", (long)memo.stageId),
            ("win", (long)result),
            ("play_time", (long)memo.playTime),
            ("hero_used", memo.GetHeroUsed()),
            ("max_wave", (long)memo.maxWave),
            ("battle_info", memo.GetBattleInfo()),
        ]);
        if (result != BattleEndResultEnum.win) return;
        Analytics.Log("battle_stats", () =>
            [("stage_id", (long)memo.stageId), .. PlayerService.PlayerStatsService.GetStatLevel().Select(stat => ($"{stat.Key}", (object?)(long)stat.Value))]);
    }

    public void LogBattleEndDungeon(GameplayMode mode, BattleEndResultEnum result, DungeonTrackingBattleEndMemo memo) =>
        Analytics.Log("battle_end", () => Tell($"{mode}".Replace('_', ' ').ToUpperInvariant(), result, memo));

    public void LogBattleEndEventAngryGiant(BattleEndResultEnum result, DungeonTrackingBattleEndMemo memo, Enum rank) =>
        Analytics.Log("battle_end", () => [.. Tell("ANGRY EVENT", result, memo), ("battle_info", $$"""{"player_rank":"{{rank}}"}""")]);

    public void LogEndMineLevelInArea(BattleEndResultEnum result, MineTrackingAreaEnd memo) => Analytics.Log("battle_end", () =>
    [
        ("battle_type", "MINE"),
        ("stage_id", (long)memo.stageId),
        ("win", (long)result),
        ("play_time", (long)memo.playTime),
        ("hero_used", memo.GetHeroUsed()),
        ("max_wave", ""),
        ("battle_info", memo.GetBattleInfo()),
    ]);

    static (string, object?)[] Tell(string type, BattleEndResultEnum result, DungeonTrackingBattleEndMemo memo) =>
    [
        ("battle_type", type),
        ("stage_id", (long)memo.stageId),
        ("win", (long)result),
        ("play_time", (long)memo.playTime),
        ("hero_used", memo.GetHeroUsed()),
        ("max_wave", (long)memo.maxWave),
    ];
}
