namespace Outside;

/// <summary>Reminders that the system shows while the game is closed.</summary>
public interface INotifications
{
    Task<bool> AskPermission();
    void Schedule(int id, string title, string text, DateTime time);
    void Cancel(int id);
}
