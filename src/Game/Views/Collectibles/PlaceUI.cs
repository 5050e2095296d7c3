namespace Collectibles;

/// <summary>A place for an equipped item. While the player chooses a place, arrows mark the unlocked ones.</summary>
public abstract class PlaceUI : Widget
{
    readonly CollectibleKind _kind;
    readonly Button _button;
    readonly Image _arrow;

    /// <param name="shape">Sprite for the dark cover of a locked place.</param>
    protected PlaceUI(CollectibleKind kind, int place, Button button, string shape)
    {
        (_kind, Place) = (kind, place);
        this.Named($"slot_{place}");
        _button = Add(button.Fill());
        _button.OnClick += Click;
        _arrow = Add(new Image("icons/arrow") { Visible = false, KeepShape = true }.Anchored(0.5f, 1, 76, 76));
        _arrow.Object.Rotation = -90;
        Add(new UIUnlockFeature(kind.Places.GetFeature(place), shape: shape));
    }

    public int Place { get; }
    public int Id { get; private set; } = CollectibleKind.None;

    /// <summary>Whether the place is unlocked and empty.</summary>
    protected bool IsFree => _kind.Places.IsFree(Place);

    /// <summary>Modal that a tap opens; null for none.</summary>
    protected virtual ModalType? Opens => Id == CollectibleKind.None ? null : _kind.Detail;

    /// <param name="isCalling">Whether the player is choosing a place and can take this one.</param>
    protected abstract void Show(int id, bool isCalling);

    protected override void OnCreated()
    {
        foreach (var change in _kind.Changes) this.Sub(change, Follow);
        if (_kind.Places.Placing is not { } messages) return;
        this.Sub(messages.Begin, () => Reload(isCalling: _kind.Places.IsOpen(Place)));
        this.Sub(messages.Cancel, () => Reload());
        this.Sub(messages.Choose, () => Reload());
    }

    protected override void OnEnabled() => Reload();

    void Follow()
    {
        int before = Id;
        Reload();
        if (Id != before && Id != CollectibleKind.None && IsEnabled) Welcome();
    }

    /// <summary>Called when another item has been equipped here.</summary>
    protected virtual void Welcome() => _button.Punch();

    void Reload(bool isCalling = false)
    {
        Id = _kind.Places[Place];
        _button.Interactable = isCalling || Opens != null;
        _arrow.Visible = isCalling;
        Show(Id, isCalling);
    }

    protected override void OnUpdate(float seconds)
    {
        if (_arrow.Visible) _arrow.AnchoredPosition = new Vector2(0, 14 * (float)Math.Abs(Math.Sin(Loop.RealTime * 4)));
    }

    void Click()
    {
        if (_arrow.Visible) this.Pub(_kind.Places.Placing!.Choose, Place);
        else if (Opens is { } modal) UIService.OpenModalAsync(modal, args: Id).Forget();
    }
}
