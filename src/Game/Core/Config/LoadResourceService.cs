using System.Collections.Concurrent;
using System.Diagnostics;

namespace Config;

/// <summary>
/// The tables of the game. Each is made once and kept until the game ends. A broken or unknown table is logged and returned without rows, so
/// that the player loses a feature and not the game.
/// </summary>
public sealed class LoadResourceService
{
    const int MILLISECONDS_A_FRAME = 10;

    readonly ConcurrentDictionary<Type, Lazy<object>> _tables = [];

    public T LoadCsv<T>() where T : class, new() => (T)Load(typeof(T));

    /// <summary>Makes all tables on another thread.</summary>
    public void MakeAhead()
    {
        var types = Tables.Types;
        Task.Run(() => Array.ForEach(types, type => Load(type))).Forget();
    }

    /// <summary>
    /// Makes all tables that are not made yet. If a player waits for the start, the work is spread over several frames. Otherwise all tables are made
    /// in one frame, since the result must not depend on the speed of the machine.
    /// </summary>
    public async Task PreloadCsv()
    {
        // The wait lets a test that has just started the game replace tables first.
        await Wait.NextFrame();
        var frame = Stopwatch.StartNew();
        // MakeAhead may be making the tables on another thread, beginning with the first. So this thread begins with the last.
        foreach (var type in Tables.Types.Reverse())
        {
            Load(type);
            if (!Boot.Application.Options.HasHelpers || frame.ElapsedMilliseconds < MILLISECONDS_A_FRAME) continue;
            await Wait.NextFrame();
            frame.Restart();
        }
    }

    internal object Load(Type type) => _tables.GetOrAdd(type, static type => new(() => Make(type))).Value;

    static object Make(Type type)
    {
        try
        {
            if (Tables.MakerOf(type) is { } make) return make();
            LogHelper.LogError("TABLES", $"The table {type} is not registered: its wing must add it in Wiring.cs.");
        }
        catch (Exception error)
        {
            LogHelper.LogError("TABLES", $"The table {type} is empty until this is fixed: {Tables.Describe(error)}");
        }
        return Activator.CreateInstance(type)!;
    }
}
