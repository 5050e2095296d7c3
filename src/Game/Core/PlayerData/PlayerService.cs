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

    /// <summary>
    /// Makes a service in this group of the start. The groups, and the places in them, are in an order in which each service finds
    /// those that it needs. A task that is answered is awaited.
    /// </summary>
    public static void AddToStart(int group, int place, Func<object> make) => Current.Start.Add((group, place, make));

    /// <summary>Makes the services that do not exist yet, one group a frame.</summary>
    public static async Task InitializeServices()
    {
        foreach (var group in Current.Start.GroupBy(step => step.Group).OrderBy(group => group.Key).ToArray())
        {
            foreach (var step in group.OrderBy(step => step.Place))
            {
                if (step.Make() is Task task) await task;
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
        public readonly List<(int Group, int Place, Func<object> Make)> Start = [];
        public bool IsCheating;
    }
}
