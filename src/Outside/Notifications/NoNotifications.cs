namespace Outside;

/// <summary>A closed desktop game has nothing that could show a reminder, so it never gets the permission.</summary>
public sealed class NoNotifications : INotifications
{
    public Task<bool> AskPermission() => Task.FromResult(false);
    public void Schedule(int id, string title, string text, DateTime time) { }
    public void Cancel(int id) { }
}
