namespace VelBase;

/// <summary>What can be made by key: views, fighters, effects. Each wing enters its own.</summary>
public static class Templates
{
    static readonly Dictionary<string, Template> s_templates = [];

    sealed record Template(Func<SceneObject> Make, Type? Widget = null, Func<object?[]>? Sample = null);

    public static void Add(string key, Func<SceneObject> make) => s_templates.Enter(key, new Template(make), "template");

    /// <summary>A view, or another widget; the key of a view is the name of its enumeration value.</summary>
    /// <param name="sample">Arguments to open the view with when nobody has better ones: in the workshop and in tests.</param>
    public static void Add<T>(string key, Func<object?[]>? sample = null) where T : Widget, new() =>
        s_templates.Enter(key, new Template(() => new T().Object, typeof(T), sample), "template");

    public static bool Has(string key) => s_templates.ContainsKey(key);

    /// <summary>The keys of all widgets of a kind: of all modals, of all views.</summary>
    public static IEnumerable<string> KeysOf<T>() where T : Widget =>
        s_templates.Where(entry => entry.Value.Widget?.IsAssignableTo(typeof(T)) == true).Select(entry => entry.Key);

    public static object?[] SampleOf(string key) => s_templates.GetValueOrDefault(key)?.Sample?.Invoke() ?? [];

    /// <summary>A fresh object of that key, not yet in the scene; nothing, with a log line, for an unknown key.</summary>
    public static SceneObject? Make(string key)
    {
        if (s_templates.TryGetValue(key, out var template))
        {
            var made = template.Make();
            made.Name = key;
            return made;
        }
        LogHelper.LogError($"[TEMPLATES] There is nothing to make for the key '{key}'.");
        return null;
    }
}
