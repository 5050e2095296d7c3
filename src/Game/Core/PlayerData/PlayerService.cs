namespace PlayerData;

/// <summary>
/// The way to every feature's service: <c>PlayerService.GearService</c>. A wing declares its getters in its file Wiring.cs as
/// <c>=> Singleton.Of&lt;GearService&gt;()</c>, so that a service is made once, by whoever asks first, and enters there too which
/// of them are made while the game starts.
/// </summary>
public static partial class PlayerService
{
    static State Current => Singleton.Of<State>();

    /// <summary>The developer's cheat mode: nothing is reported, and only the periodic saves go on.</summary>
    public static bool IsCheating
    {
        get => Current.IsCheating;
        set => Current.IsCheating = value;
    }

    /// <summary>Whoever plays may reach past the rules.</summary>
    public static bool IsDeveloper => IsCheating || Boot.Application.Options is { IsDeveloper: true };

    /// <summary>Makes a service while the game starts. A task that is answered is awaited.</summary>
    public static void AddToStart(StartOrder place, Func<object?> make) => Current.Start.Enter(place, make, "start of");

    /// <summary>Begins something while the game starts.</summary>
    public static void AddToStart(StartOrder place, Action begin) => AddToStart(place, () =>
    {
        begin();
        return null;
    });

    /// <summary>Makes the services that do not exist yet, one hundred of the <see cref="StartOrder"/> a frame.</summary>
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
