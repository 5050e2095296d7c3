using Logging;

namespace Config;

/// <summary>
/// The tables of the game, each made when it is first asked for and kept for the run. One that is broken or unknown is logged and
/// answered without rows, so that the player loses a feature and not the game.
/// </summary>
public sealed class LoadResourceService
{
    private readonly Dictionary<Type, object> _resourceCached = [];

    public T LoadCsv<T>() where T : class, new()
    {
        if (_resourceCached.TryGetValue(typeof(T), out var cached)) return (T)cached;
        var table = Make<T>();
        _resourceCached.TryAdd(typeof(T), table);
        return table;
    }

    private static T Make<T>() where T : class, new()
    {
        try
        {
            if (Tables.MakerOf(typeof(T)) is { } make) return (T)make();
            LogHelper.LogError("TABLES", $"Nobody entered the table {typeof(T)}: its wing does that in Wiring.cs.");
        }
        catch (Exception error)
        {
            LogHelper.LogError("TABLES", $"The table {typeof(T)} cannot be made. {error.Message}");
        }
        return new T();
    }
}
