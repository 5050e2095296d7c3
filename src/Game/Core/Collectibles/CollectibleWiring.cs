namespace Collectibles;

/// <summary>
/// Registers a wing's kinds of collectibles. Called from the wing's Wiring.cs, before there are services, so a kind is passed as a function:
/// <code>CollectibleWiring.Register(EffectSource.pet_items, (ResourceType.pet, () => PlayerService.PetService.Pets));</code>
/// </summary>
public static class CollectibleWiring
{
    static readonly Dictionary<ResourceType, Func<CollectibleKind>> s_kinds = [];

    /// <summary>Whether a wing has registered a kind for this type of reward.</summary>
    public static bool Has(ResourceType type) => s_kinds.ContainsKey(type);

    public static CollectibleKind KindOf(ResourceType type) => s_kinds[type]();

    /// <param name="source">Source under which the effects of all these kinds are registered.</param>
    public static void Register(EffectSource source, params (ResourceType Type, Func<CollectibleKind> Kind)[] kinds)
    {
        EffectSources.Add(source, () => kinds.SelectMany(each => each.Kind().Effects), () => kinds.SelectMany(each => each.Kind().Changes));
        foreach (var (type, kind) in kinds) Register(type, kind);
    }

    static void Register(ResourceType type, Func<CollectibleKind> kind)
    {
        s_kinds.Register(type, kind, "kind of");
        ResourceRegistry.Name(type, id => kind().Table.NameKey(id));
        ResourceRegistry.Grant(type, item => kind().Earn(item.ResourceId, item.Count));
        ResourceRegistry.Draw(type, () => kind().Table.IdsByRarity);
        PreviewService.Add(type, id => UIService.OpenModalPreview(kind().Preview, id).Forget());
        RichPlayer.AddWealth(() => kind().GetAll());
        PatientPlayer.AddHabit(() =>
        {
            kind().SpendAll();
            if (kind().Places.BestUnequipped.Any()) kind().Places.QuickEquip();
        });
    }

    /// <summary>Registers the badges for copies that can be spent, and for free places that can be filled.</summary>
    public static void RegisterMarks(Func<CollectibleKind> kind, NotificationType copies, NotificationType firstPlace, int places)
    {
        var marks = PlayerService.NotificationService;
        marks.Add(copies, () => kind().CanEnhanceAll());
        for (int place = 1; place <= places; place++)
        {
            int one = place;
            marks.Add(firstPlace + place - 1, () => kind().Places is var own
                && PlayerService.UnlockFeatureService.IsAnnounced(own.GetFeature(one)) && own.CanFill(one));
        }
    }
}
