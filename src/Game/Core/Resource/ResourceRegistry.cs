using System.Globalization;

namespace Resource;

/// <summary>
/// What the features tell about the kinds of rewards that they own. Each wing enters its kinds once, in its Wiring:
/// <code>
/// ResourceRegistry.Grant(ResourceType.pet, item => PlayerService.PetService.OnEarnPet(item.ResourceId, item.Count));
/// ResourceRegistry.Draw(ResourceType.pet, () => pets.GetPetRarityData());
/// </code>
/// </summary>
public static class ResourceRegistry
{
    static readonly Dictionary<(ResourceType Type, int? Id), Action<ResourceItem>> s_grants = [];
    static readonly Dictionary<ResourceType, Func<ResourceItem, List<ResourceItem>>> s_contents = [];
    static readonly Dictionary<ResourceType, Func<ResourceItem, ResourceItem>> s_standIns = [];
    static readonly Dictionary<ResourceType, Func<int, double>> s_remains = [];
    static readonly SortedDictionary<ResourceType, Func<Dictionary<RarityEnum, List<int>>>> s_draws = [];
    static readonly Dictionary<ResourceType, Func<int, string>> s_names = [];

    /// <summary>Gives the item to its owner. An id sets one item of the type apart from the others.</summary>
    public static void Grant(ResourceType type, Action<ResourceItem> give, int? id = null) => s_grants.Enter((type, id), give, "grant");

    /// <summary>What is in all the chests or draws of an item. Shown to the player before it is granted.</summary>
    public static void Open(ResourceType type, Func<ResourceItem, List<ResourceItem>> contents) =>
        s_contents.Enter(type, contents, "contents of");

    /// <summary>For kinds in tables that stand for something which depends on the player (<see cref="ResourceService.FromTable"/>).</summary>
    public static void StandIn(ResourceType type, Func<ResourceItem, ResourceItem> resolve) =>
        s_standIns.Enter(type, resolve, "stand-in for");

    /// <summary>What the player has left of the thing with the given id; seconds for perks, -1 without end.</summary>
    public static void Remain(ResourceType type, Func<int, double> remain) => s_remains.Enter(type, remain, "remainder of");

    /// <summary>Makes the kind one of those that a random item can become and that are found on the road, by the ids of each rarity.</summary>
    public static void Draw(ResourceType type, Func<Dictionary<RarityEnum, List<int>>> idsByRarity) =>
        s_draws.Enter(type, idsByRarity, "draw of");

    /// <summary>The key of the text that names the one with the given id. Without it that is the kind and the id: "money_2".</summary>
    public static void Name(ResourceType type, Func<int, string> key) => s_names.Enter(type, key, "name of");

    internal static Action<ResourceItem>? GrantOf(ResourceItem item) =>
        s_grants.GetValueOrDefault((item.ResourceType, item.ResourceId)) ?? s_grants.GetValueOrDefault((item.ResourceType, null));

    internal static Func<ResourceItem, List<ResourceItem>>? ContentsOf(ResourceType type) => s_contents.GetValueOrDefault(type);

    internal static bool IsStandIn(ResourceType type) => s_standIns.ContainsKey(type);

    internal static ResourceItem Resolve(ResourceItem item) => s_standIns.GetValueOrDefault(item.ResourceType)?.Invoke(item) ?? item;

    internal static string NameKeyOf(ResourceType type, int id) =>
        s_names.GetValueOrDefault(type)?.Invoke(id) ?? string.Create(CultureInfo.InvariantCulture, $"{type}_{id}");

    internal static double RemainOf(ResourceType type, int id) => s_remains.GetValueOrDefault(type)?.Invoke(id) ?? 0;

    /// <summary>In the order of the types, so that a seed always draws the same.</summary>
    internal static IReadOnlyDictionary<ResourceType, Func<Dictionary<RarityEnum, List<int>>>> Draws => s_draws;
}
