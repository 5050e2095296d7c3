using System.Globalization;
using Gear;
using Pet;
using Skills;

namespace Zodiac;

/// <param name="equipItemId">Id, rarity or kind of the items that can be pinned to the star, depending on <paramref name="equipItemType"/>.</param>
/// <param name="equipItemLevel">Lowest level of an item that can be pinned.</param>
/// <param name="effect">The effect at the star's first level; each further level adds <paramref name="enhanceEffectValue"/>.</param>
public sealed record ZodiacStarConfigCsv(int id, ZodiacType zodiacType, RarityEnum starRarity, ZodiacEquipType equipItemType,
    int equipItemId, int equipItemLevel, EffectData effect, float enhanceEffectValue)
{
    public EffectData GetEffectData(int level) =>
        effect with { effectValue = level < 1 ? 0 : effect.effectValue + enhanceEffectValue * (level - 1) };

    public ResourceType ItemType => equipItemType switch
    {
        ZodiacEquipType.skill_id or ZodiacEquipType.skill_rarity => ResourceType.skill,
        ZodiacEquipType.pet_id or ZodiacEquipType.pet_type or ZodiacEquipType.pet_rarity => ResourceType.pet,
        ZodiacEquipType.weapon_id or ZodiacEquipType.weapon_rarity => ResourceType.gear_weapon,
        ZodiacEquipType.armor_id or ZodiacEquipType.armor_rarity => ResourceType.gear_armor,
        _ => ResourceType.hero,
    };
}

/// <summary>What a level of the player's eye gives.</summary>
/// <param name="expRequire">Experience needed to rise from the level before.</param>
public readonly record struct ZodiacLevelCsv(int level, int expRequire, float attackBuff, float hpBuff)
{
    public IEnumerable<EffectData> GetEffectData() => [Curves.Effect("attack", attackBuff), Curves.Effect("health", hpBuff)];
}

/// <param name="rate">Weight in the random choice.</param>
public sealed record ZodiacRollRateCsv(ResourceItem reward, float rate);

/// <summary>The stars and their signs, what a look at the sky may find, and the levels of the player's eye.</summary>
public sealed class ZodiacConfigData : ICheckedTable
{
    /// <summary>
    /// The member "zodiac" of curves.json. <c>StarValue</c>, <c>ItemLevel</c> and <c>ItemKind</c> have an entry for each rarity; the first is unused.
    /// </summary>
    /// <param name="ItemKind">Items that can be pinned to a star, as in "weapon_rarity uncommon".</param>
    /// <param name="Rates">Weight of each find. "star_2" is any star of rarity 2; <paramref name="Prizes"/> has the amounts of other finds.</param>
    internal sealed record Numbers(Curve ExpStep, int Levels, float Attack, float Health, float[] StarValue, float StarPerLevel,
        float SignValue, int[] ItemLevel, string[] ItemKind, string[] StarKinds,
        Dictionary<string, float> Rates, Dictionary<string, int> Prizes);

    const string AnyStar = "star_";

    public SortedDictionary<int, ZodiacLevelCsv> zodiacLevelMap { get; private init; } = [];
    public SortedDictionary<int, ZodiacStarConfigCsv> zodiacStarConfigMap { get; private init; } = [];
    public ZodiacRollRateCsv[] zodiacRollRates { get; private init; } = [];
    /// <summary>What a sign gives when all its stars are found.</summary>
    public Dictionary<ZodiacType, EffectData> zodiacTypeBuffMap { get; private init; } = [];

    /// <summary>The stars of each sign, in the order of their ids.</summary>
    public Dictionary<ZodiacType, ZodiacStarConfigCsv[]> Signs { get; private init; } = [];

    /// <summary>Positions of a sign's stars, right and up from the middle of the sign.</summary>
    public Dictionary<ZodiacType, Vector2[]> Shapes { get; private init; } = [];

    internal static ZodiacConfigData Compute(Numbers numbers, Dictionary<ZodiacType, float[][]> shapes)
    {
        int rarities = numbers.StarValue.Length - 1;
        ZodiacStarConfigCsv[] stars = [.. Enum.GetValues<ZodiacType>().SelectMany(sign =>
            Enumerable.Range(1, rarities).Select(rarity => MakeStar(numbers, sign, (RarityEnum)rarity, rarities)))];
        return new ZodiacConfigData
        {
            zodiacLevelMap = new(Enumerable.Range(1, numbers.Levels).ToDictionary(level => level, level =>
                new ZodiacLevelCsv(level, numbers.ExpStep.Whole(level), numbers.Attack * level, numbers.Health * level))),
            zodiacStarConfigMap = new(stars.ToDictionary(star => star.id)),
            Signs = stars.GroupBy(star => star.zodiacType).ToDictionary(sign => sign.Key, sign => sign.ToArray()),
            zodiacTypeBuffMap = Enum.GetValues<ZodiacType>().ToDictionary(sign => sign,
                sign => Curves.Effect(numbers.StarKinds[(int)sign % 2], numbers.SignValue)),
            zodiacRollRates = [.. numbers.Rates.Select(rate => new ZodiacRollRateCsv(MakePrize(rate.Key, numbers.Prizes), rate.Value))],
            Shapes = shapes.ToDictionary(shape => shape.Key,
                shape => Array.ConvertAll(shape.Value, place => new Vector2(place[0], place[1]))),
        };
    }

