using System.Text.Json.Serialization;

namespace Quests;

/// <summary>State of a task. The numbers are stored.</summary>
public enum QuestState { doing = 1, done_not_claim, done }

/// <summary>The player's progress in one task.</summary>
public class PlayerQuestBase
{
    [CloudField("quest_id"), CloudKey] public int QuestId { get; set; }
    [CloudField("quest_progress")] public int QuestProgress { get; set; }
    [CloudField("quest_state")] public QuestState QuestState { get; set; } = QuestState.doing;

    /// <summary>Counts the progress. Null before <see cref="Attach"/>, after <see cref="Detach"/>, and for an unregistered kind of task.</summary>
    [JsonIgnore] public BaseQuest? BaseQuest { get; private set; }

    public bool IsClaimable => QuestState == QuestState.done_not_claim;

    /// <summary>Repairs a damaged record, so that the task can go on.</summary>
    public void Mend()
    {
        QuestProgress = Math.Max(0, QuestProgress);
        if (!Enum.IsDefined(QuestState)) QuestState = QuestState.doing;
    }

    /// <summary>Starts counting. Some kinds of task also count what the player has done already.</summary>
    /// <param name="update">Published with the task's id whenever its progress changes. The owner of the record then saves it.</param>
    public void Attach(in QuestData quest, MessageId update)
    {
        Detach();
        if (QuestKinds.Find(quest) is not { } kind) return;
        BaseQuest = new BaseQuest(this, quest, kind, update);
        kind.Begin(BaseQuest);
    }

    /// <summary>Stops counting. Call this before a record is dropped, or its task goes on counting.</summary>
    public void Detach()
    {
        BaseQuest?.Dispose();
        BaseQuest = null;
    }
}
