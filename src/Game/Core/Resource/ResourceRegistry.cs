using System.Globalization;

namespace Resource;

/// <summary>
/// Registry of the reward types. Each wing registers its own in its Wiring.cs:
/// <code>
/// ResourceRegistry.Grant(ResourceType.land, item => PlayerService.WorldLandService.OnUnlockLand(item.ResourceId));
/// ResourceRegistry.Remain(ResourceType.ring, _ => PlayerService.RingService.GetRingOwnedNumber());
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

    /// <summary>Registers how the player gets a type of reward. With an id, this applies only to that one item of the type.</summary>
    public static void Grant(ResourceType type, Action<ResourceItem> give, int? id = null) => s_grants.Register((type, id), give, "grant");

    /// <summary>Registers a type that is granted as its contents, such as chests. The function returns the contents for the whole amount.</summary>
    public static void Open(ResourceType type, Func<ResourceItem, List<ResourceItem>> contents) =>
        s_contents.Register(type, contents, "contents of");

    /// <summary>Registers a type that tables use for a reward that depends on the player (<see cref="ResourceService.FromTable"/>).</summary>
    public static void StandIn(ResourceType type, Func<ResourceItem, ResourceItem> resolve, int? id = null) =>
        s_standIns.Register((type, id), resolve, "stand-in for");

    /// <summary>
    /// Lets tables give a currency as "relic_gift". A fixed amount would be worth little after some weeks, so a gift grows with what the player
    /// earns, and is never less than its table says. A gift of standard size ("gifts" in curves.json) is worth at least <paramref name="earned"/>.
    /// </summary>
    /// <param name="earned">Returns what the player earns at one go now, such as with one dungeon key.</param>
    public static void Gift(MoneyType money, Func<BigNumber> earned) => StandIn(ResourceType.money_gift, gift =>
    {
        double more = Math.Max(1, earned().GetValueInDouble() / Singleton.Of<LoadResourceService>().LoadCsv<ResourceConfigData>().Gifts[money]);
        double amount = Math.Round(gift.ResourceBigNumber.GetValueInDouble() * more);
        return new ResourceItem(ResourceType.money, (int)money, new BigNumber(UnitType.normal, amount));
    }, (int)money);

    /// <summary>Registers how much the player has left of an item: an amount, or the seconds of a perk; -1 if unlimited.</summary>
    public static void Remain(ResourceType type, Func<int, double> remain) => s_remains.Register(type, remain, "remainder of");

    /// <summary>Registers a type that random items can become, with its ids by rarity.</summary>
    public static void Draw(ResourceType type, Func<Dictionary<RarityEnum, List<int>>> idsByRarity) =>
        s_draws.Register(type, idsByRarity, "draw of");

    /// <summary>Registers the keys of the texts that name the items of a type. By default the key is type and id: "money_2".</summary>
    public static void Name(ResourceType type, Func<int, string> key) => s_names.Register(type, key, "name of");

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

    /// <summary>Returns false if the item has no name although its type has registered names.</summary>
    internal static bool IsKnown(ResourceItem item) =>
        !s_names.ContainsKey(item.ResourceType) || LocalizeService.Has(NameKeyOf(item.ResourceType, item.ResourceId), GetSelectedLocale());

    internal static double RemainOf(ResourceType type, int id) => s_remains.GetValueOrDefault(type)?.Invoke(id) ?? 0;

    /// <summary>Sorted by type, so that a seed always draws the same.</summary>
    internal static IReadOnlyDictionary<ResourceType, Func<Dictionary<RarityEnum, List<int>>>> Draws => s_draws;
}
