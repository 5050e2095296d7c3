namespace Engine;

/// <summary>The current scene: its root, and the components that are called in each frame.</summary>
public static class Scene
{
    static readonly List<SceneComponent> s_findable = [];

    internal static readonly CallList Updates = new(), FixedUpdates = new();

    public static SceneObject Root { get; private set; } = NewRoot();

    /// <summary>Returns the first component of a type. Finds only <see cref="IFindable"/> components.</summary>
    public static T? Find<T>(bool alsoInactive = false) where T : class
    {
        foreach (var component in s_findable)
            if (component is T found && (alsoInactive || component.Object.ActiveInHierarchy)) return found;
        return null;
    }

    public static IEnumerable<T> FindAll<T>() where T : class => s_findable.OfType<T>();

    public static void Reset()
    {
        Root.Destroy();
        s_findable.Clear();
        Updates.Clear();
        FixedUpdates.Clear();
        Root = NewRoot();
    }

    internal static void Register(SceneComponent component) => s_findable.Add(component);
    internal static void Unregister(SceneComponent component) => s_findable.Remove(component);

    static SceneObject NewRoot()
    {
        var root = new SceneObject("Scene");
        root.Live();
        return root;
    }

    /// <summary>Components in the order in which they were enabled. The list may change while it runs.</summary>
    internal sealed class CallList
    {
        readonly List<SceneComponent?> _items = [];
        readonly Dictionary<SceneComponent, int> _places = [];

        public int Count => _places.Count;

        public void Add(SceneComponent component)
        {
            if (_places.TryAdd(component, _items.Count)) _items.Add(component);
        }

        public void Remove(SceneComponent component)
        {
            if (_places.Remove(component, out int place)) _items[place] = null;
        }

        public void Clear()
        {
            _items.Clear();
            _places.Clear();
        }

        public void Run(float seconds, bool isFixed)
        {
            // A component that is enabled during this run waits for the next one.
            for (int i = 0, count = _items.Count; i < count && i < _items.Count; i++)
            {
                if (_items[i] is not { } component) continue;
                try
                {
                    if (isFixed) component.FixedUpdate(seconds);
                    else component.Update(seconds);
                }
                catch (Exception error) { Loop.Report(error, $"{component.Object} {component.GetType().Name}"); }
            }
            if (_items.Count > _places.Count * 2 + 16) Compact();
        }

        void Compact()
        {
            _items.RemoveAll(item => item == null);
            for (int i = 0; i < _items.Count; i++) _places[_items[i]!] = i;
        }
    }
}
