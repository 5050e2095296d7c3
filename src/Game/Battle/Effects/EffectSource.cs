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
    ring_run,

    pet_items,
    gear_items,
    skill_items,
}

/// <summary>
/// Each wing registers here how to read the effects that its features grant, and the messages that report a change of them:
/// <code>
/// EffectSources.Add(EffectSource.trait, () => PlayerService.TraitService.GetAllActiveTraitEffects(), MessageId.trait_buff_change);
/// </code>
/// A feature updates its effects first, and then publishes the message.
/// </summary>
public static class EffectSources
{
    /// <summary>
    /// The sources for owned and worn items. Their effects change only the player's stats, and <see cref="PlayerStatsService"/> reads them
    /// itself.
    /// </summary>
    internal static readonly EffectSource[] Items = [EffectSource.pet_items, EffectSource.gear_items, EffectSource.skill_items];

    static readonly Dictionary<EffectSource, (Func<IEnumerable<EffectData>> Read, Func<IEnumerable<MessageId>> Changes)> s_sources = [];

    public static void Add(EffectSource source, Func<IEnumerable<EffectData>> read, params MessageId[] changes) => Add(source, read, () => changes);

    /// <summary>
    /// For messages that only the feature's service knows: <paramref name="changes"/> is called after that service has been created.
    /// </summary>
    public static void Add(EffectSource source, Func<IEnumerable<EffectData>> read, Func<IEnumerable<MessageId>> changes) =>
        s_sources.Register(source, (read, changes), "effects of");

    public static IEnumerable<EffectData> Read(EffectSource source) => s_sources.TryGetValue(source, out var entry) ? entry.Read() : [];

    /// <summary>Returns the messages that report a change of these sources, each only once.</summary>
    internal static IEnumerable<MessageId> ChangesOf(IEnumerable<EffectSource> sources) =>
        sources.Where(s_sources.ContainsKey).SelectMany(source => s_sources[source].Changes()).Distinct();
}
