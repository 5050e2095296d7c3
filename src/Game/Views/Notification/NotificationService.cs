namespace Notification;

/// <summary>
/// The badges on buttons and tabs. Each wing registers its own in its Wiring.cs, and <see cref="MarkTree"/> connects them. Each visible badge asks
/// for its state every second, so the answer has to be quick, and no change has to be reported.
/// </summary>
public sealed class NotificationService
{
    readonly Dictionary<NotificationType, Func<ShowNotificationType>> _states = [];

    public static ShowNotificationType DotIf(bool hasNews) => hasNews ? ShowNotificationType.dot : ShowNotificationType.none;

    public IEnumerable<NotificationType> Registered => _states.Keys;

    public void Add(NotificationType type, Func<ShowNotificationType> state) => _states.Register(type, state, "badge");

    /// <summary>Registers a badge that shows a dot while there is something to do.</summary>
    public void Add(NotificationType type, Func<bool> hasNews) =>
        Add(type, () => DotIf(hasNews()));

    /// <param name="feature">Feature of the badge, which stays hidden until the feature is unlocked and announced to the player.</param>
    public void Add(NotificationType type, FeatureType feature, Func<ShowNotificationType> state) =>
        Add(type, () => PlayerService.UnlockFeatureService.IsAnnounced(feature) ? state() : ShowNotificationType.none);

    /// <inheritdoc cref="Add(NotificationType, FeatureType, Func{ShowNotificationType})"/>
    public void Add(NotificationType type, FeatureType feature, Func<bool> hasNews) =>
        Add(type, () => PlayerService.UnlockFeatureService.IsAnnounced(feature) && hasNews());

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
        if (shown != ShowNotificationType.ad) return shown;
        // Players who need no advertisements get the reward for a tap, so they see a plain dot.
        return FeatureLinks.CanActiveRemoveAd() ? ShowNotificationType.dot : FeatureLinks.HasFilms() ? shown : ShowNotificationType.none;
    }
}
