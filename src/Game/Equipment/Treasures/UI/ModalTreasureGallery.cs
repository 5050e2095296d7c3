/*
 * Lists all treasures of a kind in a scrolling column, grouped by type under headings that fold
 * their rows away. The constructor builds it all through AddType and MakeRow. Nothing here redraws
 * a row later, so levels, marks and owned counts are those of the moment the window was built.
 * Subclasses can remember the folding by overriding IsOpen and Keep.
 */
namespace Treasures;

/// <summary>All treasures of a kind. Each type folds up at a tap on its heading.</summary>
public abstract class ModalTreasureGallery : ModalFrame
{
    const float ListHeight = 1340, BoardHeight = 70, RowHeight = 172, RowGap = 8;

    readonly TreasureKind _kind;
    readonly ScrollView _scroll;

    protected ModalTreasureGallery(TreasureKind kind, string title) : base(title)
    {
        _kind = kind;
        _scroll = Body.Add(new ScrollView().Sized(Width, ListHeight));
        var list = _scroll.SetContent(new Stack { Gap = 18 });
        // AddType calls the virtual IsOpen while the base constructor is still running. An
        // override must not rely on anything that the subclass's constructor body sets.
        foreach (int type in kind.Table.Types) AddType(list, type);
    }

    /// <summary>Whether the player has left a type unfolded.</summary>
    protected virtual bool IsOpen(int type) => true;

    /// <summary>Stores whether the player leaves a type unfolded.</summary>
    protected virtual void Keep(int type, bool isOpen) { }

    public override void DidPushEnter(object?[] args) => _scroll.NormalizedPosition = 1;

    void AddType(Stack list, int type)
    {
        var group = list.Add(new Stack { Gap = RowGap, FitHeight = true }.Sized(Width, 0).Named($"type_{type}"));
        var board = group.Add(new BaseButtonUI("relics/board").Sized(Width, BoardHeight).Named("fold"));
        board.Add(TreasurePlaceUI.Caption(_kind, type).Fill(0, 20));
        var things = group.Add(new Stack { Gap = RowGap, FitHeight = true }.Sized(Width, 0));
        int owned = 0;
        foreach (int id in _kind.Table.GetIds(type))
        {
            things.Add(MakeRow(id));
            if (_kind.IsOwned(id)) owned++;
        }
        // The total is the number of rows just added, so this has to come after the loop. Three
        // owned out of eight reads "3/8".
        board.Add(Pieces.Text(Styles.OnBattle with { Size = 28 }, $"{owned}/{things.Object.Children.Count}").Fill(24, 20));
        var arrow = board.Add(new Image("icons/arrow") { KeepShape = true }.Anchored(1, 0.5f, 44, 44, -40, -10));
        Fold(IsOpen(type));
        board.OnClick += () =>
        {
            // Fold changes the visibility first, so that Keep receives the new state. In the other
            // order it would store the old one.
            Fold(!things.Visible);
            Keep(type, things.Visible);
        };

        // The arrow points to where the treasures go at the next tap.
        void Fold(bool isOpen) => (things.Visible, arrow.Object.Rotation) = (isOpen, isOpen ? 90 : -90);
    }

    /// <summary>
    /// Rows for treasures not owned stay in the list, with a locked cell, no level and a quieter
    /// name.
    /// </summary>
    Widget MakeRow(int id)
    {
        var (isOwned, isInPlace) = (_kind.IsOwned(id), _kind.IsEquipped(id));
        var row = Pieces.Row(isInPlace).Sized(Width, RowHeight);
        var cell = row.Add(new ItemCell { Interactable = false }.At(14, 18, 134, 134));
        cell.Show(_kind.Table.GetIcon(id), count: isOwned ? GetLocalizedString("lv_x", _kind.GetLevel(id)) : "");
        (cell.IsLocked, cell.IsInUse) = (!isOwned, isInPlace);
        row.Add(Pieces.Text(Styles.Name with { Color = isOwned ? Palette.Text : Palette.Quiet }, GetLocalizedString(_kind.Table.NameKey(id)))
            .Across(18, 42, 172, 24));
        row.Add(new ClickableText(Styles.Body).Fill(172, 64, 24, 8)).Show(_kind, id);
        return row;
    }
}
