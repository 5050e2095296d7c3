namespace Resource;

/// <summary>What rewards in tables stand for.</summary>
public sealed class ResourceConfigData : ICheckedTable
{
    /// <summary>Out of each the player chooses one: <see cref="ResourceType.customize_reward"/>.</summary>
    public IReadOnlyDictionary<int, List<ResourceItem>> CustomizeGroups { get; private init; } = new Dictionary<int, List<ResourceItem>>();

    /// <summary>So many are worth what the player earns at one go (<see cref="ResourceRegistry.Gift"/>).</summary>
    public IReadOnlyDictionary<MoneyType, double> Gifts { get; private init; } = new Dictionary<MoneyType, double>();

    public static ResourceConfigData Compute() => new()
    {
        CustomizeGroups = Curves.Read<Dictionary<int, List<ResourceItem>>>("choices"),
        Gifts = Curves.Read<Dictionary<MoneyType, double>>("gifts"),
    };

    public void Check(TableCheck check)
    {
        foreach (var money in ResourceRegistry.MoneyOfGifts)
            check.Require(Gifts.GetValueOrDefault(money) > 0, "gifts", $"how many {money} are worth what the player earns of it?");
    }
}
