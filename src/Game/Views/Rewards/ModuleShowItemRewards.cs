namespace UI;

/// <summary>Rewards side by side, in rows of at most five. Cells are used again by the next list.</summary>
public sealed class ModuleShowItemRewards : Widget
{
    public const int Columns = 5;
    const float Cell = 172, Gap = 17;

    int _count;

    public void InitData(List<ResourceItem> rewards, bool isShowPreview = true, bool showAllValues = false)
    {
        ClearItems();
        _count = rewards.Count;
        for (int i = 0; i < rewards.Count; i++)
        {
            var item = this.Spare(() => new ModuleUiItemReward());
            item.InitData(rewards[i], isShowPreview, showAllValues: showAllValues);
            // The last row stands in the middle, too.
            int row = i / Columns, inRow = Math.Min(Columns, _count - row * Columns);
            item.Anchored(0.5f, 1, Cell, Cell, (i % Columns - (inRow - 1) / 2f) * (Cell + Gap), -row * (Cell + Gap) - Cell / 2);
        }
        Changed();
    }

    public void ClearItems()
    {
        foreach (var item in Object.Children) item.Active = false;
    }

    protected override System.Numerics.Vector2 Measure(float width)
    {
        int columns = Math.Min(_count, Columns), rows = (_count + Columns - 1) / Columns;
        return new(Math.Max(0, columns * (Cell + Gap) - Gap), Math.Max(0, rows * (Cell + Gap) - Gap));
    }
}
