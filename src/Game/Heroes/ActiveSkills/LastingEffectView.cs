namespace Skills;

/// <summary>Shows that a skill's effects on the hero still last, even after the skill has ended.</summary>
public abstract class LastingEffectView : SceneComponent
{
    float _length;

    protected IAgent Hero { get; private set; } = null!;
    /// <summary>Seconds since the view began.</summary>
    protected float Age { get; private set; }
    protected float Left => _length - Age;
    bool IsOn => Object.Active && Left > 0 && Hero == ManagerModeBase.Instance?.Player && !Hero.AgentStats.IsDead();

    protected override void OnCreated() => this.Sub(MessageId.skill_remove_all_active_object, End);

    /// <summary>Shows the effects on the hero for as long as the longest of them lasts.</summary>
    /// <param name="running">The last view of this kind, which is prolonged if it is still shown.</param>
    public static void Begin(ref LastingEffectView? running, string key, IAgent hero, IReadOnlyList<EffectData> effects)
    {
        if (running is not { IsOn: true } && (running = PoolUtil.Rent(key)?.Get<LastingEffectView>()) != null) running.Start(hero);
        var durations = from effect in effects where effect.effectTarget == EffectTarget.self select effect.effectDuration;
        running?._length = running.Age + durations.DefaultIfEmpty().Max();
    }

    void Start(IAgent hero)
    {
        (Hero, Age) = (hero, 0);
        OnBegun();
        Object.Active = true;
    }

    protected virtual void OnBegun() { }

    protected sealed override void OnUpdate(float seconds)
    {
        Age += seconds;
        if (IsOn) Show();
        else End();
    }

    protected abstract void Show();

    void End() => PoolUtil.ReturnGO(Object);
}
