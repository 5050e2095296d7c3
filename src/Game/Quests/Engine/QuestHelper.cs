namespace Quests;

/// <summary>What all lists of tasks do with their records.</summary>
public static class QuestHelper
{
    /// <summary>Lets the tasks count, new ones from nothing on. What no wing can count is left out until one can.</summary>
    /// <param name="update">Published with the task's id whenever something was counted.</param>
    public static void InitQuests(Dictionary<int, PlayerQuestBase> records, IEnumerable<QuestDataConfig> rows, MessageId update)
    {
        foreach (var row in rows.Where(row => QuestKinds.Find(row.questData) != null))
        {
            if (!records.TryGetValue(row.id, out var record)) records[row.id] = record = new PlayerQuestBase { QuestId = row.id };
            record.Attach(row.questData, update);
        }
    }

    /// <summary>To be called before the records are dropped, or they would go on counting for nobody.</summary>
    public static void Detach(Dictionary<int, PlayerQuestBase> records)
    {
        foreach (var record in records.Values) record.Detach();
    }

    /// <summary>What can be claimed comes first, what was claimed last. What nobody counts any more is left out.</summary>
    public static List<PlayerQuestBase> GetSortedQuests(IEnumerable<PlayerQuestBase> records) =>
    [
        .. records.Where(record => record.BaseQuest != null)
            .OrderBy(record => record.QuestState switch { QuestState.done_not_claim => 0, QuestState.done => 2, _ => 1 })
            .ThenBy(record => record.QuestId),
    ];
}
