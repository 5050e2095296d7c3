/*
 * Wraps each message in colour mark-up and passes it to Write, which either drops it or sends it
 * to the console and to the subscribers of Written. One shared flag, off at first and set by
 * LoadReporter, lets information and warnings through; errors ignore it. The text is built before
 * that test, so even a dropped message costs its formatting.
 */
using System.Text.RegularExpressions;

namespace Logging;

public enum LogLevel
{
    Info,
    Warning,
    Error,
}

/// <summary>Writes the game's log: errors always, information and warnings only once logging is switched on.</summary>
public static partial class LogHelper
{
    const string INFO_COLOR = "black";
    const string WARNING_COLOR = "yellow";
    const string ERROR_COLOR = "red";

    /// <summary>Key of the log viewer's template.</summary>
    public const string LogViewer = "LogViewer";

    public static bool isEnableLog;

    static Widget? s_viewer;

    /// <summary>Raised for each written line, with its colour mark-up.</summary>
    public static event Action<LogLevel, string>? Written;

    public static void Log(object? message) => Write(LogLevel.Info, FormatMessage(INFO_COLOR, message));

    public static void Log(string category, object? message) => Write(LogLevel.Info, FormatMessageWithCategory(INFO_COLOR, category, message));

    public static void LogWarning(object? message) => Write(LogLevel.Warning, FormatMessage(WARNING_COLOR, message));

    public static void LogWarning(string category, object? message) =>
        Write(LogLevel.Warning, FormatMessageWithCategory(WARNING_COLOR, category, message));

    public static void LogError(object? message) => Write(LogLevel.Error, FormatMessage(ERROR_COLOR, message));

    public static void LogError(string category, object? message) =>
        Write(LogLevel.Error, FormatMessageWithCategory(ERROR_COLOR, category, message));

    /// <summary>
    /// Keeps neither the type nor the stack trace; to log those, pass the exception itself to
    /// LogError.
    /// </summary>
    public static void LogException(Exception exception) => LogError(exception.Message);

    /// <summary>Switches logging on until the game ends, and opens the log viewer.</summary>
    public static void LoadReporter()
    {
        // Set before the viewer is made, so logging is on even if its template yields no widget.
        isEnableLog = true;
        if (s_viewer.IsAlive() || Templates.Make(LogViewer)?.Widget is not { } viewer) return;
        s_viewer = Boot.Application.Canvas.Add(viewer);
    }

    static string FormatMessage(string color, object? message) => $"<color={color}>{message}</color>";

    static string FormatMessageWithCategory(string color, string category, object? message) =>
        $"<color={color}><b>[{category}]</b> {message}</color>";

    static void Write(LogLevel level, string text)
    {
        // Leaves before the event as well, so subscribers do not receive dropped lines either.
        if (level != LogLevel.Error && !isEnableLog) return;
        (level == LogLevel.Error ? Console.Error : Console.Out).WriteLine(Markup().Replace(text, ""));
        Written?.Invoke(level, text);
    }

    /// <summary>
    /// Matches opening and closing color and b tags, including those inside a message: an error "x"
    /// of category TEXTS is printed as "[TEXTS] x".
    /// </summary>
    [GeneratedRegex("</?(color|b)(=[^>]*)?>")]
    private static partial Regex Markup();
}
