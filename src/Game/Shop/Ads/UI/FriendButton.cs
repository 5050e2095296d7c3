namespace Ads;

/// <summary>The way from the main screen to somebody who would come along, until they do.</summary>
/// <param name="isWaiting">They are there, and have not come along.</param>
/// <param name="changes">After these it may answer otherwise, and after whatever opens.</param>
public class FriendButton : Widget
{
    readonly Func<bool> _isWaiting;
    readonly MessageId[] _changes;

    public FriendButton(string name, int hero, Action open, Func<bool> isWaiting, NotificationType mark, params MessageId[] changes)
    {
        (_isWaiting, _changes) = (isWaiting, changes);
        this.Sized(96, 96).Named(name);
        var button = Add(new FeatureButton(LoadSpriteService.LoadHeroIcon(hero), GetLocalizeResourceName(ResourceType.hero, hero)).Fill());
        if (mark != NotificationType.none) button.Add(new NotificationObserver(mark));
        button.OnClick += open;
    }

    protected override void OnCreated()
    {
        foreach (var change in _changes) this.Sub(change, Refresh);
        this.Sub(MessageId.unlock_feature_has_new_unlocked, Refresh);
        Refresh();
    }

    void Refresh() => Visible = _isWaiting();
}
