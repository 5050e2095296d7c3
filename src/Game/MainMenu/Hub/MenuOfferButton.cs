namespace UI;

/// <summary>The way from the main screen to something that comes and goes.</summary>
/// <param name="name">By which the lessons' hand finds it.</param>
/// <param name="text">Below the picture.</param>
/// <param name="isThere">Whether there is anything to open.</param>
/// <param name="changes">After these it may answer otherwise, and after whatever opens.</param>
public class MenuOfferButton : Widget
{
    readonly Func<bool> _isThere;
    readonly MessageId[] _changes;

    public MenuOfferButton(string name, Sprite picture, string text, Action open, Func<bool> isThere, NotificationType mark, params MessageId[] changes)
    {
        (_isThere, _changes) = (isThere, changes);
        this.Sized(96, 96).Named(name);
        var button = Add(new FeatureButton(picture, text).Fill());
        if (mark != NotificationType.none) button.Add(new NotificationObserver(mark));
        button.OnClick += () =>
        {
            open();
            FirebaseButtonClickTracker.LogButtonClick("main_menu", name);
        };
    }

    protected override void OnCreated()
    {
        foreach (var change in _changes) this.Sub(change, Refresh);
        this.Sub(MessageId.unlock_feature_has_new_unlocked, Refresh);
        Refresh();
    }

    void Refresh() => Visible = _isThere();
}
