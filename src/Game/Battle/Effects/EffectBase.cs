namespace Effects;

/// <summary>
/// One effect that runs on one fighter for a while: it starts, may trigger again and again, and ends when its time is over or when
/// its host ends it.
/// </summary>
public abstract class EffectBase
{
    protected IAgent Agent { get; private set; } = null!;
    protected EffectData Data { get; private set; }

    public abstract EffectType EffectType { get; }
    /// <summary>Seconds left; a duration of exactly -1 never runs out.</summary>
    public float Duration { get; private set; }
    public bool StatusStarted { get; private set; }
    /// <summary>An ended effect does nothing more, and its host drops it.</summary>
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
        // The trigger comes half a frame late, so that rounding adds none right before the end.
        if (IntervalDuration < Data.effectInterval + seconds / 2) return;
        IntervalDuration -= Data.effectInterval;
        OnIntervalTrigger();
    }

    /// <summary>Ends the effect and takes back what it gave. An effect that is over stays as it is.</summary>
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
