using Boot;

namespace Reminders;

/// <summary>What the desktop may remind of, by the number of its message.</summary>
public enum NotificationOfflineType
{
    Alchemy = 101,
    IdleReward = 102,
    Torch = 103,
    Offline3Days = 104,
    Offline5Days = 105,
    Offline7Days = 106,
}

/// <param name="Key">Its texts are "notify_KEY_title" and "notify_KEY_detail".</param>
/// <param name="Delay">How long it takes until then; nothing while there is nothing to wait for.</param>
/// <param name="Detail">Fills the text.</param>
public sealed record Reminder(string Key, Func<TimeSpan?> Delay, Func<string>? Detail = null);

/// <summary>Lets the desktop tell what happens while the player looks elsewhere, if he has asked for it.</summary>
public static class LocalNotificationManager
{
    /// <summary>Nobody waits longer for a message.</summary>
    static readonly TimeSpan s_longest = TimeSpan.FromDays(30);

    static readonly Dictionary<NotificationOfflineType, Reminder> s_reminders = [];

    public static bool CanPush => Host.Outside.Notifications.CanShow && PlayerService.SettingService.IsEnableReminders;

    /// <summary>Each wing enters its own.</summary>
    public static void Add(NotificationOfflineType type, Reminder reminder) => s_reminders.Enter(type, reminder, "reminder");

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
