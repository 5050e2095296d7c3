using Collectibles;
using Tutorial;

namespace Gear;

/// <summary>What the hero wears of a kind, and the way to all the others.</summary>
public sealed class GearPlaceUI : PlaceUI
{
    readonly GearType _type;
    readonly GearKind _kind;
    readonly ModalType _list;
    readonly ItemCell _cell;
    readonly Image _outline;

    /// <param name="list">Where another one is put on.</param>
    public GearPlaceUI(GearType type, GearKind kind, ModalType list) : this(type, kind, list, new ItemCell())
    {
    }

    GearPlaceUI(GearType type, GearKind kind, ModalType list, ItemCell cell) : base(kind, GearKind.Place, cell, "ui/cell-empty")
    {
        (_type, _kind, _list, _cell) = (type, kind, list, cell);
        this.Sized(184, 184).Named($"{type}");
        _outline = cell.Add(Pieces.Inside(new Image { KeepShape = true }, 0.7f));
        // What will be there is seen behind its lock.
        Object.GetInChildren<UIUnlockFeature>()!.Lock.Anchored(1, 0, 80, 80, -38, 42);
        cell.Add(new NotificationObserver(kind.Mark));
        cell.OnClick += () => this.Pub(TutorialMessageId.tutorial_gear_inventory_opened, type);
    }

    protected override ModalType? Opens => _list;

    protected override void OnCreated()
    {
        base.OnCreated();
        this.Sub(_kind.Enhanced, () => Show(Id, isCalling: false));
    }

    protected override void Show(int id, bool isCalling)
    {
        var isWorn = _kind.IsOwned(id);
        _outline.Visible = !isWorn;
        _outline.Sprite = LoadSpriteService.LoadIconType($"{_type}_icon_type{(_kind.Places.IsOpen(Place) ? "_default" : "")}");
        if (isWorn) _cell.Show(_kind.Table.GetIcon(id), _kind.Table.GetRarity(id), $"Lv.{_kind.GetLevel(id)}");
        else _cell.Show(null);
    }
}
