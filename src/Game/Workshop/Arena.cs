namespace Workshop;

/// <summary>A battle against chosen enemies, for looking at fighters and for tests.</summary>
/// <param name="foes">Types of the enemies.</param>
public class Arena(params string[] foes) : ManagerModeBase(GameplayMode.coming_soon)
{
    readonly List<(double At, string Type)> _coming = [];
    float _rested;

    public int EnemyHealth { get; init; } = 60;
    public int EnemyAttack { get; init; } = 4;
    /// <summary>Whether dead enemies and a beaten hero are replaced.</summary>
    public bool IsEndless { get; init; } = true;
    /// <summary>Seconds until a beaten hero is replaced.</summary>
    public float HeroReturnsAfter { get; init; }
    public int Kills { get; private set; }

    protected override void OnCreated()
    {
        base.OnCreated();
        SpawnInstanceHero();
        foreach (string type in foes) Spawn(type);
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
        for (int i = _coming.Count - 1; i >= 0; i--)
        {
            if (Loop.GameTime < _coming[i].At) continue;
            Spawn(_coming[i].Type);
            _coming.RemoveAt(i);
        }
        if (!Player!.AgentStats.IsDead()) _rested = 0;
        else if (IsEndless && (_rested += seconds) > HeroReturnsAfter) SpawnInstanceHero();
    }

    public void Spawn(string type)
    {
        bool isBoss = type.Length > 3;
        int side = Chance.Happens(0.5f) ? 1 : -1;
        var (health, attack) = GetStrength();
        var place = new Vector2(side * (WallBound - 0.1f), Chance.Range(0, 5));
        var enemy = SpawnFoe(type, (isBoss ? health * 10 : health, attack), isBoss, place);
        enemy.SetForce(GamePlayHelper.PlayerRangeForceX, GamePlayHelper.MobRangeForceY);
        enemy.IsPositiveAttack = true;
    }

    /// <summary>Health and attack of a common enemy. A boss has ten times the health.</summary>
    protected virtual (BigNumber Health, BigNumber Attack) GetStrength() => (BigNumber.Normal(EnemyHealth), BigNumber.Normal(EnemyAttack));

    protected override void OnFoeDead(IAgent foe)
    {
        Kills++;
        if (IsEndless) _coming.Add((Loop.GameTime + 1, foe.EnemyType));
    }
}
