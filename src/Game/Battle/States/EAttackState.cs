namespace Battle;

/// <summary>An enemy's attack on a hero right in front of it.</summary>
public class EAttackState : EState
{
    double _readyAt;
    float _stateTime;
    bool _isTriggeredDmg;

    public string animAttackName { get; init; } = AnimName.Attack;
    /// <summary>Least seconds from the end of an attack to the next.</summary>
    public float stateInterval { get; init; } = 1;
    /// <summary>Seconds from one due attack to the next. A slightly late attack does not delay the next one.</summary>
    public float beat { get; init; }
    public float stateLength { get; init; } = 0.3f;
    /// <summary>Seconds until the blow lands.</summary>
    public float frameTrigger { get; init; } = 0.1f;
    public float attackRange { get; init; } = 0.7f;
    /// <summary>An enemy with several attacks gives each its own id, from 100 up. The highest is tried first.</summary>
    public int stateId { get; init; } = StateDefine.Attack;

    public override int StateId => stateId;
    protected bool IsRested => Loop.GameTime >= _readyAt;
    protected DamageTransfer Damage => new(Agent.AgentStats.GetCurrentAttack(), isCritical: false, Agent);

    public override bool IsAvailable() => IsRested && Agent.HasOpponentAhead(attackRange, LayerConstant.PlayerLayer);

    public override void Enter(HitLevel hitLevel)
    {
        _isTriggeredDmg = false;
        _stateTime = 0;
        // A delay of more than a beat is not made up for.
        if (Loop.GameTime > _readyAt + beat) _readyAt = Loop.GameTime;
        PlayAttackAnim();
    }

    public override void OnUpdate()
    {
        _stateTime += Loop.GameStep;
        if (_stateTime > frameTrigger && !_isTriggeredDmg)
        {
            _isTriggeredDmg = true;
            TriggerEvent();
        }
        if (_stateTime > stateLength) Agent.RunOrFall();
    }

    public override void Exit() => _readyAt = Math.Max(_readyAt + beat, Loop.GameTime + stateInterval);

    protected virtual void PlayAttackAnim() => Agent.PlayAnim(animAttackName, isLoop: false, 0);

    protected virtual void TriggerEvent()
    {
        var point = Agent.PivotPosition + new Vector2(attackRange * Agent.Direction, 0);
        DamageDealerUtil.DamageInCircle(Damage, point, attackRange, LayerConstant.PlayerLayer);
    }
}

/// <summary>A shot at the hero. The bullet flies straight on.</summary>
public class ERangeAttackState : EAttackState
{
    IAgent? _target;

    public string assetKeyBullet { get; init; } = "";
    /// <summary>Offset from the feet at which bullets start, for an enemy that looks to the right.</summary>
    public Vector2 firePos { get; init; } = new(0.5f, 0.8f);

    protected virtual string BulletKey => assetKeyBullet;

    public override bool IsAvailable()
    {
        _target = null;
        if (!IsRested || !Agent.HasOpponentAround(attackRange, LayerConstant.PlayerLayer, out int id)) return false;
        _target = ManagerModeBase.Instance?.GetAgentById(id);
        return Agent.IsDirectionLookTarget(_target);
    }

    protected virtual Vector2 GetFirePos() => firePos;

    /// <summary>Plays the attack over the running animation, so that the legs keep running.</summary>
    protected override void PlayAttackAnim() => Agent.PlayAnim(animAttackName, isLoop: false, 1);

    protected override void TriggerEvent()
    {
        if (_target == null || PoolUtil.Rent(BulletKey)?.Get<BulletLinear>() is not { } bullet) return;
        var place = GetFirePos() * Agent.Trans.Scale;
        bullet.SpawnAt(Agent.Position + new Vector2(place.X * Agent.Direction, place.Y), Agent.SkeletonAnim.Ahead(place));
        bullet.Launch(_target, Damage, rotateToTarget: true);
    }
}

/// <summary>Boss 4405 throws one of four lights, each with its own animation and starting position.</summary>
public sealed class E4405AttackState : ERangeAttackState
{
    int _randomAtk = 1;

    public required IReadOnlyList<Vector2> listFirePos { get; init; }

    protected override string BulletKey => $"Boss4405Bullet_1_{_randomAtk}";

    public override void Enter(HitLevel hitLevel)
    {
        _randomAtk = Chance.Next(1, listFirePos.Count + 1);
        base.Enter(hitLevel);
    }

    protected override void PlayAttackAnim() => Agent.PlayAnim($"attack_1_{_randomAtk}", isLoop: false, 0);

    protected override Vector2 GetFirePos() => listFirePos[_randomAtk - 1];
}
