using System.Text.Json.Serialization;
using Campaign;

namespace Dungeons;

/// <summary>The foes and rewards of a dungeon's levels, from its section of curves.json.</summary>
public abstract record DungeonConfigData
{
    /// <summary>
    /// Greatest number of stages between the highest open level and the player's place on the road. Where this limit counts, foes don't even double
    /// in strength over that many stages.
    /// </summary>
    const int MostAway = 150;

    /// <summary>Seconds for a battle, without bonuses.</summary>
    [JsonPropertyName("seconds")]
    public float DungeonTime { get; init; }

    /// <summary>Multiples of a common enemy's health and attack on the stage of the road that matches the level.</summary>
    public double Health { get; init; }
    public double Attack { get; init; }

    public Curve StageOfLevel { get; init; } = Curves.Read<Curve>("dungeons.stageOfLevel");

    protected static CampaignConfigData Road => Singleton.Of<LoadResourceService>().LoadCsv<CampaignConfigData>();

    public virtual (BigNumber Health, BigNumber Attack) GetSpawnStat(int level) => Times(level, Health, Attack);

    /// <summary>Returns the reward for clearing a level once, as a new list.</summary>
    public abstract List<ResourceItem> GetRewards(int level);

    protected abstract GameplayMode Mode { get; }

    /// <summary>Place on the road of the highest stage reached.</summary>
    protected static int Reached => CampaignHelper.GetOrder(PlayerService.CampaignService.GetMaxStage());

    int Highest => StageOfLevel.Whole(PlayerService.DungeonService.GetCurrentDungeonLevel(Mode));

    /// <summary>Number of stages by which a level is weaker than the highest open one.</summary>
    protected int GetStagesBelow(int level) => Highest - StageOfLevel.Whole(level);

    /// <summary>
    /// Returns the stage of the road that matches a level in strength. Levels may open faster than the hero grows, so the highest open one stays
    /// close to the player's place on the road.
    /// </summary>
    protected virtual int StageOf(int level)
    {
        int first = StageOfLevel.Whole(DungeonConstant.DEFAULT_LEVEL);
        if (level == DungeonConstant.DEFAULT_LEVEL) return CampaignHelper.GetStageAt(first);
        int away = Math.Min(Reached / 20, MostAway);
        int here = Math.Clamp(Highest, Reached - away, Reached + away);
        return CampaignHelper.GetStageAt(Math.Max(first, here - GetStagesBelow(level)));
    }

    protected (BigNumber Health, BigNumber Attack) Times(int level, double health, double attack)
    {
        var common = Road.GetEnemyStat(StageOf(level));
        return (common.Health * health, common.Attack * attack);
    }

    protected static ResourceItem Money(MoneyType type, in BigNumber amount) => new(ResourceType.money, (int)type, amount);
}

/// <summary>The gold dungeon pays as much as some minutes of fighting on the road, where gold grows too fast for a fixed table.</summary>
public sealed record DungeonGoldConfigData : DungeonConfigData
{
    protected override GameplayMode Mode => GameplayMode.gold_dungeon;

    public Curve Minutes { get; init; } = new(0);

    /// <summary>
    /// The two highest open levels pay like the highest stage reached, since the top one can't be swept yet. Lower levels pay like earlier stages.
    /// </summary>
    public override List<ResourceItem> GetRewards(int level)
    {
        var more = Singleton.Of<EffectService>().GetEffectData(EffectType.campaign_gold_earn);
        var perMinute = Road.GetGoldPerMinute(CampaignHelper.GetStageAt(Reached - Math.Max(0, GetStagesBelow(level + 1))));
        return [Money(MoneyType.gold, EffectHelper.CalculateEffectValue(perMinute * Minutes.At(level), more))];
    }

    /// <summary>The vault's strength is a multiple of a boss's, not of a common enemy's.</summary>
    public override (BigNumber Health, BigNumber Attack) GetSpawnStat(int level)
    {
        var boss = Road.GetBossStat(StageOf(level));
        return (boss.Health * Health, boss.Attack * Attack);
    }
}

public sealed record DungeonGemConfigData : DungeonConfigData
{
    protected override GameplayMode Mode => GameplayMode.gem_dungeon;

    public Curve Reward { get; init; } = new(0);

    public override List<ResourceItem> GetRewards(int level) => [Money(MoneyType.gem, Reward.Amount(level))];
}

public readonly record struct RelicDungeonSpawnMessage(string enemyType, int enemyNumber, (BigNumber Health, BigNumber Attack) stats);

public sealed record DungeonRelicConfigData : DungeonConfigData
{
    static readonly string[] s_clerks = ["412", "417"];

    protected override GameplayMode Mode => GameplayMode.relic_dungeon;

    public Curve Reward { get; init; } = new(0);
    /// <summary>
    /// Number of clerks with the boss in each wave. <see cref="DungeonConfigData.Health"/> and <see cref="DungeonConfigData.Attack"/> are theirs.
    /// </summary>
    public int Adds { get; init; }
    public double BossHealth { get; init; }
    public double BossAttack { get; init; }

    /// <summary>Returns the foes of one wave, in the order in which they come.</summary>
    public List<RelicDungeonSpawnMessage> GetSpawnMessage(int level) =>
    [
        // The wave ends when no foe is alive, so a boss who came last would often stay away.
        new("e_relic_dungeon", 1, Times(level, BossHealth, BossAttack)),
        .. s_clerks.Select(clerk => new RelicDungeonSpawnMessage(clerk, Adds / s_clerks.Length, GetSpawnStat(level))),
    ];

    public override List<ResourceItem> GetRewards(int level) => [Money(MoneyType.relic, Reward.Amount(level))];
}

public sealed record DungeonTraitConfigData : DungeonConfigData
{
    protected override GameplayMode Mode => GameplayMode.trait_dungeon;

    /// <summary>Each fight climbs from level 1 on, so a level is equally strong for every player.</summary>
    protected override int StageOf(int level) => CampaignHelper.GetStageAt(StageOfLevel.Whole(level));

    public Curve Keys { get; init; } = new(0);
    public int Shards { get; init; }

    public override List<ResourceItem> GetRewards(int level) =>
        [Money(MoneyType.trait_key, Keys.Amount(level)), Money(MoneyType.exp_shard, BigNumber.Normal(Shards))];
}
