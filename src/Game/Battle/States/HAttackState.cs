namespace Battle;

/// <summary>The look and sound of a blow. The size is that of the effect.</summary>
public readonly record struct PairAttackAnimFx(string animAtk, string assetKeyFx, string assetKeySfx, float Size = 1);

/// <summary>The hero's basic attack: a combo of steps, one for each blow, then a second's rest. Attack speed shortens the steps.</summary>
public class HAttackState(params AttackStep[] steps) : HState
{
    const float Reach = 2;
    const float Cooldown = 1;
    static readonly BigNumber s_maxDamage = new(UnitType.Z, 999.99);

    double _readyAt;
    double _comboEndsAt;
    int _stepIndex;
    int _savedDirection;

    /// <summary>Seconds after a step within which the combo can continue.</summary>
    public float resetComboInterval { get; init; } = 1;
    /// <summary>Radius within which a blow hits enemies.</summary>
    public float attackRange { get; init; } = 1;

    public override int StateId => StateDefine.Attack;
    public float AnimSpeed { get; private set; } = 1;
    /// <summary>Whether the hero turns round for this step, to an enemy behind it.</summary>
    public bool FlipOnAttack { get; private set; }

    AttackStep Step => steps[_stepIndex];

    public override void Init(IAgent agent)
    {
        base.Init(agent);
        foreach (var step in steps) step.InitStep(this, Agent);
    }

    public override bool IsAvailable()
    {
        if (Loop.GameTime < _readyAt || ManagerModeBase.Instance?.IsDecided == true) return false;
        FlipOnAttack = !Agent.HasOpponentAhead(Reach, LayerConstant.MobLayer);
        return !FlipOnAttack || Agent.HasOpponentBehind(Reach, LayerConstant.MobLayer);
    }

    public override void Enter(HitLevel hitLevel)
    {
        if (Loop.GameTime > _comboEndsAt) _stepIndex = 0;
        AnimSpeed = Agent.AgentStats.GetCurrentAttackSpeed();
        Agent.SetAnimSpeed(AnimSpeed);
        Agent.AllowAutoDirection = false;
        _savedDirection = Agent.Direction;
        if (FlipOnAttack) Agent.SetDirection(-Agent.Direction);
        Step.Enter();
    }

    public override void OnUpdate() => Step.OnUpdate();

    public override void Exit()
    {
        Step.Stop();
        Relax();
    }

    void Relax()
    {
        _comboEndsAt = Loop.GameTime + resetComboInterval;
        Agent.SetAnimSpeed(1);
        if (FlipOnAttack) Agent.SetDirection(_savedDirection);
        Agent.AllowAutoDirection = true;
    }

    internal void OnStepEnded()
    {
        _stepIndex = (_stepIndex + 1) % steps.Length;
        Relax();
        Agent.RevertVelocity(autoState: false);
        FlipOnAttack = false;
        if (_stepIndex == 0) _readyAt = Loop.GameTime + Cooldown;
        else if (IsAvailable())
        {
            Enter(HitLevel.None);
            return;
        }
        FlipOnAttack = false;
        Agent.RunOrFall();
    }

    public virtual DamageTransfer GetDamage() => DamageOf(Agent);

    /// <summary>Damage of one strike of a hero.</summary>
    public static DamageTransfer DamageOf(IAgent hero)
    {
        var damage = hero.AgentStats.GetAttackCalculated(out bool isCritical);
        return new DamageTransfer(PlayerService.PlayerStatsService.IsCheatMaxDamage ? s_maxDamage : damage, isCritical, hero);
    }

    /// <summary>Shows the swing of a blow and plays its sound, even if the blow hits nobody.</summary>
    public virtual void SpawnFxHit(in PairAttackAnimFx show, SeenPlace place)
    {
        PoolUtil.Rent(show.assetKeyFx)?.Get<FxAttack>()?.Play(place, Agent.SkeletonAnim.Facing, show.Size, AnimSpeed);
        AudioUtil.PlaySfx(show.assetKeySfx, isRandomPitch: true);
    }

    public virtual void SpawnFxImpact(string key, SeenPlace place) => GamePlayHelper.AsyncSpawn(key, place);
}

/// <summary>The attack of hero 102, whose signature skill changes its blows.</summary>
public sealed class H102AttackState(params AttackStep[] steps) : HAttackState(steps)
{
    Action<SeenPlace>? _onSpawnFxImpact;
    float _damageFactor = 1;

    /// <summary>Replaces the effect of each impact and multiplies the damage. Null and 1 restore the usual blows.</summary>
    public void InjectImpactEffect(Action<SeenPlace>? onImpact, float damageFactor)
    {
        _onSpawnFxImpact = onImpact == null ? null : _onSpawnFxImpact + onImpact;
        _damageFactor = damageFactor;
    }

    public override DamageTransfer GetDamage()
    {
        var damage = base.GetDamage();
        damage.ChangeDamage(damage.damageStat * _damageFactor);
        return damage;
    }

    public override void SpawnFxImpact(string key, SeenPlace place)
    {
        if (_onSpawnFxImpact != null) _onSpawnFxImpact(place);
        else base.SpawnFxImpact(key, place);
    }
}
