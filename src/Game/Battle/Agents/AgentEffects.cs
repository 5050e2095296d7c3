namespace Battle;

/// <summary>
/// The timed effects that run on one fighter, at most one for each type and source key. An effect may start or end others at any moment.
/// </summary>
public sealed class AgentEffects : SceneComponent, IAgentEffects
{
    readonly List<Entry> _effects = [];
    IAgent _agent = null!;

    /// <param name="Giver">Name of the source, if it added several effects together.</param>
    sealed record Entry(EffectType Type, int SourceKey, EffectBase Effect, string? Giver);

    public void Init(IAgent agent) => _agent = agent;

    public void InitStats() => RemoveAllEffect();

    public void AddEffects(IEnumerable<EffectData> effects, string giver)
    {
        while (_effects.Find(entry => entry.Giver == giver) is { } earlier) Remove(earlier);
        foreach (var effect in effects) Start(effect, FreeKey(effect.effectType), giver);
    }

    /// <summary>Returns the fighter's own id for the first effect of a type, and unused negative numbers for further ones.</summary>
    int FreeKey(EffectType type)
    {
        int key = _agent.InstanceId;
        for (int next = -1; Find(type, key) != null; next--) key = next;
        return key;
    }

    public void ActiveEffect(in EffectData effect, int sourceKey)
    {
        // Undoes the changes of the old effect before the new one starts.
        RemoveEffect(effect.effectType, sourceKey);
        Start(effect, sourceKey, giver: null);
    }

    void Start(in EffectData data, int sourceKey, string? giver)
    {
        if (EffectHelper.CreateAndGetEffect(data.effectType) is not { } effect) return;
        _effects.Add(new Entry(data.effectType, sourceKey, effect, giver));
        effect.InitData(data, _agent);
        effect.EnterStatus();
    }

    public void RemoveEffect(EffectType effectType, int sourceKey)
    {
        if (Find(effectType, sourceKey) is { } entry) Remove(entry);
    }

    public void RemoveAllEffect()
    {
        while (_effects.Count > 0) Remove(_effects[^1]);
    }

    void Remove(Entry entry)
    {
        _effects.Remove(entry);
        entry.Effect.ExitStatus();
    }

    protected override void OnFixedUpdate(float seconds)
    {
        // The loop runs backwards, so that an effect that is added meanwhile waits for the next step.
        for (int i = _effects.Count - 1; i >= 0; i--)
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
