namespace Resource;

/// <summary>Data of the rewards that depend on the player.</summary>
public sealed class ResourceConfigData : ICheckedTable
{
    /// <summary>Groups of rewards by id. The reward "choice_1" lets the player choose one from group 1.</summary>
    public IReadOnlyDictionary<int, List<ResourceItem>> CustomizeGroups { get; private init; } = new Dictionary<int, List<ResourceItem>>();

    /// <summary>Standard size of a gift, by currency: see <see cref="ResourceRegistry.Gift"/>.</summary>
    public IReadOnlyDictionary<MoneyType, double> Gifts { get; private init; } = new Dictionary<MoneyType, double>();

    public static ResourceConfigData Compute() => new()
    {
        CustomizeGroups = Curves.Read<Dictionary<int, List<ResourceItem>>>("choices"),
        Gifts = Curves.Read<Dictionary<MoneyType, double>>("gifts"),
    };

    public void Check(TableCheck check)
    {
        foreach (var money in ResourceRegistry.MoneyOfGifts)
            check.Require(Gifts.GetValueOrDefault(money) > 0, "gifts", $"the amount of {money} is missing or 0");
    }
}
