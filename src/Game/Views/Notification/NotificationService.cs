namespace Notification;

/// <summary>
/// The marks on buttons and tabs. A wing enters in its Wiring.cs what its own tell; one that has others below it lights up with them.
/// Nothing is stored and nobody has to tell of a change: whoever shows a mark asks for it every second, so the answer has to be quick.
/// </summary>
public sealed class NotificationService
{
    readonly Dictionary<NotificationType, Func<ShowNotificationType>> _states = [];

    public static ShowNotificationType DotIf(bool hasNews) => hasNews ? ShowNotificationType.dot : ShowNotificationType.none;

    public IEnumerable<NotificationType> Entered => _states.Keys;

    public void Add(NotificationType type, Func<ShowNotificationType> state) => _states.Enter(type, state, "mark");

    /// <summary>A dot as long as there is something to do.</summary>
    public void Add(NotificationType type, Func<bool> hasNews) =>
        Add(type, () => DotIf(hasNews()));

    /// <param name="feature">As long as it is locked, or the player has not heard of it, there is no mark.</param>
    public void Add(NotificationType type, FeatureType feature, Func<ShowNotificationType> state) =>
        Add(type, () => PlayerService.UnlockFeatureService.IsTold(feature) ? state() : ShowNotificationType.none);

    /// <inheritdoc cref="Add(NotificationType, FeatureType, Func{ShowNotificationType})"/>
    public void Add(NotificationType type, FeatureType feature, Func<bool> hasNews) =>
        Add(type, () => PlayerService.UnlockFeatureService.IsTold(feature) && hasNews());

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
        // A film's mark is a plain dot for players without films: they get its reward for a tap.
        return FeatureLinks.CanActiveRemoveAd() ? ShowNotificationType.dot : FeatureLinks.HasFilms() ? shown : ShowNotificationType.none;
    }
}
