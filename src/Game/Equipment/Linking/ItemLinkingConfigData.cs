using System.Globalization;
using Collectibles;

namespace ItemLinking;

/// <summary>A link: items of one kind that, once linked, make the hero stronger.</summary>
/// <param name="Id">Unique within its kind.</param>
public sealed record ItemLinkingConfigCsv(int Id, LinkingKind Kind, IReadOnlyList<int> Items, StatGrowth Effect)
{
    public string NameKey => string.Create(CultureInfo.InvariantCulture, $"collection_{Kind.Type}_{Id}_name");

    /// <summary>For level 0, returns the effect of level 1.</summary>
    public EffectData GetEffect(int level) => Effect.ToEffect(level);
}

/// <summary>All links, in the order in which the player sees them.</summary>
public sealed class ItemLinkingConfigData : ICheckedTable
{
    /// <summary>The member "linking" of curves.json.</summary>
    /// <param name="Value">What each level of a link adds to its stat.</param>
    /// <param name="Sets">Number of links of each kind: one for each rarity, from the lowest on.</param>
    internal sealed record Numbers(float Value, int Sets);

    public IReadOnlyList<ItemLinkingConfigCsv> Links { get; private init; } = [];

    internal static ItemLinkingConfigData Compute(Numbers numbers) => new()
    {
        Links =
        [
            .. from kind in LinkingKind.All
            from things in kind.Table().IdsByRarity.Take(numbers.Sets)
            let effect = new StatGrowth(kind.Stat, numbers.Value, numbers.Value, CalculationType.multiply_each)
            select new ItemLinkingConfigCsv((int)things.Key + 1, kind, things.Value, effect),
        ],
    };

    public IEnumerable<ItemLinkingConfigCsv> Of(LinkingKind kind) => Links.Where(link => link.Kind == kind);

    public void Check(TableCheck check)
    {
        foreach (var kind in LinkingKind.All) check.Require(Of(kind).Any(), "linking.sets", $"there is no set for {kind.Type}");
        foreach (var link in Links) check.Text("linking.sets", link.NameKey);
    }
}
