using Ads;

namespace Quests;

/// <summary>The tasks of the day. They begin anew at midnight, and each is paid once until then.</summary>
/// <param name="playerData">Where they are kept: the record that they share with the main quests.</param>
public sealed class DailyQuestService(Func<PlayerQuestCollection> playerData, Action save)
{
    readonly DailyQuestDataConfig _table = Singleton.Of<LoadResourceService>().LoadCsv<DailyQuestDataConfig>();

    public QuestList Quests { get; } = new(MessageId.on_daily_quest_update, save);

    public List<PlayerQuestBase> GetDailyQuests() => QuestHelper.GetSortedQuests(Quests.All);

    public bool IsDailyQuestAd(int questId) => Quests.GetConfig(questId) is { IsQuestAd: true };

    /// <summary>Pays a finished task. Whoever owes an advertisement for it has seen it before.</summary>
    public ResultCode ClaimOneQuest(int questId) => Claim(Quests.Find(questId));

    /// <summary>The same after an advertisement, which pays also when the day has ended meanwhile.</summary>
    /// <param name="callback">Not called when there was none, or the player has left it early.</param>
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
        if (IsDailyQuestAd(quest.QuestId)) Quests.Claim(quest, EarnSource.daily_quest_ad, $"{quest.QuestId}", ResourceFromType.ads);
        else Quests.Claim(quest, EarnSource.daily_quest, $"{quest.QuestId}");
        this.Pub(MessageId.on_claim_daily_quest, 1);
        return LogicCode.SUCCESS;
    }

    /// <summary>A mark for what can be taken, that of an advertisement when nothing else can.</summary>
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
    /// They open in the middle of the first evening, and are to be something to do then. What took a key stays done.
    /// </summary>
    public void BeginFirstDay()
    {
        foreach (var quest in Quests.All)
            if (quest is { QuestState: not QuestState.done, BaseQuest.QuestData: var task }
                && (task.IsSummon || task.questTarget is QuestTarget.enemy_campaign or QuestTarget.campaign_wave))
                (quest.QuestProgress, quest.QuestState) = (0, QuestState.doing);
        save();
    }

    /// <summary>All begin anew.</summary>
    public void RefreshDailyQuest()
    {
        playerData().DailyQuests.Clear();
        InitDailyQuests();
        save();
    }

    /// <summary>Lets those of the record count.</summary>
    public void InitDailyQuests()
    {
        var records = playerData().DailyQuests;
        Quests.Begin(_table.Rows, questId => records.TryGetValue(questId, out var quest)
            ? quest : records[questId] = new PlayerQuestBase { QuestId = questId });
    }
}
