namespace Outside;

public interface IAnalytics
{
    /// <summary>Somebody listens; otherwise nothing has to be told.</summary>
    bool IsHeard => true;

    /// <summary>Whose events and crashes the following ones are.</summary>
    void SetUser(string id);

    /// <summary>Describes the player from now on; null clears the property.</summary>
    void SetUserProperty(string name, string? value);

    /// <summary>A parameter is a whole number (<see cref="long"/>), a <see cref="double"/> or a text.</summary>
    void LogEvent(string name, IReadOnlyList<(string Name, object? Value)> parameters);
}
