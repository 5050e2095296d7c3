using System.Collections.Concurrent;
using System.Diagnostics;

namespace Config;

/// <summary>
/// The tables of the game, each made when it is first asked for and kept for the run. One that is broken or unknown is logged and
/// answered without rows, so that the player loses a feature and not the game.
/// </summary>
public sealed class LoadResourceService
{
    const int MILLISECONDS_A_FRAME = 10;

    readonly ConcurrentDictionary<Type, Lazy<object>> _tables = [];

    public T LoadCsv<T>() where T : class, new() => (T)Load(typeof(T));

    /// <summary>Makes all tables on another thread, while this one goes on and takes those that it needs.</summary>
    public void MakeAhead()
    {
        var types = Tables.Types;
        Task.Run(() => Array.ForEach(types, type => Load(type))).Forget();
    }

    /// <summary>
    /// Makes all tables that nobody has asked for yet. Where somebody waits for the start, as many a frame as it can take; else all in one,
    /// or the speed of the machine would decide how the evening goes.
    /// </summary>
    public async Task PreloadCsv()
    {
        // Whoever has just started the game may still put tables in the place of others.
        await Wait.NextFrame();
        var frame = Stopwatch.StartNew();
        // From the end, to meet whoever began before.
        foreach (var type in Tables.Types.Reverse())
        {
            Load(type);
            if (!Boot.Application.Options.HasHelpers || frame.ElapsedMilliseconds < MILLISECONDS_A_FRAME) continue;
            await Wait.NextFrame();
            frame.Restart();
        }
    }

    object Load(Type type) => _tables.GetOrAdd(type, static type => new(() => Make(type))).Value;

    static object Make(Type type)
    {
        try
        {
            if (Tables.MakerOf(type) is { } make) return make();
            LogHelper.LogError("TABLES", $"Nobody entered the table {type}: its wing does that in Wiring.cs.");
        }
        catch (Exception error)
        {
            LogHelper.LogError("TABLES", $"The table {type} cannot be made. {Tables.Tell(error)}");
        }
        return Activator.CreateInstance(type)!;
    }
}
