namespace Outside;

/// <summary>Reminders that the system shows while the player does something else.</summary>
public interface INotifications
{
    /// <summary>There is something that shows them.</summary>
    bool CanShow { get; }

    /// <summary>Shows it after that time. An earlier one with the same id gives way.</summary>
    void Schedule(int id, string title, string text, TimeSpan delay);

    void Cancel(int id);
}
