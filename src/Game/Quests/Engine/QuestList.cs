namespace Quests;

/// <summary>
/// Tasks that run side by side, such as those of a day. The list counts their progress, saves it, and pays the rewards. The records belong to the
/// list's owner.
/// </summary>
public sealed class QuestList
{
    readonly Dictionary<int, (QuestDataConfig Row, PlayerQuestBase Record)> _quests = [];
    readonly Action _save;

    /// <param name="update">Published with a task's id whenever its progress changes.</param>
    public QuestList(MessageId update, Action save)
    {
        (Update, _save) = (update, save);
        this.Sub<int>(update, questId =>
        {
            // A task that is just beginning isn't in the list yet. The total that it then reads needs no saving.
            if (Find(questId) != null) _save();
        });
    }

    public MessageId Update { get; }

    public IEnumerable<PlayerQuestBase> All => _quests.Values.Select(quest => quest.Record);

    public PlayerQuestBase? Find(int questId) => _quests.GetValueOrDefault(questId).Record;

    public QuestDataConfig? GetConfig(int questId) => _quests.GetValueOrDefault(questId).Row;

    /// <summary>Starts counting for these tasks instead of the earlier ones. A task whose kind isn't registered is left out.</summary>
    /// <param name="recordOf">Finds or makes the record of a task.</param>
    public void Begin(IEnumerable<QuestDataConfig> rows, Func<int, PlayerQuestBase> recordOf)
    {
        End();
        foreach (var row in rows.Where(row => QuestKinds.Find(row.questData) != null))
        {
            var record = recordOf(row.id);
            record.Attach(row.questData, Update);
            _quests[row.id] = (row, record);
        }
    }

    public void End()
    {
        foreach (var quest in All) quest.Detach();
        _quests.Clear();
    }

    /// <summary>Pays finished tasks together.</summary>
    public void Claim(List<PlayerQuestBase> quests, EarnSource source, string? detail, ResourceFromType from = ResourceFromType.normal)
    {
        foreach (var quest in quests) quest.QuestState = QuestState.done;
        ResourceService.AddAll(quests.SelectMany(quest => GetConfig(quest.QuestId)?.GetResourceItemRewards() ?? []), source, detail, from);
        _save();
    }
}
