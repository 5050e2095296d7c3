using Logging;

namespace VelBase;

/// <summary>What can be made by key: views, fighters, effects. Each wing enters its own.</summary>
public static class Templates
{
    static readonly Dictionary<string, Func<SceneObject>> s_makers = [];

    public static void Add(string key, Func<SceneObject> make) => s_makers[key] = make;

    /// <summary>A view, or another widget; the key of a view is the name of its enumeration value.</summary>
    public static void Add<T>(string key) where T : Widget, new() => s_makers[key] = () => new T().Object;

    public static bool Has(string key) => s_makers.ContainsKey(key);

    public static IEnumerable<string> Keys => s_makers.Keys;

    /// <summary>A fresh object of that key, not yet in the scene; nothing, with a log line, for an unknown key.</summary>
    public static SceneObject? Make(string key)
    {
        if (s_makers.TryGetValue(key, out var make))
        {
            var made = make();
            made.Name = key;
            return made;
        }
        LogHelper.LogError($"[TEMPLATES] There is nothing to make for the key '{key}'.");
        return null;
    }
}
