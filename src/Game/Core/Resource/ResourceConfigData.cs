namespace Resource;

/// <summary>Static data of the rewards that stand for others in tables.</summary>
public sealed class ResourceConfigData : ICheckedTable
{
    /// <summary>Groups out of which the player chooses one reward: see <see cref="ResourceType.customize_reward"/>.</summary>
    public IReadOnlyDictionary<int, List<ResourceItem>> CustomizeGroups { get; private init; } = new Dictionary<int, List<ResourceItem>>();

    /// <summary>Size of a gift that is worth what the player earns at one go, by currency: see <see cref="ResourceRegistry.Gift"/>.</summary>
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
