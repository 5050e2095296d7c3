using Boot;

namespace Tracking;

/// <summary>Sends the events of all trackers. A failure is logged and never reaches the caller.</summary>
public static class Analytics
{
    static readonly Dictionary<string, Func<PlayerSaveLoadService, string?>> s_userProperties = [];

    /// <summary>
    /// Registers how a property from <see cref="FirebaseUserProperty"/> is read from the player's records, which exist even before the services that
    /// own them. A property that is not registered is cleared.
    /// </summary>
    public static void Describe(string userProperty, Func<PlayerSaveLoadService, string?> read) =>
        s_userProperties.Register(userProperty, read, "user property");

    /// <summary>
    /// Updates the player's properties, and sends an event. Each parameter is a <see cref="long"/>, a <see cref="double"/> or a text.
    /// </summary>
    /// <param name="alsoCheating">Whether the event is sent even in cheat mode.</param>
    public static void Log(string eventName, Func<IReadOnlyList<(string Name, object? Value)>> parameters, bool alsoCheating = false) => Send(eventName, () =>
    {
        // Reading the properties of a player who owns much takes long.
        if (!Host.Outside.Analytics.IsHeard) return;
        if (!PlayerService.IsCheating) DescribePlayer();
        Host.Outside.Analytics.LogEvent(eventName, parameters());
    }, alsoCheating);

    static void DescribePlayer()
    {
        foreach (string name in FirebaseUserProperty.All)
        {
            string? value = s_userProperties.GetValueOrDefault(name)?.Invoke(Singleton.Of<PlayerSaveLoadService>());
            Host.Outside.Analytics.SetUserProperty(name, string.IsNullOrEmpty(value) ? null : value);
        }
    }

    internal static void Send(string eventName, Action send, bool alsoCheating = false)
    {
        if (PlayerService.IsCheating && !alsoCheating) return;
        try
        {
            send();
        }
        catch (Exception failure)
        {
            LogHelper.LogError($"[ANALYTICS] {eventName} was not sent. {failure}");
        }
    }
}
