namespace Quests;

/// <summary>The main quests, one at a time: claiming one begins the next. Quests of unregistered kinds are skipped.</summary>
public sealed class QuestService : DailyServiceBase<PlayerQuestCollection>
{
    readonly MainQuestDataConfig _table = Singleton.Of<LoadResourceService>().LoadCsv<MainQuestDataConfig>();

    public QuestService()
    {
        DailyQuestService = new DailyQuestService(() => Collection, SavePlayerCollection);
        CreateOrLoadPlayerCollection();
        StartMainQuest();
        DailyQuestService.InitDailyQuests();
        this.Sub(MessageId.on_main_quest_update, SavePlayerCollection);
        this.Sub<List<FeatureType>>(MessageId.unlock_feature_has_new_unlocked, opened =>
        {
            if (opened.Contains(FeatureType.daily_quest)) DailyQuestService.BeginFirstDay();
        }, MessagePriority.HIGHEST);
    }

    public DailyQuestService DailyQuestService { get; }

    public PlayerQuestBase GetCurrentMainQuest() => Collection.CurrentMainQuest;

    public int GetCurrentMainQuestId() => GetCurrentMainQuest().QuestId;

    public bool IsCompletedQuest(int questId) => questId < GetCurrentMainQuestId();

    public bool IsCompletedAllMainQuest() => Collection.CompletedAllMainQuest;

    public List<ResourceItem> GetCurrentMainQuestRewards() => _table.Get(GetCurrentMainQuestId())?.GetResourceItemRewards() ?? [];

    /// <summary>Pays the finished quest and goes on to the next.</summary>
    /// <returns>What was paid.</returns>
    public List<ResourceItem> ClaimMainQuest()
    {
        var quest = GetCurrentMainQuest();
        if (!quest.IsClaimable) return [];
        quest.QuestState = QuestState.done;
        var paid = ResourceService.AddAll(GetCurrentMainQuestRewards(), EarnSource.main_quest, $"{quest.QuestId}", ResourceFromType.normal);
        GoTo(quest.QuestId + 1);
        return paid;
    }

    /// <summary>Reports to analytics that the player has found the first quest.</summary>
    public void TrackClick()
    {
        if (Collection.TrackingClickQuest || GetCurrentMainQuestId() != 1) return;
        Collection.TrackingClickQuest = true;
        SavePlayerCollection();
        Analytics.Log("click_quest_1", () => []);
    }

    /// <summary>Replaces the current quest. Developers can also go back to an earlier one.</summary>
    public void GoTo(int questId)
    {
        GetCurrentMainQuest().Detach();
        Collection.CurrentMainQuest = new PlayerQuestBase { QuestId = Math.Max(1, questId) };
        StartMainQuest();
        SavePlayerCollection();
        this.Pub(MessageId.on_main_quest_update, GetCurrentMainQuestId());
        this.Pub(MessageId.on_main_quest_new_created, GetCurrentMainQuestId());
    }

    /// <summary>Begins the quest that fits the player's place on the road.</summary>
    public void GoToWhereTheRoadLeads() => GoTo(_table.NextOnRoad);

    public override void UpdatePlayerCollection()
    {
        GetCurrentMainQuest().Detach();
        base.UpdatePlayerCollection();
        StartMainQuest();
        DailyQuestService.InitDailyQuests();
        this.Pub(MessageId.quest_reload);
    }

    protected override void OnNewDay() => DailyQuestService.RefreshDailyQuest();

    /// <summary>Begins with the quest that fits the player's place on the road, so that a journey older than the quests keeps its features.</summary>
    protected override PlayerQuestCollection CreateCollection()
    {
        var collection = base.CreateCollection();
        collection.CurrentMainQuest.QuestId = _table.NextOnRoad;
        return collection;
    }

    /// <summary>
    /// Starts counting progress in the current quest. A quest that is done, or of an unregistered kind, is first replaced by the next.
    /// </summary>
    void StartMainQuest()
    {
        var quest = GetCurrentMainQuest();
        if (Collection.UserQuestType == UserQuestType.NONE)
            Collection.UserQuestType = quest.QuestId < 2 ? UserQuestType.NEW_USER : UserQuestType.OLD_USER;
        int wanted = quest.QuestState == QuestState.done ? quest.QuestId + 1 : quest.QuestId;
        var row = _table.GetCounted(wanted);
        Collection.CompletedAllMainQuest = row == null;
        int questId = row?.id ?? Math.Max(wanted, _table.LastQuestId + 1);
        if (questId != quest.QuestId) Collection.CurrentMainQuest = quest = new PlayerQuestBase { QuestId = questId };
        if (row != null) quest.Attach(row.questData, MessageId.on_main_quest_update);
    }
}
