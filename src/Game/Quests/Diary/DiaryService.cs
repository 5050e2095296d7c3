namespace Quests;

/// <summary>
/// For a month, the diary gives tasks, and gifts for the number of tasks claimed. Afterwards, the next new main quest opens it again, but claimed
/// tasks and gifts stay claimed.
/// </summary>
public sealed class DiaryService : PlayerServiceBase<PlayerDiaryCollection>
{
    const int MAIN_QUEST_ID_CONDITION = 35;

    readonly DiaryDataConfig _config = Singleton.Of<LoadResourceService>().LoadCsv<DiaryDataConfig>();

    public DiaryService()
    {
        CreateOrLoadPlayerCollection();
        Quests = new QuestList(MessageId.on_diary_quest_update, SavePlayerCollection);
        Gifts = new GiftSteps(_config.BonusRewards, GetQuestCompleted, () => Collection.BonusRewards, EarnSource.diary_bonus, SaveGifts)
        {
            End = GetQuestCount,
        };
        InitQuests();
        this.Sub(MessageId.on_main_quest_new_created, () =>
        {
            if (PlayerService.QuestService.IsCompletedQuest(MAIN_QUEST_ID_CONDITION) && !IsOpenEvent()) Start();
        });
        // A new day opens the next page, or ends the diary.
        this.Sub(MessageId.new_day, Refresh, MessagePriority.NORMAL);
        this.Sub(MessageId.clock_set_back, Refresh, MessagePriority.NORMAL);
    }

    /// <summary>Tasks of all days. Empty while the diary is closed.</summary>
    public QuestList Quests { get; }

    public GiftSteps Gifts { get; }

    public bool IsOpenEvent() => GetTimeRemain() > TimeSpan.Zero;

    /// <summary>Whether the diary is open and has any task or gift left.</summary>
    public bool HasMore =>
        IsOpenEvent() && (Quests.All.Any(quest => quest.QuestState != QuestState.done) || !Gifts.Steps.All(Gifts.IsTaken));

    public TimeSpan GetTimeRemain() => Collection.Month.TimeLeft;

    /// <summary>Number of the current day; the first day is 0.</summary>
    public int GetDayIndex() => Math.Max(0, Collection.Month.Passed.Days);

    /// <summary>Numbers of the days that have tasks.</summary>
    public List<int> GetDayIndexs() => [.. Quests.All.Select(quest => _config.DayOf(quest.QuestId)).Distinct().Order()];

    public List<PlayerQuestBase> GetQuestInDay(int day) =>
        QuestHelper.GetSortedQuests(Quests.All.Where(quest => _config.DayOf(quest.QuestId) == day));

    public bool IsQuestsInDayClaimable(int day) => Quests.All.Any(quest => _config.DayOf(quest.QuestId) == day && IsClaimable(quest));

    /// <summary>A task of a later day may already be finished, but can't be claimed before its day.</summary>
    bool IsClaimable(PlayerQuestBase quest) => quest.IsClaimable && _config.DayOf(quest.QuestId) <= GetDayIndex();

    public int GetQuestCompleted() => Collection.QuestCompleted;

    public int GetQuestCount() => Quests.All.Count();

    public ResultCode ClaimOneQuest(int questId) => Claim(_config.DayOf(questId), Quests.Find(questId) is { } quest ? [quest] : []);

    /// <summary>Claims all finished tasks of a day.</summary>
    public ResultCode ClaimQuest(int day) => Claim(day, GetQuestInDay(day));

    ResultCode Claim(int day, List<PlayerQuestBase> quests)
    {
        if (quests.Count == 0) return LogicCode.DIARY_QUEST_NOT_HAVE_DATA_OF_DAY;
        var finished = quests.FindAll(IsClaimable);
        if (finished.Count == 0) return LogicCode.DIARY_QUEST_NOT_HAVE_CLAIMABLE_QUEST_TO_CLAIM;
        Collection.QuestCompleted += finished.Count;
        Quests.Claim(finished, EarnSource.diary_quest, $"day_{day}");
        this.Pub(MessageId.on_claim_diary_quest, day);
        return LogicCode.SUCCESS;
    }

    public bool CanShowNotification() => IsOpenEvent() && (Quests.All.Any(IsClaimable) || Gifts.HasNews);

    public void CheatCompletedAllQuests()
    {
        foreach (var quest in Quests.All) quest.BaseQuest!.UpdateProgress(double.MaxValue);
    }

    public override void UpdatePlayerCollection()
    {
        base.UpdatePlayerCollection();
        Refresh();
    }

    void Start()
    {
        Collection.Month = new LastingTime(TimeService.TodayMidnight, PlayerDiaryCollection.MONTH);
        SavePlayerCollection();
        Refresh();
    }

    /// <summary>Starts counting for the tasks of all days, even those to come.</summary>
    void InitQuests() =>
        Quests.Begin(IsOpenEvent() ? _config.Rows : [], questId => Collection.GetPlayerQuest(_config.DayOf(questId), questId));

    void SaveGifts()
    {
        SavePlayerCollection();
        this.Pub(MessageId.on_update_diary, IsOpenEvent());
    }

    void Refresh()
    {
        InitQuests();
        this.Pub(MessageId.on_update_diary, IsOpenEvent());
    }
}
