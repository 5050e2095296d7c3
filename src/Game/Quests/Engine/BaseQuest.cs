namespace Quests;

/// <summary>Counts the progress of one task while the game runs, and writes it to the task's record.</summary>
public sealed class BaseQuest(PlayerQuestBase playerQuest, QuestData questData, QuestKind kind, MessageId questUpdateMessageId)
    : IDisposable
{
    readonly List<IDisposable> _subscriptions = [];

    public QuestData QuestData => questData;
    public QuestKind Kind => kind;
    public bool IsDoing => playerQuest.QuestState == QuestState.doing;

    /// <summary>Progress as a share from 0 to 1, and as a text such as 7/10.</summary>
    public float Share => Math.Min(1, (float)playerQuest.QuestProgress / questData.requireNumber);
    public string Progress => $"{kind.Number(playerQuest.QuestProgress)}/{kind.Number(questData.requireNumber)}";

    /// <param name="showProgress">Whether the text includes the progress, for places without a bar.</param>
    public string GetDescription(bool showProgress) =>
        kind.Text(questData, showProgress ? $"<color=#FFC64D>{Progress}</color>" : kind.Number(questData.requireNumber));

    /// <summary>Adds to the progress, up to the number that the task asks for. A finished task stays as it is.</summary>
    public void UpdateProgress(double numberAdd)
    {
        if (IsDoing && numberAdd > 0)
            UpdateProgressCustom(Math.Min(Math.Floor(playerQuest.QuestProgress + numberAdd), questData.requireNumber));
    }

    /// <summary>Raises the progress to what the player did before this task began, if that is more.</summary>
    public void UpdateProgressBefore(double number)
    {
        if (IsDoing && number > playerQuest.QuestProgress) UpdateProgressCustom(Math.Min(number, questData.requireNumber));
    }

    /// <summary>Sets the progress. A finished task stays finished, even if the number is lower than before.</summary>
    public void UpdateProgressCustom(double number)
    {
        int progress = (int)Math.Min(number, int.MaxValue);
        bool isFinished = IsDoing && progress >= questData.requireNumber;
        if (playerQuest.QuestState == QuestState.done || progress == playerQuest.QuestProgress && !isFinished) return;
        playerQuest.QuestProgress = progress;
        if (isFinished) playerQuest.QuestState = QuestState.done_not_claim;
        this.Pub(questUpdateMessageId, playerQuest.QuestId);
    }

    internal void Own(IDisposable subscription) => _subscriptions.Add(subscription);

    public void Dispose()
    {
        _subscriptions.ForEach(subscription => subscription.Dispose());
        _subscriptions.Clear();
    }
}
