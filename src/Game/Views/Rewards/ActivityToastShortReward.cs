namespace UI;

/// <summary>A small card for rewards that need no modal.</summary>
public sealed class ActivityToastShortReward : Activity
{
    readonly ShortItemReward _card;

    public ActivityToastShortReward() => _card = Add(new ShortItemReward { Visible = false });

    public void ShowReward(List<ResourceItem> rewards) => _card.InitData(rewards);

    /// <summary>Hides the card before a modal opens, and returns the rewards that the player has had no time to read.</summary>
    public List<ResourceItem> TakeUnread() => _card.TakeUnread();
}

/// <summary>A card that floats away after a moment, or at a tap. Rewards that come while it waits are added to it.</summary>
public sealed class ShortItemReward : Button
{
    const float TimeShow = 1, TimeFadeIn = 0.25f, TimeFadeOut = 1, EndValueY = 300, Margin = 32;

    readonly Stack _content;
    readonly ModuleShowItemRewards _showItemRewards;
    /// <summary>Name and kind of the reward, if there is only one.</summary>
    readonly Label _name, _sort;
    List<ResourceItem> _unread = [];

    public ShortItemReward()
    {
        Add(new Image("ui/panel").Fill());
        _content = Add(new Stack { Gap = 10, FitHeight = true, FitWidth = true, Pivot = new(0.5f), TakesTouches = false }.Anchored(0.5f, 0.5f, 0, 0));
        _showItemRewards = _content.Add(new ModuleShowItemRewards { FitHeight = true, FitWidth = true });
        _name = _content.Add(new Label(Styles.Name) { FitWidth = true }.Sized(0, 46));
        _sort = _content.Add(new Label(Styles.Small) { FitWidth = true }.Sized(0, 32));
        OnClick += Leave;
    }

    // Views that open by themselves have to wait, since they would lie under the card.
    protected override void OnEnabled() => UIService.Busy.Add(this);
    protected override void OnDisabled() => UIService.Busy.Remove(this);

    public void InitData(List<ResourceItem> rewards)
    {
        Tween.Kill(this);
        int before = _unread.Count;
        _unread = ResourceService.CombineResources([.. _unread, .. rewards]);
        _showItemRewards.InitData(_unread);
        ShowName(_unread is [var only] ? only : null);
        var size = _content.Size + new Vector2(Margin * 2);
        this.Anchored(0.5f, 0.5f, size.X, size.Y);
        (Visible, Alpha, TakesTouches) = (true, 1, true);
        if (before == 0) Object.Scale = Vector2.Zero;
        this.ScaleTo(1, TimeFadeIn).Then(FadeOut);
        _showItemRewards.Appear(TimeShow, before);
    }

    void ShowName(ResourceItem? only)
    {
        _name.Visible = only != null;
        _sort.Visible = only != null && RarityService.GetRarity(only.ResourceType, only.ResourceId) != RarityEnum.none;
        if (only == null) return;
        _name.Text = GetLocalizeResourceName(only.ResourceType, only.ResourceId);
        _sort.Text = GetLocalizedString($"resource_type_{only.ResourceType}");
    }

    public List<ResourceItem> TakeUnread()
    {
        Tween.Kill(this);
        Visible = false;
        var unread = _unread;
        _unread = [];
        return unread;
    }

    void FadeOut()
    {
        this.Pub(MessageId.on_close_pop_up_show_reward);
        // The card may have been tapped away meanwhile.
        if (TakesTouches) this.After("fade", TimeShow, Leave);
    }

    void Leave()
    {
        _unread = [];
        TakesTouches = false;
        Tween.Run(this, "fade", TimeFadeOut, t =>
        {
            AnchoredPosition = new Vector2(0, EndValueY * t);
            Alpha = 1 - t;
        }).Then(() => Visible = false);
    }
}
