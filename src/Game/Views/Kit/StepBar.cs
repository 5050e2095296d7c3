namespace Kit;

/// <summary>Cells along a bar, with a number below each. The bar is filled up to the number that the player has reached.</summary>
public sealed class StepBar : Widget
{
    /// <summary>Approximate width of the bar.</summary>
    const float Width = 1000;
    const float Cell = 116, Thickness = 32;

    readonly Bar _bar;
    readonly int[] _steps;

    /// <param name="cells">Cells from left to right.</param>
    public StepBar(params ReadOnlySpan<(int Step, ItemCell Cell)> cells)
    {
        this.Sized(Width, Cell + 44);
        _bar = Add(new Bar(Palette.Accent).Across((Cell - Thickness) / 2, Thickness));
        _steps = new int[cells.Length];
        for (int i = 0; i < cells.Length; i++)
        {
            var (step, cell) = cells[i];
            _steps[i] = step;
            float place = (i + 1f) / cells.Length;
            Add(cell.Anchored(place, 1, Cell, Cell, -Cell / 2, -Cell / 2));
            Add(Pieces.Text(Styles.Body, $"{step}", Align.Center).Anchored(place, 0, Cell, 40, -Cell / 2, 20));
        }
    }

    public int Reached
    {
        set
        {
            int next = 0;
            while (next < _steps.Length && _steps[next] <= value) next++;
            int from = next > 0 ? _steps[next - 1] : 0;
            float share = next < _steps.Length ? (float)(value - from) / (_steps[next] - from) : 0;
            // The bar grows only between the cells, since they hide the rest.
            _bar.Amount = (next + share * (1 - Cell * _steps.Length / Width)) / _steps.Length;
        }
    }
}
