/*
 * Shows the worn ring in its cell and opens the list of rings on a tap. Messages about the worn
 * ring, the unlocking of the feature and the enabling of the widget all lead to Show, which
 * compares ids to tell a different ring from a mere redraw.
 */
using Gear;

namespace Ring;

/// <summary>The ring that the hero wears. A tap opens the list of all rings.</summary>
public sealed class RingPlaceUI : Widget
{
    readonly WornCell _cell;
    readonly UIUnlockFeature _gate;
    long _shown = RingConstant.EQUIP_NONE;

    public RingPlaceUI()
    {
        this.Named($"{GearType.ring}");
        _cell = Add(new WornCell(GearType.ring, NotificationType.ring).Fill());
        _cell.OnClick += () => UIService.OpenModalAsync(ModalType.modal_ring).Forget();
        _gate = Add(new UIUnlockFeature(FeatureType.ring, shape: "ui/cell-empty"));
        _gate.OnUnlock += Show;
        WornCell.MoveLockAside(_gate);
    }

    protected override void OnCreated()
    {
        this.Sub(MessageId.ring_equipped_change, Show);
        this.Sub(MessageId.ring_equipped_enhanced, Show);
    }

    protected override void OnEnabled() => Show();

    void Show()
    {
        var ring = PlayerService.RingService.GetEquippingRing();
        _cell.Show(ring);
        if (ring == null) _cell.ShowOutline(isOpen: !_gate.IsClosed);
        else if (ring.Id != _shown && IsEnabled) _cell.Punch();
        // Stored after the comparison above. Another star keeps the id, so it causes no punch.
        _shown = ring?.Id ?? RingConstant.EQUIP_NONE;
    }
}
