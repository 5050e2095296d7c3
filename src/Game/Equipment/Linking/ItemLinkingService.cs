using Collectibles;

namespace ItemLinking;

/// <summary>Links between items. A link makes the hero stronger, and can rise for free to the lowest level among its items.</summary>
public sealed class ItemLinkingService : PlayerServiceBase<PlayerItemLinkingCollection>
{
    readonly ItemLinkingConfigData _table = Singleton.Of<LoadResourceService>().LoadCsv<ItemLinkingConfigData>();

    public ItemLinkingService() => CreateOrLoadPlayerCollection();

    /// <summary>All links, even those without a level.</summary>
    public IReadOnlyList<ItemLinkingConfigCsv> Links => _table.Links;

    public override void UpdatePlayerCollection()
    {
        base.UpdatePlayerCollection();
        this.Pub(MessageId.linking_enhance);
    }

    public IEnumerable<EffectData> GetAllActiveEffect() =>
        from link in _table.Links
        let level = GetLinkingLevel(link)
        where level > 0
        select link.GetEffect(level);

    public int GetLinkingLevel(ItemLinkingConfigCsv link) => link.Kind.Links(Collection).GetValueOrDefault(link.Id)?.Level ?? 0;

    /// <summary>Returns the level that all items need for the link to rise.</summary>
    public int GetLinkingNextLevel(ItemLinkingConfigCsv link) => Math.Min(GetLinkingLevel(link) + 1, CollectibleKind.MaxLevel);

    /// <summary>Returns the level to which a link can rise now, or 0 if an item is not owned.</summary>
    public static int GetReachableLevel(ItemLinkingConfigCsv link) => link.Items.Min(link.Kind.GetThingLevel);

    public bool CanEnhance(ItemLinkingConfigCsv link) => GetReachableLevel(link) > GetLinkingLevel(link);
    public bool CanEnhanceAll(LinkingKind kind) => _table.Of(kind).Any(CanEnhance);

    /// <summary>Raises all of these links that can rise. Returns false if none can.</summary>
    public bool Enhance(params IEnumerable<ItemLinkingConfigCsv> links)
    {
        bool hasRisen = false;
        foreach (var link in links.Where(CanEnhance))
        {
            link.Kind.Links(Collection)[link.Id] =
                new PlayerItemLinking { Id = link.Id, Type = link.Kind.Type, Level = GetReachableLevel(link) };
            hasRisen = true;
        }
        if (!hasRisen) return false;
        SavePlayerCollection();
        this.Pub(MessageId.linking_enhance);
        return true;
    }
}
