using Ads;

namespace Quests;

/// <summary>The tasks of the day. They begin again at midnight, and each pays once a day.</summary>
/// <param name="playerData">Returns the record of the tasks, which also keeps the main quests.</param>
public sealed class DailyQuestService(Func<PlayerQuestCollection> playerData, Action save)
{
    readonly DailyQuestDataConfig _table = Singleton.Of<LoadResourceService>().LoadCsv<DailyQuestDataConfig>();

    public QuestList Quests { get; } = new(MessageId.on_daily_quest_update, save);

    public List<PlayerQuestBase> GetDailyQuests() => QuestHelper.GetSortedQuests(Quests.All);

    public bool IsDailyQuestAd(int questId) => Quests.GetConfig(questId) is { IsQuestAd: true };

    /// <summary>Pays a finished task. If it needs an advertisement, call <see cref="ClaimByAd"/> instead.</summary>
    public ResultCode ClaimOneQuest(int questId) => Claim(Quests.Find(questId));

    /// <summary>Pays a finished task after an advertisement, even if the day has ended meanwhile.</summary>
    /// <param name="callback">Not called if the player closes the advertisement early, or if there is none.</param>
    public void ClaimByAd(int questId, Action<ResultCode> callback)
    {
        var quest = Quests.Find(questId);
        PlayerService.AdsService.ShowAd(isPaid =>
        {
            if (isPaid) callback(Claim(quest));
        }, AdPlacementType.daily_quest);
    }

    ResultCode Claim(PlayerQuestBase? quest)
    {
        if (quest == null) return LogicCode.DAILY_QUEST_NOT_HAVE_DATA;
        if (!quest.IsClaimable) return LogicCode.DAILY_QUEST_NOT_CLAIMABLE;
        if (IsDailyQuestAd(quest.QuestId)) Quests.Claim([quest], EarnSource.daily_quest_ad, $"{quest.QuestId}", ResourceFromType.ads);
        else Quests.Claim([quest], EarnSource.daily_quest, $"{quest.QuestId}");
        this.Pub(MessageId.on_claim_daily_quest, 1);
        return LogicCode.SUCCESS;
    }

    /// <summary>Pays all finished tasks that need no advertisement.</summary>
    public ResultCode ClaimAllQuest()
    {
        var finished = Quests.All.Where(quest => quest.IsClaimable && !IsDailyQuestAd(quest.QuestId)).ToList();
        if (finished.Count == 0) return LogicCode.SUCCESS;
        Quests.Claim(finished, EarnSource.daily_quest, null);
        this.Pub(MessageId.on_claim_daily_quest, finished.Count);
        return LogicCode.SUCCESS;
    }

    /// <summary>Returns the badge for claimable tasks: a dot, unless all of them need an advertisement.</summary>
    public ShowNotificationType IsHaveClaimableQuest()
    {
        var shown = ShowNotificationType.none;
        foreach (var quest in Quests.All.Where(quest => quest.IsClaimable))
        {
            if (!IsDailyQuestAd(quest.QuestId)) return ShowNotificationType.dot;
            shown = ShowNotificationType.ad;
        }
        return shown;
    }

    /// <summary>
    /// Called when daily tasks are unlocked. So that something is left to do that day, tasks about summons and the road start again. Those that cost
    /// a dungeon key keep their progress.
    /// </summary>
    public void BeginFirstDay()
    {
        foreach (var quest in Quests.All)
            if (quest is { QuestState: not QuestState.done, BaseQuest.QuestData: var task }
                && (task.IsSummon || task.questTarget is QuestTarget.enemy_campaign or QuestTarget.campaign_wave))
                (quest.QuestProgress, quest.QuestState) = (0, QuestState.doing);
        save();
    }

    /// <summary>Starts all tasks again.</summary>
    public void RefreshDailyQuest()
    {
        playerData().DailyQuests.Clear();
        InitDailyQuests();
        save();
    }

    /// <summary>Starts counting from the progress in the records.</summary>
    public void InitDailyQuests()
    {
        var records = playerData().DailyQuests;
        Quests.Begin(_table.Rows, questId => records.TryGetValue(questId, out var quest)
            ? quest : records[questId] = new PlayerQuestBase { QuestId = questId });
    }
}
