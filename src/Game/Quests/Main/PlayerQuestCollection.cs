namespace Quests;

/// <summary>Whether the player started before the game had quests. The numbers are stored.</summary>
public enum UserQuestType { NONE, OLD_USER, NEW_USER }

/// <summary>The main quest that the player is at, and the tasks of the day.</summary>
public sealed class PlayerQuestCollection : BasePlayerComponent, IDailyRecord
{
    [CloudField("current_main_quest")] public PlayerQuestBase CurrentMainQuest { get; set; } = new() { QuestId = 1 };

    [CloudField("completed_all_main_quest")] public bool CompletedAllMainQuest { get; set; }

    /// <summary>Set once, and never changed.</summary>
    [CloudField("user_quest_type")] public UserQuestType UserQuestType { get; set; }

    [CloudField("time_refresh_daily_quest")] public DateTime TimeRefreshDailyQuest { get; set; }

    DateTime IDailyRecord.Day { get => TimeRefreshDailyQuest; set => TimeRefreshDailyQuest = value; }

    /// <summary>Whether the first tap on the first main quest was reported to analytics.</summary>
    [CloudField("tracking_click_quest")] public bool TrackingClickQuest { get; set; }

    [CloudField("daily_quest")] public Dictionary<int, PlayerQuestBase> DailyQuests { get; set; } = [];

    protected override void Mend()
    {
        CurrentMainQuest.QuestId = Math.Max(1, CurrentMainQuest.QuestId);
        foreach (var quest in DailyQuests.Values.Append(CurrentMainQuest)) quest.Mend();
    }
}
