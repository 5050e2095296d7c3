using System.Numerics;

namespace Engine;

/// <summary>A list with rows of equal height. Only the visible rows have widgets.</summary>
public sealed class RecyclingList : ScrollView
{
    readonly List<Widget> _cells = [];
    readonly Rows _rows = new();
    int _first = -1;

    public RecyclingList()
    {
        SetContent(_rows);
        Scrolled += ShowRows;
    }

    /// <summary>Makes a row's widget, which is reused for other rows.</summary>
    public required Func<Widget> MakeCell { get; init; }
    /// <summary>Shows the data of the row with this number in a widget.</summary>
    public required Action<Widget, int> FillCell { get; init; }
    public float CellHeight { get; init; } = 102;
    public float Gap { get; init; } = 6;

    float Pitch => CellHeight + Gap;

    public int Count { get; private set; }

    /// <summary>Fills the visible rows again.</summary>
    public void Reload(int count)
    {
        Count = count;
        _rows.Height = Math.Max(0, count * Pitch - Gap);
        _first = -1;
        Offset = Math.Clamp(Offset, 0, Range);
        ShowRows();
    }

    public void JumpTo(int row, float duration = 0.25f, Ease? ease = null) => ScrollTo(row * Pitch, duration, ease ?? Ease.BounceOut);

    protected internal override void OnResized()
    {
        _first = -1;
        ShowRows();
    }

    void ShowRows()
    {
        int first = Math.Clamp((int)(Offset / Pitch), 0, Math.Max(0, Count - 1));
        if (first == _first || LaidOut.Height <= 0) return;
        int wanted = (int)(LaidOut.Height / Pitch) + 2;
        while (_cells.Count < wanted) _cells.Add(_rows.Add(MakeCell()));
        bool all = _first < 0;
        for (int row = first; row < first + _cells.Count; row++)
        {
            // A row keeps its widget while it stays in view.
            var cell = _cells[row % _cells.Count];
            bool stays = !all && row >= _first && row < _first + _cells.Count;
            if (stays) continue;
            cell.Visible = row < Count;
            if (row >= Count) continue;
            cell.Across(row * Pitch, CellHeight);
            FillCell(cell, row);
        }
        _first = first;
    }

    sealed class Rows : Widget
    {
        public float Height { get; set { field = value; MarkForLayout(); } }

        protected internal override Vector2 Measure(float width) => new(width, Height);
    }
}