    /// <summary>Makes a star. The kinds of effects rotate, so that each occurs in every rarity.</summary>
    static ZodiacStarConfigCsv MakeStar(Numbers numbers, ZodiacType sign, RarityEnum rarity, int rarities)
    {
        int place = (int)rarity, id = (int)sign * rarities + place;
        string kind = numbers.StarKinds[(id + (int)sign) % numbers.StarKinds.Length];
        string[] item = numbers.ItemKind[place].Split(' ');
        var type = Enum.Parse<ZodiacEquipType>(item[0]);
        int itemId = type switch
        {
            ZodiacEquipType.pet_type => (int)Enum.Parse<PetType>(item[1]),
            ZodiacEquipType.skill_rarity or ZodiacEquipType.pet_rarity or ZodiacEquipType.weapon_rarity or ZodiacEquipType.armor_rarity =>
                (int)Enum.Parse<RarityEnum>(item[1]),
            _ => int.Parse(item[1], CultureInfo.InvariantCulture),
        };
        float value = numbers.StarValue[place];
        return new(id, sign, rarity, type, itemId, numbers.ItemLevel[place], Curves.Effect(kind, value), value * numbers.StarPerLevel);
    }

    static ResourceItem MakePrize(string key, Dictionary<string, int> prizes) => key.StartsWith(AnyStar, StringComparison.Ordinal)
        ? new ResourceItem(ResourceType.zodiac_star_random, int.Parse(key[AnyStar.Length..], CultureInfo.InvariantCulture), 1)
        : RewardKey.Read(key, prizes[key]) ?? throw new InvalidDataException($"There is no reward '{key}'.");

    public IEnumerable<ZodiacStarConfigCsv> GetStarsByRarity(RarityEnum rarity) =>
        zodiacStarConfigMap.Values.Where(star => star.starRarity == rarity);

    public float GetTotalRate() => zodiacRollRates.Sum(row => row.rate);

    /// <summary>Ids of all items that can be pinned to a star, owned or not.</summary>
    public IReadOnlyList<int> GetItems(ZodiacStarConfigCsv star)
    {
        var tables = Singleton.Of<LoadResourceService>();
        return star.equipItemType switch
        {
            ZodiacEquipType.skill_rarity => OfRarity(tables.LoadCsv<SkillConfigData>()),
            ZodiacEquipType.pet_rarity => OfRarity(tables.LoadCsv<PetConfigData>()),
            ZodiacEquipType.weapon_rarity => OfRarity(tables.LoadCsv<GearConfigData>().Weapons),
            ZodiacEquipType.armor_rarity => OfRarity(tables.LoadCsv<GearConfigData>().Armors),
            ZodiacEquipType.pet_type => [.. tables.LoadCsv<PetConfigData>().Ids
                .Where(pet => tables.LoadCsv<PetConfigData>().GetPetType(pet).Contains((PetType)star.equipItemId))],
            _ => [star.equipItemId],
        };

        IReadOnlyList<int> OfRarity(Collectibles.CollectibleTable table) =>
            table.IdsByRarity.GetValueOrDefault((RarityEnum)star.equipItemId) ?? [];
    }

    public static string NameKey(int starId) => string.Create(CultureInfo.InvariantCulture, $"zodiac_star_name_{starId}");

    public void Check(TableCheck check)
    {
        foreach (var (sign, stars) in Signs)
        {
            check.Text("zodiac", $"{sign}");
            check.Text("zodiac", $"{sign}_info");
            check.Sprite("zodiac", $"zodiac/{sign}");
            check.Sprite("zodiac", $"lands/{sign}_type");
            foreach (var star in stars)
            {
                check.Text("zodiac.starValue", NameKey(star.id));
                check.Text("zodiac.itemKind", $"{star.equipItemType}");
                check.Sprite("zodiac.starValue", $"icon_zodiac/{star.starRarity}");
                check.Require(GetItems(star).Count > 0, "zodiac.itemKind", $"nothing can be pinned to the star {star.id}");
            }
        }
        check.Require(zodiacRollRates.Any(row => row.reward.ResourceType != ResourceType.zodiac_star_random), "zodiac.rates",
            "at least one find must not be a star, or a player with all stars finds nothing");
        check.In("tables/constellations.json");
        foreach (var (sign, stars) in Signs)
            check.Require(Shapes.GetValueOrDefault(sign)?.Length == stars.Length, "", $"{sign} needs {stars.Length} places, one for each star");
    }
}
