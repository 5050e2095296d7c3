/*
 * Goes through main quests 1 to 70 and, at the first quest of each new pair of type and target,
 * reopens the game and expects the same quest to be current.
 */
namespace Quests;

/// <summary>The main quest begins to count while other services are still being created.</summary>
public sealed class RestartTests : GameTest
{
    [Fact]
    public void The_game_starts_with_every_kind_of_main_quest()
    {
        var kinds = new HashSet<(QuestType, QuestTarget)>();
        for (int task = 1; task <= 70; task++)
        {
            PlayerService.QuestService.GoTo(task);
            var quest = PlayerService.QuestService.GetCurrentMainQuest();
            // Add returns false for a known pair, which saves a slow reopening.
            if (quest.BaseQuest is not { QuestData: var data } || !kinds.Add((data.questType, data.questTarget))) continue;
            Assert.Equal(LogicCode.SUCCESS, Game.Reopen());
            Assert.Equal(quest.QuestId, PlayerService.QuestService.GetCurrentMainQuestId());
        }
        Assert.True(kinds.Count > 15);
    }
}
