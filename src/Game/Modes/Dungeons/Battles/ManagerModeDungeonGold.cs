namespace Dungeons;

/// <summary>The gold dungeon's battle: one vault, which never strikes back.</summary>
public sealed class ManagerModeDungeonGold() : ManagerModeDungeonWaves(GameplayMode.gold_dungeon, waves: 1)
{
    protected override int Reached => 1;

    protected override Task SendWave()
    {
        SpawnFoe(Dungeon.Foe, Dungeon.Table().GetSpawnStat(Level), isBoss: true, GetEnemySpawnPos(isBoss: true));
        return Task.CompletedTask;
    }
}
