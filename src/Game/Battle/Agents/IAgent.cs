namespace Battle;

public enum CharacterType
{
    Player = 0,
    Enemy = 1,
    Pet = 2,
}

/// <summary>Which fighters are frozen for a moment.</summary>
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

/// <summary>A fighter as the rest of the battle sees it.</summary>
public interface IAgent
{
    /// <summary>Key of the enemy's stats and templates, such as "401".</summary>
    string EnemyType { get; }
    /// <summary>Has to be set before <see cref="OnSpawned"/>.</summary>
    bool IsBoss { get; set; }
    int HeroId { get; }
    int PetId { get; }
    CharacterType CharacterType { get; }
    /// <summary>Whether the enemy chases the hero instead of waiting for its turn.</summary>
    bool IsPositiveAttack { get; set; }
    /// <summary>The boss that the hero fights, or the enemy at which a pet shoots.</summary>
    IAgent? Target { get; set; }
    /// <summary>Drawn position at which damage numbers appear.</summary>
    SeenPlace HealthTextPos { get; }

    SceneObject Trans { get; }
    Body Rig2D { get; }
    Collider Collider2D { get; }
    /// <summary>Draws the fighter. Everything that is drawn at a fighter takes its position from here.</summary>
    FighterLook SkeletonAnim { get; }
    IAgentStats AgentStats { get; }
    /// <summary>Null if no timed effects can run on the fighter.</summary>
    IAgentEffects? AgentEffects { get; }
    /// <summary>Null for a fighter that cannot be hit.</summary>
    IAgentDamages? AgentDamages { get; }
    IAgentBehavior AgentBehavior { get; }
    IAgentStates AgentStates { get; }

    /// <summary>Logical position of the feet. For the drawn position see <see cref="SkeletonAnim"/>.</summary>
    Vector2 Position { get; set; }
    /// <summary>Logical middle of the body, at which others aim.</summary>
    Vector2 PivotPosition { get; }
    /// <summary>Id of the fighter's collider, by which a hit finds the fighter.</summary>
    int InstanceId { get; }
    /// <summary>-1 if the fighter looks left, 1 if right.</summary>
    int Direction { get; }
    /// <summary>Whether the fighter looks where it runs, and turns back at the walls.</summary>
    bool AllowAutoDirection { get; set; }

    /// <summary>Starts a life of the pooled fighter.</summary>
    void OnSpawned(Vector2 position, Vector2 startForce);
    void ReloadData();
    void SetActive(bool isActive);
    /// <param name="opponentPos">Logical position of the hero. Only enemies use it.</param>
    void OnUpdate(Vector2 opponentPos);
    void DeSpawnCharacter();

    /// <summary>Sets the ranges of a jump's random push, sideways and upwards.</summary>
    void SetForce(Vector2 rangeForceX, Vector2 rangeForceY);
    void SetDirection(int direction);
    void JumpForce();
    /// <summary>Stops the fighter and keeps its velocity for <see cref="RevertVelocity"/>. A second call keeps the first velocity.</summary>
    void SaveVelocity();
    /// <param name="autoState">Whether the fighter also starts to run or fall again.</param>
    void RevertVelocity(bool autoState);
    bool HasOpponentAhead(float distance, int layerMask);
    bool HasOpponentBehind(float distance, int layerMask);

    void SetAnimSpeed(float speed);
    void PlayAnim(string animName, bool isLoop, int trackIndex);
    /// <summary>Shows or hides a trail of after-images.</summary>
    void EnableGhost(bool isOn);

    /// <returns>True when the hit was accepted: applied, dodged, or ignored since the fighter is immortal.</returns>
    bool TakeDamage(in DamageTransfer transfer);
    void SetImmortal(bool isImmortal);
    void OnHitStopHandler(HitStop hitStop);
    void ForceStopAgent();

    /// <summary>Does nothing outside the workshop's sandbox.</summary>
    /// <param name="passStage">Whether the hero has passed a stage, and so runs faster.</param>
    void ReloadMoveSpeed(bool passStage) { }
    /// <summary>Lets the fighter stand still until its next life.</summary>
    void StopAction();
}

public interface IAgentStats
{
    void Init(IAgent agent);
    /// <summary>Loads the fighter's stats again and restores its full health.</summary>
    void InitStats();
    /// <summary>Does the same as <see cref="InitStats"/>, with some stats replaced.</summary>
    void InitStatCustom(Stats statReplace);
    /// <summary>Starts the regeneration that the player's features grant to this fighter.</summary>
    void CheckToTriggerRegenHealthEffect();

    /// <summary>Returns the damage of one strike, which is critical at random.</summary>
    BigNumber GetAttackCalculated(out bool isCritical);
    BigNumber GetCurrentAttack();
    float GetCurrentAttackSpeed();
    /// <summary>Returns at random how often one strike lands.</summary>
    int GetMultiShoot();

    BigNumber GetCurrentHealth();
    float GetCurrentHealthPercent();
    bool IsDead();
    void ChangeHealth(bool isAdd, in BigNumber change, bool isCritical);
    void ChangeHealthByPercent(float percent);
    void RegenHealthByPercent(float percent);
    /// <summary>Whether all damage announced with <see cref="IAgentDamages.OnDamageComingPredict"/> adds up to the fighter's full health.</summary>
    bool IsPredictDead();
    void ChangePredictHealth(bool isAdd, in BigNumber change);

    void OnStatEffectBuffAdd(in EffectData effect);
    void OnStatEffectBuffRemove(in EffectData effect);
}

/// <summary>The timed effects that run on a fighter, at most one for each type and source key (<c>instanceId</c>).</summary>
public interface IAgentEffects
{
    void Init(IAgent agent);
    void InitStats();
    /// <summary>Starts an effect, or restarts it with new data.</summary>
    void ActiveEffect(in EffectData effect, int instanceId);
    /// <summary>Starts several effects together, even of one type.</summary>
    /// <param name="giver">Name of the source. Effects that it added earlier end first.</param>
    void AddEffects(IEnumerable<EffectData> effects, string giver);
    void RemoveEffect(EffectType effectType, int instanceId);
    void RemoveAllEffect();
}

public interface IAgentDamages
{
    /// <summary>Raised with the calculated damage after each hit, dodged or not, unless the fighter is immortal.</summary>
    event Action<DamageTransfer>? OnTakenDamageAction;
    bool IsImmortal { get; }

    void Init(IAgent agent);
    void InitData();
    bool TakeDamage(in DamageTransfer transfer);
    /// <summary>Announces a hit that is on its way: its damage is subtracted from the predicted health.</summary>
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
    /// <summary>Changes the state at once, even during an update of the old one. A fighter without that state stays as it is.</summary>
    void ToState(int id, HitLevel hitLevel = HitLevel.None);
    bool CheckStateAvailable(int id, bool enterIfAvailable);
    /// <summary>Whether an attack can begin. Attacks with higher ids are tried first.</summary>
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
