namespace Resource;

/// <summary>Gifts that are earned by a certain number of tasks, summons or days.</summary>
/// <param name="table">The gifts by their step: the number that earns them.</param>
/// <param name="taken">Returns the record's list of the steps whose gifts were taken.</param>
public sealed class GiftSteps(
    IReadOnlyDictionary<int, List<ResourceItem>> table, Func<int> reached, Func<List<int>> taken, EarnSource source, Action save)
{
    /// <summary>Returns the last step that can be reached. Later gifts in the table are ignored.</summary>
    public Func<int> End { get; init; } = () => int.MaxValue;

    public IEnumerable<int> Steps => table.Keys.Where(step => step <= End());

    public int Reached => reached();

    public bool HasNews => table.Keys.Any(CanTake);

    /// <summary>Returns the reward that is shown for a gift.</summary>
    public ResourceItem GetGift(int step) => ResourceService.FromTable(table[step])[0];

    public bool IsTaken(int step) => taken().Contains(step);

    public bool CanTake(int step) => reached() >= step && !IsTaken(step) && table.ContainsKey(step) && step <= End();

    public List<ResourceItem> TakeAll() => ResourceService.CombineResources(table.Keys.SelectMany(Take));

    public List<ResourceItem> Take(int step)
    {
        if (!CanTake(step)) return [];
        taken().Add(step);
        var paid = ResourceService.AddAll(ResourceService.FromTable(table[step]), source, $"{step}", ResourceFromType.normal);
        save();
        return paid;
    }
}
