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
    static readonly Dictionary<(ResourceType Type, int? Id), Func<ResourceItem, ResourceItem>> s_standIns = [];
    static readonly Dictionary<ResourceType, Func<int, double>> s_remains = [];
    static readonly SortedDictionary<ResourceType, Func<Dictionary<RarityEnum, List<int>>>> s_draws = [];
    static readonly Dictionary<ResourceType, Func<int, string>> s_names = [];

    /// <summary>Gives the item to its owner. An id sets one item of the type apart from the others.</summary>
    public static void Grant(ResourceType type, Action<ResourceItem> give, int? id = null) => s_grants.Enter((type, id), give, "grant");

    /// <summary>What is in all the chests or draws of an item. Shown to the player before it is granted.</summary>
    public static void Open(ResourceType type, Func<ResourceItem, List<ResourceItem>> contents) =>
        s_contents.Enter(type, contents, "contents of");

    /// <summary>For kinds in tables that stand for something which depends on the player (<see cref="ResourceService.FromTable"/>).</summary>
    public static void StandIn(ResourceType type, Func<ResourceItem, ResourceItem> resolve, int? id = null) =>
        s_standIns.Enter((type, id), resolve, "stand-in for");

    /// <summary>
    /// Lets tables give that money as "relic_gift". A fixed sum, much in the first week, would be a joke in the ninth: a gift grows with what
    /// the player earns, and is never less than its table says.
    /// </summary>
    /// <param name="earned">At one go today. A gift of as many as "gifts" of curves.json names is worth no less.</param>
    public static void Gift(MoneyType money, Func<BigNumber> earned) => StandIn(ResourceType.money_gift, gift =>
    {
        double more = Math.Max(1, earned().GetValueInDouble() / Singleton.Of<LoadResourceService>().LoadCsv<ResourceConfigData>().Gifts[money]);
        double amount = Math.Round(gift.ResourceBigNumber.GetValueInDouble() * more);
        return new ResourceItem(ResourceType.money, (int)money, new BigNumber(UnitType.normal, amount));
    }, (int)money);

    /// <summary>What the player has left of the thing with the given id; seconds for perks, -1 without end.</summary>
    public static void Remain(ResourceType type, Func<int, double> remain) => s_remains.Enter(type, remain, "remainder of");

    /// <summary>Makes the kind one of those that a random item can become and that are found on the road, by the ids of each rarity.</summary>
    public static void Draw(ResourceType type, Func<Dictionary<RarityEnum, List<int>>> idsByRarity) =>
        s_draws.Enter(type, idsByRarity, "draw of");

    /// <summary>The key of the text that names the one with the given id. Without it that is the kind and the id: "money_2".</summary>
    public static void Name(ResourceType type, Func<int, string> key) => s_names.Enter(type, key, "name of");

    internal static Action<ResourceItem>? GrantOf(ResourceItem item) => Of(s_grants, item);

    internal static Func<ResourceItem, List<ResourceItem>>? ContentsOf(ResourceType type) => s_contents.GetValueOrDefault(type);

    internal static IEnumerable<MoneyType> MoneyOfGifts =>
        s_standIns.Keys.Where(entry => entry.Type == ResourceType.money_gift).Select(entry => (MoneyType)entry.Id!);

    internal static bool IsStandIn(ResourceItem item) => Of(s_standIns, item) != null;

    internal static ResourceItem Resolve(ResourceItem item) => Of(s_standIns, item)?.Invoke(item) ?? item;

    static T? Of<T>(Dictionary<(ResourceType, int?), T> entries, ResourceItem item) where T : Delegate =>
        entries.GetValueOrDefault((item.ResourceType, item.ResourceId)) ?? entries.GetValueOrDefault((item.ResourceType, null));

    internal static string NameKeyOf(ResourceType type, int id) =>
        s_names.GetValueOrDefault(type)?.Invoke(id) ?? string.Create(CultureInfo.InvariantCulture, $"{type}_{id}");

    /// <summary>False for one without a name, of a kind whose things have one each.</summary>
    internal static bool IsKnown(ResourceItem item) =>
        !s_names.ContainsKey(item.ResourceType) || LocalizeService.Has(NameKeyOf(item.ResourceType, item.ResourceId), GetSelectedLocale());

    internal static double RemainOf(ResourceType type, int id) => s_remains.GetValueOrDefault(type)?.Invoke(id) ?? 0;

    /// <summary>In the order of the types, so that a seed always draws the same.</summary>
    internal static IReadOnlyDictionary<ResourceType, Func<Dictionary<RarityEnum, List<int>>>> Draws => s_draws;
}
