namespace Notification;

/// <summary>A badge in the corner of its parent, for something to do or a reward for an advertisement.</summary>
public class Mark : Widget
{
    readonly Badge _notificationObject;
    readonly Image _notificationAdObject;

    public Mark()
    {
        this.Fill();
        _notificationObject = Add(new Badge("!") { Visible = false });
        _notificationAdObject = Add(new Image("icons/film") { Visible = false }.Anchored(1, 1, 46, 46, -10, -10));
    }

    public ShowNotificationType ShowNotificationType { get; private set; }

    public void Show(ShowNotificationType state)
    {
        ShowNotificationType = state;
        _notificationObject.Visible = state == ShowNotificationType.dot;
        _notificationAdObject.Visible = state == ShowNotificationType.ad;
    }
}
