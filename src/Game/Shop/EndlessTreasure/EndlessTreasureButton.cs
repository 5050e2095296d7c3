namespace EndlessTreasure;

/// <summary>The way to the trunk on the main screen, as long as it stands open.</summary>
public sealed class EndlessTreasureButton : Widget, IFeaturePlace
{
    readonly RemainingButtonUI _button;

    public EndlessTreasureButton()
    {
        this.Sized(96, 96).Named("endless_treasure");
        _button = Add(new RemainingButtonUI(Art.Sprite("features/endless_treasure")).Fill());
        _button.Add(new NotificationObserver(NotificationType.endless_treasure));
    }

    public bool Holds(FeatureType feature) => feature == FeatureType.endless_treasure;

    protected override void OnCreated()
    {
        this.Sub(MessageId.unlock_feature_has_new_unlocked, Refresh);
        Refresh();
    }

    void Refresh()
    {
        var treasure = PlayerService.EndlessTreasureService;
        Visible = treasure.IsOpen;
        if (Visible) _button.InitData(() => UIService.OpenModalAsync(ModalType.modal_endless_treasure).Forget(), treasure.TimeRemaining);
    }
}
