namespace PlayerData;

/// <summary>
/// Access to every feature's service, such as <c>PlayerService.GearService</c>. Each wing declares its getters in its Wiring.cs as
/// <c>Singleton.Of&lt;GearService&gt;()</c>, so that a service is made once, on first use.
/// </summary>
public static partial class PlayerService
{
    static State Current => Singleton.Of<State>();

    /// <summary>Whether the developer's cheat mode is on. It stops most analytics and some saves, such as the one when the game closes.</summary>
    public static bool IsCheating
    {
        get => Current.IsCheating;
        set => Current.IsCheating = value;
    }

    /// <summary>Whether the player is a developer, who may bypass the rules.</summary>
    public static bool IsDeveloper => IsCheating || Boot.Application.Options is { IsDeveloper: true };

    /// <summary>Registers a service to be made while the game starts. A returned task is awaited.</summary>
    public static void AddToStart(StartOrder place, Func<object?> make) => Current.Start.Register(place, make, "start of");

    public static void AddToStart(StartOrder place, Action begin) => AddToStart(place, () =>
    {
        begin();
        return null;
    });

    /// <summary>Makes the registered services, those in the same hundred of the <see cref="StartOrder"/> in one frame.</summary>
    public static async Task InitializeServices()
    {
        foreach (var frame in Current.Start.GroupBy(step => (int)step.Key / 100).ToArray())
        {
            foreach (var (_, make) in frame)
            {
                if (make() is Task task) await task;
            }
            await Wait.NextFrame();
        }
    }

    public static void ChangeCheatStatus()
    {
        IsCheating = !IsCheating;
        typeof(PlayerService).Pub(MessageId.cheat_status_change);
    }

    sealed class State
    {
        public readonly SortedDictionary<StartOrder, Func<object?>> Start = [];
        public bool IsCheating;
    }
}
