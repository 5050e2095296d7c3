namespace Quests;

/// <summary>The diary's tasks for each day, and the gifts for claimed tasks.</summary>
public sealed class DiaryDataConfig : ICheckedTable
{
    /// <param name="Day">Day of the task; the first day is 0.</param>
    public sealed record Numbers(
        int Day, int Id, QuestType Type, QuestTarget Target, int Number, List<ResourceItem> Rewards, int TargetId = 0)
        : QuestDataConfig.Numbers(Id, Type, Target, Number, Rewards, TargetId);

    readonly Dictionary<int, int> _days = [];

    public IReadOnlyList<QuestDataConfig> Rows { get; private init; } = [];

    /// <summary>The gifts, by the number of claimed tasks that earns them.</summary>
    public IReadOnlyDictionary<int, List<ResourceItem>> BonusRewards { get; private init; } = new Dictionary<int, List<ResourceItem>>();

    public static DiaryDataConfig Compute(Numbers[] numbers, Dictionary<int, List<ResourceItem>> bonusRewards)
    {
        var table = new DiaryDataConfig { Rows = [.. numbers.Select(row => row.ToRow())], BonusRewards = bonusRewards };
        foreach (var row in numbers) table._days[row.Id] = row.Day;
        return table;
    }

    public int DayOf(int questId) => _days.GetValueOrDefault(questId);

    public void Check(TableCheck check)
    {
        check.Ids("quests.diary", Rows.Select(row => row.id));
        for (int i = 0; i < Rows.Count; i++) Rows[i].Check(check, $"quests.diary[{i}]");
        foreach (int day in _days.Values.Distinct()) check.Text("quests.diary", ModalDiary.LineKey(day));
    }
}
