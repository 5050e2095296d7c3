namespace Battle;

/// <summary>
/// An enemy's numbers: those of its type and level, then what its mode replaces, then what the player's features do to enemies.
/// </summary>
public sealed class EAgentStats : AgentStats
{
    /// <summary>Rises only for the boss of the trait dungeon.</summary>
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
