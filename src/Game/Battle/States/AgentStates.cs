/*
 * Keeps a fighter's states by id and passes updates and hit stops to the current one. Init must
 * run before OnSpawned, which needs the agent and enters the first state; until then updates do
 * nothing and CurrentState fails. After that, ToState makes the changes, exiting the old state
 * before entering the new one, and the availability checks can call it too.
 */
namespace Battle;

/// <summary>The states of one fighter, of which one is current.</summary>
public class AgentStates : SceneComponent, IAgentStates
{
    readonly Dictionary<int, IState> _states = [];
    readonly int[] _attackStates;
    IAgent _agent = null!;
    IState? _state;

    public AgentStates(params IEnumerable<IState> states)
    {
        foreach (var state in states)
        {
            if (!_states.TryAdd(state.StateId, state)) throw new ArgumentException($"A fighter has the state {state.StateId} twice.");
        }
        // Highest id first, because IsAttackStateAvailable takes the first attack that is ready:
        // with attacks 100 and 101, 101 wins when both are.
        _attackStates = [.. _states.Keys.Where(id => id >= StateDefine.Attack).OrderDescending()];
    }

    public int CurrentState => _state!.StateId;

    public void Init(IAgent agent)
    {
        _agent = agent;
        foreach (var state in _states.Values) state.Init(agent);
    }

    /// <summary>Starts a life. The state in which the last life ended is not exited.</summary>
    public virtual void OnSpawned(Vector2 startForce)
    {
        _agent.Rig2D.Velocity = Vector2.Zero;
        _agent.Rig2D.Frozen = Freeze.None;
        // A fighter without a jump state starts idle, and GetState throws if it has neither.
        Begin(_states.GetValueOrDefault(StateDefine.Jump) ?? GetState(StateDefine.Idle));
        _agent.Rig2D.Push(startForce);
    }

    protected void Begin(IState state)
    {
        _state = state;
        state.Enter(HitLevel.None);
    }

    public void OnUpdate() => _state?.OnUpdate();

    public void OnHitStopHandler(HitStop hitStop) => _state?.OnHitStopHandler(hitStop);

    public IState GetState(int id) =>
        _states.TryGetValue(id, out var state) ? state : throw new KeyNotFoundException($"The fighter {Object.Name} has no state {id}.");

    public void ToState(int id, HitLevel hitLevel = HitLevel.None)
    {
        // An unknown id leaves the current state running, without an Exit. The current state's own
        // id restarts it through Exit and Enter.
        if (!_states.TryGetValue(id, out var state)) return;
        _state?.Exit();
        _state = state;
        state.Enter(hitLevel);
    }

    public bool CheckStateAvailable(int id, bool enterIfAvailable)
    {
        // IsAvailable may store what Enter needs later, as ERangeAttackState does with its target,
        // so it is asked right before entering.
        if (!_states.TryGetValue(id, out var state) || !state.IsAvailable()) return false;
        if (enterIfAvailable) ToState(id);
        return true;
    }

    public bool IsAttackStateAvailable(bool enterIfAvailable)
    {
        foreach (int id in _attackStates)
            if (CheckStateAvailable(id, enterIfAvailable)) return true;
        return false;
    }
}

/// <summary>The fighter stands still until the battle goes on.</summary>
public sealed class StopState : AgentState<Agent>
{
    public override int StateId => StateDefine.Stop;

    public override void Enter(HitLevel hitLevel)
    {
        Agent.SaveVelocity();
        Agent.SetAnimSpeed(0);
    }

    /// <summary>Restores the animation speed even if a skill takes over the fighter before the battle goes on.</summary>
    public override void Exit() => Agent.SetAnimSpeed(1);

    public override void OnHitStopHandler(HitStop hitStop)
    {
        // Other hit stops leave the fighter standing with its animation at speed 0.
        if (hitStop == HitStop.None) Agent.RevertVelocity(autoState: true);
    }
}
