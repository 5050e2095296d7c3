using Tutorial;

namespace Notification;

/// <summary>The mark of a node: add it to a button or a tab.</summary>
public sealed class NotificationObserver : Widget
{
    readonly NotificationType _notificationType;
    readonly Badge _notificationObject;
    readonly Image _notificationAdObject;

    public NotificationObserver(NotificationType notificationType)
    {
        _notificationType = notificationType;
        this.Fill();
        _notificationObject = Add(new Badge("!") { Visible = false });
        _notificationAdObject = Add(new Image("icons/film") { Visible = false }.Anchored(1, 1, 60, 60, -10, -10));
    }

    /// <summary>The last state that it heard of.</summary>
    public ShowNotificationType ShowNotificationType { get; private set; }

    public event Action<ShowNotificationType>? StateChanged;

    public void PushNotification() => PlayerService.NotificationService.PushNotification(_notificationType);

    protected override void OnCreated()
    {
        this.Sub<NotificationType, ShowNotificationType>(_notificationType, Show);
        // Somebody has been where it leads, and may have done what it asked for.
        this.Sub(TutorialMessageId.tutorial_modal_closed, PushNotification);
    }

    protected override void OnEnabled() => PushNotification();

    protected override void OnStart()
    {
        // What was locked has nothing to tell until it opens.
        if (Parent?.Object.GetInChildren<UIUnlockFeature>() is { } gate) gate.OnUnlock += PushNotification;
    }

    void Show(ShowNotificationType state)
    {
        ShowNotificationType = state;
        _notificationObject.Visible = state == ShowNotificationType.dot;
        _notificationAdObject.Visible = state == ShowNotificationType.ad;
        StateChanged?.Invoke(state);
    }
}
