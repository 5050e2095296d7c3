namespace Outside;

/// <summary>Reminders that the system shows while the player does something else.</summary>
public interface INotifications
{
    bool CanShow { get; }

    /// <summary>Replaces an earlier reminder with the same id.</summary>
    void Schedule(int id, string title, string text, TimeSpan delay);

    void Cancel(int id);
}
