namespace Quests;

/// <summary>What the diary asks for on each of its days, and the gifts along the way.</summary>
public sealed class DiaryDataConfig : ICheckedTable
{
    /// <param name="Day">The first is 0.</param>
    public sealed record Numbers(
        int Day, int Id, QuestType Type, QuestTarget Target, int Number, List<ResourceItem> Rewards, int TargetId = 0)
        : QuestDataConfig.Numbers(Id, Type, Target, Number, Rewards, TargetId);

    readonly Dictionary<int, int> _days = [];
    readonly Dictionary<int, List<ResourceItem>> _bonusRewards = [];

    public IReadOnlyList<QuestDataConfig> Rows { get; private init; } = [];

    /// <summary>How many tasks have to be claimed for a gift.</summary>
    public IEnumerable<int> BonusSteps => _bonusRewards.Keys;

    /// <param name="bonusRewards">By how many tasks have to be claimed.</param>
    public static DiaryDataConfig Compute(Numbers[] numbers, Dictionary<int, List<ResourceItem>> bonusRewards)
    {
        var table = new DiaryDataConfig { Rows = [.. numbers.Select(row => row.ToRow())] };
        foreach (var row in numbers) table._days[row.Id] = row.Day;
        foreach (var (step, rewards) in bonusRewards) table._bonusRewards[step] = rewards;
        return table;
    }

    public int DayOf(int questId) => _days.GetValueOrDefault(questId);

    public List<ResourceItem> GetBonusReward(int step) => ResourceService.FromTable(_bonusRewards.GetValueOrDefault(step) ?? []);

    public void Check(TableCheck check)
    {
        check.Ids("quests.diary", Rows.Select(row => row.id));
        for (int i = 0; i < Rows.Count; i++) Rows[i].Check(check, $"quests.diary[{i}]");
        foreach (int day in _days.Values.Distinct()) check.Text("quests.diary", ModalDiary.LineKey(day));
    }
}
