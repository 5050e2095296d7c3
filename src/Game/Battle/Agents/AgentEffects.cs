using Effects;

namespace Battle;

/// <summary>
/// The timed effects that run on one fighter, at most one for each type and source. They move on with the physics. Effects may start
/// and end others of the same fighter at any moment.
/// </summary>
public sealed class AgentEffects : SceneComponent, IAgentEffects
{
    readonly List<Entry> _effects = [];
    IAgent _agent = null!;

    sealed record Entry(EffectType Type, int SourceKey, EffectBase Effect);

    public void Init(IAgent agent) => _agent = agent;

    public void InitStats() => RemoveAllEffect();

    public void AddEffects(IEnumerable<EffectData> effects)
    {
        List<EffectType> started = [];
        foreach (var effect in effects)
        {
            // Further ones of a type have places of their own, or only the last would run.
            var earlier = started.Count(type => type == effect.effectType);
            ActiveEffect(effect, earlier == 0 ? _agent.InstanceId : -earlier);
            started.Add(effect.effectType);
        }
    }

    public void ActiveEffect(in EffectData effect, int sourceKey)
    {
        var running = Find(effect.effectType, sourceKey)?.Effect;
        if (running == null)
        {
            running = EffectHelper.CreateAndGetEffect(effect.effectType);
            if (running == null) return;
            _effects.Add(new Entry(effect.effectType, sourceKey, running));
        }
        // What the old run gave is taken back before the new one gives.
        running.ExitStatus();
        running.InitData(effect, _agent);
        running.EnterStatus();
    }

    public void RemoveEffect(EffectType effectType, int sourceKey)
    {
        if (Find(effectType, sourceKey) is not { } entry) return;
        _effects.Remove(entry);
        entry.Effect.ExitStatus();
    }

    public void RemoveAllEffect()
    {
        while (_effects.Count > 0)
        {
            var last = _effects[^1];
            _effects.RemoveAt(_effects.Count - 1);
            last.Effect.ExitStatus();
        }
    }

    protected override void OnFixedUpdate(float seconds)
    {
        // From the end, so that what an effect adds waits for the next step.
        for (var i = _effects.Count - 1; i >= 0; i--)
        {
            if (i >= _effects.Count) continue;
            var effect = _effects[i].Effect;
            if (effect.StatusExited) _effects.RemoveAt(i);
            else effect.OnUpdate(seconds);
        }
    }

    Entry? Find(EffectType type, int sourceKey)
    {
        foreach (var entry in _effects)
            if (entry.Type == type && entry.SourceKey == sourceKey) return entry;
        return null;
    }
}
