namespace Effects;

/// <summary>
/// An effect that runs on one fighter for a while. It starts, may trigger again and again, and ends after its duration, or when
/// <see cref="AgentEffects"/> removes it.
/// </summary>
public abstract class EffectBase
{
    protected IAgent Agent { get; private set; } = null!;
    protected EffectData Data { get; private set; }

    public abstract EffectType EffectType { get; }
    /// <summary>Seconds that are left. An effect that starts with exactly -1 never runs out.</summary>
    public float Duration { get; private set; }
    public bool StatusStarted { get; private set; }
    /// <summary>Whether the effect has ended. <see cref="AgentEffects"/> then removes it.</summary>
    public bool StatusExited { get; private set; }
    public bool IsEndlessEffect { get; private set; }
    /// <summary>Seconds since the last trigger.</summary>
    public float IntervalDuration { get; private set; }

    public void InitData(in EffectData effectData, IAgent agent) => (Data, Agent) = (effectData, agent);

    public void EnterStatus()
    {
        Duration = Data.effectDuration;
        IsEndlessEffect = Data.effectDuration == EffectConstant.DURATION_ENDLESS;
        IntervalDuration = 0;
        (StatusStarted, StatusExited) = (true, false);
        OnEnterStatus();
    }

    public void OnUpdate(float seconds)
    {
        if (!StatusStarted || StatusExited) return;
        if (!IsEndlessEffect && (Duration -= seconds) <= 0)
        {
            ExitStatus();
            return;
        }
        if (Data.effectInterval <= 0) return;
        IntervalDuration += seconds;
        // The effect triggers half a physics step late. Otherwise rounding could add one more trigger just before the end.
        if (IntervalDuration < Data.effectInterval + seconds / 2) return;
        IntervalDuration -= Data.effectInterval;
        OnIntervalTrigger();
    }

    /// <summary>Ends the effect and undoes its changes. Does nothing if the effect has already ended.</summary>
    public void ExitStatus()
    {
        if (!StatusStarted || StatusExited) return;
        StatusExited = true;
        OnExitStatus();
    }

    protected abstract void OnEnterStatus();
    protected virtual void OnIntervalTrigger() { }
    protected virtual void OnExitStatus() { }
}
