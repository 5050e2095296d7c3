namespace Dungeons;

/// <summary>The gem dungeon's battle: five hedgehogs, one after the other.</summary>
public sealed class ManagerModeDungeonGem() : ManagerModeDungeonWaves(GameplayMode.gem_dungeon, DungeonConstant.WAVES)
{
    const float Quiet = 1;

    protected override async Task SendWave()
    {
        await DelayTime(Quiet);
        SpawnFoe(Dungeon.Foe, Dungeon.Table().GetSpawnStat(Level), isBoss: true, GetEnemySpawnPos(isBoss: false));
    }
}
