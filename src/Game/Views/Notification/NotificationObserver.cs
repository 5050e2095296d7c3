namespace Notification;

/// <summary>A badge for a button or a tab. It updates itself every second, and whenever a modal closes.</summary>
public sealed class NotificationObserver(Func<ShowNotificationType> read) : Mark
{
    const double SecondsBetweenChecks = 1;

    double _nextLook;

    public NotificationObserver(NotificationType type) : this(() => PlayerService.NotificationService.CheckCanShowNotification(type)) { }

    public event Action<ShowNotificationType>? StateChanged;

    /// <summary>The player may just have done in the modal what the badge was shown for.</summary>
    protected override void OnCreated() => this.Sub(Tutorial.TutorialMessageId.tutorial_modal_closed, () => _nextLook = 0);

    protected override void OnEnabled() => Check();

    protected override void OnUpdate(float seconds)
    {
        if (Loop.RealTime >= _nextLook) Check();
    }

    void Check()
    {
        _nextLook = Loop.RealTime + SecondsBetweenChecks;
        var (before, state) = (ShowNotificationType, read());
        if (state == before) return;
        Show(state);
        StateChanged?.Invoke(state);
    }
}
