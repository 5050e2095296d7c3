/*
 * Moves the hero between fights and carries out its dash, its slam and its death. Running is the
 * hub: it tries a dash, then an attack, then a jump, and the jump in turn tries the slam, the dash
 * and the attack. IsAvailable guards these changes with cooldowns, distances and the current
 * state. Dash and slam save the velocity on entry and must revert it when they finish.
 */
namespace Battle;

/// <summary>The hero runs until an enemy is in reach, and hops now and then if there is no boss to chase.</summary>
public sealed class HRunState : HState
{
    public const float RUN_SPEED = 2.5f;
    const float DIST_TO_CHASE = 1.5f;

    public override int StateId => StateDefine.Run;

    public override void Enter(HitLevel hitLevel)
    {
        Agent.PlayAnim(AnimName.Run, isLoop: true, 0);
        Agent.Rig2D.Velocity = new Vector2(Agent.Direction * RUN_SPEED, 0);
    }

    public override void OnUpdate()
    {
        // The order decides when both are possible: with one enemy 3 ahead and another 1 behind,
        // the hero dashes rather than turning to strike.
        if (States.CheckStateAvailable(StateDefine.DashIn, enterIfAvailable: true)) return;
        if (States.CheckStateAvailable(StateDefine.Attack, enterIfAvailable: true)) return;
        // A living target rules out the jump below; without a target, or with a dead one, the hero
        // may hop.
        if (Agent.Target is { } target && !target.AgentStats.IsDead())
        {
            // Distance by which the hero has run past the boss.
            float past = (Agent.Position.X - target.Position.X) * Agent.Direction;
            // Facing 1 at X 6 with the target at 4, past is 2, so the hero turns. Facing -1 it
            // becomes -2, so the hero does not turn straight back.
            if (past > DIST_TO_CHASE) Agent.SwitchDirection();
        }
        else if (States.CheckStateAvailable(StateDefine.Jump, enterIfAvailable: true)) Agent.JumpForce();
    }

    public override void Exit() => Agent.SetAnimSpeed(1);
}

public sealed class HJumpState : HState
{
    const float SoundDelay = 0.1f;

    /// <summary>
    /// Set in Exit, so the pause of 0.4 to 0.8 seconds runs from the end of a jump, however it
    /// ends.
    /// </summary>
    double _readyAt;
    bool _isUp;

    public override int StateId => StateDefine.Jump;

    public override void Enter(HitLevel hitLevel)
    {
        Turn(Agent.Rig2D.Velocity.Y >= 0);
        // Not awaited, so the state starts at once and the sound follows later.
        PlaySound().Forget();
    }

    public override void OnUpdate()
    {
        bool isUp = Agent.Rig2D.Velocity.Y >= 0;
        if (isUp != _isUp) Turn(isUp);
        // Comes before the other checks, so a hero on the ground always goes back to running,
        // which then looks for a dash or an attack itself.
        if (Agent.IsGrounded)
        {
            States.ToState(StateDefine.Run);
            return;
        }
        if (States.CheckStateAvailable(StateDefine.Landing, enterIfAvailable: true)) return;
        if (States.CheckStateAvailable(StateDefine.DashIn, enterIfAvailable: true)) return;
        States.CheckStateAvailable(StateDefine.Attack, enterIfAvailable: true);
    }

    public override void Exit() => _readyAt = Loop.GameTime + Chance.Range(0.4f, 0.8f);

    public override bool IsAvailable() => Loop.GameTime >= _readyAt;

    void Turn(bool isUp)
    {
        _isUp = isUp;
        Agent.PlayAnim(isUp ? AnimName.JumpUp : AnimName.JumpDown, isLoop: true, 0);
    }

    /// <summary>Plays the sound of a jump, unless the hero is falling or is drawn standing still.</summary>
    async Task PlaySound()
    {
        // HRunState enters the jump before it calls JumpForce, so the upward speed can be judged
        // only after a wait. A hero that is no longer rising by then makes no sound.
        await Wait.Seconds(SoundDelay, Agent.Lifetime);
        if (Agent.Rig2D.Velocity.Y > 0 && !Agent.SkeletonAnim.IsStill) AudioUtil.PlaySfx("jump_common", isRandomPitch: false);
    }
}

/// <summary>The hero dashes at an enemy that is just out of reach.</summary>
public sealed class HDashInState : HState
{
    const float Interval = 1.5f;
    const float DashSpeed = 15;
    /// <summary>
    /// At 15 units a second this covers about 1.5 units, for example from 3 away to 1.5, which is
    /// within reach of the basic attack.
    /// </summary>
    const float MaxStateLength = 0.1f;
    const float Nearest = 2;
    const float Farthest = 4;

    double _readyAt;
    float _duration;

    public override int StateId => StateDefine.DashIn;

    public override bool IsAvailable()
    {
        if (Loop.GameTime < _readyAt || States.CurrentState == StateDefine.Landing) return false;
        var enemy = Physics.Ray(Agent.Position, new Vector2(Agent.Direction, 0), Farthest, LayerConstant.MobLayer, out float distance);
        // Both bounds are exclusive: an enemy at exactly 2 or 4 starts no dash.
        return enemy != null && distance is > Nearest and < Farthest;
    }

