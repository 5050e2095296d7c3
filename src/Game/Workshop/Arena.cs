namespace Workshop;

/// <summary>A battle without an end, for looking at fighters and for measuring them.</summary>
/// <param name="foes">Types of the enemies; each one that dies is followed by another of its type.</param>
public sealed class Arena(params string[] foes) : ManagerModeBase(GameplayMode.coming_soon)
{
    readonly List<(double At, string Type)> _coming = [];

    public int EnemyHealth { get; init; } = 60;
    public int EnemyAttack { get; init; } = 4;
    /// <summary>Dead enemies are followed by others, and so is the hero.</summary>
    public bool IsEndless { get; init; } = true;
    public int Kills { get; private set; }

    protected override void OnCreated()
    {
        base.OnCreated();
        this.Sub<int>(MessageId.character_die, OnDie);
        SpawnInstanceHero();
        foreach (var type in foes) Spawn(type);
        IsRunning = true;
    }

    protected override void OnDestroyed()
    {
        foreach (var enemy in GetListEnemies()) enemy.Trans.Destroy();
        Player?.Trans.Destroy();
        base.OnDestroyed();
    }

    protected override void OnUpdate(float seconds)
    {
        base.OnUpdate(seconds);
        if (!IsRunning) return;
        for (var i = _coming.Count - 1; i >= 0; i--)
        {
            if (Loop.GameTime < _coming[i].At) continue;
            Spawn(_coming[i].Type);
            _coming.RemoveAt(i);
        }
        if (IsEndless && Player!.AgentStats.IsDead()) SpawnInstanceHero();
    }

    void Spawn(string type)
    {
        var isBoss = type.Length > 3;
        var side = Chance.Happens(0.5f) ? 1 : -1;
        var enemy = SpawnInstanceEnemy(new Vector2(side * (WallBound - 0.1f), Chance.Range(0, 5)), type, isBoss);
        var stats = new Stats();
        stats.ReplaceStat(StatType.health, BigNumber.Normal(EnemyHealth * (isBoss ? 10 : 1)));
        stats.ReplaceStat(StatType.attack, BigNumber.Normal(EnemyAttack));
        enemy.AgentStats.InitStatCustom(stats);
        enemy.SetForce(GamePlayHelper.PlayerRangeForceX, GamePlayHelper.MobRangeForceY);
        enemy.IsPositiveAttack = true;
    }

    void OnDie(int id)
    {
        if (!DictEnemies.TryGetValue(id, out var enemy)) return;
        Kills++;
        if (IsEndless) _coming.Add((Loop.GameTime + 1, enemy.EnemyType));
    }
}
