namespace Collectibles;

/// <summary>
/// All items of a kind in a grid, above a button that equips the best ones and another that improves all. While the player chooses a place for an
/// item, a board covers the page.
/// </summary>
public sealed class CollectiblePage : Widget
{
    const float ButtonHeight = 88, ButtonGap = 24, ListGap = 6, MostRowGap = 48, WaveStep = 0.05f;

    readonly CollectibleKind _kind;
    readonly int _columns;
    readonly Vector2 _gap;
    readonly float _around;
    readonly ScrollView _scroll;
    readonly Grid _grid;
    readonly BaseButtonUI _equipBtn, _enhanceBtn;
    readonly PlacingBoard? _board;
    readonly List<CollectibleCell> _cells;

    /// <param name="cell">Creates a cell; all have the same size.</param>
    /// <param name="columns">Number of columns, which doubles if the window has room.</param>
    /// <param name="width">Width of the buttons and the board.</param>
    /// <param name="board">Shown while the player chooses a place; null for a kind without a choice.</param>
    /// <param name="header">Height left free above the list. The board covers it, too.</param>
    /// <param name="bottom">Height left free below the buttons.</param>
    public CollectiblePage(CollectibleKind kind, Func<CollectibleCell> cell, Vector2 gap, int columns, float width, PlacingBoard? board = null,
        float header = 0, float bottom = 0)
    {
        (_kind, _gap, _columns, _around, _board) = (kind, gap, columns, header + ButtonHeight + bottom, board);
        _cells = [.. kind.Table.Ids.Select(id => cell().Named($"{kind.Table.Name}_{id}").Show(id))];
        _scroll = Add(new ScrollView().Fill(0, header, 0, ButtonHeight + ListGap + bottom));
        _grid = _scroll.SetContent(
            new Grid { Columns = columns, Cell = _cells[0].SizeDelta, Gap = gap, Padding = new Insets(0, 16, 0, 20) });
        _grid.AddAll([.. _cells]);

        float half = (width - ButtonGap) / 2;
        _equipBtn = AddButton(ButtonLook.Secondary, kind.Places.QuickEquipText, -1).Named("auto_equip");
        _equipBtn.OnClick += QuickEquip;
        _enhanceBtn = AddButton(ButtonLook.Primary, "enhance_all", 1);
        _enhanceBtn.OnClick += EnhanceAll;

        if (board == null) return;
        Add(board.Fill(0, 0, 0, bottom)).Visible = false;
        (board.AnchorMin, board.AnchorMax, board.SizeDelta) = (new(0.5f, 0), new(0.5f, 1), board.SizeDelta with { X = width });

        BaseButtonUI AddButton(ButtonLook look, string name, int side) => Add(new BaseButtonUI(look, GetLocalizedString(name)).Named(name)
            .Anchored(0.5f, 0, half, ButtonHeight, side * (half + ButtonGap) / 2, bottom + ButtonHeight / 2));
    }

    /// <summary>Raised after the page has updated its cells and buttons.</summary>
    public event Action? Reloaded;

    protected override void OnCreated()
    {
        foreach (var change in _kind.Changes)
            this.Sub(change, () =>
            {
                if (IsEnabled) Reload();
            });
        // Further copies don't cancel the choice of a place.
        this.Sub(MessageId.copies_earned, () =>
        {
            if (IsEnabled && _board is not { Visible: true }) Reload();
        });
        if (_board == null || _kind.Places.Placing is not { } messages) return;
        this.Sub<int>(messages.Begin, StartPlacing);
        this.Sub(messages.Choose, () => ShowList(true));
        this.Sub(messages.Cancel, EndPlacing);
    }

    /// <summary>A hidden page doesn't follow the changes.</summary>
    protected override void OnEnabled() => Reload();

    protected override void OnResized() => Fit();

    void Fit()
    {
        var room = Size;
        _grid.Columns = Math.Clamp((int)(room.X / (_columns * (_grid.Cell.X + _gap.X))), 1, 2) * _columns;
        _grid.SpreadRows(room.Y - _around, _gap.Y, MostRowGap);
    }

    /// <summary>Scrolls to the first equipped item. Call this each time the view is shown.</summary>
    /// <param name="args">Id of an item for which the player chooses a place at once, or nothing.</param>
    public void Open(params object?[] args)
    {
        // The number of columns is known only after the layout.
        _scroll.LayoutNow();
        _scroll.ScrollTo(_grid.OffsetOf(Math.Max(0, _cells.FindIndex(cell => _kind.Places.Has(cell.Id))), _scroll.Size.Y), duration: 0);
        if (args is [int id] && _kind.Places.Placing is { } messages) this.Pub(messages.Begin, id);
    }

    public CollectibleCell CellOf(int id) => _cells.Find(cell => cell.Id == id)!;

    void Reload()
    {
        if (_board is { Visible: true }) _board.Cancel();
        int first = (int)(_scroll.Offset / (_grid.Cell.Y + _grid.Gap.Y));
        for (int i = 0; i < _cells.Count; i++)
        {
            // Cells celebrate new levels in a wave, from the first one in sight.
            var (row, column) = Math.DivRem(i, _grid.Columns);
            _cells[i].Reload(delay: Math.Max(0, row - first + column) * WaveStep);
        }
        _enhanceBtn.SetInteractable(_kind.CanEnhanceAll());
        _enhanceBtn.SetNoti(_enhanceBtn.Interactable);
        _equipBtn.SetInteractable(_kind.Places.BestUnequipped.Any());
        // A player who chooses places may prefer weaker items, so the badge appears only for a free place.
        _equipBtn.SetNoti(_kind.Places.Placing == null ? _kind.Places.BestUnequipped.Any() : _kind.Places.CanFillAny);
        Reloaded?.Invoke();
    }

    void ShowList(bool isShown) => _scroll.Visible = _equipBtn.Visible = _enhanceBtn.Visible = isShown;

    void StartPlacing(int id)
    {
        _board!.Show(id);
        ShowList(false);
    }

    void EndPlacing()
    {
        ShowList(true);
        Reload();
    }

    void QuickEquip()
    {
        _kind.Places.QuickEquip();
        AudioUtil.PlaySfx(AudioClipName.equip);
    }

    void EnhanceAll()
    {
        _kind.EnhanceAll();
        AudioUtil.PlaySfx(ConstantAudio.SFX_UPGRADE);
    }
}
