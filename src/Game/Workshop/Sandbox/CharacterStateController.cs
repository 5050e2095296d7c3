/*
 * Decides what a character wants and moves it between its states. Each physics step runs Decide,
 * which turns the goal or the enemy's place into characterActions; the current state then reads
 * these and queues followers by priority, and the first that accepts takes over. Battles reach the
 * same machine through IAgentStates: Init collects the states, OnSpawned starts with idle, a hit
 * stop sets the freeze action, and death is forced past the queue.
 */
namespace Sandbox;

public enum CharacterStateType
{
    Attack = 0,
    Die = 1,
    Hurt = 2,
    Idle = 3,
    Run = 4,
    Freeze = 5,
}

/// <summary>In each physics step, the current state queues other states, and the character enters the first possible one.</summary>
public sealed class CharacterStateController : SceneComponent, IAgentStates
{
    const float MOVE_PASS_STAGE_MULTIPLIER = 2;

    /// <summary>
    /// Holds one state per type. If an object has two of a type, the first found is kept and the
    /// other gets no bridge.
    /// </summary>
    readonly Dictionary<CharacterStateType, CharacterState> _states = [];
    readonly Queue<CharacterState> _transitionsQueue = [];
    CharacterBridge _characterBridge = null!;

    /// <summary>
    /// A field, not a property, because callers set nested values in place, such as
    /// characterActions.freeze.value. A property would hand out a copy of the struct.
    /// </summary>
    public CharacterActions characterActions;

    public CharacterState? CurrentState { get; private set; }
    /// <summary>Units a second.</summary>
    public float MoveSpeed { get; private set; }
    /// <summary>Where on the road the player sends the character. If null, it runs to its enemy.</summary>
    public float? Goal { get; set; }

    public void SetCharacterBridge(CharacterBridge bridge)
    {
        _characterBridge = bridge;
        foreach (var state in Object.GetAllInChildren<CharacterState>())
        {
            if (_states.TryAdd(state.CharacterStateType, state)) state.SetCharacterBridge(bridge);
        }
        characterActions.InitializeActions();
        // MoveSpeed is stored rather than worked out on use, so it has to be recalculated when
        // passive effects change.
        this.Sub(MessageId.effect_passive_changed, () => ReloadMoveSpeed(passStage: false));
    }

    public void InitData()
    {
        Goal = null;
        characterActions.Reset();
        ReloadMoveSpeed(passStage: false);
    }

    public CharacterState? GetState(CharacterStateType type) => _states.GetValueOrDefault(type);

    /// <summary>
    /// True means only that the state was queued; it may still refuse to be entered. False means
    /// that the character has no such state, which lets the caller queue another.
    /// </summary>
    public bool EnqueueTransition(CharacterStateType type)
    {
        if (GetState(type) is not { } state) return false;
        _transitionsQueue.Enqueue(state);
        return true;
    }

    /// <summary>Enters a state without asking whether it can be entered.</summary>
    public void ForceState(CharacterState? state)
    {
        if (state == null) return;
        var previous = CurrentState;
        // Set before the callbacks, so code that they run already sees the new state.
        CurrentState = state;
        previous?.ExitBehaviour(0, state);
        state.EnterBehaviour(0, previous);
    }

    protected override void OnFixedUpdate(float seconds)
    {
        // Must come before Update, which compares the new values with those of the last step to
        // notice presses and releases.
        Decide();
        characterActions.Update(seconds);
        if (CurrentState is not { } state) return;
        state.CheckExitTransition();
        while (_transitionsQueue.TryDequeue(out var next))
        {
            if (!next.CheckEnterTransition(state)) continue;
            CurrentState = next;
            state.ExitBehaviour(seconds, next);
            next.EnterBehaviour(seconds, state);
            break;
        }
        // Drops the requests of lower priority. If attack and idle were queued and attack was
        // entered, a leftover idle would otherwise compete in the next step.
        _transitionsQueue.Clear();
        // A state that was just entered is already updated in this step.
        CurrentState.UpdateBehaviour(seconds);
    }

