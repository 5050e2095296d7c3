namespace Calendars;

/// <summary>What the evenings bring, one by one and all together. Both calendars have the same.</summary>
public sealed class CalendarConfigData : ICheckedTable
{
    public const int Weeks = 3, Week = 7;

    /// <param name="Daily">Of a week; the next begins anew.</param>
    public sealed record Numbers(List<ResourceItem>[] Daily, Dictionary<int, List<ResourceItem>> Total);

    /// <summary>By the evening, from 1.</summary>
    public IReadOnlyDictionary<int, List<ResourceItem>> Daily { get; private init; } = new Dictionary<int, List<ResourceItem>>();

    /// <summary>By how many evenings earn it.</summary>
    public IReadOnlyDictionary<int, List<ResourceItem>> Total { get; private init; } = new Dictionary<int, List<ResourceItem>>();

    public static CalendarConfigData Compute(Numbers numbers) => new()
    {
        Daily = Enumerable.Range(0, Weeks * numbers.Daily.Length).ToDictionary(day => day + 1, day => numbers.Daily[day % numbers.Daily.Length]),
        Total = numbers.Total,
    };

    public void Check(TableCheck check)
    {
        check.Require(Daily.Count == Weeks * Week, "calendar.daily", $"a week has {Week} evenings");
        check.Require(Total.Keys.All(Daily.ContainsKey), "calendar.total", $"the last evening is number {Daily.Count}");
    }
}
