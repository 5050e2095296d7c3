/*
 * Builds a developer panel that changes the tower's floor number without rebuilding its squares,
 * and hands out 50 of each lighting tool.
 */
namespace MiniGame;

public sealed class CheatMiniGame : CheatPanel
{
    public CheatMiniGame() : base("Tower")
    {
        var floor = AddField("Floor");
        AddButton("Go there", () => PlayerService.MiniGameService.SetLevelMiniGame(ReadOrOne(floor)));
        AddButton("50 of each tool", () =>
        {
            foreach (var tool in TowerLight.Tools) PlayerService.MoneyService.AddMoney(tool, 50);
        });
    }
}
