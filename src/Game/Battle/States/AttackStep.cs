namespace Battle;

/// <summary>One blow of the hero's combo: it hits all enemies in a circle in front of the hero.</summary>
public class AttackStep(PairAttackAnimFx pairAttackAnimFx)
{
    protected const float HIT_MOVE_DURATION = 0.03f;
    const float Lunge = 0.25f;
    const float Near = 0.8f;

    float _stateLength, _frameTrigger, _stateTime;
    bool _isTriggeredEvent;

    public PairAttackAnimFx pairAttackAnimFx { get; } = pairAttackAnimFx;
    /// <summary>Seconds of the whole step at attack speed 1.</summary>
    public float defaultStateLength { get; init; } = 1;
    /// <summary>Seconds until the blow lands at attack speed 1.</summary>
    public float defaultFrameTrigger { get; init; } = 0.5f;
    /// <summary>Offset of the strike's middle from the feet, for a hero that looks to the right.</summary>
    public Vector2 StrikePoint { get; init; } = new(1, 1.1f);
    public string assetKeyImpact { get; init; } = "";
    /// <summary><see cref="ShakeType.HitStrong"/> also throws the target further back.</summary>
    public ShakeType hitShakeType { get; init; } = ShakeType.HitLight;

    protected HAttackState Attack { get; private set; } = null!;
    protected HeroAgent Agent { get; private set; } = null!;
    protected Vector2 Point => Agent.Position + new Vector2(StrikePoint.X * Agent.Direction, StrikePoint.Y);
    /// <summary>Drawn position of the strike's middle.</summary>
    protected SeenPlace SeenPoint => Agent.SkeletonAnim.Ahead(StrikePoint);

    internal void InitStep(HAttackState attack, HeroAgent agent) => (Attack, Agent) = (attack, agent);

    public virtual void Enter()
    {
        _stateTime = 0;
        _isTriggeredEvent = false;
        _stateLength = defaultStateLength / Attack.AnimSpeed;
        _frameTrigger = defaultFrameTrigger / Attack.AnimSpeed;
        Agent.PlayAnim(pairAttackAnimFx.animAtk, isLoop: false, 0);
    }

    public virtual void OnUpdate()
    {
        _stateTime += Loop.GameStep;
        // On the ground the hero stops near its target, or it would run past the target and strike behind it.
        if (!_isTriggeredEvent && Agent.IsGrounded && (Attack.FlipOnAttack || Agent.HasOpponentAhead(Near, LayerConstant.MobLayer)))
            Agent.SaveVelocity();
        if (_stateTime > _frameTrigger && !_isTriggeredEvent)
        {
            _isTriggeredEvent = true;
            TriggerKeyEvent();
            HitMove();
        }
        if (_stateTime > _stateLength) Exit();
    }

    /// <summary>Ends the step, and continues the combo if possible.</summary>
    protected virtual void Exit() => Attack.OnStepEnded();

    /// <summary>Cleans up when the hero leaves the attack, even in the middle of the step.</summary>
    public virtual void Stop() { }

    protected virtual void TriggerKeyEvent()
    {
        var swing = Agent.SkeletonAnim.Chest + new Vector2(0, Chance.VisualRange(-0.1f, 0.1f));
        Attack.SpawnFxHit(pairAttackAnimFx, swing);
        Strike();
    }

    protected void Strike()
    {
        var damage = LoadDamage();
        if (DamageDealerUtil.DamageInCircle(damage, Point, Attack.attackRange, LayerConstant.MobLayer) == 0) return;
        Attack.SpawnFxImpact(assetKeyImpact, SeenPoint);
        AudioUtil.PlaySfx("hit_enemy", isRandomPitch: true);
        CamShakeUtil.ShakeCam(hitShakeType);
        Agent.SkeletonAnim.Hold(damage.isCritical);
        if (damage.moreBlows > 0)
            FxAttack.Show(damage.moreBlows == 1 ? "fx_double-strike" : "fx_triple-strike", Agent.SkeletonAnim.Chest, Agent.SkeletonAnim.Facing);
    }

    protected virtual DamageTransfer LoadDamage()
    {
        var damage = Attack.GetDamage();
        damage.hitLevel = hitShakeType == ShakeType.HitStrong ? HitLevel.Strong : HitLevel.Light;
        damage.moreBlows = Agent.AgentStats.GetMultiShoot() - 1;
        return damage;
    }

    /// <summary>A small lunge into the blow, after which the hero stands until the step ends.</summary>
    protected virtual void HitMove()
    {
        Agent.SaveVelocity();
        Agent.Slide(Agent.Direction * Lunge, HIT_MOVE_DURATION);
    }
}

/// <summary>
/// A blow that looks like a dash, although the hero only lunges as usual. Until the step ends, each enemy near the hero is hit once, and a last
/// blow follows. If the target stands behind the hero, this is a plain blow.
/// </summary>
public sealed class AttackDash(PairAttackAnimFx pairAttackAnimFx) : AttackStep(pairAttackAnimFx)
{
    readonly PassingHit _hit = new();
    bool _isDashing;

    public float dashSpeed { get; init; } = 10;
    /// <summary>Key of the dash's effect. The last blow shows the hero's usual one.</summary>
    public required string assetKeyDash { get; init; }

    public override void Enter()
    {
        base.Enter();
        _isDashing = false;
    }

    public override void OnUpdate()
    {
        base.OnUpdate();
        if (_isDashing) _hit.DamageAround(Agent.PivotPosition);
    }

    protected override void TriggerKeyEvent()
    {
        if (Attack.FlipOnAttack)
        {
            base.TriggerKeyEvent();
            return;
        }
        _hit.Begin(LoadDamage());
        _isDashing = true;
        Agent.SkeletonAnim.Rush();
        Agent.SaveVelocity();
        Agent.Rig2D.Frozen = Freeze.Y;
        Agent.Rig2D.Velocity = new Vector2(dashSpeed * Agent.Direction, 0);
        AudioUtil.PlaySfx("dash_common", isRandomPitch: false);
        var place = Agent.SkeletonAnim.Chest + new Vector2(0, Chance.VisualRange(-0.15f, 0.15f));
        PoolUtil.Rent(assetKeyDash)?.Get<FxAttack>()?.Play(place, Agent.SkeletonAnim.Facing, speed: Attack.AnimSpeed);
    }

    protected override void Exit()
    {
        if (_isDashing)
        {
            Attack.SpawnFxHit(pairAttackAnimFx, Agent.SkeletonAnim.Chest);
            Strike();
            Agent.RevertVelocity(autoState: false);
        }
        Stop();
        base.Exit();
    }

    public override void Stop()
    {
        _isDashing = false;
        Agent.EnableGhost(false);
    }
}

/// <summary>Sends out a short-lived wave that goes through the enemies.</summary>
public sealed class AttackSonicWave(PairAttackAnimFx pairAttackAnimFx) : AttackStep(pairAttackAnimFx)
{
    public required string assetKeySonicFx { get; init; }
    public float speed { get; init; } = 10;
    /// <summary>Seconds until the wave ends.</summary>
    public float timeLife { get; init; } = 0.3f;

    protected override void TriggerKeyEvent()
    {
        if (PoolUtil.Rent(assetKeySonicFx)?.Get<HSonicWave>() is not { } wave) return;
        wave.Init(timeLife, speed, LoadDamage());
        wave.Fire(Point, Agent.Direction, SeenPoint, Agent.SkeletonAnim.Facing);
        Attack.SpawnFxHit(pairAttackAnimFx, Agent.SkeletonAnim.Chest);
    }
}
