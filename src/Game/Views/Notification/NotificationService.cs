namespace Notification;

/// <summary>
/// The marks on buttons and tabs. Each place is a node; a leaf asks its feature, an inner node lights up with what lies below it. Nothing
/// is stored: whoever changes something that may change a mark calls <see cref="PushNotification"/>. Wings enter their nodes in Wiring.cs.
/// </summary>
public sealed class NotificationService
{
    readonly Dictionary<NotificationType, Node> _notificationsMap = [];

    public NotificationService() => this.Sub(MessageId.remove_ads_add_more, PushAllWithoutAds);

    /// <param name="state">The node's own state; an inner node has none.</param>
    /// <param name="parent">The node above it, which need not be entered itself unless it has a parent too.</param>
    /// <param name="isCounted">Off: the parent does not light up for it.</param>
    /// <param name="tellsParent">Off: the parent is not told of a change and takes it in with the next one.</param>
    public void Add(NotificationType type, Func<ShowNotificationType>? state = null, NotificationType parent = NotificationType.none,
        bool isCounted = true, bool tellsParent = true)
    {
        var node = NodeOf(type);
        node.State = state;
        if (parent == NotificationType.none) return;
        if (tellsParent) node.Parent = NodeOf(parent);
        if (isCounted) NodeOf(parent).Children.Add(node);
    }

    /// <summary>A dot as long as there is something to do.</summary>
    public void Add(NotificationType type, Func<bool> hasNews, NotificationType parent = NotificationType.none) =>
        Add(type, () => hasNews() ? ShowNotificationType.dot : ShowNotificationType.none, parent);

    /// <summary>Something may have changed there: tells all marks of the node and of those above it.</summary>
    public void PushNotification(NotificationType type)
    {
        for (var node = _notificationsMap.GetValueOrDefault(type); node != null; node = node.Parent) this.Pub(node.Type, node.Check());
    }

    public ShowNotificationType CheckCanShowNotification(NotificationType type) =>
        _notificationsMap.GetValueOrDefault(type)?.Check() ?? ShowNotificationType.none;

    void PushAllWithoutAds()
    {
        if (!FeatureLinks.CanActiveRemoveAd()) return;
        foreach (var type in _notificationsMap.Keys.ToArray()) PushNotification(type);
    }

    Node NodeOf(NotificationType type) =>
        _notificationsMap.TryGetValue(type, out var node) ? node : _notificationsMap[type] = new Node(type);

    sealed class Node(NotificationType type)
    {
        public readonly NotificationType Type = type;
        public readonly List<Node> Children = [];
        public Node? Parent;
        public Func<ShowNotificationType>? State;

        public ShowNotificationType Check()
        {
            var shown = State?.Invoke() ?? ShowNotificationType.none;
            if (shown == ShowNotificationType.none)
                foreach (var child in Children)
                {
                    var below = child.Check();
                    if (below != ShowNotificationType.none) shown = below;
                    if (below == ShowNotificationType.dot) break;
                }
            // Who needs to watch none gets the reward for a tap.
            return shown == ShowNotificationType.ad && FeatureLinks.CanActiveRemoveAd() ? ShowNotificationType.dot : shown;
        }
    }
}
