namespace UI;

/// <summary>Rewards in rows of five, or of seven smaller ones.</summary>
public sealed class ModuleShowItemRewards(bool isSmall = false) : Widget
{
    readonly int _columns = isSmall ? 7 : 5;
    readonly float _cell = isSmall ? 134 : 172, _gap = isSmall ? 12 : 17;

    int _count;

    public Func<ModuleUiItemReward> MakeCell { get; init; } = () => new ModuleUiItemReward();

    public void InitData(List<ResourceItem> rewards, bool isShowPreview = true, bool showAllValues = false)
    {
        ClearItems();
        _count = rewards.Count;
        for (int i = 0; i < rewards.Count; i++)
        {
            var item = this.Spare(MakeCell);
            item.InitData(rewards[i], isShowPreview, showAllValues: showAllValues);
            // A last row that isn't full is centred.
            int row = i / _columns, inRow = Math.Min(_columns, _count - row * _columns);
            item.Anchored(0.5f, 1, _cell, _cell, (i % _columns - (inRow - 1) / 2f) * (_cell + _gap), -row * (_cell + _gap) - _cell / 2);
        }
        MarkForLayout();
    }

    /// <summary>Lets the rewards appear one after the other. Returns the animation of the last one.</summary>
    /// <param name="longest">Seconds within which even the last reward begins to appear.</param>
    /// <param name="first">Index of the first reward that isn't visible yet.</param>
    public Tween? Appear(float longest, int first = 0)
    {
        const float Step = 0.14f;
        Tween? last = null;
        float step = Math.Min(Step, longest / Math.Max(1, _count));
        for (int i = first; i < _count; i++) last = ((ModuleUiItemReward)Object.Children[i].Widget!).Appear((i - first) * step);
        return last;
    }

    public void ClearItems()
    {
        foreach (var item in Object.Children) item.Active = false;
    }

    protected override System.Numerics.Vector2 Measure(float width)
    {
        int columns = Math.Min(_count, _columns), rows = (_count + _columns - 1) / _columns;
        return new(Math.Max(0, columns * (_cell + _gap) - _gap), Math.Max(0, rows * (_cell + _gap) - _gap));
    }
}
