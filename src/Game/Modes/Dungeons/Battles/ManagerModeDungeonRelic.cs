namespace Dungeons;

/// <summary>The relic dungeon's battle: in each wave, the owner of a shop comes before his clerks.</summary>
public sealed class ManagerModeDungeonRelic() : ManagerModeDungeonWaves(GameplayMode.relic_dungeon, DungeonConstant.WAVES)
{
    protected override async Task SendWave()
    {
        foreach (var foe in ((DungeonRelicConfigData)Dungeon.Table()).GetSpawnMessage(Level))
            for (int left = foe.enemyNumber; left > 0; left--)
            {
                await WaitForNoHitStop();
                SpawnFoe(foe.enemyType, foe.stats, isBoss: foe.enemyType == Dungeon.Foe, GetEnemySpawnPos(isBoss: false));
                await DelayTime(Chance.Range(0.1f, 0.3f));
            }
    }
}
