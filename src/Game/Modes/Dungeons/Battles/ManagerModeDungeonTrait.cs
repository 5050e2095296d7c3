namespace Dungeons;

/// <summary>The trait dungeon's battle against a tall tale, which gains a level instead of dying. Even a defeat pays for the level reached.</summary>
public sealed class ManagerModeDungeonTrait() : ManagerModeDungeon(GameplayMode.trait_dungeon)
{
    protected override int Reached => Boss?.AgentStats is EAgentStats { Level: var level } ? level : DungeonConstant.DEFAULT_LEVEL;

    protected override void OnCreated()
    {
        base.OnCreated();
        this.Sub(MessageId.dungeon_trait_win, Finish);
    }

    protected override void Begin()
    {
        var tale = SpawnInstanceEnemy(GetEnemySpawnPos(isBoss: true), Dungeon.Foe, isBoss: true);
        if (tale.AgentStats is EAgentStats stats) stats.Level = DungeonConstant.DEFAULT_LEVEL;
        tale.ReloadData();
        this.Pub(MessageId.boss_instance_id, new BossInstanceIdMessage(gameplayMode, tale.InstanceId));
    }

    /// <summary>The tale grows instead of dying.</summary>
    protected override void OnFoeDead(IAgent foe) { }

    protected override void OnPlayerDead() => Finish();
    protected override void OnRunOutOfTime() => Finish();

    void Finish()
    {
        if (!IsDecided) Pay().Forget();
    }

    async Task Pay()
    {
        Decide(isWon: true);
        Service.OnDungeonTraitFinish(Reached, out var rewards);
        PushTracking(BattleEndResultEnum.win);
        await GoHome();
        UIService.ShowRewards(rewards);
    }
}
