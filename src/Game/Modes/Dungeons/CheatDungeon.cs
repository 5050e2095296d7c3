namespace Dungeons;

public sealed class CheatDungeon : CheatPanel
{
    public CheatDungeon() : base("Dungeons")
    {
        var dungeon = AddChoice(Dungeon.All.Select(each => each.Mode).ToArray());
        var level = AddField("Level");
        AddButton("Choose", () =>
        {
            if (TryRead(level, "Level wrong format int", out int value))
                PlayerService.DungeonService.CheatSelectedDungeonLevel(dungeon.Value, value);
        });
        AddButton("Fight", () => Singleton.Of<GameplayModeController>().OpenGameplayModeAsync(dungeon.Value).Forget());
    }
}
