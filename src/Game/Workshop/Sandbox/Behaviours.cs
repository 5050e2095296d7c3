namespace Sandbox;

/// <summary>Finds the nearest enemy at regular intervals, and at once when the current one is dead or about to die.</summary>
sealed class EnemySearch(float interval)
{
    double _nextAt;

    public IAgent? Find(IAgent? enemy, Vector2 from)
    {
        if (Loop.GameTime < _nextAt && (enemy == null || IsWorthwhile(enemy))) return enemy;
        _nextAt = Loop.GameTime + interval;
        // Of two equally near enemies, the later one in the dictionary is chosen.
        return ManagerModeBase.Instance?.DictEnemies.Values.Where(IsWorthwhile).Reverse()
            .MinBy(found => Vector2.Distance(found.Position, from));
    }

    static bool IsWorthwhile(IAgent enemy) => !enemy.AgentStats.IsDead() && !enemy.AgentStats.IsPredictDead();
}

/// <summary>The hero attacks the nearest enemy.</summary>
public sealed class PlayerBehaviour : PAgentBehavior
{
    readonly EnemySearch _search = new(0.25f);

    public override void InitData()
    {
        base.InitData();
        Enemy = null;
    }

    protected override void OnFixedUpdate(float seconds)
    {
        Enemy = _search.Find(Enemy, Agent.Position);
        InWave |= CheckIfCurrentEnemyInRange();
    }
}

/// <summary>The pet stays at the hero's shoulder. While the hero runs or is beaten, it attacks nothing.</summary>
public sealed class PetBehaviour : AgentBehavior
{
    const float Range = 10;
    static readonly Vector2 s_overShoulder = new(-0.9f, 2);

    readonly EnemySearch _search = new(0.1f);
    bool _isMoving;

    public override void Init(IAgent agent)
    {
        base.Init(agent);
        this.Sub<bool>(MessageId.player_move, isMoving => _isMoving = isMoving);
    }

    public override void InitData()
    {
        SetAttackDistance(Range);
        (Enemy, _isMoving) = (null, false);
    }

    protected override void OnFixedUpdate(float seconds)
    {
        if (ManagerModeBase.Instance?.Player is not { } hero) return;
        Agent.Position = hero.Position + s_overShoulder;
        Enemy = _isMoving || hero.AgentStats.IsDead() ? null : _search.Find(Enemy, Agent.Position);
    }
}
