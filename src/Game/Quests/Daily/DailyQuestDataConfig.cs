/*
 * Turns rows of numbers into quest rows in the same order and checks them; a label such as
 * quests.daily[3] names the fourth row, since places count from 0.
 */
namespace Quests;

/// <summary>The tasks of the day, the same every day.</summary>
public sealed class DailyQuestDataConfig : ICheckedTable
{
    public IReadOnlyList<QuestDataConfig> Rows { get; private init; } = [];

    public static DailyQuestDataConfig Compute(QuestDataConfig.Numbers[] numbers) =>
        new() { Rows = [.. numbers.Select(row => row.ToRow())] };

    public void Check(TableCheck check)
    {
        check.Ids("quests.daily", Rows.Select(row => row.id));
        for (int i = 0; i < Rows.Count; i++) Rows[i].Check(check, $"quests.daily[{i}]");
    }
}
