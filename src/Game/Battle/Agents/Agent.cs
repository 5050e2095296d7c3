namespace Battle;

/// <summary>A fighter of the battle. It is pooled: each life begins with <see cref="OnSpawned"/>. Its current state decides what it does.</summary>
public abstract class Agent : SceneComponent, IAgent
{
    /// <summary>Greatest distance from the middle of the battlefield, even for pets, which ignore the walls.</summary>
    protected const float MapEnd = 20;
    /// <summary>Offsets of the damage numbers. The hero's are higher than those of the foes around it.</summary>
    static readonly Vector2 s_overFoe = new(0, 64 * BattleScale.Unit), s_overHero = new(0, 100 * BattleScale.Unit);
    /// <summary>A boss fills the picture, so its damage numbers appear in front of its chest.</summary>
    static readonly Vector2 s_beforeChest = new(0, -0.5f);

    readonly Collider?[] _around = new Collider?[1];
    Vector2 _rangeForceX, _rangeForceY;
    Vector2 _savedVelocity;

    /// <summary>Height of the middle of the body.</summary>
    public float BodyHeight { get; init; } = 0.8f;

    public virtual string EnemyType => "";
    public virtual int HeroId => 0;
    public virtual int PetId => 0;
    public abstract CharacterType CharacterType { get; }
    public bool IsBoss { get; set; }
    public virtual bool IsPositiveAttack { get; set; }
    public IAgent? Target { get; set; }

    public SceneObject Trans => Object;
    public Body Rig2D { get; private set; } = null!;
    public Collider Collider2D { get; private set; } = null!;
    public FighterLook SkeletonAnim { get; private set; } = null!;
    public IAgentStats AgentStats { get; private set; } = null!;
    public IAgentEffects? AgentEffects { get; private set; }
    public IAgentDamages? AgentDamages { get; private set; }
    public IAgentBehavior AgentBehavior { get; private set; } = null!;
    public IAgentStates AgentStates { get; private set; } = null!;

    public Vector2 Position { get => Object.Position; set => Object.Position = value; }
    public Vector2 PivotPosition => Position + new Vector2(0, BodyHeight * Object.Scale.Y);
    public SeenPlace HealthTextPos => IsBoss ? SkeletonAnim.Chest + s_beforeChest
        : SkeletonAnim.Top + (CharacterType == CharacterType.Enemy ? s_overFoe : s_overHero);
    public int InstanceId => Collider2D.InstanceId;
    public int Direction { get; private set; } = 1;
    public bool AllowAutoDirection { get; set; } = true;
    public bool IsGrounded { get; private set; }
    /// <summary>Seconds since the last landing; 0 in the air.</summary>
    public float GroundedTime { get; private set; }
    protected HitStop HitStop { get; set; }

    protected override void OnCreated()
    {
        GetComponents();
        InitComponents();
    }

    protected virtual void GetComponents()
    {
        Rig2D = Part<Body>();
        Collider2D = Part<Collider>();
        SkeletonAnim = Part<FighterLook>();
        AgentStats = Part<IAgentStats>();
        AgentEffects = Object.GetInChildren<IAgentEffects>();
        AgentDamages = Object.GetInChildren<IAgentDamages>();
        AgentBehavior = Part<IAgentBehavior>();
        AgentStates = Part<IAgentStates>();
    }

    T Part<T>() where T : class =>
        Object.GetInChildren<T>() ?? throw new InvalidOperationException($"The fighter {Object.Name} lacks its {typeof(T).Name}.");

    protected virtual void InitComponents()
    {
        // The stats start effects at once, so the effects are initialised first.
        AgentEffects?.Init(this);
        AgentStates.Init(this);
        AgentDamages?.Init(this);
        AgentStats.Init(this);
        AgentBehavior.Init(this);
    }

    /// <summary>A running tween would move the fighter in its next life.</summary>
    protected override void OnDisabled() => Tween.Kill(this);

    public virtual void OnSpawned(Vector2 position, Vector2 startForce)
    {
        Target = null;
        Position = position;
        IsPositiveAttack = false;
        _savedVelocity = Vector2.Zero;
        SetAnimSpeed(1);
        ReloadData();
        HitStop = HitStop.None;
        AllowAutoDirection = true;
        SetActive(true);
        AgentStates.OnSpawned(startForce);
    }

    public virtual void ReloadData()
    {
        // Clears the old effects before the stats start the regeneration.
        AgentEffects?.InitStats();
        AgentStats.InitStats();
        AgentDamages?.InitData();
        AgentBehavior.InitData();
    }

    public void SetActive(bool isActive) => Object.Active = isActive;

    public virtual void DeSpawnCharacter()
    {
        // Some effects also change something outside the fighter, such as the gold income.
        AgentEffects?.RemoveAllEffect();
        PoolUtil.ReturnGO(Object);
    }

    public virtual void OnUpdate(Vector2 opponentPos)
    {
        // The walls come first, or the states would still see the old direction and turn the fighter back to the wall.
        StayBetweenWalls();
        UpdateDirectionValue();
        StayAboveGround();
        Position = Position with { X = Math.Clamp(Position.X, -MapEnd, MapEnd) };
        AgentStates.OnUpdate();
    }

    protected virtual void UpdateDirectionValue()
    {
        if (HitStop == HitStop.None && AllowAutoDirection && Rig2D.Velocity.X != 0) SetDirection(Math.Sign(Rig2D.Velocity.X));
    }