    public override void Enter(HitLevel hitLevel)
    {
        Agent.PlayAnim(AnimName.Dash, isLoop: false, 0);
        // The cooldown runs from the start of the dash, not from its end as with the jump.
        _readyAt = Loop.GameTime + Interval;
        _duration = 0;
        // Must come before the velocity is replaced below; both ways out of OnUpdate revert to it.
        Agent.SaveVelocity();
        Agent.Rig2D.Frozen = Freeze.Y;
        Agent.Rig2D.Velocity = new Vector2(Agent.Direction * DashSpeed, 0);
        Agent.EnableGhost(true);
        AudioUtil.PlaySfx("dash_common", isRandomPitch: false);
    }

    public override void OnUpdate()
    {
        _duration += Loop.GameStep;
        // At the time limit autoState is true. After a change to the attack it is false, because
        // the next state is already chosen.
        if (_duration > MaxStateLength) Agent.RevertVelocity(autoState: true);
        else if (States.CheckStateAvailable(StateDefine.Attack, enterIfAvailable: true)) Agent.RevertVelocity(autoState: false);
    }

    /// <summary>
    /// Done here rather than in OnUpdate so that the ghost also ends when something else interrupts
    /// the dash.
    /// </summary>
    public override void Exit() => Agent.EnableGhost(false);
}

/// <summary>The hero slams down from the air onto enemies below.</summary>
public sealed class HLandingState : HState
{
    const float DASH_SPEED = 15;
    const float LowestHeight = 2.6f;
    const float SearchRadius = 1;
    const float RestLength = 0.2f;

    float _duration;
    /// <summary>
    /// True once the blow has been struck, so that it lands once although OnUpdate goes on during
    /// the rest.
    /// </summary>
    bool _dealDamage;

    public required PairAttackAnimFx attackAnimFx { get; init; }
    public float attackRange { get; init; } = 1.5f;

    public override int StateId => StateDefine.Landing;

    /// <summary>
    /// The conditions are tested in this order, so a ManagerModeBase instance is needed only when a
    /// jumping hero is at 2.6 or higher. The search is centred on the ground, at Y 0 below the
    /// hero.
    /// </summary>
    public override bool IsAvailable() =>
        States.CurrentState == StateDefine.Jump && Agent.Position.Y >= LowestHeight
        && ManagerModeBase.Instance!.HasEnemyInRange(new Vector2(Agent.Position.X, 0), SearchRadius);

    public override void Enter(HitLevel hitLevel)
    {
        Agent.PlayAnim(attackAnimFx.animAtk, isLoop: false, 0);
        _dealDamage = false;
        _duration = 0;
        Agent.SaveVelocity();
        Agent.Rig2D.Frozen = Freeze.X;
        Agent.Rig2D.Velocity = new Vector2(0, -DASH_SPEED);
        Agent.EnableGhost(true);
        AudioUtil.PlaySfx("dash_common", isRandomPitch: false);
    }

    public override void OnUpdate()
    {
        // Height 0 is the ground. The first frame there strikes, and the later ones count the rest
        // until it exceeds 0.2 seconds.
        if (Agent.Position.Y > 0) return;
        Agent.Rig2D.Velocity = Vector2.Zero;
        if (!_dealDamage)
        {
            _dealDamage = true;
            Strike();
            return;
        }
        _duration += Loop.GameStep;
        if (_duration <= RestLength) return;
        // Reverts before the change of state, since HRunState.Enter sets a velocity of its own
        // that must be the last.
        Agent.RevertVelocity(autoState: false);
        States.ToState(StateDefine.Run);
    }

    public override void Exit() => Agent.EnableGhost(false);

    void Strike()
    {
        // Calculated once, so one result, critical or not, serves the whole circle.
        var damage = Agent.AgentStats.GetAttackCalculated(out bool isCritical);
        GamePlayHelper.AsyncSpawn(attackAnimFx.assetKeyFx, Agent.SkeletonAnim.Feet);
        CamShakeUtil.ShakeCam(ShakeType.HitStrong);
        DamageDealerUtil.DamageInCircle(new DamageTransfer(damage, isCritical, Agent, hitLevel: HitLevel.Strong),
            Agent.Position, attackRange, LayerConstant.MobLayer);
        AudioUtil.PlaySfx(attackAnimFx.assetKeySfx, isRandomPitch: false);
    }
}

/// <summary>A signature skill controls the hero, and ends this state with <see cref="IAgent.RevertVelocity"/>.</summary>
public sealed class HSkillState : HState
{
    public override int StateId => StateDefine.Skill;
}

public sealed class HDieState : HState
{
    public override int StateId => StateDefine.Die;

    public override void Enter(HitLevel hitLevel)
    {
        // If there is no body or no component, the effect is skipped and the hero still
        // disappears.
        Agent.SkeletonAnim.Leave(GameplayConstant.HeroDead(Agent.HeroId))?.Get<CocoaBreak>()?.Begin(Agent.AgentStats.IsDead());
        Agent.SetActive(false);
    }
}
