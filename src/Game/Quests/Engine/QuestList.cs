namespace Quests;

/// <summary>
/// Tasks that stand side by side, as those of a day do. It lets them count, saves what they have counted and pays them.
/// Where their records are kept is their owner's business.
/// </summary>
public sealed class QuestList
{
    readonly Dictionary<int, (QuestDataConfig Row, PlayerQuestBase Record)> _quests = [];
    readonly Action _save;

    /// <param name="update">Published with a task's id whenever something was counted for it.</param>
    public QuestList(MessageId update, Action save)
    {
        (Update, _save) = (update, save);
        this.Sub<int>(update, questId =>
        {
            // One that just begins reads what the player has already.
            if (Find(questId) != null) _save();
        });
    }

    public MessageId Update { get; }

    /// <summary>All that count.</summary>
    public IEnumerable<PlayerQuestBase> All => _quests.Values.Select(quest => quest.Record);

    public PlayerQuestBase? Find(int questId) => _quests.GetValueOrDefault(questId).Record;

    public QuestDataConfig? GetConfig(int questId) => _quests.GetValueOrDefault(questId).Row;

    /// <summary>Lets these tasks count, and those from before no more. What no wing can count is left out until one can.</summary>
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

    /// <summary>Pays a finished task.</summary>
    public void Claim(PlayerQuestBase quest, EarnSource source, string detail, ResourceFromType from = ResourceFromType.normal)
    {
        quest.QuestState = QuestState.done;
        ResourceService.AddAll(GetConfig(quest.QuestId)?.GetResourceItemRewards() ?? [], source, detail, from);
        _save();
    }
}
