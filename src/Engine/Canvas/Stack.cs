using System.Numerics;

namespace Engine;

/// <summary>Places its children one after the other, downwards or to the right.</summary>
public class Stack : Widget
{
    /// <summary>The stack hangs from its upper edge, since most stacks grow downwards.</summary>
    public Stack() => Pivot = new Vector2(0.5f, 1);

    public bool Horizontal { get; init; }
    public float Gap { get; set { field = value; MarkForLayout(); } }
    public Insets Padding { get; set { field = value; MarkForLayout(); } }
    /// <summary>Where children lie across the stack: 0 left or top, 0.5 middle, 1 right or bottom.</summary>
    public float Across { get; init; } = 0.5f;
    /// <summary>Share of the free space that lies before the first child: 0.5 centres the children.</summary>
    public float Along { get; init; }
    public bool Reverse { get; set { field = value; MarkForLayout(); } }

    protected internal override Vector2 Measure(float width)
    {
        float along = 0, across = 0;
        int count = 0;
        float room = Horizontal ? 0 : width > 0 ? width - Padding.Left - Padding.Right : 0;
        var children = Object.Children;
        for (int i = 0; i < children.Count; i++)
        {
            if (!IsInLayout(children[i])) continue;
            var size = children[i].Widget!.ReservedSize(room);
            count++;
            along += Horizontal ? size.X : size.Y;
            across = Math.Max(across, Horizontal ? size.Y : size.X);
        }
        along += Gap * Math.Max(0, count - 1);
        var content = Horizontal ? new Vector2(along, across) : new Vector2(across, along);
        return content + new Vector2(Padding.Left + Padding.Right, Padding.Top + Padding.Bottom);
    }

    protected override void ArrangeChildren(bool changed)
    {
        var room = new Rect(LaidOut.Left + Padding.Left, LaidOut.Bottom + Padding.Bottom,
            LaidOut.Width - Padding.Left - Padding.Right, LaidOut.Height - Padding.Top - Padding.Bottom);
        float at = 0;
        if (Along > 0)
        {
            var wanted = Measure(LaidOut.Width);
            at = Along * (Horizontal ? LaidOut.Width - wanted.X : LaidOut.Height - wanted.Y);
        }
        var children = Object.Children;
        for (int i = 0; i < children.Count; i++)
        {
            var child = children[Reverse ? children.Count - 1 - i : i];
            if (child.Widget is not { } widget) continue;
            if (!IsInLayout(child))
            {
                widget.Arrange(LaidOut, changed);
                continue;
            }
            var size = widget.ReservedSize(Horizontal ? 0 : room.Width);
            float x = Horizontal ? at : Across * (room.Width - size.X), y = Horizontal ? Across * (room.Height - size.Y) : at;
            widget.ArrangeIn(new Rect(room.Left + x, room.Top - y - size.Y, size.X, size.Y));
            at += (Horizontal ? size.X : size.Y) + Gap;
        }
    }
}

/// <summary>Places its children in cells of one size.</summary>
public sealed class Grid : Widget
{
    public Grid() => Pivot = new Vector2(0.5f, 1);

    public int Columns { get; set { field = value; MarkForLayout(); } } = 5;
    public Vector2 Cell { get; init; } = new(172);
    public Vector2 Gap { get; set { field = value; MarkForLayout(); } } = new(17);
    public Insets Padding { get; init; }

    int Cells
    {
        get
        {
            int count = 0;
            var children = Object.Children;
            for (int i = 0; i < children.Count; i++)
                if (IsInLayout(children[i])) count++;
            return count;
        }
    }

    /// <summary>Spreads the rows over the given height, with gaps between <paramref name="least"/> and <paramref name="most"/>.</summary>
    /// <param name="sliver">If the lowest visible row shows less than this, the gaps grow until it is hidden.</param>
    public void SpreadRows(float height, float least, float most, float sliver = 0)
    {
        int rows = (Cells + Columns - 1) / Columns;
        float left = height - Padding.Top - Padding.Bottom - rows * Cell.Y;
        float gap = Math.Clamp(left / Math.Max(1, rows - 1), least, most);
        int whole = (int)((height - Padding.Top) / (Cell.Y + least));
        float cut = height - Padding.Top - whole * (Cell.Y + least);
        if (whole > 0 && whole < rows && cut < sliver) gap = least + cut / whole;
        Gap = Gap with { Y = gap };
    }

    /// <summary>Returns how far a list of this height has to scroll to show a cell and the row above it.</summary>
    public float OffsetOf(int cell, float height)
    {
        var (row, last, pitch, range) = (cell / Columns, (Cells - 1) / Columns, Cell.Y + Gap.Y, Math.Max(0, Size.Y - height));
        if (Padding.Top + row * pitch + Cell.Y <= height) return 0;
        return row == last ? range : Math.Min(row - 1, (int)(range / pitch)) * pitch;
    }

    protected internal override Vector2 Measure(float width)
    {
        int rows = (Cells + Columns - 1) / Columns;
        return new Vector2(Columns * (Cell.X + Gap.X) - Gap.X + Padding.Left + Padding.Right,
            Math.Max(0, rows * (Cell.Y + Gap.Y) - Gap.Y) + Padding.Top + Padding.Bottom);
    }

    protected override void ArrangeChildren(bool changed)
    {
        float left = LaidOut.Left + Padding.Left + Math.Max(0, (LaidOut.Width - Measure(0).X) / 2);
        int place = 0;
        var children = Object.Children;
        for (int i = 0; i < children.Count; i++)
        {
            if (children[i].Widget is not { } widget) continue;
            if (!IsInLayout(children[i]))
            {
                widget.Arrange(LaidOut, changed);
                continue;
            }
            var (column, row) = (place % Columns, place / Columns);
            place++;
            widget.ArrangeIn(new Rect(left + column * (Cell.X + Gap.X), LaidOut.Top - Padding.Top - row * (Cell.Y + Gap.Y) - Cell.Y, Cell.X, Cell.Y));
        }
    }
}
