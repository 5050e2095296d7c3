namespace VelBase.Singletons;

/// <summary>
/// The rule of all registries. While the wings enter what they own, a key can be taken once. Whoever enters something later takes the
/// place of what is there until the next <see cref="StaticState.Reset"/>: so a test stands in for any wing until its end.
/// </summary>
public static class Registry
{
    static bool s_isComplete;

    /// <param name="what">What the key stands for, for whoever takes it a second time: "table".</param>
    public static void Enter<TKey, TEntry>(this IDictionary<TKey, TEntry> entries, TKey key, TEntry entry, string what)
    {
        if (!s_isComplete && entries.ContainsKey(key))
            throw new InvalidOperationException($"The {what} {key} is entered twice: remove one of the entries.");
        if (entries.Count == 0) StaticState.OnReset(entries.Clear);
        entries[key] = entry;
    }

    /// <summary>All wings have entered theirs.</summary>
    public static void Complete()
    {
        s_isComplete = true;
        StaticState.OnReset(() => s_isComplete = false);
    }
}
