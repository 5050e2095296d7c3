/*
 * Builds a panel of shortcuts: one button selects a level for the chosen dungeon, one starts a
 * fight there, and one wins a forge floor without fighting, whatever dungeon is chosen.
 */
namespace Dungeons;

public sealed class CheatDungeon : CheatPanel
{
    public CheatDungeon() : base("Dungeons")
    {
        var dungeon = AddChoice(Dungeon.All.Select(each => each.Mode).ToArray());
        var level = AddField("Level");
        AddButton("Select level", () =>
        {
            if (TryRead(level, "The level must be a whole number", out int value))
                PlayerService.DungeonService.CheatSelectedDungeonLevel(dungeon.Value, value);
        });
        AddButton("Win a floor of the forge", WinFloor);
        // The level field isn't read here, so a typed level counts only after "Select level".
        AddButton("Fight", () => ManagerModeBase.Enter(dungeon.Value, Object.GetInParents<ModalFrame>()!).Forget());
    }

    /// <summary>Wins the current floor at the forge, and begins a run if there is none.</summary>
    static void WinFloor()
    {
        var service = PlayerService.DungeonService;
        if (UIService.Refuses(service.OnEnterRingDungeon(heroPoint: 0, isSweep: false)) || service.RingRun is not { } run) return;
        service.OnSelectRingDungeonCard(run.RingDungeonCards[0]);
        var ended = service.OnWinRingDungeonFloor();
        // A null result means that the run goes on, so its current floor is named.
        UIService.ShowToastNotification(ended == null ? $"Floor {run.CurrentFloor} is next" : "The ring is done");
    }
}
