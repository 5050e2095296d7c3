namespace Quests;

/// <summary>The player's progress in the diary.</summary>
public sealed class PlayerDiaryCollection : BasePlayerComponent
{
    public const long MONTH = 30 * TimeConstant.SECONDS_OF_ONE_DAY;

    /// <summary>Midnight at which the diary began; the default date if it never did.</summary>
    [CloudField("time_start")] public DateTime TimeStart { get; set; }
    [CloudField("time_end")] public DateTime TimeEnd { get; set; }
    [CloudField("end_by_visits")] public DateTime EndByVisits { get; set; }

    /// <summary>Number of claimed tasks of all days.</summary>
    [CloudField("quest_completed")] public int QuestCompleted { get; set; }

    /// <summary>The gifts taken, each stored as the number of claimed tasks that earned it.</summary>
    [CloudField("bonus_reward")] public List<int> BonusRewards { get; set; } = [];

    [CloudField("diary_quest_collection")] public Dictionary<int, DiaryQuestCollection> Quests { get; set; } = [];

    internal LastingTime Month
    {
        get => new(TimeStart, MONTH, EndByVisits);
        set => (TimeStart, TimeEnd, EndByVisits) = (value.Begin, value.End, value.EndByVisits);
    }

    /// <summary>Finds or makes the record of a task.</summary>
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

/// <summary>The tasks of one day; the first day is 0.</summary>
public sealed class DiaryQuestCollection
{
    [CloudField("day_index"), CloudKey] public int DayIndex { get; set; }
    [CloudField("daily_quests")] public List<PlayerQuestBase> Quests { get; set; } = [];
}
