/*
 * Collects the figures of one run for the analytics. Count turns an event of the mine into one of
 * the names in MineParamTracking and adds 1 to its entry, while the setters and SetBattleInfo take
 * figures from the caller. GetHeroUsed and GetBattleInfo then return the heroes and the counts as
 * JSON.
 */
using System.Text.Json;

namespace Miner;

/// <summary>Names under which the counts of a run are reported to the analytics.</summary>
public static class MineParamTracking
{
    /// <summary>
    /// The digits after "ite" must equal the values of ItemConsumableType, since Count builds these
    /// keys from the number: dynamite is 10, so "ite10". The digits after "obs" don't follow
    /// ObstacleType: bomb has the value 1 but the key "obs2".
    /// </summary>
    public const string MAX_CASH = "cash", DYNAMITE = "ite10", SPACE_STONE = "ite11", MIRACLE_DUST = "ite12", MYSTIC_ORB = "ite13",
        RAT = "obs1", BOMB_BARREL = "obs2", RAT_WITH_DIAMOND_S = "obs3", MONSTER = "obs4", EXPLOSIVE_RAT = "obs5", MAGIC_BLOCK = "obs6",
        ICE_SHELL = "obs7", SLIME = "obs8", POISON = "obs9";

    /// <summary>All names, in the order in which they are reported.</summary>
    public static readonly string[] All =
    [
        MAX_CASH, DYNAMITE, SPACE_STONE, MIRACLE_DUST, MYSTIC_ORB,
        RAT, BOMB_BARREL, RAT_WITH_DIAMOND_S, MONSTER, EXPLOSIVE_RAT, MAGIC_BLOCK, ICE_SHELL, SLIME, POISON,
    ];

    /// <summary>
    /// Null means that nothing is counted, as for a thing without an obstacle. Variants share a
    /// key, so a rat with gold counts as a rat, but one with a diamond has its own.
    /// </summary>
    public static string? KeyOf(ObstacleType? obstacle) => obstacle switch
    {
        ObstacleType.rat or ObstacleType.rat_with_stone or ObstacleType.rat_with_gold => RAT,
        ObstacleType.rat_with_diamond => RAT_WITH_DIAMOND_S,
        ObstacleType.bomb => BOMB_BARREL,
        ObstacleType.monster => MONSTER,
        ObstacleType.explosive_rat => EXPLOSIVE_RAT,
        ObstacleType.magic_block => MAGIC_BLOCK,
        ObstacleType.ice_shell => ICE_SHELL,
        ObstacleType.slime or ObstacleType.slime_child => SLIME,
        ObstacleType.poison => POISON,
        _ => null,
    };
}

/// <summary>The analytics report of a run through an area.</summary>
public sealed class MineTrackingAreaEnd
{
    /// <summary>
    /// Starts each name at 0, so that AddBattleInfo finds an entry and the report also lists what
    /// never happened.
    /// </summary>
    readonly Dictionary<string, int> _battleInfo = MineParamTracking.All.ToDictionary(key => key, _ => 0);

    public int stageId { get; set; }
    public double playTime { get; set; }
    public int[]? heroUsed { get; set; }

    /// <summary>Counts obstacles that the hook has met, and used supplies.</summary>
    public void Count(MineEvent what)
    {
        // A used item must have an id from 10 to 13; another number gives a key without an entry,
        // on which AddBattleInfo throws.
        string? key = what.Type switch
        {
            MineEventType.used => $"ite{Convert.ToInt32(what.Item)}",
            MineEventType.caught or MineEventType.cracked or MineEventType.excused or MineEventType.woken or MineEventType.splashed =>
                MineParamTracking.KeyOf(what.Thing!.Kind.Obstacle),
            _ => null,
        };
        if (key != null) AddBattleInfo(key, 1);
    }

    public void SetBattleInfo(string key, int value) => _battleInfo[key] = value;
    /// <summary>
    /// Reads the old value first, so the key must exist, whereas SetBattleInfo also accepts a new
    /// one.
    /// </summary>
    public void AddBattleInfo(string key, int value) => _battleInfo[key] += value;

    public string GetHeroUsed() => JsonSerializer.Serialize(heroUsed);
    public string GetBattleInfo() => JsonSerializer.Serialize(_battleInfo);
}
