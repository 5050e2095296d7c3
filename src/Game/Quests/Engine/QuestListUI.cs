namespace Quests;

/// <summary>Shows tasks below one another. Each keeps its place while the list is open, so that none moves under the player's finger.</summary>
public sealed class QuestListUI : Widget
{
    readonly QuestList _list;
    readonly float _pitch;
    readonly bool _isOnPaper;
    readonly Dictionary<int, TaskRow> _rows = [];
    List<PlayerQuestBase> _quests = [];

    public QuestListUI(QuestList list, float pitch = TaskRow.Pitch, bool isOnPaper = false)
    {
        (_list, _pitch, _isOnPaper) = (list, pitch, isOnPaper);
        // The list grows downwards.
        Pivot = new(0.5f, 1);
    }

    /// <summary>Raised when the player taps the button of a finished task.</summary>
    public event Action<int, TaskRow>? Claimed;

    /// <summary>Adds to a task's row what only some lists show, such as the time left.</summary>
    public Action<int, TaskRow>? Complete { private get; init; }

    protected override void OnCreated() => this.Sub<int>(_list.Update, questId =>
    {
        if (_quests.Find(quest => quest.QuestId == questId) is { } quest) ShowData(quest);
    });

    /// <param name="quests">Tasks already shown keep their places, and new ones follow.</param>
    public void Show(List<PlayerQuestBase> quests)
    {
        _quests = quests = [.. quests.OrderBy(quest => (uint)_quests.FindIndex(shown => shown.QuestId == quest.QuestId))];
        foreach (int gone in _rows.Keys.Where(id => !quests.Exists(quest => quest.QuestId == id)).ToArray())
        {
            _rows[gone].Object.Destroy();
            _rows.Remove(gone);
        }
        for (int i = 0; i < quests.Count; i++) Place(quests[i], i * _pitch);
        SizeDelta = SizeDelta with { Y = quests.Count * _pitch };
    }

    /// <summary>Shows the paid reward, or why the claim was refused.</summary>
    public static void ShowClaim(ResultCode claim, TaskRow row)
    {
        if (!UIService.Refuses(claim)) UIService.TakeRewards(row.Rewards, row.Reward);
    }

    void Place(PlayerQuestBase quest, float y)
    {
        int questId = quest.QuestId;
        if (!_rows.TryGetValue(questId, out var row))
        {
            row = _rows[questId] = Add(new TaskRow(_isOnPaper).Named($"quest_{questId}"));
            row.Claimed += () => Claimed?.Invoke(questId, row);
        }
        row.Across(y, TaskRow.Height);
        ShowData(quest);
    }

    void ShowData(PlayerQuestBase quest)
    {
        if (quest.BaseQuest is not { } task || _list.GetConfig(quest.QuestId) is not { } config) return;
        var state = quest.QuestState == QuestState.done ? TaskState.Done : quest.IsClaimable ? TaskState.Ready : TaskState.OnTheWay;
        var row = _rows[quest.QuestId].Show(task.Kind.Picture(task.QuestData), task.GetDescription(showProgress: false),
            task.Share, task.Progress, state, config.IsQuestAd);
        // A task has no reward in the table if its list pays in another way.
        if (config.GetResourceItemRewards() is { Count: > 0 } rewards) row.ShowRewards(rewards);
        Complete?.Invoke(quest.QuestId, row);
    }
}
