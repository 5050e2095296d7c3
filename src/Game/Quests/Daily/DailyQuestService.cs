namespace Quests;

/// <summary>The tasks of the day. They begin anew at midnight, and each is paid once until then.</summary>
public sealed class DailyQuestService
{
    readonly DailyQuestDataConfig _table = Singleton.Of<LoadResourceService>().LoadCsv<DailyQuestDataConfig>();
    readonly Action _save;
    PlayerQuestCollection _playerData = new();

    /// <param name="playerData">The record, which they share with the main quests.</param>
    public DailyQuestService(PlayerQuestCollection playerData, Action save)
    {
        _save = save;
        TakeUp(playerData);
        this.Sub<int>(MessageId.on_daily_quest_update, questId =>
        {
            _save();
            if (_playerData.DailyQuests[questId].IsClaimable) PushNotification();
        });
        // Before the views are drawn anew.
        this.Sub(MessageId.new_day, () =>
        {
            if (!IsOver) return;
            RefreshDailyQuest();
            PushNotification();
        }, MessagePriority.HIGHEST);
    }

    /// <summary>Goes on with this record.</summary>
    public void TakeUp(PlayerQuestCollection playerData)
    {
        QuestHelper.Detach(_playerData.DailyQuests);
        _playerData = playerData;
        if (IsOver) RefreshDailyQuest();
        else InitDailyQuests();
    }

    /// <summary>The day to which the tasks belong.</summary>
    bool IsOver => TimeService.IsOnNewDay(_playerData.TimeRefreshDailyQuest);

    public List<PlayerQuestBase> GetDailyQuests() => QuestHelper.GetSortedQuests(_playerData.DailyQuests.Values);

    public QuestDataConfig? GetConfig(int questId) => _table.Get(questId);

    public bool IsDailyQuestAd(int questId) => GetConfig(questId) is { IsQuestAd: true };

    /// <summary>Pays a finished task. Whoever owes an advertisement for it has seen it before.</summary>
    public ResultCode ClaimOneQuest(int questId)
    {
        if (!_playerData.DailyQuests.TryGetValue(questId, out var quest))
            return new ResultCode().WithLogicCode(LogicCode.DAILY_QUEST_NOT_HAVE_DATA);
        if (!quest.IsClaimable) return new ResultCode().WithLogicCode(LogicCode.DAILY_QUEST_NOT_CLAIMABLE);
        quest.QuestState = QuestState.done;
        var (source, from) = IsDailyQuestAd(questId)
            ? (EarnSource.daily_quest_ad, ResourceFromType.ads) : (EarnSource.daily_quest, ResourceFromType.normal);
        ResourceService.AddAll(GetConfig(questId)?.GetResourceItemRewards() ?? [], source, $"{questId}", from);
        _save();
        this.Pub(MessageId.on_claim_daily_quest, 1);
        PushNotification();
        return new ResultCode();
    }

    /// <summary>A mark for what can be taken, that of an advertisement when nothing else can.</summary>
    public ShowNotificationType IsHaveClaimableQuest()
    {
        if (!PlayerService.UnlockFeatureService.IsUnlocked(FeatureType.daily_quest)) return ShowNotificationType.none;
        var shown = ShowNotificationType.none;
        foreach (var quest in _playerData.DailyQuests.Values.Where(quest => quest.IsClaimable))
        {
            if (!IsDailyQuestAd(quest.QuestId)) return ShowNotificationType.dot;
            shown = ShowNotificationType.ad;
        }
        return shown;
    }

    /// <summary>All begin anew.</summary>
    public void RefreshDailyQuest()
    {
        QuestHelper.Detach(_playerData.DailyQuests);
        _playerData.DailyQuests.Clear();
        _playerData.TimeRefreshDailyQuest = TimeService.TodayMidnight;
        InitDailyQuests();
        _save();
    }

    void InitDailyQuests() => QuestHelper.InitQuests(_playerData.DailyQuests, _table.Rows, MessageId.on_daily_quest_update);

    static void PushNotification() => PlayerService.NotificationService.PushNotification(NotificationType.daily_quest);
}
