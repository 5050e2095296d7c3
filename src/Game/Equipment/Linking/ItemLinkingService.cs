using Collectibles;

namespace ItemLinking;

/// <summary>
/// Links between items that belong together. A link makes the hero permanently stronger. The player can raise it for free as soon as all its items
/// are owned and have a higher level than the link.
/// </summary>
public sealed class ItemLinkingService : PlayerServiceBase<PlayerItemLinkingCollection>
{
    readonly ItemLinkingConfigData _table = Singleton.Of<LoadResourceService>().LoadCsv<ItemLinkingConfigData>();

    public ItemLinkingService() => CreateOrLoadPlayerCollection();

    /// <summary>All links, even those that have no level yet.</summary>
    public IReadOnlyList<ItemLinkingConfigCsv> Links => _table.Links;

    /// <summary>Takes over the new record, and publishes that the links have changed, since their levels may differ.</summary>
    public override void UpdatePlayerCollection()
    {
        base.UpdatePlayerCollection();
        this.Pub(MessageId.linking_enhance);
    }

    /// <summary>The effects of all links that have a level.</summary>
    public IEnumerable<EffectData> GetAllActiveEffect() =>
        from link in _table.Links
        let level = GetLinkingLevel(link)
        where level > 0
        select link.GetEffect(level);

    public int GetLinkingLevel(ItemLinkingConfigCsv link) => link.Kind.Links(Collection).GetValueOrDefault(link.Id)?.Level ?? 0;

    /// <summary>Returns the level that all items of a link need before the link can rise.</summary>
    public int GetLinkingNextLevel(ItemLinkingConfigCsv link) => Math.Min(GetLinkingLevel(link) + 1, CollectibleKind.MaxLevel);

    /// <summary>Returns the level to which a link can rise now: the lowest level of its items, or 0 if one of them is not owned.</summary>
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
