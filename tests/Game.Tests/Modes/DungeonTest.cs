/*
 * Gives each dungeon test a running game with its own save folder, and the steps to enter a
 * dungeon, fight and win. `Restart` builds a new `Room` on the same folder, so a test can check
 * what outlasts a restart.
 */
using Dungeons;
using Outside;
using Views;

namespace Modes;

/// <summary>Base of the dungeon tests, with all features open.</summary>
[Collection("Game")]
public abstract class DungeonTest : IDisposable
{
    readonly string _saves = Directory.CreateTempSubdirectory("dungeons").FullName;

    protected DungeonTest() => Start();

    private protected Room _room { get; private set; } = null!;
    /// <summary>
    /// Made once per test and handed to each new room, so what it heard before a `Restart` is kept.
    /// </summary>
    protected CollectedAnalytics Heard { get; } = new();

    void Start()
    {
        _room = new Room(saves: _saves, ask: options => options with { Analytics = Heard });
        Loop.AttachThread();
        Gates.OpenAll();
    }

    protected void Restart()
    {
        // The old room must be gone before the new one opens the same saves.
        _room.Dispose();
        Start();
    }

    public void Dispose()
    {
        _room.Dispose();
        Directory.Delete(_saves, recursive: true);
    }

    protected static DungeonService Service => PlayerService.DungeonService;
    protected static ManagerModeBase Battle => ManagerModeBase.Instance!;

    protected static void Enter(GameplayMode mode)
    {
        // The opening isn't awaited; it gets one second of the room's time, and the check below
        // fails if that wasn't enough.
        Singleton.Of<GameplayModeController>().OpenGameplayModeAsync(mode).Forget();
        Room.Run(1);
        Assert.Equal(mode, Battle.gameplayMode);
    }

    protected static void Strike(IAgent target) =>
        Battle.OnAgentTakeDamage(target.InstanceId, new DamageTransfer(new BigNumber(UnitType.H, 1f), false, Battle.Player!, target));

    protected static void KillHero()
    {
        Battle.Player!.SetImmortal(false);
        Strike(Battle.Player);
    }

    /// <summary>Defeats all foes as they appear, until the battle is decided.</summary>
    protected static void Win()
    {
        // Strikes all foes every quarter of a second, for at most 60 seconds. The loop also ends
        // if the battle is no longer a dungeon.
        for (double left = 60.0; Battle is ManagerModeDungeon { IsDecided: false }; left -= 0.25)
        {
            Assert.True(left > 0, "The battle never ends.");
            Battle.Player?.SetImmortal(true);
            foreach (var foe in Battle.GetListEnemies()) Strike(foe);
            Room.Run(0.25);
        }
    }
}
