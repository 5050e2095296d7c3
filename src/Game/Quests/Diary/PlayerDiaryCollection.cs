namespace Quests;

/// <summary>How far the player is in the diary.</summary>
public sealed class PlayerDiaryCollection : BasePlayerComponent
{
    /// <summary>The midnight with which its first day began; long ago as long as there was none.</summary>
    [CloudField("time_start")] public DateTime TimeStart { get; set; }

    [CloudField("diary_quest_collection")] public Dictionary<int, PlayerQuestBase> Quests { get; set; } = [];

    /// <summary>The gifts that were taken, by the number of tasks that earns them.</summary>
    [CloudField("bonus_reward")] public List<int> BonusRewards { get; set; } = [];

    protected override void Mend()
    {
        foreach (var quest in Quests.Values) quest.Mend();
    }
}
