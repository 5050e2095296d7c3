namespace Battle;

/// <summary>Payload of <see cref="MessageId.dungeon_trait_level_change"/>.</summary>
public readonly record struct DungeonTraitBossLevelChangeMessage(BigNumber maxHealth, BigNumber currentHealth, int level);

/// <summary>The boss of the trait dungeon gains a level whenever it would have died. The fight is won at the last level.</summary>
public sealed class ETraitBehavior : EAgentBehavior
{
    const int LastLevel = 400;

    /// <summary>Levels above <see cref="LastLevel"/> still count for the reward. The limit guards against a faulty table.</summary>
    const int HighestLevel = 1000;

    int _currentLevel;
    BigNumber _currentHealth, _levelMaxHealth;

    /// <summary>Stats of the boss at a level, set by the wing that owns their table.</summary>
    public static Func<int, (BigNumber Health, BigNumber Attack)> GetSpawnStat { get; set; } =
        _ => throw new InvalidOperationException($"{nameof(ETraitBehavior)}.{nameof(GetSpawnStat)} was not set.");

    protected override void OnEnabled() => Agent.AgentDamages!.OnTakenDamageAction += CalculateDamage;
    protected override void OnDisabled() => Agent.AgentDamages!.OnTakenDamageAction -= CalculateDamage;

    public override void InitData()
    {
        base.InitData();
        _currentLevel = Agent.AgentStats is EAgentStats stats ? stats.Level : 1;
        ReloadStat();
        _currentHealth = _levelMaxHealth = Agent.AgentStats.GetCurrentHealth();
        PublishLevel();
    }

    void CalculateDamage(DamageTransfer transfer)
    {
        var damage = transfer.damageStat;
        int oldLevel = _currentLevel;
        while (damage >= _currentHealth && _currentLevel < HighestLevel)
        {
            damage -= _currentHealth;
            _currentLevel++;
            _currentHealth = _levelMaxHealth = GetSpawnStat(_currentLevel).Health;
        }
        _currentHealth -= damage;
        bool isLevelled = _currentLevel > oldLevel;
        // Loads the stats of the new level first, since that also fills the health bar.
        if (isLevelled) ReloadStat();
        this.Pub(MessageId.character_health_change,
            new HealthBarChangeMessage(Agent.InstanceId, _currentHealth / _levelMaxHealth, _currentHealth));
        if (!isLevelled) return;
        PublishLevel();
        if (_currentLevel >= LastLevel) this.Pub(MessageId.dungeon_trait_win);
    }

    void ReloadStat()
    {
        var (health, attack) = GetSpawnStat(_currentLevel);
        if (Agent.AgentStats is EAgentStats stats) stats.Level = _currentLevel;
        var replace = new Stats();
        replace.ReplaceStat(StatType.health, health);
        replace.ReplaceStat(StatType.attack, attack);
        Agent.AgentStats.InitStatCustom(replace);
    }

    void PublishLevel() => this.Pub(MessageId.dungeon_trait_level_change,
        new DungeonTraitBossLevelChangeMessage(_levelMaxHealth, _currentHealth, _currentLevel));
}
