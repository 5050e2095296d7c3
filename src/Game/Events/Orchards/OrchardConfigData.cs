namespace Orchards;

/// <summary>Static data of all orchards: when the fruit ripen, and what they bring.</summary>
public sealed class OrchardConfigData : ICheckedTable
{
    /// <summary>Number of summons on one day at which each fruit ripens, in rising order.</summary>
    public int[] Levels { get; init; } = [];

    /// <summary>Rewards that a fruit can bring, each at most once a day.</summary>
    public List<ResourceItem>[] Fruits { get; init; } = [];
    /// <summary>Weight of each of these rewards in the draw.</summary>
    public float[] Rates { get; init; } = [];

    /// <summary>Gifts for the season's summons, by the number needed.</summary>
    public Dictionary<int, List<ResourceItem>> Bar { get; init; } = [];

    public void Check(TableCheck check)
    {
        check.Require(Levels.Length > 0 && Levels.SequenceEqual(Levels.Order()), "fruit.levels", "needs numbers in rising order");
        check.Require(Levels.Length <= Fruits.Length, "fruit.levels", "more can be picked than there are fruits");
        check.Require(Rates.Length == Fruits.Length && Rates.All(rate => rate > 0), "fruit.rates", "each of the fruits needs a rate above 0");
        check.Require(Fruits.Length == OrchardTree.Places, "fruit.fruits", $"there must be {OrchardTree.Places}, one for each place on the tree");
        for (int slot = 1; slot <= Fruits.Length; slot++) check.Text("fruit.fruits", Orchard.NameKey(slot));
    }
}
