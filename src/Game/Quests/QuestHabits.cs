namespace Quests;

/// <summary>Lets <see cref="PatientPlayer"/> claim the rewards of all finished tasks, except those that need an advertisement.</summary>
static class QuestHabits
{
    public static void ClaimMainQuests()
    {
        while (PlayerService.QuestService.ClaimMainQuest().Count > 0) { }
    }

    public static void ClaimDailyQuests()
    {
        var daily = PlayerService.QuestService.DailyQuestService;
        if (daily.IsHaveClaimableQuest() == ShowNotificationType.dot) daily.ClaimAllQuest();
    }

    public static void ClaimDiary()
    {
        var diary = PlayerService.DiaryService;
        if (!diary.CanShowNotification()) return;
        foreach (int day in diary.GetDayIndexs()) diary.ClaimQuest(day);
        diary.Gifts.TakeAll();
    }
}
