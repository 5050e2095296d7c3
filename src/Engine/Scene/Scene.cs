using System.Reflection;

namespace Engine;

/// <summary>The current scene.</summary>
public static class Scene
{
    internal static readonly List<SceneComponent> Findable = [];

    public static SceneObject Root { get; private set; } = NewRoot();

    /// <summary>Returns the first component of a type. Finds only <see cref="IFindable"/> components.</summary>
    public static T? Find<T>(bool alsoInactive = false) where T : class
    {
        foreach (var component in Findable)
            if (component is T found && (alsoInactive || component.Object.ActiveInHierarchy)) return found;
        return null;
    }

    public static IEnumerable<T> FindAll<T>() where T : class => Findable.OfType<T>();

    public static void Reset()
    {
        Root.Destroy();
        Findable.Clear();
        Root = NewRoot();
    }

    static SceneObject NewRoot()
    {
        var root = new SceneObject("Scene");
        root.Live();
        return root;
    }
}

/// <summary>Calls a method of all enabled components that override it, in the order in which they were enabled.</summary>
sealed class CallList(string method, Action<SceneComponent, float> call)
{
    readonly List<SceneComponent?> _components = [];

    public bool Takes(Type type) =>
        type.GetMethod(method, BindingFlags.Instance | BindingFlags.NonPublic)!.DeclaringType != typeof(SceneComponent);

    public void Add(SceneComponent component) => _components.Add(component);

    // The list may be running, so the others keep their places.
    public void Remove(SceneComponent component) => _components[_components.IndexOf(component)] = null;

    public void Run(float seconds)
    {
        // A component that is enabled during this run waits for the next one.
        for (int i = 0, count = _components.Count; i < count; i++)
        {
            if (_components[i] is not { } component) continue;
            try { call(component, seconds); }
            catch (Exception error) { Loop.Report(error, $"{component.Object} {component.GetType().Name}"); }
        }
        _components.RemoveAll(component => component == null);
    }
}
