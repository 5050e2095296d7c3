using System.Text.Json;

namespace Traits;

/// <param name="rate">Probability of the rarity, 0 to 1.</param>
public readonly record struct TraitRarityRateCsv(TraitRarity traitRarity, float rate);

/// <summary>A trait, with its effect in each rarity.</summary>
/// <param name="localizeKey">Key of the trait's name.</param>
public sealed record TraitBuffCsv(int id, string localizeKey, TraitBuffDetailCsv[] buffDetails)
{
    /// <summary>The trait's effect in a rarity, or its first effect if this rarity is missing.</summary>
    public EffectData GetTraitBuffEffectData(TraitRarity rarity)
    {
        int place = Array.FindIndex(buffDetails, detail => detail.traitRarity == rarity);
        return buffDetails[Math.Max(0, place)].effect;
    }
}

public readonly record struct TraitBuffDetailCsv(TraitRarity traitRarity, EffectData effect);

/// <summary>The effects of having several traits of one family.</summary>
public sealed record TraitSynergyBuffCsv(TraitSynergy traitSynergy, TraitSynergyBuffRequireCsv[] buffRequired)
{
    /// <summary>The highest tier that this number of traits reaches, the only one that counts.</summary>
    public TraitSynergyBuffRequireCsv? GetTier(int count) =>
        buffRequired.Where(tier => tier.setRequired <= count).OrderBy(tier => tier.setRequired).LastOrDefault();
}

/// <param name="setRequired">Number of traits of the family that the tier needs.</param>
public sealed record TraitSynergyBuffRequireCsv(int setRequired, EffectData[] buffDetails);

/// <summary>All traits, the probability of each rarity, and the effects of the families.</summary>
public sealed class TraitConfigData : ICheckedTable
{
    /// <summary>The member "traits" of curves.json. A trait's effect is the value of its rarity, times the scale of its kind of effect.</summary>
    /// <param name="Price">Price of a change, by the number of locked traits.</param>
    /// <param name="Races">Tiers of each family: number of traits, kind of effect, and its value.</param>
    internal sealed record Numbers(Curve Price, Dictionary<TraitRarity, float> Rates, Dictionary<TraitRarity, float> Value,
        Dictionary<string, float> Scale, Row[] Rows, Dictionary<TraitSynergy, JsonElement[][]> Races);

    internal sealed record Row(int Id, string Key, string Kind);

    public Curve Price { get; private init; } = new(0);
    public TraitRarityRateCsv[] traitRarityRateList { get; private init; } = [];
    public Dictionary<int, TraitBuffCsv> traitBuffMap { get; private init; } = [];
    public Dictionary<TraitSynergy, TraitSynergyBuffCsv> traitSynergyBuffMap { get; private init; } = [];

    internal static TraitConfigData Compute(Numbers numbers) => new()
    {
        Price = numbers.Price,
        traitRarityRateList = [.. numbers.Rates.Select(rate => new TraitRarityRateCsv(rate.Key, rate.Value))],
        traitBuffMap = numbers.Rows.ToDictionary(row => row.Id, row => new TraitBuffCsv(row.Id, row.Key,
            [.. numbers.Value.Select(value => new TraitBuffDetailCsv(
                value.Key, Curves.Effect(row.Kind, value.Value * numbers.Scale[row.Kind])))])),
        traitSynergyBuffMap = numbers.Races.ToDictionary(race => race.Key, race => new TraitSynergyBuffCsv(race.Key,
            [.. race.Value.Select(tier => new TraitSynergyBuffRequireCsv(
                tier[0].GetInt32(), [Curves.Effect(tier[1].GetString()!, tier[2].GetSingle())]))])),
    };

    public float GetRate(TraitRarity rarity)
    {
        int place = Array.FindIndex(traitRarityRateList, row => row.traitRarity == rarity);
        return place < 0 ? -1 : traitRarityRateList[place].rate;
    }

    public TraitRarity GetRandomTraitRarity() => Chance.Pick(traitRarityRateList, row => row.rate).traitRarity;

    public void Check(TableCheck check)
    {
        check.Ids("traits.rows", traitBuffMap.Keys);
        check.Require(Math.Abs(traitRarityRateList.Sum(row => row.rate) - 1) < 0.0001, "traits.rates", "the rates must add up to 1");
        foreach (var trait in traitBuffMap.Values)
        {
            check.Text("traits.rows", trait.localizeKey);
            check.Text("traits.rows", InfoKey(trait.localizeKey));
        }
        foreach (var rarity in Enum.GetValues<TraitRarity>())
        {
            check.Require(GetRate(rarity) >= 0, "traits.rates", $"there is no rate for {rarity}");
            check.Sprite("traits.rates", $"icon_rarity/{rarity}");
        }
        foreach (var family in Enum.GetValues<TraitSynergy>())
        {
            check.Require(traitSynergyBuffMap.ContainsKey(family), "traits.races", $"the family {family} has no effects");
            check.Text("traits.races", NameKey(family));
            check.Text("traits.races", FamilyInfoKey(family));
            check.Sprite("traits.races", $"icon_trait_synergy/{family}");
        }
    }

    public static string NameKey(TraitSynergy family) => $"trait_{family}_name".ToLowerInvariant();

    public static string FamilyInfoKey(TraitSynergy family) => $"trait_{family}_info".ToLowerInvariant();

    /// <summary>Key of the joke below a trait's name.</summary>
    public static string InfoKey(string localizeKey) => $"{localizeKey}_info";
}
