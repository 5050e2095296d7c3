namespace Resource;

/// <summary>Gifts along a way, each for how far the player has come: so many tasks, summons or mornings.</summary>
/// <param name="table">The gifts by the step that earns them.</param>
/// <param name="taken">The record's list of the steps whose gift was taken.</param>
public sealed class GiftSteps(
    IReadOnlyDictionary<int, List<ResourceItem>> table, Func<int> reached, Func<List<int>> taken, EarnSource source, Action save)
{
    /// <summary>The end of the way, where it may be shorter than the table. What would come later is not there.</summary>
    public Func<int> End { get; init; } = () => int.MaxValue;

    public IEnumerable<int> Steps => table.Keys.Where(step => step <= End());

    public int Reached => reached();

    public bool HasNews => table.Keys.Any(CanTake);

    /// <summary>What is shown of it.</summary>
    public ResourceItem GetGift(int step) => ResourceService.FromTable(table[step])[0];

    public bool IsTaken(int step) => taken().Contains(step);

    public bool CanTake(int step) => reached() >= step && !IsTaken(step) && table.ContainsKey(step) && step <= End();

    /// <returns>What was in them.</returns>
    public List<ResourceItem> TakeAll() => ResourceService.CombineResources(table.Keys.SelectMany(Take));

    /// <returns>What was in it; nothing, if it can't be taken.</returns>
    public List<ResourceItem> Take(int step)
    {
        if (!CanTake(step)) return [];
        taken().Add(step);
        var paid = ResourceService.AddAll(ResourceService.FromTable(table[step]), source, $"{step}", ResourceFromType.normal);
        save();
        return paid;
    }
}
