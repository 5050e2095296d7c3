namespace VelBase;

/// <summary>All objects that can be made by key, such as views, fighters and effects. Each wing registers its own.</summary>
public static class Templates
{
    static readonly Dictionary<string, Template> s_templates = [];

    sealed record Template(Func<SceneObject> Make, Type? Widget = null, Func<object?[]>? Sample = null);

    public static void Add(string key, Func<SceneObject> make) => s_templates.Register(key, new Template(make), "template");

    /// <summary>The key of a view is usually its name in an enum such as ModalType.</summary>
    /// <param name="sample">Arguments with which the workshop and the tests open the view.</param>
    public static void Add<T>(string key, Func<object?[]>? sample = null) where T : Widget, new() =>
        s_templates.Register(key, new Template(() => new T().Object, typeof(T), sample), "template");

    public static bool Has(string key) => s_templates.ContainsKey(key);

    /// <summary>Returns the keys of all widgets of a type, such as all modals.</summary>
    public static IEnumerable<string> KeysOf<T>() where T : Widget =>
        s_templates.Where(entry => entry.Value.Widget?.IsAssignableTo(typeof(T)) == true).Select(entry => entry.Key);

    public static object?[] SampleOf(string key) => s_templates.GetValueOrDefault(key)?.Sample?.Invoke() ?? [];

    /// <summary>Makes a new object that is not yet in the scene. An unknown key is logged and returns null.</summary>
    public static SceneObject? Make(string key)
    {
        if (s_templates.TryGetValue(key, out var template))
        {
            var made = template.Make();
            made.Name = key;
            return made;
        }
        LogHelper.LogError($"[TEMPLATES] There is no template with the key '{key}'.");
        return null;
    }
}
