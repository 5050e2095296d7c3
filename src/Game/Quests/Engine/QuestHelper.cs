namespace Quests;

public static class QuestHelper
{
    /// <summary>Sorts claimable tasks first, and claimed ones last.</summary>
    public static List<PlayerQuestBase> GetSortedQuests(IEnumerable<PlayerQuestBase> records) =>
    [
        .. records.OrderBy(record => record.QuestState switch { QuestState.done_not_claim => 0, QuestState.done => 2, _ => 1 })
            .ThenBy(record => record.QuestId),
    ];
}
