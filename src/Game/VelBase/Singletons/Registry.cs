namespace VelBase.Singletons;

/// <summary>
/// Adds entries to the registries. While the wings register their entries, each key can be used only once. After that, a new entry replaces the
/// existing one, so that tests can replace any entry.
/// </summary>
public static class Registry
{
    static bool s_isComplete;

    /// <param name="what">Kind of the entry, such as "table", for the error message.</param>
    public static void Register<TKey, TEntry>(this IDictionary<TKey, TEntry> entries, TKey key, TEntry entry, string what)
    {
        if (!s_isComplete && entries.ContainsKey(key))
            throw new InvalidOperationException($"The {what} {key} is registered twice: remove one of the registrations.");
        if (entries.Count == 0) StaticState.OnReset(entries.Clear);
        entries[key] = entry;
    }

    /// <summary>Ends the registration by the wings.</summary>
    public static void Complete()
    {
        s_isComplete = true;
        StaticState.OnReset(() => s_isComplete = false);
    }
}
