namespace Notification;

/// <summary>
/// The marks on buttons and tabs. A wing enters in its Wiring.cs what its own tell; one that has others below it lights up with them.
/// Nothing is stored: whoever changes something that may change a mark calls <see cref="PushNotification"/>.
/// </summary>
public sealed class NotificationService
{
    readonly Dictionary<NotificationType, Func<ShowNotificationType>> _states = [];

    public NotificationService() => this.Sub(MessageId.remove_ads_add_more, PushAllWithoutAds);

    public IEnumerable<NotificationType> Entered => _states.Keys;

    public void Add(NotificationType type, Func<ShowNotificationType> state) => _states.Enter(type, state, "mark");

    /// <summary>A dot as long as there is something to do.</summary>
    public void Add(NotificationType type, Func<bool> hasNews) =>
        Add(type, () => hasNews() ? ShowNotificationType.dot : ShowNotificationType.none);

    /// <summary>Something may have changed there: tells all who show this mark, or one above it.</summary>
    public void PushNotification(NotificationType type)
    {
        for (; type != NotificationType.none; type = MarkTree.Above(type)) this.Pub(type, CheckCanShowNotification(type));
    }

    public ShowNotificationType CheckCanShowNotification(NotificationType type)
    {
        var shown = _states.TryGetValue(type, out var state) ? state() : ShowNotificationType.none;
        if (shown == ShowNotificationType.none)
            foreach (var child in MarkTree.Below(type))
            {
                var below = CheckCanShowNotification(child);
                if (below != ShowNotificationType.none) shown = below;
                if (below == ShowNotificationType.dot) break;
            }
        // Who needs to watch none gets the reward for a tap.
        return shown == ShowNotificationType.ad && FeatureLinks.CanActiveRemoveAd() ? ShowNotificationType.dot : shown;
    }

    void PushAllWithoutAds()
    {
        if (!FeatureLinks.CanActiveRemoveAd()) return;
        foreach (var type in Enum.GetValues<NotificationType>()) PushNotification(type);
    }
}
