namespace Resource;

/// <summary>The groups of rewards out of which the player chooses one: what <see cref="ResourceType.customize_reward"/> stands for.</summary>
public sealed class ResourceConfigData
{
    public IReadOnlyDictionary<int, List<ResourceItem>> CustomizeGroups { get; private init; } = new Dictionary<int, List<ResourceItem>>();

    public static ResourceConfigData Compute() => new() { CustomizeGroups = Curves.Read<Dictionary<int, List<ResourceItem>>>("choices") };
}
