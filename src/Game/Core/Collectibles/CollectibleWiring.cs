using Notification;
using Workshop;

namespace Collectibles;

/// <summary>
/// What a wing enters for each of its kinds in its Wiring.cs. There are no services yet then, so the kind is asked for when it is needed:
/// <code>CollectibleWiring.Enter(ResourceType.pet, () => PlayerService.PetService.Pets);</code>
/// </summary>
public static class CollectibleWiring
{
    public static void Enter(ResourceType type, Func<CollectibleKind> kind)
    {
        ResourceRegistry.Grant(type, item => kind().Earn(item.ResourceId, item.Count));
        ResourceRegistry.Draw(type, () => kind().Table.IdsByRarity);
        PatientPlayer.AddHabit(() =>
        {
            kind().SpendAll();
            if (kind().Places.CanImprove()) kind().Places.QuickEquip();
        });
    }

    /// <summary>The marks below that of a tab: copies wait to be spent, and a place is free.</summary>
    public static void EnterMarks(
        Func<CollectibleKind> kind, NotificationType tab, NotificationType copies, NotificationType firstPlace, int places)
    {
        var marks = PlayerService.NotificationService;
        marks.Add(copies, () => kind().CanEnhanceAll(), tab);
        for (var place = 1; place <= places; place++)
        {
            var one = place;
            marks.Add(firstPlace + place - 1, () => kind().Places.IsFree(one), tab);
        }
    }
}
