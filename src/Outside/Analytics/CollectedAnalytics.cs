/*
 * Keeps what it is told in memory, events in the order of their calls.
 */
namespace Outside;

/// <summary>Collects events, so that tests can check them.</summary>
public sealed class CollectedAnalytics : IAnalytics
{
    public string User { get; private set; } = "";

    public Dictionary<string, string?> UserProperties { get; } = [];

    public List<(string Name, IReadOnlyList<(string Name, object? Value)> Parameters)> Events { get; } = [];

    public void SetUser(string id) => User = id;

    /// <summary>
    /// Null is stored like any other value, so a test can tell a cleared property from one that was
    /// never set.
    /// </summary>
    public void SetUserProperty(string name, string? value) => UserProperties[name] = value;

    public void LogEvent(string name, IReadOnlyList<(string Name, object? Value)> parameters) => Events.Add((name, parameters));
}
