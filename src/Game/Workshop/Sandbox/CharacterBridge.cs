namespace Sandbox;

/// <summary>
/// The second kind of fighter. Battles see it as any other, but it decides by itself: its <see cref="CharacterStateController"/> follows
/// the actions that its behaviour, or somebody with a mouse, asks of it.
/// </summary>
public sealed class CharacterBridge(CharacterType characterType, int id = 0, string enemyType = "") : Agent, IAgent
{
    /// <summary>How much further than with its own weapon it reaches with what it shoots.</summary>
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

    /// <summary>The hero fights on while only its enemies stand still.</summary>
    public override void OnHitStopHandler(HitStop hitStop)
    {
        if (characterType == CharacterType.Enemy || hitStop != HitStop.ExclusePlayer) base.OnHitStopHandler(hitStop);
    }

    public void ReloadMoveSpeed(bool passStage) => CharacterStateController.ReloadMoveSpeed(passStage);

    void IAgent.StopAction() => CharacterStateController.characterActions.freeze.value = true;
}
