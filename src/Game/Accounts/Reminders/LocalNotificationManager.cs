using Boot;

namespace Reminders;

/// <summary>The reminders, with the numbers of their notifications.</summary>
public enum NotificationOfflineType
{
    Alchemy = 101,
    IdleReward = 102,
    Torch = 103,
    Offline3Days = 104,
    Offline5Days = 105,
    Offline7Days = 106,
}

/// <param name="Key">Part of the keys of its texts, "notify_KEY_title" and "notify_KEY_detail".</param>
/// <param name="Delay">Time until the reminder; null while there is nothing to remind of.</param>
/// <param name="Detail">Value to fill into the detail text.</param>
public sealed record Reminder(string Key, Func<TimeSpan?> Delay, Func<string>? Detail = null);

/// <summary>Shows reminders on the desktop while the player is in another window.</summary>
public static class LocalNotificationManager
{
    /// <summary>Longest delay of a reminder.</summary>
    static readonly TimeSpan s_longest = TimeSpan.FromDays(30);

    static readonly Dictionary<NotificationOfflineType, Reminder> s_reminders = [];

    public static bool CanPush => Host.Outside.Notifications.CanShow && PlayerService.SettingService.IsEnableReminders;

    public static void Add(NotificationOfflineType type, Reminder reminder) => s_reminders.Register(type, reminder, "reminder");

    public static void OnApplicationFocus(bool hasFocus)
    {
        if (!Singleton.Of<PlayerSaveLoadService>().IsStart) return;
        foreach (var type in s_reminders.Keys) Host.Outside.Notifications.Cancel((int)type);
        if (hasFocus || !CanPush) return;
        foreach (var (type, reminder) in s_reminders)
            if (reminder.Delay() is { } delay && delay > TimeSpan.Zero && delay <= s_longest) Schedule(type, reminder, delay);
    }

    static void Schedule(NotificationOfflineType type, Reminder reminder, TimeSpan delay) => Host.Outside.Notifications.Schedule((int)type,
        GetLocalizedString($"notify_{reminder.Key}_title"), GetLocalizedString($"notify_{reminder.Key}_detail", reminder.Detail?.Invoke()), delay);
}
