using System.Diagnostics;

namespace Config;

/// <summary>
/// The tables of the game, each made when it is first asked for and kept for the run. One that is broken or unknown is logged and
/// answered without rows, so that the player loses a feature and not the game.
/// </summary>
public sealed class LoadResourceService
{
    const int MILLISECONDS_A_FRAME = 10;

    readonly Dictionary<Type, object> _resourceCached = [];

    public T LoadCsv<T>() where T : class, new() => (T)Load(typeof(T));

    /// <summary>Makes all tables that nobody has asked for yet, as many a frame as it can take.</summary>
    public async Task PreloadCsv()
    {
        // Whoever has just started the game may still put tables in the place of others.
        await Wait.NextFrame();
        var frame = Stopwatch.StartNew();
        foreach (var type in Tables.Types)
        {
            Load(type);
            if (frame.ElapsedMilliseconds < MILLISECONDS_A_FRAME) continue;
            await Wait.NextFrame();
            frame.Restart();
        }
    }

    object Load(Type type)
    {
        if (!_resourceCached.TryGetValue(type, out var table)) _resourceCached[type] = table = Make(type);
        return table;
    }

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
