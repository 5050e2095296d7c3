using Ads;

namespace Quests;

/// <summary>The tasks of the day. They begin anew at midnight, and each is paid once until then.</summary>
public sealed class DailyQuestService
{
    readonly DailyQuestDataConfig _table = Singleton.Of<LoadResourceService>().LoadCsv<DailyQuestDataConfig>();
    readonly Action _save;
    PlayerQuestCollection _playerData;

    /// <param name="playerData">The record, which they share with the main quests.</param>
    public DailyQuestService(PlayerQuestCollection playerData, Action save)
    {
        (_playerData, _save) = (playerData, save);
        Quests = new QuestList(MessageId.on_daily_quest_update, save);
        TakeUp(playerData);
        // Before the views are drawn anew.
        this.Sub(MessageId.new_day, () =>
        {
            if (IsOver) RefreshDailyQuest();
        }, MessagePriority.HIGHEST);
    }

    public QuestList Quests { get; }

    /// <summary>Goes on with this record.</summary>
    public void TakeUp(PlayerQuestCollection playerData)
    {
        _playerData = playerData;
        if (IsOver) RefreshDailyQuest();
        else InitDailyQuests();
    }

    /// <summary>The day to which the tasks belong.</summary>
    bool IsOver => TimeService.IsOnNewDay(_playerData.TimeRefreshDailyQuest);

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

    /// <summary>All begin anew.</summary>
    public void RefreshDailyQuest()
    {
        _playerData.DailyQuests.Clear();
        _playerData.TimeRefreshDailyQuest = TimeService.TodayMidnight;
        InitDailyQuests();
        _save();
    }

    void InitDailyQuests() => Quests.Begin(_table.Rows, questId => _playerData.DailyQuests.TryGetValue(questId, out var quest)
        ? quest : _playerData.DailyQuests[questId] = new PlayerQuestBase { QuestId = questId });
}
