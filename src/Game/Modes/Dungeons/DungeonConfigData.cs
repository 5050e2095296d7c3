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

    public virtual (BigNumber Health, BigNumber Attack) GetSpawnStat(int level) => Times(level, Health, Attack);

    /// <summary>A new list.</summary>
    public abstract List<ResourceItem> GetRewards(int level);

    protected int StageOf(int level) => CampaignHelper.GetStageAt(StageOfLevel.Whole(level));

    protected (BigNumber Health, BigNumber Attack) Times(int level, double health, double attack)
    {
        var common = Road.GetEnemyStat(StageOf(level));
        return (common.Health * health, common.Attack * attack);
    }

    protected static ResourceItem Money(MoneyType type, in BigNumber amount) => new(ResourceType.money, (int)type, amount);
}

/// <summary>
/// It goes by how far the player has come on the road, since his levels rise with his keys, and his strength with the time that he plays.
/// </summary>
public sealed record DungeonGoldConfigData : DungeonConfigData
{
    /// <summary>So long one would fight for it on the road.</summary>
    public Curve Minutes { get; init; } = new(0);

    static int MaxStage => PlayerService.CampaignService.GetMaxStage();

    /// <summary>With all that makes the road pay more.</summary>
    public override List<ResourceItem> GetRewards(int level)
    {
        var more = Singleton.Of<EffectService>().GetEffectData(EffectType.campaign_gold_earn);
        return [Money(MoneyType.gold, EffectHelper.CalculateEffectValue(Road.GetGoldPerMinute(MaxStage) * Minutes.At(level), more))];
    }

    /// <summary>
    /// Measured by the bosses of the road. The highest open level is a match for one who stands where the player does, up to an eighth of the
    /// way further on, and each level below it is easier.
    /// </summary>
    public override (BigNumber Health, BigNumber Attack) GetSpawnStat(int level)
    {
        int highest = StageOfLevel.Whole(PlayerService.DungeonService.GetCurrentDungeonLevel(GameplayMode.gold_dungeon));
        int reached = CampaignHelper.GetOrder(MaxStage);
        int stage = Math.Clamp(highest, reached, reached * 9 / 8) + StageOfLevel.Whole(level) - highest;
        var boss = Road.GetBossSpawnMessage(CampaignHelper.GetStageAt(stage));
        return (boss.healthStat * Health, boss.attackStat * Attack);
    }
}

public sealed record DungeonGemConfigData : DungeonConfigData
{
    public Curve Reward { get; init; } = new(0);

    public override List<ResourceItem> GetRewards(int level) => [Money(MoneyType.gem, Reward.Amount(level))];
}

public readonly record struct RelicDungeonSpawnMessage(string enemyType, int enemyNumber, (BigNumber Health, BigNumber Attack) stats);

public sealed record DungeonRelicConfigData : DungeonConfigData
{
    static readonly string[] s_clerks = ["412", "417"];

    public Curve Reward { get; init; } = new(0);
    /// <summary>Clerks, half of them of each kind. The usual health and attack are theirs, these are the Antiquary's.</summary>
    public int Adds { get; init; }
    public double BossHealth { get; init; }
    public double BossAttack { get; init; }

    /// <summary>One wave, in the order in which they come.</summary>
    public List<RelicDungeonSpawnMessage> GetSpawnMessage(int level) =>
    [
        .. s_clerks.Select(clerk => new RelicDungeonSpawnMessage(clerk, Adds / s_clerks.Length, GetSpawnStat(level))),
        new("e_relic_dungeon", 1, Times(level, BossHealth, BossAttack)),
    ];

    public override List<ResourceItem> GetRewards(int level) => [Money(MoneyType.relic, Reward.Amount(level))];
}

public sealed record DungeonTraitConfigData : DungeonConfigData
{
    public Curve Keys { get; init; } = new(0);
    public int Shards { get; init; }

    public override List<ResourceItem> GetRewards(int level) =>
        [Money(MoneyType.trait_key, Keys.Amount(level)), Money(MoneyType.exp_shard, BigNumber.Normal(Shards))];
}
