using Quests;

namespace PlayerData;

public static partial class PlayerService
{
    public static QuestService QuestService => Singleton.Of<QuestService>();
}

public sealed partial class PlayerSaveLoadService
{
    public SaveLoadService<PlayerQuestCollection> QuestCollection => Of<PlayerQuestCollection>();
}

public static partial class Wiring
{
    static partial void Quests()
    {
        PlayerSaveLoadService.AddCollection<PlayerQuestCollection>(PlayerCollectionName.PLAYER_QUESTS);
        PlayerService.AddToStart(StartOrder.quest, () =>
        {
            if (Boot.Application.Options is { Stage: not null }) PlayerService.QuestService.GoToWhereTheRoadLeads();
            return PlayerService.QuestService;
        });
        Tables.Add(() => MainQuestDataConfig.Compute(Curves.Read<MainQuestDataConfig.Numbers>("quests")));
        Tables.Add(() => DailyQuestDataConfig.Compute(Curves.Read<QuestDataConfig.Numbers[]>("quests.daily")));

        QuestKinds.Add(QuestType.complete, QuestTarget.daily_quest,
            new QuestKind("icons/scroll").Count<int>(MessageId.on_claim_daily_quest, (_, claimed) => claimed));
        // Whoever sees it has done it.
        QuestKinds.Add(QuestType.weekly_login, QuestTarget.none, new QuestKind("icons/calendar").Follow(quest => quest.requireNumber));

        PlayerService.UnlockFeatureService.AddProgress(UnlockConditionType.quest, () => MainQuestIn(Singleton.Of<PlayerSaveLoadService>()),
            quest => GetLocalizedString("unlock_at_quest", quest), MessageId.on_main_quest_new_created);
        PlayerService.UnlockFeatureService.AddFeatures(FeatureType.daily_quest);
        PlayerService.NotificationService.Add(NotificationType.daily_quest, () => PlayerService.QuestService.DailyQuestService.IsHaveClaimableQuest());
        Analytics.Describe(FirebaseUserProperty.MAX_QUEST, saves => $"{MainQuestIn(saves)}");

        Templates.Add<ModalDailyQuestUI>(nameof(ModalType.modal_daily_quest));
        MainMenuEntries.AddSideButton(1, () => new MenuFeatureButton(FeatureType.daily_quest, "tasks", ModalType.modal_daily_quest, NotificationType.daily_quest));
        MainMenuEntries.AddToHub(() => new MainQuestUIManager(), isOnlyInCampaign: true);

        PatientPlayer.AddHabit(QuestHabits.Claim);
    }

    /// <summary>Asked also by services that are made before the quests are.</summary>
    static int MainQuestIn(PlayerSaveLoadService saves) => saves.QuestCollection.GetSnapshot()?.CurrentMainQuest.QuestId ?? 1;
}
