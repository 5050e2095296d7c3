namespace UI;

/// <summary>A button on the main screen for an offer that is available only at times.</summary>
public class MenuOfferButton : Widget
{
    readonly Func<bool> _isThere;
    readonly MessageId[] _changes;

    /// <param name="name">Name of the button for analytics and tutorials.</param>
    /// <param name="isThere">Whether there is anything to open. Otherwise the button is hidden.</param>
    /// <param name="changes">The messages after which <paramref name="isThere"/> may have changed.</param>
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
