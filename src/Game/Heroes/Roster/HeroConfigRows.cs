using Skills;

namespace Player;

public enum HeroRarityType
{
    A = 0,
    S = 1,
    SS = 2,
    SSS = 3,
}

/// <summary>How the player gets a hero.</summary>
public enum HeroUnlockConditionType
{
    none = 0,
    seven_day_login = 1,
    gem = 2,
    shop_bundle = 3,
    battle_pass = 4,
    first_purchase = 5,
    mine_market = 6,
    guardian_shop = 7,
    first_ad_bonus = 8,
}

/// <param name="heroName">Key of the hero's name in the texts.</param>
/// <param name="home">Picture of the hero's land, for the company's page.</param>
public readonly record struct HeroDetailConfigCsv(
    int id, string heroName, HeroRarityType heroRarity, HeroOwnedEffectLevelCsv[] ownedEffects, string home)
{
    public List<EffectData> GetOwnedEffectCanHold(int currentLevel) =>
        [.. ownedEffects.Where(gift => gift.ownedEffectLevel <= currentLevel).Select(gift => gift.effect)];

    public HeroOwnedEffectLevelCsv[] GetOwnedEffectSortedByLevel() => [.. ownedEffects.OrderBy(gift => gift.ownedEffectLevel)];
}

/// <summary>An effect on the whole company, and the hero's level that unlocks it.</summary>
public readonly record struct HeroOwnedEffectLevelCsv(int ownedEffectLevel, EffectData effect);

/// <summary>A hero's signature skill.</summary>
/// <param name="skillDamage">Multiplier of the hero's attack.</param>
public readonly record struct HeroSkillConfigCsv(
    int id, int levelUnlock, SkillTarget skillTarget, float skillDamage, float skillDuration, float skillInterval, float skillCooldown,
    EffectData[] effects)
{
    /// <summary>Values for the placeholders in the skill's description.</summary>
    public object[] GetParam()
    {
        var first = effects.FirstOrDefault();
        bool isShare = first.effectCalculation >= CalculationType.multiply_percent;
        return
        [
            skillDamage * 100, skillInterval, skillDuration, skillCooldown,
            effects.Length == 0 ? 0 : isShare ? first.effectValue * 100 : first.effectValue,
            effects.Length == 0 ? 0 : first.effectDuration,
        ];
    }
}

public readonly record struct HeroBaseStatsCsv(int id, float attackDistance, float moveSpeed, StatData[] stats);

/// <summary>What one level of training adds to a stat.</summary>
public readonly record struct HeroStatAddPerLevelCsv(StatType statType, Unit unitAddPerLevel);

/// <summary>Number of advertisements a day for experience shards, and of shards for each.</summary>
public readonly record struct HeroAdConfigCsv(int maxNumberWatchAds, int expShardAdRewards);

/// <param name="canBuy">Above 0 if the company's page sells the hero.</param>
public readonly record struct HeroUnlockConditionCsv(
    int id, HeroUnlockConditionType unlockCondition, int canBuy, MoneyType spentMoneyType, int spentQuantity)
{
    public Price Price => new(spentMoneyType, spentQuantity);
}

/// <summary>A level at which a hero stops until it ascends.</summary>
public readonly record struct HeroAscensionConfigCsv(int heroLevel, int nextLevel, int starLevel, int stoneNeed, EffectData effect)
{
    public Price Price => new(MoneyType.elder_stone, stoneNeed);

    public Stats GetOwnedEffectStats() => new([new StatData((StatType)effect.effectTargetId, BigNumber.Normal(effect.effectValue))]);
}
