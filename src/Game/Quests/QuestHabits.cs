namespace Quests;

/// <summary>The patient player takes what it has earned.</summary>
static class QuestHabits
{
    public static void Claim()
    {
        var quests = PlayerService.QuestService;
        while (quests.GetCurrentMainQuest().IsClaimable) quests.ClaimMainQuest();
        if (!PlayerService.UnlockFeatureService.IsUnlocked(FeatureType.daily_quest)) return;
        var daily = quests.DailyQuestService;
        foreach (var quest in daily.GetDailyQuests())
            if (quest.IsClaimable && !daily.IsDailyQuestAd(quest.QuestId)) daily.ClaimOneQuest(quest.QuestId);
    }
}
