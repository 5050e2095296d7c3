/*
 * Drives an enemy through running, hopping, staggering, standing and dying. Each state reads and
 * steers its fighter through Agent and asks for changes through States. Running and jumping lead
 * into each other, and both give way to an available attack. The stagger ends on a timer or with
 * the hit stop, while the gold dungeon's version goes back to idle instead.
 */
namespace Battle;

/// <summary>The enemy runs at the hero. A common enemy slows down near the hero, and hops if it is still far away after a moment.</summary>
public sealed class ERunState : EState
{
    const float Near = 2;
    const float BossSpeed = 1.25f;
    const float NearSpeed = 1.25f;
    const float ChaseSpeed = 3.75f;
    const float WaitingSpeed = 3;

    /// <summary>
    /// Counts down from a random 0 to 0.6 seconds; a hop is possible only once it is below zero, so
    /// enemies that start together need not hop together.
    /// </summary>
    float _stateDuration;

    public override int StateId => StateDefine.Run;

    /// <summary>
    /// The boss check comes first, so IsPositiveAttack makes no difference to a boss.
    /// </summary>
    float RunSpeed => Agent.IsBoss ? BossSpeed : Agent.IsPositiveAttack ? ChaseSpeed : WaitingSpeed;

    public override void Enter(HitLevel hitLevel)
    {
        _stateDuration = Chance.Range(0, 0.6f);
        Agent.PlayAnim(AnimName.Run, isLoop: true, 0);
        Run(RunSpeed);
    }

    public override void OnUpdate()
    {
        if (States.IsAttackStateAvailable(enterIfAvailable: true)) return;
        _stateDuration -= Loop.GameStep;
        bool isNear = Agent.HasOpponentAhead(Near, LayerConstant.PlayerLayer);
        // Once the time is negative, nothing here sets the velocity, so a boss or a near enemy
        // keeps the last one.
        if (_stateDuration >= 0) Run(isNear ? NearSpeed : RunSpeed);
        else if (!isNear && !Agent.IsBoss)
        {
            States.ToState(StateDefine.Jump);
            Agent.JumpForce();
        }
    }

    void Run(float speed) => Agent.Rig2D.Velocity = new Vector2(speed * Agent.Direction, 0);
}

public sealed class EJumpState : EState
{
    bool _isUp;

    public override int StateId => StateDefine.Jump;

    /// <summary>
    /// A vertical speed of exactly 0 counts as up, which suits a jump entered before its force is
    /// applied.
    /// </summary>
    public override void Enter(HitLevel hitLevel) => Turn(Agent.Rig2D.Velocity.Y >= 0);

    public override void OnUpdate()
    {
        bool isUp = Agent.Rig2D.Velocity.Y >= 0;
        // Turns only when the direction changes, since a call in each frame would restart the
        // animation.
        if (isUp != _isUp) Turn(isUp);
        if (Agent.IsGrounded) States.ToState(StateDefine.Run);
        else States.IsAttackStateAvailable(enterIfAvailable: true);
    }

    void Turn(bool isUp)
    {
        _isUp = isUp;
        Agent.PlayAnim(isUp ? AnimName.JumpUp : AnimName.JumpDown, isLoop: true, 0);
    }
}

/// <summary>The enemy staggers and is thrown back. Another blow that makes it stagger starts the state again.</summary>
public sealed class EHitState : EState
{
    const float STATE_LENGTH = 0.3f;

    float _stateTimer;
    int _hitIndex;

    /// <summary>
    /// Must not be empty: Enter takes a remainder by its count.
    /// </summary>
    public IReadOnlyList<string> hitAnim { get; init; } = [AnimName.Hit, "hit2", "hit3"];

    public override int StateId => StateDefine.Hit;

    public override void Init(IAgent agent)
    {
        base.Init(agent);
        // Enter advances the index before it plays, so with three animations a start of 2 gives (2
        // + 1) % 3 = 0, the first one.
        _hitIndex = (int)Chance.VisualRange(0, hitAnim.Count);
    }

    public override void Enter(HitLevel hitLevel)
    {
        _stateTimer = 0;
        _hitIndex = (_hitIndex + 1) % hitAnim.Count;
        Agent.PlayAnim(hitAnim[_hitIndex], isLoop: false, 0);
        Agent.SaveVelocity();
        // The fighter has just turned to its attacker, so it slides backwards.
        var (distance, seconds) = hitLevel switch
        {
            HitLevel.None => (0, 0),
            HitLevel.Medium => (0.75f, 0.066f),
            HitLevel.Strong => (2, 0.2f),
            _ => (0.5f, 0.033f),
        };
        // HitLevel.None gives distance 0: no slide, but the animation and the timer still run.
        // Facing 1, a strong blow slides by -2 in 0.2 seconds.
        if (distance > 0) Agent.Slide(-Agent.Direction * distance, seconds);
    }

    public override void OnUpdate()
    {
        _stateTimer += Loop.GameStep;
        if (_stateTimer > STATE_LENGTH) Agent.RevertVelocity(autoState: true);
    }

    public override void OnHitStopHandler(HitStop hitStop)
    {
        // Passes autoState true, as the timer does, where the base class passes false.
        if (hitStop == HitStop.None) Agent.RevertVelocity(autoState: true);
        else Agent.SaveVelocity();
    }
}

public sealed class EDieState : EState
{
    public override int StateId => StateDefine.Die;

    public override void Enter(HitLevel hitLevel)
    {
        // A missing body or component only skips the fall; the enemy despawns regardless.
        Agent.SkeletonAnim.Leave(GameplayConstant.EnemyDead(Agent.EnemyType))?.Get<DeadBody>()?.Fall();
        Agent.DeSpawnCharacter();
    }
}

/// <summary>The enemy stands still: always in the gold dungeon, elsewhere once the fight is over.</summary>
public sealed class EIdleState : EState
{
    public override int StateId => StateDefine.Idle;

    public override void Enter(HitLevel hitLevel)
    {
        Agent.PlayAnim(AnimName.Idle, isLoop: true, 0);
        Agent.SaveVelocity();
    }

    /// <summary>
    /// Left empty so that a hit stop neither saves nor reverts the velocity, as the base class
    /// would.
    /// </summary>
    public override void OnHitStopHandler(HitStop hitStop) { }
}

/// <summary>
/// Has the same StateId as EHitState, but neither slides nor touches the velocity.
/// </summary>
public sealed class EGoldDungeonHitState : EState
{
    const float STATE_LENGTH = 0.3f;

    float _stateTimer;

    public override int StateId => StateDefine.Hit;

    public override void Enter(HitLevel hitLevel)
    {
        _stateTimer = 0;
        Agent.PlayAnim(AnimName.Hit, isLoop: false, 0);
    }

    public override void OnUpdate()
    {
        _stateTimer += Loop.GameStep;
        if (_stateTimer > STATE_LENGTH) States.ToState(StateDefine.Idle);
    }

    public override void OnHitStopHandler(HitStop hitStop) { }
}
