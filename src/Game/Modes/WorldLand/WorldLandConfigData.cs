namespace WorldLand;

/// <param name="maxPerDay">Number of advertisements whose time fills the bar. There is no limit a day.</param>
/// <param name="idleSoulMultiplier">Bonus after an advertisement, as a share of a land's yield without any bonus.</param>
public readonly record struct WorldLandAdConfigCsv(
    int maxPerDay, float timePerAd, float idleSoulMultiplier, float packMaxStorageMultiplier, float packIdleSoulMultiplier);

/// <param name="idleSoulBase">Soul that the land gathers in one round at level 0.</param>
/// <param name="idleSoulUp">Soul that each level adds to that.</param>
public readonly record struct LandDataCsv(
    int landId, WorldLandClass landClass, int idleSoulBase, float idleSoulUp, BigNumber enhanceCostBase, BigNumber enhanceCostUp)
{
    /// <param name="level">The level that the price buys.</param>
    public BigNumber GetEnhanceCost(int level) => enhanceCostBase + enhanceCostUp * (float)(level - 1);
}

/// <param name="bonusRarity">Bonus in every land; <paramref name="bonusSameClass"/> counts only in lands of the hero's class.</param>
public readonly record struct WorldLandHeroConfigCsv(int heroId, WorldLandClass heroClass, float bonusSameClass, float bonusRarity);

/// <param name="expRequire">Experience between the level before and this one.</param>
public sealed record WorldLevelDataCsv(int level, long expRequire, ResourceItem reward);

public sealed record WorldQuestCsv(int id, QuestData questData, ResourceItem reward);

/// <summary>The lands, the heroes' bonuses there, and the rewards of the world's levels.</summary>
public sealed class WorldLandConfigData : ICheckedTable
{
    /// <summary>The section "worldLand" of curves.json.</summary>
    /// <param name="LandAtWorldLevel">The world level that opens each land.</param>
    public sealed record Numbers(
        Curve Soul, float SoulUp, Curve Cost, float CostUp, Curve WorldExp, int Levels, Dictionary<HeroRarityType, float> HeroBonus,
        float SameClass, WorldLandClass[] Classes, int[] LandAtWorldLevel, List<ResourceItem> LevelReward, Films Ads, Deed Pack,
        Quest[] Quests);

    public sealed record Films(int PerDay, float Seconds, float Factor);
    public sealed record Deed(float Storage, float Soul);
    public sealed record Quest(int Land, int Level, int Soul);

    public WorldLandAdConfigCsv adConfig { get; private init; }
    public SortedDictionary<int, LandDataCsv> landDataMap { get; } = [];
    public SortedDictionary<int, WorldLandHeroConfigCsv> heroConfigMap { get; } = [];
    public SortedDictionary<int, WorldLevelDataCsv> worldLevelMap { get; } = [];
    public SortedDictionary<int, WorldQuestCsv> worldQuestMap { get; } = [];
    public SortedDictionary<int, int> worldLandUnlockRequiredMap { get; } = [];

    internal static WorldLandConfigData Compute(Numbers numbers, List<HeroNumbers.Row> heroes)
    {
        var (ads, pack) = (numbers.Ads, numbers.Pack);
        var table = new WorldLandConfigData
        {
            adConfig = new WorldLandAdConfigCsv(ads.PerDay, ads.Seconds, ads.Factor - 1, pack.Storage, pack.Soul - 1),
        };
        for (int land = 1; land <= numbers.Classes.Length; land++)
        {
            int soul = numbers.Soul.Whole(land);
            var cost = numbers.Cost.Amount(land);
            table.landDataMap[land] = new LandDataCsv(
                land, numbers.Classes[land - 1], soul, soul * numbers.SoulUp, cost, cost * numbers.CostUp);
            table.worldLandUnlockRequiredMap[land] = numbers.LandAtWorldLevel[land - 1];
        }
        foreach (var hero in heroes)
            table.heroConfigMap[hero.Id] = new WorldLandHeroConfigCsv(hero.Id, hero.Class, numbers.SameClass, numbers.HeroBonus[hero.Rarity]);
        for (int level = 1; level <= numbers.Levels; level++)
        {
            int land = Array.IndexOf(numbers.LandAtWorldLevel, level) + 1;
            var reward = land > 0 ? new ResourceItem(ResourceType.land, land, 1) : numbers.LevelReward[0];
            table.worldLevelMap[level] = new WorldLevelDataCsv(level, numbers.WorldExp.Whole(level), reward);
        }
        foreach (var quest in numbers.Quests)
        {
            int id = table.worldQuestMap.Count + 1;
            var task = new QuestData(QuestType.world_land_level_reach, QuestTarget.none, quest.Land, quest.Level);
            table.worldQuestMap[id] = new WorldQuestCsv(id, task, new ResourceItem(ResourceType.money, (int)MoneyType.soul, quest.Soul));
        }
        return table;
    }

    public static string NameKey(int landId) => $"land_id_{landId}";

    public static string NameOf(int landId) => GetLocalizedString(NameKey(landId));

    public int GetLandUnlockLevelRequired(int landId) => worldLandUnlockRequiredMap.GetValueOrDefault(landId);

    public void Check(TableCheck check)
    {
        check.Require(landDataMap.ContainsKey(WorldLandConstant.LAND_ID_UNLOCK_DEFAULT), "worldLand.classes", "the first land is missing");
        foreach (int land in landDataMap.Keys)
        {
            check.Text("worldLand.classes", NameKey(land));
            check.Text("worldLand.classes", $"{NameKey(land)}_des");
            check.Sprite("worldLand.classes", $"icon_world_land_class/{land}");
            check.Sprite("worldLand.classes", $"lands/isle-{land}");
            check.Require(land == WorldLandConstant.LAND_ID_UNLOCK_DEFAULT || worldLevelMap.ContainsKey(GetLandUnlockLevelRequired(land)),
                "worldLand.landAtWorldLevel", $"no world level opens the land {land}");
        }
        foreach (var quest in worldQuestMap.Values)
            check.Require(landDataMap.ContainsKey(quest.questData.targetId), "worldLand.quests", $"there is no land {quest.questData.targetId}");
    }
}
