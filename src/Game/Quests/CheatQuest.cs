/*
 * Builds a panel of test buttons that call the quest, tutorial and diary services directly; the
 * inputs are read when a button is pressed, not when the panel is built.
 */
namespace Quests;

public sealed class CheatQuest : CheatPanel
{
    public CheatQuest() : base("Tasks")
    {
        var quest = AddField("Main quest");
        AddButton("Go there", () => PlayerService.QuestService.GoTo(ReadOrOne(quest)));
        var lesson = AddChoice(Enum.GetValues<Tutorial.TutorialFeatureType>());
        AddButton("Start lesson", () => PlayerService.TutorialService.Teach(lesson.Value));
        AddButton("New day", () => PlayerService.QuestService.DailyQuestService.RefreshDailyQuest());
        AddButton("Finish diary", () => PlayerService.DiaryService.CheatCompletedAllQuests());
    }
}
