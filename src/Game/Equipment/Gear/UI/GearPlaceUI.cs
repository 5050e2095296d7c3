using Collectibles;
using Tutorial;

namespace Gear;

/// <summary>What the hero wears of a kind, and the way to all the others.</summary>
public sealed class GearPlaceUI : PlaceUI
{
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
        (_kind, _list, _cell) = (kind, list, cell);
        this.Sized(184, 184).Named($"{type}");
        var outline = LoadSpriteService.LoadIconType($"{type}_icon_type_default");
        _outline = cell.Add(Pieces.Inside(new Image(outline) { KeepShape = true }, 0.7f));
        Add(new NotificationObserver(kind.Mark));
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
        if (isWorn) _cell.Show(_kind.Table.GetIcon(id), _kind.Table.GetRarity(id), $"Lv.{_kind.GetLevel(id)}");
        else _cell.Show(null);
    }
}
