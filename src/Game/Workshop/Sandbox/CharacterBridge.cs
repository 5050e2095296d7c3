namespace Sandbox;

/// <summary>
/// A second kind of fighter, for the sandbox. Battles treat it like any other, but its <see cref="CharacterStateController"/> decides what
/// it does: it follows the enemy, or the player's finger.
/// </summary>
public sealed class CharacterBridge(CharacterType characterType, int id = 0, string enemyType = "") : Agent, IAgent
{
    /// <summary>Units that the character's bullets add to its attack range.</summary>
    public float Reach { get; init; }

    public override CharacterType CharacterType => characterType;
    public override string EnemyType => enemyType;
    public override int HeroId => characterType == CharacterType.Player ? id : 0;
    public override int PetId => characterType == CharacterType.Pet ? id : 0;

    public CharacterStateController CharacterStateController { get; private set; } = null!;
    public CharacterSkeletonBridge CharacterSkeletonBridge { get; private set; } = null!;

    protected override void GetComponents()
    {
        base.GetComponents();
        CharacterStateController = Get<CharacterStateController>()!;
        CharacterSkeletonBridge = Get<CharacterSkeletonBridge>()!;
    }

    public override void OnSpawned(Vector2 position, Vector2 startForce)
    {
        base.OnSpawned(position, startForce);
        if (Reach > 0)
            AgentEffects?.ActiveEffect(new EffectData(EffectType.attack_range, Reach, CalculationType.add, EffectTarget.self), InstanceId);
    }

    public override void ReloadData()
    {
        base.ReloadData();
        CharacterStateController.InitData();
    }

    /// <summary>Lets <see cref="HitStop.ExclusePlayer"/> stop only enemies.</summary>
    public override void OnHitStopHandler(HitStop hitStop)
    {
        if (characterType == CharacterType.Enemy || hitStop != HitStop.ExclusePlayer) base.OnHitStopHandler(hitStop);
    }

    public void ReloadMoveSpeed(bool passStage) => CharacterStateController.ReloadMoveSpeed(passStage);

    void IAgent.StopAction() => CharacterStateController.characterActions.freeze.value = true;
}
