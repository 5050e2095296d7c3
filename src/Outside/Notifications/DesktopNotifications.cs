using System.ComponentModel;
using System.Diagnostics;

namespace Outside;

/// <summary>Shows notifications with notify-send, a tool of Linux desktops, as long as the game is open.</summary>
/// <param name="folders">Folders in which the tool may lie, in the form of the variable PATH.</param>
public sealed class DesktopNotifications(string? folders) : INotifications
{
    const string Tool = "notify-send";

    readonly string? _tool = (folders ?? "").Split(Path.PathSeparator, StringSplitOptions.RemoveEmptyEntries)
        .Select(folder => Path.Combine(folder, Tool)).FirstOrDefault(File.Exists);
    readonly Dictionary<int, Timer> _waiting = [];

    public bool CanShow => _tool != null;

    public void Schedule(int id, string title, string text, TimeSpan delay)
    {
        Cancel(id);
        // The timer runs outside the game's loop, which stands still while the window is minimised.
        if (_tool is { } tool) _waiting[id] = new Timer(_ => Show(tool, title, text), null, delay, Timeout.InfiniteTimeSpan);
    }

    public void Cancel(int id)
    {
        if (_waiting.Remove(id, out var timer)) timer.Dispose();
    }

    static void Show(string tool, string title, string text)
    {
        try
        {
            Process.Start(new ProcessStartInfo(tool, ["--app-name=Lanternway", "--", title, text])
            { RedirectStandardOutput = true, RedirectStandardError = true })?.Dispose();
        }
        catch (Exception error) when (error is Win32Exception or IOException)
        {
            // The player only misses a reminder.
        }
    }
}
