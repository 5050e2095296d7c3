using System.Text.Json.Serialization;
using Campaign;

namespace Dungeons;

/// <summary>
/// Who waits in a dungeon, level by level, and what a clear of it pays: a member of the economy's file. Each level matches a stage of the
/// road, and there is no last one.
/// </summary>
public abstract record DungeonConfigData
{
    /// <summary>Seconds of a battle.</summary>
    [JsonPropertyName("seconds")]
    public float DungeonTime { get; init; }

    /// <summary>Of the foe, as a multiple of a common enemy's on that stage.</summary>
    public double Health { get; init; }
    public double Attack { get; init; }

    public Curve StageOfLevel { get; init; } = Curves.Read<Curve>("dungeons.stageOfLevel");

    protected static CampaignConfigData Road => Singleton.Of<LoadResourceService>().LoadCsv<CampaignConfigData>();

    public Stats GetSpawnStat(int level) => StatsOf(level, Health, Attack);

    /// <summary>A new list.</summary>
    public abstract List<ResourceItem> GetRewards(int level);

    protected int StageOf(int level) => CampaignHelper.GetStageAt(StageOfLevel.Whole(level));

    protected Stats StatsOf(int level, double health, double attack)
    {
        var common = Road.GetEnemySpawnMessage(StageOf(level));
        var stats = new Stats();
        stats.ReplaceStat(StatType.health, common.healthStat * health);
        stats.ReplaceStat(StatType.attack, common.attackStat * attack);
        return stats;
    }

    protected static ResourceItem Money(MoneyType type, in BigNumber amount) => new(ResourceType.money, (int)type, amount);
}

public sealed record DungeonGoldConfigData : DungeonConfigData
{
    /// <summary>So long one would fight for it on the road.</summary>
    public double Minutes { get; init; }

    public override List<ResourceItem> GetRewards(int level) => [Money(MoneyType.gold, Road.GetGoldPerMinute(StageOf(level)) * Minutes)];
}
