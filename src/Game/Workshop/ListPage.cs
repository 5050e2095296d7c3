/*
 * Shows ten cells with draggable items above a long recycled list. The constructor lays out both;
 * Cell builds a drop target, and Take decides what a drop does by moving items between parents.
 */
namespace Workshop;

/// <summary>A list of ten thousand rows with only a dozen widgets, and items to drag from cell to cell.</summary>
sealed class ListPage : Widget
{
    const int Rows = 10_000;
    static readonly string[] s_glyphs = ["sword", "bow", "staff", "hammer", "lantern", "shield", "ring"];

    public ListPage()
    {
        Add(Pieces.Text(Styles.Heading, "Drag from cell to cell").At(24, 0, 700, 60));
        // Five to a row: cell 7 lands at 42 + 2 * 202 = 446 and 76 + 192 = 268.
        for (int i = 0; i < 10; i++) Add(Cell(i).At(42 + i % 5 * 202, 76 + i / 5 * 192, 172, 172));

        // Rows are reused, so FillCell must set whatever differs between places.
        var list = Add(new RecyclingList
        {
            MakeCell = () => new StatRow(Art.Sprite("icons/scroll"), "") { Value = "…" },
            FillCell = (row, place) =>
            {
                var stat = (StatRow)row;
                (stat.Name, stat.Icon) = ($"Row {place + 1}", Art.Sprite($"icons/{s_glyphs[place % s_glyphs.Length]}"));
                (stat.Note, stat.Value) = ($"of {Rows}", $"{place * 7919 % 9973}");
            }
        }.Fill(24, 560, 24));
        Add(Pieces.Text(Styles.Heading, "Ten thousand rows").At(24, 480, 600, 60));
        var jump = Add(new UI.BaseButtonUI(ButtonLook.Secondary, "Jump to 5000").At(706, 462, 350, 84));
        // Places count from 0, so 4999 is "Row 5000".
        jump.OnClick += () => list.JumpTo(4999);
        list.Reload(Rows);
    }

    static Widget Cell(int place)
    {
        DropPlace cell = null!;
        cell = new DropPlace { Dropped = item => Take(cell, item) };
        cell.Add(new Image("ui/cell-empty").Fill());
        // Seven glyphs fill places 0 to 6; 7 to 9 stay empty.
        if (place >= s_glyphs.Length) return cell;
        var thing = cell.Add(new DragItem().Fill());
        thing.Add(new Image(ItemCell.PlateOf((RarityEnum)place)).Fill());
        thing.Add(Pieces.Inside(new Image($"icons/{s_glyphs[place]}"), 0.8f));
        return cell;
    }

    // An occupied cell swaps its item for the dropped one.
    static bool Take(DropPlace cell, DragItem item)
    {
        var from = item.Object.Parent!;
        if (from == cell.Object) return false;
        // The old item leaves first, while the search can still find only that one.
        if (cell.Object.GetInChildren<DragItem>() is { } other) other.Object.SetParent(from);
        item.Object.SetParent(cell.Object);
        return true;
    }
}
