using Config;
using Resource;

namespace Player;

public sealed record HeroBaseStatsCsv(int id, float attackDistance, float moveSpeed, IReadOnlyList<StatData> stats);

/// <summary>What one level of gold training adds.</summary>
public readonly record struct HeroStatAddPerLevelCsv(StatType statType, Unit unitAddPerLevel);

/// <summary>The fixed data of the heroes.</summary>
public sealed partial class HeroConfigData
{
    private const float AttackDistance = 2;
    private const float MoveSpeed = 2.5f;

    private static readonly HeroBaseStatsCsv s_nobody = new(0, 0, 0, []);

    private Dictionary<int, HeroBaseStatsCsv> _heroBaseStatsMap = [];
    private Dictionary<StatType, HeroStatAddPerLevelCsv> _heroStatAddPerLevelMap = [];

    /// <summary>A row without stats when there is no such hero.</summary>
    public HeroBaseStatsCsv GetHeroBaseStats(int heroType) => _heroBaseStatsMap.GetValueOrDefault(heroType, s_nobody);

    public HeroStatAddPerLevelCsv GetHeroStatEnhanceCost(StatType statType) => _heroStatAddPerLevelMap.GetValueOrDefault(statType);

    private sealed record HeroRow(int Id, string Rarity);

    public static HeroConfigData Compute()
    {
        var training = Training.All;
        var rarities = Curves.Read<Dictionary<string, Dictionary<StatType, double>>>("heroes.rarity");
        return new HeroConfigData
        {
            _heroBaseStatsMap = Curves.Read<List<HeroRow>>("heroes.rows").ToDictionary(hero => hero.Id, BaseStats),
            _heroStatAddPerLevelMap = training.ToDictionary(
                stat => stat.Key, stat => new HeroStatAddPerLevelCsv(stat.Key, Unit.Normal((float)stat.Value.Add))),
        };

        // Every hero has all ten stats: what is missing in his row would not grow by training.
        HeroBaseStatsCsv BaseStats(HeroRow hero) => new(hero.Id, AttackDistance, MoveSpeed, [.. training.Select(stat =>
            new StatData(stat.Key, new BigNumber(UnitType.normal, rarities[hero.Rarity].GetValueOrDefault(stat.Key, stat.Value.Base))))]);
    }
}
