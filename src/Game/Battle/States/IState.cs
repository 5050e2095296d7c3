namespace Battle;

/// <summary>The ids of the states. Every id from <see cref="Attack"/> up is an attack.</summary>
public static class StateDefine
{
    public const int Jump = 0;
    public const int DashIn = 2;
    public const int DashOut = 3;
    public const int Hit = 4;
    public const int Run = 5;
    public const int Die = 6;
    public const int Stop = 7;
    public const int Fly = 8;
    public const int Skill = 9;
    public const int Landing = 10;
    public const int Idle = 11;
    public const int Attack = 100;

    public static string NameOf(int id) => id switch
    {
        Jump => nameof(Jump),
        DashIn => nameof(DashIn),
        DashOut => nameof(DashOut),
        Run => nameof(Run),
        Die => nameof(Die),
        Stop => nameof(Stop),
        Fly => nameof(Fly),
        Attack => nameof(Attack),
        _ => "",
    };
}

public static class AnimName
{
    public const string Idle = "idle";
    public const string Run = "run";
    /// <summary>Small steps behind a raised weapon, forwards or backwards.</summary>
    public const string Guard = "guard";
    public const string JumpUp = "jump_up";
    public const string JumpDown = "jump_down";
    public const string Dash = "attack_2";
    public const string Attack = "attack";
    public const string Hit = "hit";
    public const string Fall = "fall";
}

/// <summary>One state of a fighter, such as running or attacking.</summary>
public interface IState
{
    int StateId { get; }

    void Init(IAgent agent);
    /// <param name="hitLevel">Strength of the blow that causes the state, if any.</param>
    void Enter(HitLevel hitLevel);
    void Exit();
    /// <summary>Runs in each frame of the state. After a change to another state, it must not go on with the old one.</summary>
    void OnUpdate();
    bool IsAvailable();
    void OnHitStopHandler(HitStop hitStop);
}

/// <summary>Base class for the states of one kind of fighter.</summary>
public abstract class AgentState<TAgent> : IState where TAgent : Agent
{
    protected TAgent Agent { get; private set; } = null!;
    protected IAgentStates States => Agent.AgentStates;

    public abstract int StateId { get; }

    public virtual void Init(IAgent agent) => Agent = (TAgent)agent;
    public virtual void Enter(HitLevel hitLevel) { }
    public virtual void Exit() { }
    public virtual void OnUpdate() { }
    public virtual bool IsAvailable() => true;

    public virtual void OnHitStopHandler(HitStop hitStop)
    {
        if (hitStop == HitStop.None) Agent.RevertVelocity(autoState: false);
        else Agent.SaveVelocity();
    }
}

public abstract class HState : AgentState<HeroAgent>;

public abstract class EState : AgentState<EnemyAgent>;
