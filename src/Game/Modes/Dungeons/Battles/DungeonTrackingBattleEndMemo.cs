/*
 * Keeps the stage, hero and start time given at creation; play time and wave count stay zero until
 * End measures the time since the start.
 */
using System.Text.Json;

namespace Dungeons;

/// <summary>Report of a battle away from the road, for analytics.</summary>
public sealed class DungeonTrackingBattleEndMemo(int stage, int hero, DateTime start)
{
    readonly HashSet<int> _heroUsed = [hero];

    public int stageId => stage;
    public double playTime { get; private set; }
    public int maxWave { get; private set; }

    public string GetHeroUsed() => JsonSerializer.Serialize(_heroUsed);

    public void End(int waves) => (playTime, maxWave) = ((TimeService.CurrentTime - start).TotalSeconds, waves);
}
