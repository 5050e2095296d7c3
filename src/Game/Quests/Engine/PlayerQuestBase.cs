using System.Text.Json.Serialization;

namespace Quests;

/// <summary>The numbers are stored.</summary>
public enum QuestState { doing = 1, done_not_claim, done }

/// <summary>How far the player is with one task.</summary>
public class PlayerQuestBase
{
    [CloudField("quest_id"), CloudKey] public int QuestId { get; set; }
    [CloudField("quest_progress")] public int QuestProgress { get; set; }
    [CloudField("quest_state")] public QuestState QuestState { get; set; } = QuestState.doing;

    /// <summary>What counts for it in this run. None as long as nobody has attached it, and for a kind that no wing has.</summary>
    [JsonIgnore] public BaseQuest? BaseQuest { get; private set; }

    public bool IsClaimable => QuestState == QuestState.done_not_claim;

    /// <summary>Makes a stored record one that can be played on.</summary>
    public void Mend()
    {
        QuestProgress = Math.Max(0, QuestProgress);
        if (!Enum.IsDefined(QuestState)) QuestState = QuestState.doing;
    }

    /// <summary>Lets it count from now on, and first takes in how far the player is already.</summary>
    /// <param name="update">Published with the task's id whenever something was counted. The owner saves then.</param>
    public void Attach(in QuestData quest, MessageId update)
    {
        Detach();
        if (QuestKinds.Find(quest) is not { } kind) return;
        BaseQuest = new BaseQuest(this, quest, kind, update);
        kind.Begin(BaseQuest);
    }

    /// <summary>Ends the counting. To be called before a record is dropped, or it would go on for nobody.</summary>
    public void Detach()
    {
        BaseQuest?.Dispose();
        BaseQuest = null;
    }
}
