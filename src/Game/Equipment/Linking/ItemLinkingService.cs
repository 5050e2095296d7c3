using Collectibles;

namespace ItemLinking;

/// <summary>
/// Links between things that belong together. A link rises for nothing, as soon as all its things are owned and above its level, and makes
/// the hero stronger for good.
/// </summary>
public sealed class ItemLinkingService : PlayerServiceBase<PlayerItemLinkingCollection>
{
    readonly ItemLinkingConfigData _table = Singleton.Of<LoadResourceService>().LoadCsv<ItemLinkingConfigData>();

    public ItemLinkingService() => CreateOrLoadPlayerCollection();

    /// <summary>All that there are, whatever their level.</summary>
    public IReadOnlyList<ItemLinkingConfigCsv> Links => _table.Links;

    /// <summary>Another record holds other levels.</summary>
    public override void UpdatePlayerCollection()
    {
        base.UpdatePlayerCollection();
        this.Pub(MessageId.linking_enhance);
    }

    /// <summary>What all links give that have a level.</summary>
    public IEnumerable<EffectData> GetAllActiveEffect() =>
        from link in _table.Links
        let level = GetLinkingLevel(link)
        where level > 0
        select link.GetEffect(level);

    public int GetLinkingLevel(ItemLinkingConfigCsv link) => link.Kind.Links(Collection).GetValueOrDefault(link.Id)?.Level ?? 0;

    /// <summary>The level that all things of the link need for it to rise.</summary>
    public int GetLinkingNextLevel(ItemLinkingConfigCsv link) => Math.Min(GetLinkingLevel(link) + 1, CollectibleKind.MaxLevel);

    /// <summary>How far its things let it rise now. What is not owned has no level.</summary>
    public static int GetReachableLevel(ItemLinkingConfigCsv link) => link.Items.Min(link.Kind.GetThingLevel);

    public bool CanEnhance(ItemLinkingConfigCsv link) => GetReachableLevel(link) > GetLinkingLevel(link);
    public bool CanEnhanceAll(LinkingKind kind) => _table.Of(kind).Any(CanEnhance);

    /// <summary>Lets those rise that can. False if there are none.</summary>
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
