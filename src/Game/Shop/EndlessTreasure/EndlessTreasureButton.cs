/*
 * Shows the trunk's remaining time on the main screen while the service reports it open. Refresh
 * runs at creation and after each message that can change this, and is also passed to the
 * countdown as its end action.
 */
namespace EndlessTreasure;

/// <summary>Opens the bottomless trunk from the main screen. Hidden when the trunk is empty or its time is over.</summary>
public sealed class EndlessTreasureButton : RemainingButtonUI, IFeaturePlace
{
    public EndlessTreasureButton() : base(Art.Sprite("features/endless_treasure"))
    {
        this.Named("endless_treasure");
        Add(new NotificationObserver(NotificationType.endless_treasure));
    }

    public bool Holds(FeatureType feature) => feature == FeatureType.endless_treasure;

    protected override void OnCreated()
    {
        // The service handles this message at the highest priority, so an unlocked trunk is
        // already open when Refresh asks.
        this.Sub(MessageId.unlock_feature_has_new_unlocked, Refresh);
        this.Sub(MessageId.clock_set_back, Refresh);
        this.Sub(MessageId.endless_treasure_claimed_reward, Refresh);
        Refresh();
    }

    void Refresh()
    {
        var treasure = PlayerService.EndlessTreasureService;
        Visible = treasure.IsOpen;
        if (Visible) InitData(() => UIService.OpenModalAsync(ModalType.modal_endless_treasure).Forget(), treasure.TimeRemaining, over: Refresh);
    }
}
