namespace Battle;

public enum CharacterType
{
    Player = 0,
    Enemy = 1,
    /// <summary>On the hero's side.</summary>
    Pet = 2,
}

/// <summary>Who stands still in the battle. Time goes on.</summary>
public enum HitStop
{
    None = 0,
    ExclusePlayer = 1,
    All = 2,
}

/// <summary>How hard a hit shakes its target.</summary>
public enum HitLevel
{
    None = 0,
    Light = 1,
    Medium = 2,
    Strong = 3,
}

/// <summary>
/// A fighter as everybody else sees it: the mode that spawns and moves it, the states, skills, bullets and bars. Its parts know each
/// other only by this.
/// </summary>
public interface IAgent
{
    /// <summary>The enemy's type, as in "401"; its stats and templates are found by it.</summary>
    string EnemyType { get; }
    /// <summary>Set by whoever spawns it, before <see cref="OnSpawned"/>.</summary>
    bool IsBoss { get; set; }
    int HeroId { get; }
    int PetId { get; }
    CharacterType CharacterType { get; }
    /// <summary>The enemy goes for the hero instead of waiting its turn.</summary>
    bool IsPositiveAttack { get; set; }
    /// <summary>The boss of the battle, for the hero. Forgotten at every spawn.</summary>
    IAgent? Target { get; set; }
    /// <summary>Where damage numbers appear.</summary>
    SeenPlace HealthTextPos { get; }

    SceneObject Trans { get; }
    Body Rig2D { get; }
    Collider Collider2D { get; }
    /// <summary>What is seen of it, and where. Whoever draws something at a fighter asks for its places here.</summary>
    FighterLook SkeletonAnim { get; }
    IAgentStats AgentStats { get; }
    /// <summary>Nothing for a fighter on which no timed effects can run.</summary>
    IAgentEffects? AgentEffects { get; }
    /// <summary>Nothing for a fighter that cannot be hit.</summary>
    IAgentDamages? AgentDamages { get; }
    IAgentBehavior AgentBehavior { get; }
    IAgentStates AgentStates { get; }

    /// <summary>Where the rules have its feet: for ranges, hits and ways. It is seen elsewhere.</summary>
    Vector2 Position { get; set; }
    /// <summary>The middle of its body for the rules: here it is aimed at, and from here it looks ahead.</summary>
    Vector2 PivotPosition { get; }
    /// <summary>The id of its collider, by which the mode finds it when it is hit.</summary>
    int InstanceId { get; }
    /// <summary>-1 looks left, 1 right.</summary>
    int Direction { get; }
    /// <summary>It looks where it runs, and turns at the walls.</summary>
    bool AllowAutoDirection { get; set; }

    /// <summary>Starts a life. The fighter's data are read before it is switched on.</summary>
    void OnSpawned(Vector2 position, Vector2 startForce);
    void ReloadData();
    void SetActive(bool isActive);
    /// <summary>One frame; an enemy is told where the hero is.</summary>
    void OnUpdate(Vector2 opponentPos);
    /// <summary>Back to its pool.</summary>
    void DeSpawnCharacter();

    /// <summary>The lowest and highest push of a jump, sideways and up.</summary>
    void SetForce(Vector2 rangeForceX, Vector2 rangeForceY);
    void SetDirection(int direction);
    void JumpForce();
    /// <summary>Holds the body where it is and keeps its velocity for <see cref="RevertVelocity"/>; a second call keeps the first.</summary>
    void SaveVelocity();
    /// <param name="autoState">Also runs on, or falls on when in the air.</param>
    void RevertVelocity(bool autoState);
    bool HasOpponentAhead(float distance, int layerMask);
    bool HasOpponentBehind(float distance, int layerMask);

    void SetAnimSpeed(float speed);
    void PlayAnim(string animName, bool isLoop, int trackIndex);
    /// <summary>Shows a trail of after-images.</summary>
    void EnableGhost(bool isOn);

    /// <returns>True when the hit was accepted: applied, dodged, or swallowed by immortality.</returns>
    bool TakeDamage(in DamageTransfer transfer);
    void SetImmortal(bool isImmortal);
    void OnHitStopHandler(HitStop hitStop);
    void ForceStopAgent();

