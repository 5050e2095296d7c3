using System.Text.Json;

namespace Campaign;

/// <summary>The report of an attempt at a stage, sent to analytics when the attempt is over.</summary>
public sealed class CampaignTrackingBattleEndMemo(int stage, int startWave, DateTime start)
{
    readonly long _startTime = start.TimeInSeconds();

    public int stageId => stage;
    public double playTime { get; set; }
    public HashSet<int> heroUsed { get; } = [];
    public int maxWave { get; set; }
    /// <summary>The share of the boss's health that was left.</summary>
    public float bossRemainHp { get; set; }
    public DateTime lastStartTime { get; set; } = start;
    public BigNumber totalGoldEarn { get; set; }

    public string GetHeroUsed() => JsonSerializer.Serialize(heroUsed);

    public string GetBattleInfo() => JsonSerializer.Serialize(new Dictionary<string, object>
    {
        ["start_time"] = _startTime,
        ["start_wave"] = startWave,
        ["boss_remaining_hp"] = bossRemainHp,
    });

    public ResourceItem GetGoldEarn() => new(ResourceType.money, (int)MoneyType.gold, totalGoldEarn);
}
