namespace Calendars;

/// <summary>Gifts of both calendars. An evening is a day on which the player plays.</summary>
public sealed class CalendarConfigData : ICheckedTable
{
    public const int Weeks = 3, Week = 7;

    /// <param name="Daily">The gifts of one week, the same in each week.</param>
    public sealed record Numbers(List<ResourceItem>[] Daily, Dictionary<int, List<ResourceItem>> Total);

    /// <summary>Gift of each evening, from 1 on.</summary>
    public IReadOnlyDictionary<int, List<ResourceItem>> Daily { get; private init; } = new Dictionary<int, List<ResourceItem>>();

    /// <summary>Additional gifts, by the number of evenings that earns them.</summary>
    public IReadOnlyDictionary<int, List<ResourceItem>> Total { get; private init; } = new Dictionary<int, List<ResourceItem>>();

    public static CalendarConfigData Compute(Numbers numbers) => new()
    {
        Daily = Enumerable.Range(0, Weeks * numbers.Daily.Length).ToDictionary(day => day + 1, day => numbers.Daily[day % numbers.Daily.Length]),
        Total = numbers.Total,
    };

    public void Check(TableCheck check)
    {
        check.Require(Daily.Count == Weeks * Week, "calendar.daily", $"there must be {Week} evenings");
        check.Require(Total.Keys.All(Daily.ContainsKey), "calendar.total", $"a gift belongs to an evening from 1 to {Daily.Count}");
    }
}