    /// <summary>For fighters whose speed depends on the stage; these have a fixed one.</summary>
    void ReloadMoveSpeed(bool passStage) { }
    /// <summary>The fight is over for it: it stands there until its next life.</summary>
    void StopAction();
}

public interface IAgentStats
{
    void Init(IAgent agent);
    /// <summary>Reads the fighter's numbers anew, at full health.</summary>
    void InitStats();
    /// <summary>Replaces some of them: what a mode wants of its enemies.</summary>
    void InitStatCustom(Stats statReplace);
    /// <summary>Starts the regeneration that the features grant.</summary>
    void CheckToTriggerRegenHealthEffect();

    /// <summary>The damage of one strike, with the roll for a critical one.</summary>
    BigNumber GetAttackCalculated(out bool isCritical);
    BigNumber GetCurrentAttack();
    float GetCurrentAttackSpeed();
    /// <summary>How often one strike lands, by the chances of a double and a triple one.</summary>
    int GetMultiShoot();

    BigNumber GetCurrentHealth();
    float GetCurrentHealthPercent();
    bool IsDead();
    void ChangeHealth(bool isAdd, in BigNumber change, bool isCritical);
    void ChangeHealthByPercent(float percent);
    void RegenHealthByPercent(float percent);
    /// <summary>Dead as soon as the hits that are on their way have landed.</summary>
    bool IsPredictDead();
    void ChangePredictHealth(bool isAdd, in BigNumber change);

    void OnStatEffectBuffAdd(in EffectData effect);
    void OnStatEffectBuffRemove(in EffectData effect);
}

/// <summary>The timed effects that run on a fighter. Who starts one gives a key of its own: a type runs once for each key.</summary>
public interface IAgentEffects
{
    void Init(IAgent agent);
    void InitStats();
    /// <summary>Starts an effect, or starts it anew with new data.</summary>
    void ActiveEffect(in EffectData effect, int instanceId);
    /// <summary>Starts several together, also of one type, beside all that run already.</summary>
    /// <param name="giver">A name for whoever gives them. What the same one gave before ends.</param>
    void AddEffects(IEnumerable<EffectData> effects, string giver);
    void RemoveEffect(EffectType effectType, int instanceId);
    void RemoveAllEffect();
}

public interface IAgentDamages
{
    /// <summary>Told after each hit, with the damage that was taken.</summary>
    event Action<DamageTransfer>? OnTakenDamageAction;
    bool IsImmortal { get; }

    void Init(IAgent agent);
    void InitData();
    bool TakeDamage(in DamageTransfer transfer);
    /// <summary>Counts a hit that is on its way.</summary>
    void OnDamageComingPredict(in DamageTransfer transfer);
    void SetImmortal(bool isImmortal);
}

public interface IAgentBehavior
{
    IAgent? Enemy { get; }
    float AttackDistance { get; }
    Vector2 PositionWithMaxAttackRange { get; }

    void Init(IAgent agent);
    void InitData();
    void SetAttackDistance(float distance);
    bool CheckIfCurrentEnemyInRange();
    bool CheckIfInRangeAttack(Vector2 point);
    void OnAttackRangeEffectAdd(CalculationType calculation, float value);
    void OnAttackRangeEffectRemove(CalculationType calculation, float value);
    void RefreshAttackRange();
}

public interface IAgentStates
{
    int CurrentState { get; }

    void Init(IAgent agent);
    void OnSpawned(Vector2 startForce);
    void OnUpdate();
    void OnHitStopHandler(HitStop hitStop);
    IState GetState(int id);
    /// <summary>Changes at once, also inside the update of the old state. A fighter without that state stays as it is.</summary>
    void ToState(int id, HitLevel hitLevel = HitLevel.None);
    bool CheckStateAvailable(int id, bool enterIfAvailable);
    /// <summary>Whether any attack can begin; the one with the highest id goes first.</summary>
    bool IsAttackStateAvailable(bool enterIfAvailable);
}

/// <summary>The hero's signature skill.</summary>
public interface IAgentSkills
{
    void Init(IAgent agent);
    void OnUpdate(float deltaTime);
}

/// <summary>The pets that accompany the hero: spawned, moved and released with it.</summary>
public interface IPetManager
{
    void Init(HeroAgent hero);
    void InitData();
    void OnUpdate();
    void Release();
}
