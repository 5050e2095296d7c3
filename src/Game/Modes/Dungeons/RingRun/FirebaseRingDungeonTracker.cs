using System.Text.Json;

namespace Dungeons;

/// <summary>Reports to analytics how far a run at the forge came, and which cards were chosen.</summary>
public sealed class FirebaseRingDungeonTracker
{
    public void LogRingDungeon(int level, int maxWave, IEnumerable<RingTrackingData> picks) => Analytics.Log("ring_dungeon", () =>
    [
        ("level", (long)level),
        ("max_wave", (long)maxWave),
        .. picks.Select(pick => ($"ring_{pick.Wave}",
            (object?)JsonSerializer.Serialize(new { options = pick.Options, picked = pick.SelectedOption }))),
    ]);
}
