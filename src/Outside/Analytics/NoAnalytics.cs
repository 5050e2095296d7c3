namespace Outside;

/// <summary>Nothing about the player leaves the machine.</summary>
public sealed class NoAnalytics : IAnalytics
{
    public bool IsHeard => false;

    public void SetUser(string id) { }

    public void SetUserProperty(string name, string? value) { }

    public void LogEvent(string name, IReadOnlyList<(string Name, object? Value)> parameters) { }
}
