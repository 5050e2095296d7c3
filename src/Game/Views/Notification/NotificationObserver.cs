using Tutorial;

namespace Notification;

/// <summary>The mark of a node: add it to a button or a tab.</summary>
public sealed class NotificationObserver(NotificationType notificationType) : Mark
{
    public event Action<ShowNotificationType>? StateChanged;

    public void PushNotification() => PlayerService.NotificationService.PushNotification(notificationType);

    protected override void OnCreated()
    {
        this.Sub<NotificationType, ShowNotificationType>(notificationType, state =>
        {
            Show(state);
            StateChanged?.Invoke(state);
        });
        this.Sub(MessageId.new_day, PushNotification);
        // Somebody has been where it leads, and may have done what it asked for.
        this.Sub(TutorialMessageId.tutorial_modal_closed, PushNotification);
    }

    protected override void OnEnabled() => PushNotification();

    protected override void OnStart()
    {
        // What was locked has nothing to tell until it opens.
        if (Parent?.Object.GetInChildren<UIUnlockFeature>() is { } gate) gate.OnUnlock += PushNotification;
    }
}
