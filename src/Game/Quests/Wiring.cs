/*
 * Registers the quests, the diary and the lessons with the rest of the game. Wiring.Quests hands
 * over saved collections, start-up steps, tables, task kinds, notifications, views and menu
 * entries, mostly as lambdas that look a service up through PlayerService when they run. Two
 * helpers below it read the saved quest record directly instead of asking QuestService, and both
 * have a fallback for a player without a record.
 */
using Tutorial;

namespace PlayerData;

public static partial class PlayerService
{
    public static QuestService QuestService => Singleton.Of<QuestService>();
    public static DiaryService DiaryService => Singleton.Of<DiaryService>();
    public static TutorialService TutorialService => Singleton.Of<TutorialService>();
}

public sealed partial class PlayerSaveLoadService
{
    public SaveLoadService<PlayerQuestCollection> QuestCollection => Of<PlayerQuestCollection>();
}

public static partial class Wiring
{
    /// <summary>
    /// UnlockFeatureService and NotificationService are used directly here rather than inside a
    /// lambda, so both must be obtainable by the time this runs.
    /// </summary>
    static partial void Quests()
    {
        // Collections have to be registered before the services that load them are created;
        // TutorialService, for one, loads its collection in its constructor.
        PlayerSaveLoadService.AddCollection<PlayerQuestCollection>(PlayerCollectionName.PLAYER_QUESTS, "tasks");
        PlayerSaveLoadService.AddCollection<PlayerDiaryCollection>(PlayerCollectionName.PLAYER_DIARY, "diary");
        PlayerSaveLoadService.AddCollection<PlayerTutorialCollection>(PlayerCollectionName.PLAYER_TUTORIALS);
        PlayerService.AddToStart(StartOrder.quest, () => PlayerService.QuestService);
        PlayerService.AddToStart(StartOrder.diary, () =>
        {
            // A journey that begins at a stage moves the main quest forward at this point, during
            // start-up. Without a stage, the quest stays where the save left it.
            var diary = PlayerService.DiaryService;
            // The diary is created first, since the quest that begins here may open it.
            if (Boot.Application.Options is { Stage: not null }) PlayerService.QuestService.GoToWhereTheRoadLeads();
            return diary;
        });
        // The service must exist before can_play_game is published, since its constructor
        // subscribes to that message and no lesson is taught until it arrives.
        PlayerService.AddToStart(StartOrder.tutorial, () => PlayerService.TutorialService);
        Tables.Add(() => MainQuestDataConfig.Compute(new MainQuestDataConfig.Numbers(
            Curves.Read<QuestDataConfig.Numbers[]>("quests.main"), Curves.Read<MainQuestDataConfig.Round[]>("quests.rounds"))));
        Tables.Add(() => DailyQuestDataConfig.Compute(Curves.Read<QuestDataConfig.Numbers[]>("quests.daily")));
        // TutorialService loads this table in a field initializer, so the table must be available
        // before the service is first created.
        Tables.Add(TutorialDataConfig.Read);
        Tables.Add(() => DiaryDataConfig.Compute(Curves.Read<DiaryDataConfig.Numbers[]>("quests.diary"),
            Curves.Read<Dictionary<int, List<ResourceItem>>>("quests.diaryBonus")));

        // The message carries the number of quests claimed, so claiming three at once adds 3, not
        // 1. Claims made earlier are taken from the save, where ClaimedToday counts the daily
        // quests whose state is done, or gives 0 without a record.
        QuestKinds.Add(QuestType.complete, QuestTarget.daily_quest,
            new QuestKind("icons/scroll") { Way = new Way().Past(FeatureType.daily_quest).ToModal(ModalType.modal_daily_quest) }
                .Count<int>(MessageId.on_claim_daily_quest, (_, claimed) => claimed)
                .CountBefore(_ => ClaimedToday(Singleton.Of<PlayerSaveLoadService>())));
        // This task only asks the player to open the game, so it is done at once.
        QuestKinds.Add(QuestType.weekly_login, QuestTarget.none, new QuestKind("icons/calendar").Follow(quest => quest.requireNumber));

        // Progress is the id of the current main quest. A player without a saved quest record
        // counts as being at quest 1, not 0, so a condition on quest 1 sees the same number for a
        // new player as for one who has just begun.
        PlayerService.UnlockFeatureService.AddProgress(UnlockConditionType.quest, () => MainQuestIn(Singleton.Of<PlayerSaveLoadService>()),
            quest => $"{quest}", MessageId.on_main_quest_new_created);
        PlayerService.UnlockFeatureService.AddFeatures(FeatureType.daily_quest, FeatureType.diary);
        var marks = PlayerService.NotificationService;
        marks.Add(NotificationType.daily_quest, FeatureType.daily_quest, () => PlayerService.QuestService.DailyQuestService.IsHaveClaimableQuest());
        marks.Add(NotificationType.diary, FeatureType.diary, () => PlayerService.DiaryService.CanShowNotification());
        // Reports the same number as the unlock condition above, including the 1 for a missing
        // record.
        Analytics.Describe(FirebaseUserProperty.MAX_QUEST, saves => $"{MainQuestIn(saves)}");

        Templates.Add<CheatQuest>(nameof(CheatQuest));
        // The dialog needs a text to show, so its template gets a sample one. In a lesson,
        // TutorialStepUpdater.Speak passes the text of the current step instead.
        Templates.Add<ActivityTutorialDialog>(nameof(ActivityType.activity_tutorial_dialog), () => [GetLocalizedString("lesson_first_tutorial")]);
        Templates.Add<ModalDiary>(nameof(ModalType.modal_diary));
        Templates.Add<ModalDailyQuestUI>(nameof(ModalType.modal_daily_quest));
        MainMenuEntries.AddSideButton(SideButton.daily_quest, () =>
            new MenuFeatureButton(FeatureType.daily_quest, "tasks", ModalType.modal_daily_quest, NotificationType.daily_quest));
        // Unlike the daily quest button, this one also depends on the diary's content through
        // HasMore.
        MainMenuEntries.AddSideButton(SideButton.diary, () =>
            new MenuFeatureButton(FeatureType.diary, "diary_short", ModalType.modal_diary, NotificationType.diary)
            {
                IsOffered = () => PlayerService.DiaryService.HasMore,
                Changes = [MessageId.on_update_diary, MessageId.on_claim_diary_quest],
            });
        MainMenuEntries.AddToHub(() => new MainQuestUIManager(), isOnlyInCampaign: true);

        // Main quests belong to no feature here, so their habit is added without one. The other
        // two are tied to the features registered above.
        PatientPlayer.AddHabit(QuestHabits.ClaimMainQuests);
        PatientPlayer.AddHabit(FeatureType.daily_quest, QuestHabits.ClaimDailyQuests);
        PatientPlayer.AddHabit(FeatureType.diary, QuestHabits.ClaimDiary);
    }

    /// <summary>Reads the record, since services that start before the quests need the id too.</summary>
    static int MainQuestIn(PlayerSaveLoadService saves) => saves.QuestCollection.GetSnapshot()?.CurrentMainQuest.QuestId ?? 1;

    /// <summary>Reads the record, since the count is needed while the quests are still being loaded.</summary>
    static int ClaimedToday(PlayerSaveLoadService saves) =>
        saves.QuestCollection.GetSnapshot()?.DailyQuests.Values.Count(quest => quest.QuestState == QuestState.done) ?? 0;
}