    void StayBetweenWalls()
    {
        float wall = ManagerModeBase.WallBound;
        if (Math.Abs(Position.X) <= wall) return;
        Position = Position with { X = Math.Clamp(Position.X, -wall, wall) };
        if (AllowAutoDirection) SwitchDirection();
    }

    void StayAboveGround()
    {
        IsGrounded = Position.Y <= 0;
        GroundedTime = IsGrounded ? GroundedTime + Loop.GameStep : 0;
        if (!IsGrounded) return;
        Position = Position with { Y = 0 };
        // Otherwise gravity would add speed while the fighter stands on the ground.
        if (Rig2D.Velocity.Y < 0) Rig2D.Velocity = Rig2D.Velocity with { Y = 0 };
    }

    public void SetDirection(int direction)
    {
        Direction = direction;
        SkeletonAnim.FacesLeft = direction <= 0;
    }

    /// <summary>Reverses the sideways velocity. At its next update the fighter also turns round.</summary>
    public void SwitchDirection()
    {
        Rig2D.Velocity = Rig2D.Velocity with { X = -Rig2D.Velocity.X };
        _savedVelocity.X = MathF.CopySign(_savedVelocity.X, Rig2D.Velocity.X < 0 ? -1 : 1);
    }

    public void SetForce(Vector2 rangeForceX, Vector2 rangeForceY) => (_rangeForceX, _rangeForceY) = (rangeForceX, rangeForceY);

    public virtual void JumpForce()
    {
        Rig2D.Velocity = Vector2.Zero;
        Rig2D.Push(new Vector2(Chance.Range(_rangeForceX.X, _rangeForceX.Y) * Direction, Chance.Range(_rangeForceY.X, _rangeForceY.Y)));
    }

    public void SaveVelocity()
    {
        if (_savedVelocity.LengthSquared() < 1e-10f) _savedVelocity = Rig2D.Velocity;
        Rig2D.Velocity = Vector2.Zero;
        Rig2D.Frozen = Freeze.All;
    }

    public void RevertVelocity(bool autoState)
    {
        Rig2D.Frozen = Freeze.None;
        if (_savedVelocity != Vector2.Zero)
        {
            Rig2D.Velocity = _savedVelocity;
            _savedVelocity = Vector2.Zero;
        }
        if (autoState) RunOrFall();
    }

    public void RunOrFall() => AgentStates.ToState(IsGrounded ? StateDefine.Run : StateDefine.Jump);

    /// <summary>Moves a fighter sideways while <see cref="SaveVelocity"/> holds it, for lunges and knock-backs.</summary>
    public void Slide(float distance, float seconds)
    {
        float from = Position.X;
        Tween.Run(this, "slide", seconds, t => Position = Position with { X = from + distance * t });
    }

    public virtual bool HasOpponentAhead(float distance, int layerMask) => HasOpponentAt(Direction <= 0 ? -1 : 1, distance, layerMask);

    public virtual bool HasOpponentBehind(float distance, int layerMask) => HasOpponentAt(Direction <= 0 ? 1 : -1, distance, layerMask);

    /// <summary>An opponent that overlaps the fighter counts on the side where its middle is.</summary>
    bool HasOpponentAt(int direction, float distance, int layerMask)
    {
        var met = Physics.Ray(PivotPosition, new Vector2(direction, 0), distance, layerMask, out float away);
        return met != null && (away > 0 || (met.Center.X - Position.X) * direction >= 0);
    }

    public virtual bool HasOpponentAround(float radius, int layerMask, out int agentId)
    {
        bool isFound = Physics.OverlapCircle(PivotPosition, radius, layerMask, _around!) > 0;
        agentId = isFound ? _around[0]!.InstanceId : 0;
        return isFound;
    }

    public bool IsDirectionLookTarget(IAgent? target) => target != null && Direction < 0 == target.Position.X < Position.X;

    public void SetAnimSpeed(float speed) => SkeletonAnim.Speed = speed;

    public void PlayAnim(string animName, bool isLoop, int trackIndex) => SkeletonAnim.Play(animName, isLoop, trackIndex);

    public void EnableGhost(bool isOn) => SkeletonAnim.HasGhosts = isOn;

    public virtual void OnHitStopHandler(HitStop hitStop)
    {
        HitStop = hitStop;
        SetAnimSpeed(hitStop == HitStop.None ? 1 : 0);
        AgentStates.OnHitStopHandler(hitStop);
    }

    public void ForceStopAgent() => AgentStates.ToState(StateDefine.Stop);

    public void StopAction() => AgentStates.ToState(StateDefine.Idle);

    public void SetImmortal(bool isImmortal) => AgentDamages?.SetImmortal(isImmortal);

    public bool TakeDamage(in DamageTransfer transfer)
    {
        bool isTaken = AgentDamages?.TakeDamage(transfer) ?? false;
        if (AgentStats.IsDead()) AgentStates.ToState(StateDefine.Die);
        else if (CharacterType == CharacterType.Enemy && transfer.hitLevel != HitLevel.None && !AgentDamages!.IsImmortal) Flinch(transfer);
        return isTaken;
    }

    /// <summary>Turns the fighter to its attacker and lets it stagger. The attack of a boss is not interrupted.</summary>
    void Flinch(in DamageTransfer transfer)
    {
        float away = transfer.sourceDamage.Position.X - Position.X;
        if (Direction * away < 0) SetDirection(-Direction);
        if (!IsBoss || AgentStates.CurrentState < StateDefine.Attack) AgentStates.ToState(StateDefine.Hit, transfer.hitLevel);
    }
}
