namespace Effects;

/// <summary>The features that grant effects, in the order in which their effects are gathered.</summary>
public enum EffectSource
{
    zodiac,
    artifact,
    relic,
    mastery,
    trait,
    hero,
    item_linking,
    research,
    ring,
    booster,
    booster_vip,

    // What the player owns and wears changes the player's stats alone, and stands in a place of its own in their formula.
    pet_items,
    gear_items,
    skill_items,
}

/// <summary>
/// Each wing enters here, once, how to read the effects that its features grant:
/// <code>EffectSources.Add(EffectSource.relic, () => PlayerService.RelicService.GetRelicTotalEffects());</code>
/// A feature updates its list first and publishes its message then.
/// </summary>
public static class EffectSources
{
    static readonly Dictionary<EffectSource, Func<IEnumerable<EffectData>>> s_sources = [];

    public static void Add(EffectSource source, Func<IEnumerable<EffectData>> read)
    {
        if (!s_sources.TryAdd(source, read)) throw new InvalidOperationException($"The effects of {source} are entered twice: remove one.");
        StaticState.OnReset(() => s_sources.Remove(source));
    }

    /// <summary>For tests that enter effects of their own.</summary>
    public static void Clear() => s_sources.Clear();

    public static IEnumerable<EffectData> Read(EffectSource source) => s_sources.TryGetValue(source, out var read) ? read() : [];
}
