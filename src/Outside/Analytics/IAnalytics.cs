namespace Outside;

public interface IAnalytics
{
    /// <summary>Whether anybody receives the events. If not, callers need not send any.</summary>
    bool IsHeard => true;

    /// <summary>Sets the user to whom all further events belong.</summary>
    void SetUser(string id);

    /// <summary>Sets a property of the player; null clears it.</summary>
    void SetUserProperty(string name, string? value);

    /// <summary>A parameter is a whole number (<see cref="long"/>), a <see cref="double"/> or a text.</summary>
    void LogEvent(string name, IReadOnlyList<(string Name, object? Value)> parameters);
}
