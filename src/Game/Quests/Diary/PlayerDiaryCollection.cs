namespace Quests;

/// <summary>The player's progress in the diary.</summary>
public sealed class PlayerDiaryCollection : BasePlayerComponent
{
    public const long MONTH = 30 * TimeConstant.SECONDS_OF_ONE_DAY;

    /// <summary>Midnight at which the diary's first day began, or the default date if it has never begun.</summary>
    [CloudField("time_start")] public DateTime TimeStart { get; set; }
    [CloudField("time_end")] public DateTime TimeEnd { get; set; }
    [CloudField("end_by_visits")] public DateTime EndByVisits { get; set; }

    /// <summary>Number of tasks that were claimed on all days together.</summary>
    [CloudField("quest_completed")] public int QuestCompleted { get; set; }

    /// <summary>The gifts that were taken. Each is stored as the number of claimed tasks that earned it.</summary>
    [CloudField("bonus_reward")] public List<int> BonusRewards { get; set; } = [];

    [CloudField("diary_quest_collection")] public Dictionary<int, DiaryQuestCollection> Quests { get; set; } = [];

    internal LastingTime Month
    {
        get => new(TimeStart, MONTH, EndByVisits);
        set => (TimeStart, TimeEnd, EndByVisits) = (value.Begin, value.End, value.EndByVisits);
    }

    /// <summary>Returns the record of a task, and creates it if there is none yet.</summary>
    public PlayerQuestBase GetPlayerQuest(int day, int questId)
    {
        if (!Quests.TryGetValue(day, out var page)) Quests[day] = page = new DiaryQuestCollection { DayIndex = day };
        if (page.Quests.Find(quest => quest.QuestId == questId) is { } known) return known;
        var quest = new PlayerQuestBase { QuestId = questId };
        page.Quests.Add(quest);
        return quest;
    }

    protected override void Mend()
    {
        QuestCompleted = Math.Max(0, QuestCompleted);
        foreach (var quest in Quests.Values.SelectMany(page => page.Quests)) quest.Mend();
    }
}

/// <summary>The tasks of one day of the diary. The first day is 0.</summary>
public sealed class DiaryQuestCollection
{
    [CloudField("day_index"), CloudKey] public int DayIndex { get; set; }
    [CloudField("daily_quests")] public List<PlayerQuestBase> Quests { get; set; } = [];
}
