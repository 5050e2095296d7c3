namespace Pet;

/// <summary>The pet leans back, gathers a light before its mouth, and spits it at an enemy.</summary>
public sealed class PetAttackState(PetType kind) : PetState
{
    const float AttackRange = 9;
    /// <summary>Seconds until the attack ends.</summary>
    const float StateLength = 1;
    /// <summary>Seconds until the light begins to grow.</summary>
    const float Gathering = 0.2f;
    /// <summary>Seconds until the light is shot.</summary>
    const float FrameTrigger = 0.65f;
    const float SparkInterval = 0.1f;
    /// <summary>Share of its full size that the light has when it appears and when it is shot.</summary>
    const float Smallest = 0.15f, Largest = 0.75f;
    /// <summary>Offset of the mouth from the joint of the head, in drawing units.</summary>
    static readonly Vector2 s_mouth = new(74, -4);

    readonly string _bulletKey = PetTemplates.BulletKey(kind);
    SceneObject _light = null!;
    double _readyAt;
    float _stateInterval, _stateTime, _sparkTime;
    bool _isTriggeredDmg;

    public override int StateId => StateDefine.Attack;

    SeenPlace Mouth => Agent.SkeletonAnim.Joint("head", s_mouth);

    public override void Init(IAgent agent)
    {
        base.Init(agent);
        _light = Agent.SkeletonAnim.Figure.AddLight(kind);
        _light.Active = false;
    }

    public override bool IsAvailable() =>
        Loop.GameTime >= _readyAt && ManagerModeBase.Instance is { IsDecided: false } battle && battle.HasEnemyInRange(Agent.Position, AttackRange);

    public override void Enter(HitLevel hitLevel)
    {
        // The pet looks at its target until it shoots.
        Agent.Target = ManagerModeBase.Instance?.FindRandomEnemyInRange(Agent.Position, AttackRange);
        // In Exit, the speed is already 0 if the player has just removed the last pet.
        _stateInterval = 1 / Agent.AgentStats.GetCurrentAttackSpeed();
        (_stateTime, _sparkTime, _isTriggeredDmg) = (0, 0, false);
        Agent.PlayAnim(AnimName.Attack, isLoop: false, 0);
    }

    public override void OnUpdate()
    {
        _stateTime += Loop.GameStep;
        if (_stateTime > FrameTrigger && !_isTriggeredDmg)
        {
            _isTriggeredDmg = true;
            _light.Active = false;
            Shoot();
            Agent.Target = null;
        }
        else if (_stateTime > Gathering && !_isTriggeredDmg) Gather((_stateTime - Gathering) / (FrameTrigger - Gathering));
        if (_stateTime > StateLength) States.ToState(StateDefine.Fly);
    }

    public override void Exit()
    {
        _light.Active = false;
        _readyAt = Loop.GameTime + _stateInterval;
    }

    void Gather(float part)
    {
        _light.Active = true;
        _light.WorldPosition = Mouth.Point;
        _light.Scale = new Vector2(Agent.SkeletonAnim.Facing, 1) * float.Lerp(Smallest, Largest, part);
        _sparkTime -= Loop.GameStep;
        if (_sparkTime > 0) return;
        _sparkTime = SparkInterval;
        Show("fx_pet-gather");
    }

    void Shoot()
    {
        // Without a living target, the light goes out.
        if (Agent.Target?.AgentStats.IsDead() != false || PoolUtil.Rent(_bulletKey)?.Get<PetBullet>() is not { } bullet)
        {
            Show("fx_pet-gather");
            return;
        }
        bullet.SpawnAt(Agent.Position, Mouth);
        bullet.Launch(Agent.Target, new DamageTransfer(Agent.AgentStats.GetAttackCalculated(out bool isCritical), isCritical, Agent));
        Show("fx_pet-spit");
        AudioUtil.PlaySfx("pet_shot", isRandomPitch: true);
    }

    void Show(string effectKey) => PoolUtil.Rent(effectKey)?.Get<FxAttack>()?.Play(Mouth, Agent.SkeletonAnim.Facing);
}
