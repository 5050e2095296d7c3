using Boot;

namespace Tracking;

/// <summary>
/// What every tracker does to send an event: nothing in cheat mode, else describe the player anew and send. A failure is logged and
/// never reaches the caller.
/// </summary>
public static class Analytics
{
    static readonly Dictionary<string, Func<PlayerSaveLoadService, string?>> s_userProperties = [];

    /// <summary>
    /// Tells where one of the <see cref="FirebaseUserProperty"/> comes from. The player's records serve at any time, also before the
    /// features that own them are there. A property that nobody tells is cleared.
    /// </summary>
    public static void Describe(string userProperty, Func<PlayerSaveLoadService, string?> read) =>
        s_userProperties.Enter(userProperty, read, "user property");

    /// <summary>A parameter is a whole number (<see cref="long"/>), a <see cref="double"/> or a text.</summary>
    /// <param name="alsoCheating">The event counts in cheat mode too; the player is not described then.</param>
    public static void Log(string eventName, Func<IReadOnlyList<(string Name, object? Value)>> parameters, bool alsoCheating = false) => Send(eventName, () =>
    {
        // A player who owns much takes long to describe.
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
