namespace Battle;

public enum CharacterType
{
    Player = 0,
    Enemy = 1,
    /// <summary>A pet fights on the hero's side.</summary>
    Pet = 2,
}

/// <summary>Which fighters are frozen for a moment while the time of the battle goes on.</summary>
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
/// A fighter as the rest of the battle sees it, such as the mode that spawns it, the skills, the bullets and the health bars. Most of the
/// fighter's own components, too, use one another through this interface.
/// </summary>
public interface IAgent
{
    /// <summary>Type of the enemy, such as "401", by which its stats and templates are found.</summary>
    string EnemyType { get; }
    /// <summary>Whether the enemy is a boss. Has to be set before <see cref="OnSpawned"/>.</summary>
    bool IsBoss { get; set; }
    int HeroId { get; }
    int PetId { get; }
    CharacterType CharacterType { get; }
    /// <summary>Whether the enemy chases the hero instead of waiting for its turn.</summary>
    bool IsPositiveAttack { get; set; }
    /// <summary>The boss that the hero fights, or the enemy at which a pet shoots. Cleared at every spawn.</summary>
    IAgent? Target { get; set; }
    /// <summary>Drawn position at which damage numbers appear.</summary>
    SeenPlace HealthTextPos { get; }

    SceneObject Trans { get; }
    Body Rig2D { get; }
    Collider Collider2D { get; }
    /// <summary>Draws the fighter. Everything that is drawn at a fighter takes its position from here.</summary>
    FighterLook SkeletonAnim { get; }
    IAgentStats AgentStats { get; }
    /// <summary>The timed effects on the fighter; null if none can run on it.</summary>
    IAgentEffects? AgentEffects { get; }
    /// <summary>The component that takes damage; null for a fighter that cannot be hit.</summary>
    IAgentDamages? AgentDamages { get; }
    IAgentBehavior AgentBehavior { get; }
    IAgentStates AgentStates { get; }

    /// <summary>Logical position of the feet, for ranges, hits and movement. For the drawn position see <see cref="SkeletonAnim"/>.</summary>
    Vector2 Position { get; set; }
    /// <summary>Logical middle of the body, at which others aim and from which the fighter looks for opponents.</summary>
    Vector2 PivotPosition { get; }
    /// <summary>Id of the fighter's collider, by which the mode finds the fighter when it is hit.</summary>
    int InstanceId { get; }
    /// <summary>Direction in which the fighter looks: -1 for left, 1 for right.</summary>
    int Direction { get; }
    /// <summary>Whether the fighter always looks in the direction in which it runs, and turns back at the walls.</summary>
    bool AllowAutoDirection { get; set; }

    /// <summary>Starts a life of the pooled fighter: loads its data, and then switches it on.</summary>
    void OnSpawned(Vector2 position, Vector2 startForce);
    void ReloadData();
    void SetActive(bool isActive);
    /// <summary>Updates the fighter by one frame.</summary>
    /// <param name="opponentPos">Logical position of the hero. Only enemies use it.</param>
    void OnUpdate(Vector2 opponentPos);
    /// <summary>Returns the fighter to its pool.</summary>
    void DeSpawnCharacter();

    /// <summary>Sets the ranges from which the push of each jump is chosen at random, sideways and upwards.</summary>
    void SetForce(Vector2 rangeForceX, Vector2 rangeForceY);
    void SetDirection(int direction);
    void JumpForce();
    /// <summary>Stops the fighter and keeps its velocity for <see cref="RevertVelocity"/>. A velocity that is already kept is not replaced.</summary>
    void SaveVelocity();
    /// <param name="autoState">Whether the fighter also returns to running, or to falling if it is in the air.</param>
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

    /// <summary>Updates the running speed in the workshop's sandbox, and does nothing elsewhere.</summary>
    /// <param name="passStage">Whether the hero has passed a stage, and therefore runs faster.</param>
    void ReloadMoveSpeed(bool passStage) { }
    /// <summary>Ends the fight for this fighter: it stands still until its next life.</summary>
    void StopAction();
}

public interface IAgentStats
{
    void Init(IAgent agent);
    /// <summary>Loads the fighter's stats again and restores its full health.</summary>
    void InitStats();
    /// <summary>Does the same as <see cref="InitStats"/>, but with some of the stats replaced by values from the battle's mode.</summary>
    void InitStatCustom(Stats statReplace);
    /// <summary>Starts the regeneration that the player's features grant to this fighter.</summary>
    void CheckToTriggerRegenHealthEffect();

    /// <summary>Returns the damage of one strike, which is critical at random.</summary>
    BigNumber GetAttackCalculated(out bool isCritical);
    BigNumber GetCurrentAttack();
    float GetCurrentAttackSpeed();
    /// <summary>Returns how often one strike lands: once, or at random two or three times.</summary>
    int GetMultiShoot();

    BigNumber GetCurrentHealth();
    float GetCurrentHealthPercent();
    bool IsDead();
    void ChangeHealth(bool isAdd, in BigNumber change, bool isCritical);
    void ChangeHealthByPercent(float percent);
    void RegenHealthByPercent(float percent);
    /// <summary>
    /// Whether the damage announced with <see cref="IAgentDamages.OnDamageComingPredict"/> is enough to kill the fighter at full health.
    /// </summary>
    bool IsPredictDead();
    void ChangePredictHealth(bool isAdd, in BigNumber change);

    void OnStatEffectBuffAdd(in EffectData effect);
    void OnStatEffectBuffRemove(in EffectData effect);
}

/// <summary>The timed effects that run on a fighter. Each source has its own key, and for each key only one effect of a type can run.</summary>
public interface IAgentEffects
{
    void Init(IAgent agent);
    void InitStats();
    /// <summary>Starts an effect, or restarts it with new data.</summary>
    void ActiveEffect(in EffectData effect, int instanceId);
    /// <summary>Starts several effects together, even of one type, beside all that already run.</summary>
    /// <param name="giver">Name of the source. Effects that it added earlier end first.</param>
    void AddEffects(IEnumerable<EffectData> effects, string giver);
    void RemoveEffect(EffectType effectType, int instanceId);
    void RemoveAllEffect();
}

public interface IAgentDamages
{
    /// <summary>Raised after each hit on a fighter that is not immortal, with the calculated damage, even if the fighter dodged it.</summary>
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
