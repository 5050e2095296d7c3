using System.Text.Json;

namespace MineRun;

/// <summary>What is counted on a run, by the names under which it is reported.</summary>
public static class MineParamTracking
{
    public const string MAX_CASH = "cash", DYNAMITE = "ite10", SPACE_STONE = "ite11", MIRACLE_DUST = "ite12", MYSTIC_ORB = "ite13",
        RAT = "obs1", BOMB_BARREL = "obs2", RAT_WITH_DIAMOND_S = "obs3", MONSTER = "obs4", EXPLOSIVE_RAT = "obs5", MAGIC_BLOCK = "obs6",
        ICE_SHELL = "obs7", SLIME = "obs8", POISON = "obs9";

    /// <summary>In the order in which they are reported.</summary>
    public static readonly string[] All =
    [
        MAX_CASH, DYNAMITE, SPACE_STONE, MIRACLE_DUST, MYSTIC_ORB,
        RAT, BOMB_BARREL, RAT_WITH_DIAMOND_S, MONSTER, EXPLOSIVE_RAT, MAGIC_BLOCK, ICE_SHELL, SLIME, POISON,
    ];
}

/// <summary>What is reported of an area once it is over.</summary>
public sealed class MineTrackingAreaEnd
{
    readonly Dictionary<string, int> _battleInfo = MineParamTracking.All.ToDictionary(key => key, _ => 0);

    public int stageId { get; set; }
    public double playTime { get; set; }
    public int[]? heroUsed { get; set; }

    public void SetBattleInfo(string key, int value) => _battleInfo[key] = value;
    public void AddBattleInfo(string key, int value) => _battleInfo[key] += value;

    public string GetHeroUsed() => JsonSerializer.Serialize(heroUsed);
    public string GetBattleInfo() => JsonSerializer.Serialize(_battleInfo);
}
