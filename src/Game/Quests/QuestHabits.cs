namespace Quests;

/// <summary>The patient player takes all that it has earned, but watches no advertisements.</summary>
static class QuestHabits
{
    public static void Claim()
    {
        var quests = PlayerService.QuestService;
        while (quests.ClaimMainQuest().Count > 0) { }
        if (PlayerService.UnlockFeatureService.IsUnlocked(FeatureType.daily_quest)) ClaimDailyQuests(quests.DailyQuestService);
        ClaimDiary(PlayerService.DiaryService);
    }

    static void ClaimDailyQuests(DailyQuestService daily)
    {
        foreach (var quest in daily.GetDailyQuests())
            if (quest.IsClaimable && !daily.IsDailyQuestAd(quest.QuestId)) daily.ClaimOneQuest(quest.QuestId);
    }

    static void ClaimDiary(DiaryService diary)
    {
        if (!diary.CanShowNotification()) return;
        foreach (int day in diary.GetDayIndexs().Where(diary.IsQuestsInDayClaimable))
            foreach (var quest in diary.GetQuestInDay(day)) diary.ClaimOneQuest(quest.QuestId);
        foreach (int step in diary.Gifts.Steps) diary.Gifts.Take(step);
    }
}
