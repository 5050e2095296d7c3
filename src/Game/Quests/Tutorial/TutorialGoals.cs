using Gacha;

namespace Tutorial;

/// <summary>
/// Tells what the player has done already, however he came to it. So a lesson ends when its goal is reached by any way, and is never given
/// to those who reached it long ago.
/// </summary>
public static class TutorialGoals
{
    static readonly Dictionary<TutorialType, Func<TutorialStepCsv, bool>> s_goals = new()
    {
        [TutorialType.claim_main_quest] = step => PlayerService.QuestService.IsCompletedQuest(step.Number),
        [TutorialType.enhance_stat] = step => PlayerService.PlayerStatsService.GetStatLevel(Enum.Parse<StatType>(step.Target)) >= step.Number,
        [TutorialType.summon] = step => PlayerService.GachaService.GetNumberOfGacha(Enum.Parse<GachaType>(step.Target)) >= step.Number,
    };

    static readonly Dictionary<TutorialUnlockType, Func<string, bool>> s_conditions = new()
    {
        [TutorialUnlockType.feature_unlocked] = feature => PlayerService.UnlockFeatureService.IsUnlocked(Enum.Parse<FeatureType>(feature)),
        [TutorialUnlockType.main_quest_claimed] = quest => PlayerService.QuestService.IsCompletedQuest(int.Parse(quest)),
        [TutorialUnlockType.completed_tutorial] = chapter => PlayerService.TutorialService.IsTutorialCompleted(Enum.Parse<TutorialFeatureType>(chapter)),
    };

    public static bool IsReached(TutorialStepCsv step) => s_goals.TryGetValue(step.Type, out var goal) && goal(step);

    public static bool IsOpen(TutorialChapter chapter) => chapter.Opens.All(condition => s_conditions[condition.Key](condition.Value));

    public static bool Knows(TutorialStepCsv step) => s_goals.ContainsKey(step.Type);
}
