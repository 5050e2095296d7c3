namespace Resource;

/// <summary>Gifts for progress, each earned by a number of tasks, summons or mornings.</summary>
/// <param name="table">The gifts by the step that earns them.</param>
/// <param name="taken">The record's list of the steps whose gift was taken.</param>
public sealed class GiftSteps(
    IReadOnlyDictionary<int, List<ResourceItem>> table, Func<int> reached, Func<List<int>> taken, EarnSource source, Action save)
{
    /// <summary>Last step that can be reached, if that is before the end of the table. Gifts after it do not exist.</summary>
    public Func<int> End { get; init; } = () => int.MaxValue;

    public IEnumerable<int> Steps => table.Keys.Where(step => step <= End());

    public int Reached => reached();

    public bool HasNews => table.Keys.Any(CanTake);

    /// <summary>Returns the reward that is shown for a gift.</summary>
    public ResourceItem GetGift(int step) => ResourceService.FromTable(table[step])[0];

    public bool IsTaken(int step) => taken().Contains(step);

    public bool CanTake(int step) => reached() >= step && !IsTaken(step) && table.ContainsKey(step) && step <= End();

    /// <returns>The rewards of all gifts that could be taken.</returns>
    public List<ResourceItem> TakeAll() => ResourceService.CombineResources(table.Keys.SelectMany(Take));

    /// <returns>The rewards of the gift; none if it can't be taken.</returns>
    public List<ResourceItem> Take(int step)
    {
        if (!CanTake(step)) return [];
        taken().Add(step);
        var paid = ResourceService.AddAll(ResourceService.FromTable(table[step]), source, $"{step}", ResourceFromType.normal);
        save();
        return paid;
    }
}
