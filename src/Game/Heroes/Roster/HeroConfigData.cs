namespace Player;

/// <summary>The data of all heroes, in the order of curves.json, with levels in ascending order.</summary>
public sealed partial class HeroConfigData : ICheckedTable
{
    public Dictionary<int, int> heroLevelConfigMap { get; private init; } = [];
    public Dictionary<int, HeroDetailConfigCsv> heroDetailConfigMap { get; private init; } = [];
    public Dictionary<int, HeroSkillConfigCsv> heroSkillConfigMap { get; private init; } = [];
    public Dictionary<int, HeroBaseStatsCsv> heroBaseStatsMap { get; private init; } = [];
    public Dictionary<StatType, HeroStatAddPerLevelCsv> heroStatAddPerLevelMap { get; private init; } = [];
    public HeroAdConfigCsv heroAdConfigCsv { get; private init; }
    public int previewGiftGems { get; private init; }
    public Dictionary<int, HeroUnlockConditionCsv> heroUnlockConditionMap { get; private init; } = [];
    public Dictionary<int, HeroAscensionConfigCsv> heroAscensionConfigMap { get; private init; } = [];

    /// <summary>Experience from the previous level to this one. A level outside the table costs as much as the nearest one in it.</summary>
    public int GetHeroExpRequireOfLevel(int level)
    {
        if (heroLevelConfigMap.TryGetValue(level, out int exp)) return exp;
        var last = heroLevelConfigMap.Last();
        return level < last.Key ? heroLevelConfigMap.First().Value : last.Value;
    }

    public bool TryGetHeroDetailConfigCsv(int heroType, out HeroDetailConfigCsv detail)
    {
        if (heroDetailConfigMap.TryGetValue(heroType, out detail)) return true;
        LogHelper.LogError($"[CSV] Hero detail config not have data hero: {heroType}");
        return false;
    }

    public List<HeroDetailConfigCsv> GetAllHeroesDetails() => [.. heroDetailConfigMap.Values];

    public HeroRarityType GetHeroRarity(int heroId) => heroDetailConfigMap[heroId].heroRarity;

    /// <summary>The hero's effects on the company, without that of an ascension.</summary>
    public List<EffectData> GetHeroOwnedEffect(int heroType, int currentLevel) =>
        TryGetHeroDetailConfigCsv(heroType, out var detail) ? detail.GetOwnedEffectCanHold(currentLevel) : [];

    /// <summary>Whether the new level may have changed the hero's effects on the company.</summary>
    public bool IsHeroUnlockedNewOwnedEffect(int heroType, int oldLevel, int newLevel)
    {
        if (!TryGetHeroDetailConfigCsv(heroType, out var detail)) return false;
        return Array.Exists(detail.ownedEffects, effect => oldLevel < effect.ownedEffectLevel && effect.ownedEffectLevel <= newLevel)
            || GetActiveAscension(newLevel).IsFound;
    }

    /// <summary>The ascension from exactly this level to the next.</summary>
    public (bool IsFound, HeroAscensionConfigCsv Row) GetHeroAscensionConfig(int heroLevel) =>
        (heroAscensionConfigMap.TryGetValue(heroLevel, out var row), row);

    /// <summary>The latest ascension of a hero of this level. If there is none, the row is that of the first one.</summary>
    public (bool IsFound, HeroAscensionConfigCsv Row) GetActiveAscension(int heroLevel)
    {
        foreach (var (level, row) in heroAscensionConfigMap.Reverse())
            if (level < heroLevel) return (true, row);
        return (false, heroAscensionConfigMap.Values.FirstOrDefault());
    }

    public bool TryGetHeroSkillConfig(int heroId, out HeroSkillConfigCsv skill) => heroSkillConfigMap.TryGetValue(heroId, out skill);

    public HeroBaseStatsCsv GetHeroBaseStats(int heroType) =>
        heroBaseStatsMap.TryGetValue(heroType, out var row) ? row : new HeroBaseStatsCsv(0, 0, 0, []);

    public HeroStatAddPerLevelCsv GetHeroStatEnhanceCost(StatType statType) => heroStatAddPerLevelMap.GetValueOrDefault(statType);

    public void Check(TableCheck check)
    {
        check.Ids("heroes.rows", heroDetailConfigMap.Keys, mayHaveGaps: true);
        check.Require(heroDetailConfigMap.ContainsKey(HeroConstant.HERO_DEFAULT), "heroes.rows",
            $"the first hero, {HeroConstant.HERO_DEFAULT}, is missing");
        int i = 0;
        foreach (var (id, detail) in heroDetailConfigMap)
        {
            string place = $"heroes.rows[{i++}]";
            check.Text(place, detail.heroName);
            check.Text(place, HeroService.DescriptionKey(id));
            check.Sprite(place, $"icon_hero/{id}");
            check.Sprite($"{place}.home", $"lands/{detail.home}");
            check.Require(heroSkillConfigMap[id].skillCooldown > 0, $"{place}.skill.cooldown",
                "must be above 0, or the hero casts the skill without a pause");
        }
    }
}