    void Decide()
    {
        const float Arrived = 0.1f;
        var (behavior, place) = (_characterBridge.AgentBehavior, _characterBridge.Position.X);
        // A dead enemy counts as none, so the character neither runs to it nor attacks it.
        var enemy = behavior.Enemy?.AgentStats.IsDead() == false ? behavior.Enemy : null;
        bool isNear = enemy != null && behavior.CheckIfCurrentEnemyInRange();
        // A goal outranks the enemy. Without one, the character stands still if the enemy is in
        // range or missing.
        float way = Goal is { } goal ? goal - place : isNear || enemy == null ? 0 : enemy.Position.X - place;
        // With a goal of 5, a place of 3 gives 1. At 4.95 the rest, 0.05, is below Arrived and
        // gives 0, which keeps the character from trembling around its goal.
        characterActions.movement.value = new Vector2(Math.Abs(way) < Arrived ? 0 : Math.Sign(way), 0);
        // Reads the movement set just above: a character attacks only while standing, so a led
        // hero runs past enemies.
        characterActions.attack.value = isNear && !characterActions.movement.Detected;
    }

    public void ReloadMoveSpeed(bool passStage)
    {
        var (tables, effects) = (Singleton.Of<LoadResourceService>(), PlayerService.EffectService);
        float speed = _characterBridge.CharacterType switch
        {
            CharacterType.Player => effects.GetCharacterMoveSpeed(
                EffectTarget.hero, tables.LoadCsv<HeroConfigData>().GetHeroBaseStats(_characterBridge.HeroId).moveSpeed),
            CharacterType.Enemy => effects.GetCharacterMoveSpeed(
                EffectTarget.enemy, tables.LoadCsv<EnemyBaseStatData>().GetEnemyBaseStats(_characterBridge.EnemyType).moveSpeed),
            // A pet is always placed beside the hero.
            _ => 0,
        };
        // Starts from the table's speed each time, so repeated calls don't add up: 3 becomes 6 and
        // stays 6.
        MoveSpeed = speed * (passStage ? MOVE_PASS_STAGE_MULTIPLIER : 1);
    }

    // --- How battles control a fighter's states ---

    int IAgentStates.CurrentState => CurrentState is AttackState ? StateDefine.Attack : StateDefine.Idle;

    void IAgentStates.Init(IAgent agent) => SetCharacterBridge((CharacterBridge)agent);

    void IAgentStates.OnSpawned(Vector2 startForce)
    {
        (_characterBridge.Rig2D.Velocity, _characterBridge.Rig2D.Frozen) = (startForce, Freeze.None);
        // Cleared so that ForceState doesn't exit the state of the last life. Leaving a freeze,
        // for example, would restore an old velocity over startForce.
        CurrentState = null;
        ForceState(GetState(CharacterStateType.Idle));
    }

    /// <summary>
    /// Only sets the wish; the character freezes or thaws in its next physics step.
    /// </summary>
    void IAgentStates.OnHitStopHandler(HitStop hitStop) => characterActions.freeze.value = hitStop != HitStop.None;

    /// <summary>Death is the only state that a battle can force.</summary>
    void IAgentStates.ToState(int id, HitLevel hitLevel)
    {
        if (id == StateDefine.Die) ForceState(GetState(CharacterStateType.Die));
    }

    // Unused, since OnFixedUpdate updates the states.
    void IAgentStates.OnUpdate() { }
    bool IAgentStates.CheckStateAvailable(int id, bool enterIfAvailable) => false;
    bool IAgentStates.IsAttackStateAvailable(bool enterIfAvailable) => false;
    IState IAgentStates.GetState(int id) => throw new KeyNotFoundException($"The character {Object.Name} has no state {id}.");
}
