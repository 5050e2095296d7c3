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
        AddButton("Win a floor of the forge", WinFloor);
        AddButton("Fight", () => Singleton.Of<GameplayModeController>().OpenGameplayModeAsync(dungeon.Value).Forget());
    }

    static void WinFloor()
    {
        var service = PlayerService.DungeonService;
        if (Scene.Find<ScreenDungeonRing>() is not { IsSettling: false } forge || service.RingRun is not { } run) return;
        service.OnSelectRingDungeonCard(run.RingDungeonCards[0]);
        forge.GoOn(service.OnWinRingDungeonFloor());
    }
}
