/*
 * Turns the hero numbers of curves.json into the lookup tables of HeroConfigData. Compute makes
 * one pass over the rows for each table keyed by hero id, takes stat bases and increments from the
 * training data, and leaves the effects on the company to GiftOf and the ascensions to
 * AscensionsOf. Tables are filled in ascending level order, because lookups elsewhere in
 * HeroConfigData take the first or last entry as the lowest or highest level.
 */
using Skills;
using WorldLand;

namespace Player;

/// <summary>The member "heroes" of curves.json.</summary>
sealed record HeroNumbers(
    Dictionary<HeroRarityType, Dictionary<StatType, double>> Rarity, HeroNumbers.Gifts Owned, Curve ExpShards, int ExpPerShard,
    HeroNumbers.Ascensions Ascension, int SkillUnlock, float AttackDistance, float MoveSpeed, List<HeroNumbers.Row> Rows,
    Dictionary<int, int> GemPrice, int[] AdShards, int PreviewGems)
{
    /// <summary>A hero's effects on the company. The value of each is a multiple of the value for the hero's rarity.</summary>
    internal sealed record Gifts(int[] Levels, string[] Kinds, Dictionary<HeroRarityType, float> Value, float[] Multiple);

    /// <summary>
    /// From is the first level that needs an ascension and Every the distance to the next one. Both
    /// curves are read by star number, not by hero level.
    /// </summary>
    internal sealed record Ascensions(int From, int Every, Curve Stones, Curve Attack);

    /// <summary>
    /// Special names the effect kind used wherever the shared kinds say "special".
    /// </summary>
    internal sealed record Row(int Id, HeroRarityType Rarity, WorldLandClass Class, string Special, string Obtain, string Home, Skill Skill);

    /// <summary>
    /// Without an Effect the skill gets an empty effect array.
    /// </summary>
    internal sealed record Skill(
        SkillTarget Target, float Damage, float Duration, float Interval, float Cooldown, Dictionary<string, float>? Effect = null);
}

public sealed partial class HeroConfigData
{
    /// <summary>Kind that stands for the effect in the hero's own row.</summary>
    const string Special = "special";
    /// <summary>
    /// Value of Obtain that gives the condition none; other values must be names in
    /// HeroUnlockConditionType, or parsing throws.
    /// </summary>
    const string FromTheStart = "start";

    /// <summary>
    /// Throws on a repeated hero id, on a rarity without an entry, or if AdShards has fewer than
    /// two items. A stat that the rarity omits takes its base from training. A hero without a gem
    /// price gets canBuy 0 and price 0.
    /// </summary>
    internal static HeroConfigData Compute(HeroNumbers heroes, Dictionary<StatType, Training> training) => new()
    {
        heroLevelConfigMap = Enumerable.Range(1, HeroConstant.HERO_LEVEL_MAX)
            .ToDictionary(level => level, level => heroes.ExpPerShard * heroes.ExpShards.Whole(level)),
        heroDetailConfigMap = heroes.Rows.ToDictionary(row => row.Id, row => new HeroDetailConfigCsv(
            row.Id, $"hero_name_{row.Id}", row.Rarity, [.. heroes.Owned.Levels.Select((_, gift) => GiftOf(row, heroes.Owned, gift))],
            row.Home)),
        heroSkillConfigMap = heroes.Rows.ToDictionary(row => row.Id, row => new HeroSkillConfigCsv(
            row.Id, heroes.SkillUnlock, row.Skill.Target, row.Skill.Damage, row.Skill.Duration, row.Skill.Interval, row.Skill.Cooldown,
            row.Skill.Effect is { } effect ? [SkillEffectDataCsv.Read(effect).effect] : [])),
        heroBaseStatsMap = heroes.Rows.ToDictionary(row => row.Id, row => new HeroBaseStatsCsv(
            row.Id, heroes.AttackDistance, heroes.MoveSpeed,
            // A stat that is missing here would not grow by training.
            [.. training.Select(stat => new StatData(
                stat.Key, new BigNumber(UnitType.normal, heroes.Rarity[row.Rarity].GetValueOrDefault(stat.Key, stat.Value.Base))))])),
        heroStatAddPerLevelMap = training.ToDictionary(
            stat => stat.Key, stat => new HeroStatAddPerLevelCsv(stat.Key, Unit.Normal((float)stat.Value.Add))),
        previewGiftGems = heroes.PreviewGems,
        heroAdConfigCsv = new HeroAdConfigCsv(heroes.AdShards[0], heroes.AdShards[1]),
        heroUnlockConditionMap = heroes.Rows.ToDictionary(row => row.Id, row => new HeroUnlockConditionCsv(
            row.Id, row.Obtain == FromTheStart ? HeroUnlockConditionType.none : Enum.Parse<HeroUnlockConditionType>(row.Obtain),
            heroes.GemPrice.ContainsKey(row.Id) ? 1 : 0, MoneyType.gem, heroes.GemPrice.GetValueOrDefault(row.Id))),
        heroAscensionConfigMap = AscensionsOf(heroes.Ascension).ToDictionary(row => row.heroLevel),
    };

    /// <summary>
    /// Levels, Kinds and Multiple are read at the same index, and Levels sets the number of gifts,
    /// so the other two must be at least as long.
    /// </summary>
    static HeroOwnedEffectLevelCsv GiftOf(HeroNumbers.Row hero, HeroNumbers.Gifts gifts, int place)
    {
        string kind = gifts.Kinds[place] == Special ? hero.Special : gifts.Kinds[place];
        // With a rarity value of 0.1 and a multiple of 2, the effect's value is 0.2.
        return new HeroOwnedEffectLevelCsv(gifts.Levels[place], Curves.Effect(kind, gifts.Value[hero.Rarity] * gifts.Multiple[place]));
    }

    static IEnumerable<HeroAscensionConfigCsv> AscensionsOf(HeroNumbers.Ascensions ascensions)
    {
        // The highest level is left out, as nothing follows it: From 100 and Every 50 would give
        // level 100 with star 1 and level 150 with star 2, but no row for 200. Every must be above
        // 0, since a repeated level is a duplicate key for the caller.
        for (var (level, star) = (ascensions.From, 1); level < HeroConstant.HERO_LEVEL_MAX; level += ascensions.Every, star++)
        {
            yield return new HeroAscensionConfigCsv(
                level, level + 1, star, ascensions.Stones.Whole(star), Curves.Effect("more_attack", (float)ascensions.Attack.At(star)));
        }
    }
}
