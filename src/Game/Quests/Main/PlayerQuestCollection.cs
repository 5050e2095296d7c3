namespace Quests;

/// <summary>The main quest that the player is at, and the tasks of the day.</summary>
public sealed class PlayerQuestCollection : BasePlayerComponent
{
    [CloudField("current_main_quest")] public PlayerQuestBase CurrentMainQuest { get; set; } = new() { QuestId = 1 };

    /// <summary>The midnight of the day to which the tasks of the day belong.</summary>
    [CloudField("time_refresh_daily_quest")] public DateTime TimeRefreshDailyQuest { get; set; }

    /// <summary>The first tap on the first main quest was reported.</summary>
    [CloudField("tracking_click_quest")] public bool TrackingClickQuest { get; set; }

    [CloudField("daily_quest")] public Dictionary<int, PlayerQuestBase> DailyQuests { get; set; } = [];

    protected override void Mend()
    {
        CurrentMainQuest.QuestId = Math.Max(1, CurrentMainQuest.QuestId);
        foreach (var quest in DailyQuests.Values.Append(CurrentMainQuest)) quest.Mend();
    }
}
