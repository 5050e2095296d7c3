namespace Battle;

public class EnemyAgent(string enemyType) : Agent
{
    const float BossDistToChase = 1.2f;

    float _distToChase;

    public override string EnemyType => enemyType;
    public override CharacterType CharacterType => CharacterType.Enemy;

    /// <summary>An enemy that waits for its turn runs much further past the hero before it turns back.</summary>
    public override bool IsPositiveAttack
    {
        get;
        set
        {
            field = value;
            _distToChase = IsBoss ? BossDistToChase : value ? Chance.Range(1, 1.5f) : Chance.Range(1.5f, 5.5f);
        }
    }

    public override void OnUpdate(Vector2 opponentPos)
    {
        // Otherwise the enemy would strike while a hit stop freezes it.
        if (HitStop != HitStop.None) return;
        base.OnUpdate(opponentPos);
        float past = (Position.X - opponentPos.X) * Direction;
        if (past > _distToChase) SwitchDirection();
    }
}

/// <summary>The enemy of the gold dungeon, which never moves or strikes.</summary>
public sealed class EGoldDungeonAgent(string enemyType) : EnemyAgent(enemyType)
{
    public override void OnUpdate(Vector2 opponentPos) => AgentStates.OnUpdate();
}
