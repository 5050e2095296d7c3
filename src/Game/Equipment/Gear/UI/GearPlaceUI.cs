/*
 * Shows the only place of a gear kind. Show fills the cell with the icon, rarity and level of an
 * owned piece, and otherwise with an outline that depends on whether the place is open.
 */
using Collectibles;

namespace Gear;

/// <summary>The worn weapon or armour. A tap opens the list of all weapons, or of all armour.</summary>
public sealed class GearPlaceUI : PlaceUI
{
    readonly GearKind _kind;
    readonly ModalType _list;
    readonly WornCell _cell;

    /// <summary>
    /// Creates the cell here so that the base constructor and the field get the same one.
    /// </summary>
    public GearPlaceUI(GearType type, GearKind kind, ModalType list) : this(type, kind, list, new WornCell(type, kind.Mark))
    {
    }

    GearPlaceUI(GearType type, GearKind kind, ModalType list, WornCell cell) : base(kind, GearKind.Place, cell, "ui/cell-empty")
    {
        (_kind, _list, _cell) = (kind, list, cell);
        this.Sized(184, 184).Named($"{type}");
        // The lock is looked up among the children, so it must exist by now; without it,
        // MoveLockAside would fail on null.
        WornCell.MoveLockAside(Object.GetInChildren<UIUnlockFeature>()!);
    }

    protected override ModalType? Opens => _list;

    protected override void Show(int id, bool isCalling)
    {
        if (_kind.IsOwned(id)) _cell.Show(_kind.Table.GetIcon(id), _kind.Table.GetRarity(id), GetLocalizedString("lv_x", _kind.GetLevel(id)));
        else _cell.ShowOutline(_kind.Places.IsOpen(Place));
    }
}
