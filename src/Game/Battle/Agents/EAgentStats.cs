namespace Battle;

/// <summary>The stats of an enemy: those of its type and level, some replaced by the battle's mode or changed by the player's features.</summary>
public sealed class EAgentStats : AgentStats
{
    /// <summary>Only the boss of the trait dungeon rises above level 1.</summary>
    public int Level { get; set; } = 1;

    public override void Init(IAgent agent)
    {
        base.Init(agent);
        this.Sub(MessageId.effect_passive_changed, ReloadStatWithEffects);
    }

    public override void InitStats()
    {
        Load(Singleton.Of<LoadResourceService>().LoadCsv<EnemyBaseStatData>().GetStats(Agent.EnemyType, Agent.IsBoss, Level));
        CurrentHealth = PredictHealth = currentStats.GetStat(StatType.health);
        PublishHealth();
        base.InitStats();
    }

    protected override void RestoreConstants()
    {
        var effects = PlayerService.EffectService.GetEffectData(EffectTarget.enemy, EffectType.stat_change);
        if (effects.Count == 0) base.RestoreConstants();
        else currentStats.Copy(EffectHelper.GetStatChangeFromEffects(effects, constantStats));
    }

    void ReloadStatWithEffects()
    {
        var health = CurrentHealth;
        ApplyBuffs();
        CurrentHealth = health;
    }
}
