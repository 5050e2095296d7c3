using System.Text.Json;
using IAP;
using Shop;

namespace Segment;

/// <summary>The parts that a personal offer can have.</summary>
public enum SegmentChildPackType
{
    EliteDungeon, Adventure, RemoveAd, AutoBlessing, Membership, PremiumPass, HeroPack, Ascension, ThreeLegendary, ThreeMythic, Customized,
    EliteCustomized, Growth, Market, Zodiac, World, UltimateGuardian,
}

/// <param name="Product">Id of the store's product that the part delivers, if it has no rewards of its own.</param>
public sealed record SegmentChildPackCsv(string Product = "", List<ResourceItem>? Rewards = null)
{
    public List<ResourceItem> Rewards { get; } = Rewards ?? [];
}

/// <param name="Id">Id in the store, and key of the offer's name.</param>
/// <param name="Was">Price of all parts without the offer, shown crossed out.</param>
/// <param name="Gate">Feature that has to be unlocked before the offer appears.</param>
public sealed record ComboSegmentPackCsv(string Id, double Price, double Was, FeatureType Gate, SegmentChildPackType[] Parts);

/// <summary>Static data of the personal offers: the member "segment" of curves.json.</summary>
public sealed class SegmentConfigData : ICheckedTable
{
    readonly Dictionary<string, StallLook> _looks = StallLook.ReadAll();

    public ComboSegmentPackCsv[] Combos { get; init; } = [];
    public Dictionary<SegmentChildPackType, SegmentChildPackCsv> Parts { get; init; } = [];

    public static string NameOf(SegmentChildPackType part) => $"segment_{JsonNamingPolicy.SnakeCaseLower.ConvertName($"{part}")}";

    public ComboSegmentPackCsv? Find(string id) => Array.Find(Combos, combo => combo.Id == id);

    public StallLook LookOf(ComboSegmentPackCsv combo) => _looks.GetValueOrDefault(combo.Id) ?? new StallLook("");

    public void Check(TableCheck check)
    {
        foreach (var combo in Combos)
        {
            string place = $"segment.combos[{Array.IndexOf(Combos, combo)}]";
            check.Require(Find(combo.Id) == combo, place, $"there are two offers {combo.Id}");
            check.Require(combo.Was > combo.Price, place, $"the price of {combo.Id} must be below its old price");
            check.Require(_looks.ContainsKey(combo.Id), place, $"{combo.Id} has no look in content/{StallLook.File}");
            foreach (var part in combo.Parts) check.Require(Parts.ContainsKey(part), place, $"the part {part} is missing in segment.parts");
        }
        var store = Singleton.Of<LoadResourceService>().LoadCsv<IAPProductsData>();
        foreach (var (part, row) in Parts)
        {
            string place = $"segment.parts.{part}";
            check.Text(place, NameOf(part));
            check.Require(row.Product == "" || store.Find(row.Product) != null, place, $"the store has no product {row.Product}");
            check.Choices(place, row.Rewards);
        }
        foreach (var combo in Combos) LookOf(combo).Check(check, combo.Id);
    }
}
