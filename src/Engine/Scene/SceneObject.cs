using System.Numerics;

namespace Engine;

/// <summary>State of an object or a component.</summary>
enum SceneState
{
    /// <summary>Not in the scene yet, so no component is called.</summary>
    New,
    /// <summary>In the scene, but switched off, or below an object that is.</summary>
    Off,
    On,
    Destroyed,
}

/// <summary>An object of the scene, with components and children.</summary>
public sealed class SceneObject
{
    static int s_lastId;

    readonly List<SceneObject> _children = [];
    readonly List<SceneComponent> _components = [];
    SceneState _state;
    Matrix3x2? _world;

    public SceneObject(string name, SceneObject? parent = null)
    {
        Name = name;
        if (parent != null) SetParent(parent);
    }

    public string Name { get; set; }
    public int InstanceId { get; } = ++s_lastId;
    public SceneObject? Parent { get; private set; }
    /// <summary>Code that runs in each frame uses an index, since "foreach" would allocate.</summary>
    public IReadOnlyList<SceneObject> Children => _children;
    /// <summary>The rectangle of this object, if it belongs to the interface.</summary>
    public Widget? Widget { get; internal set; }

    /// <summary>Whether the object is in the scene, even if it is switched off.</summary>
    public bool IsLiving => _state is SceneState.Off or SceneState.On;
    public bool IsDestroyed => _state == SceneState.Destroyed;
    public bool ActiveInHierarchy => _state == SceneState.On;

    /// <summary>Whether the object itself is switched on, even if a parent is not.</summary>
    public bool Active
    {
        get;
        set
        {
            if (field == value) return;
            field = value;
            Parent?.Widget?.MarkForLayout();
            RefreshActive();
        }
    } = true;

    public Vector2 Position { get; set { if (field != value) { field = value; Moved(); } } }
    public Vector2 Scale { get; set { if (field != value) { field = value; Moved(); } } } = Vector2.One;
    /// <summary>Angle in degrees, counter-clockwise.</summary>
    public float Rotation { get; set { if (field != value) { field = value; Moved(); } } }

    /// <summary>Matrix from this object's space to world space.</summary>
    public Matrix3x2 World
    {
        get
        {
            if (_world is { } known) return known;
            var world = Rotation == 0
                ? new Matrix3x2(Scale.X, 0, 0, Scale.Y, Position.X, Position.Y)
                : Matrix3x2.CreateScale(Scale) * Matrix3x2.CreateRotation(Rotation * MathF.PI / 180)
                    * Matrix3x2.CreateTranslation(Position);
            if (Parent != null) world *= Parent.World;
            _world = world;
            return world;
        }
    }

    public Vector2 WorldPosition
    {
        get => World.Translation;
        set => Position = Parent == null ? value : ToLocal(Parent.World, value);
    }

    public static Vector2 ToLocal(in Matrix3x2 space, Vector2 point) =>
        Matrix3x2.Invert(space, out var back) ? Vector2.Transform(point, back) : Vector2.Zero;

    void Moved()
    {
        if (_world == null) return;
        _world = null;
        foreach (var child in _children) child.Moved();
    }

    /// <summary>Adds a component. If the object is already in the scene, OnCreated runs at once.</summary>
    public T Add<T>(T component) where T : SceneComponent
    {
        component.Object = this;
        _components.Add(component);
        if (IsLiving)
        {
            component.Create();
            component.SetEnabled(ActiveInHierarchy);
        }
        return component;
    }

    public T Add<T>() where T : SceneComponent, new() => Add(new T());

    public void SetParent(SceneObject parent)
    {
        if (parent == Parent || IsDestroyed) return;
        if (parent.IsDestroyed)
        {
            // The object comes too late: an async method may have outlived its view.
            Destroy();
            return;
        }
        Parent?._children.Remove(this);
        Parent?.Widget?.MarkForLayout();
        Parent = parent;
        parent._children.Add(this);
        Widget?.MarkForLayout();
        parent.Widget?.MarkForLayout();
        Moved();
        if (_state == SceneState.New && parent.IsLiving) Live();
        else RefreshActive();
    }

    public int SiblingIndex
    {
        get => Parent?._children.IndexOf(this) ?? 0;
        set
        {
            if (Parent == null) return;
            Parent._children.Remove(this);
            Parent._children.Insert(Math.Clamp(value, 0, Parent._children.Count), this);
            Parent.Widget?.MarkForLayout();
        }
    }

    public void SetAsLastSibling() => SiblingIndex = int.MaxValue;

    public T? Get<T>() where T : class
    {
        foreach (var component in _components)
            if (component is T found) return found;
        return null;
    }

    /// <summary>The first component of a kind on this object or below it.</summary>
    public T? GetInChildren<T>(bool alsoInactive = true) where T : class
    {
        if (!alsoInactive && !ActiveInHierarchy) return null;
        if (Get<T>() is { } own) return own;
        foreach (var child in _children)
            if (child.GetInChildren<T>(alsoInactive) is { } found) return found;
        return null;
    }

    public T? GetInParents<T>() where T : class
    {
        for (var place = this; place != null; place = place.Parent)
            if (place.Get<T>() is { } found) return found;
        return null;
    }

    /// <summary>All components of a kind on this object and below it.</summary>
    public List<T> GetAllInChildren<T>(bool alsoInactive = true, List<T>? found = null) where T : class
    {
        found ??= [];
        if (!alsoInactive && !ActiveInHierarchy) return found;
        foreach (var component in _components)
            if (component is T match) found.Add(match);
        foreach (var child in _children) child.GetAllInChildren(alsoInactive, found);
        return found;
    }

    public void Destroy()
    {
        if (IsDestroyed) return;
        Parent?._children.Remove(this);
        Active = false;
        End();
        Parent = null;
    }

    public void DestroyChildren()
    {
        // A destroyed object keeps its list of children, so without the check this loop might never end.
        while (!IsDestroyed && _children.Count > 0) _children[^1].Destroy();
    }

    /// <summary>State that an object in the scene should have.</summary>
    SceneState Wanted => Active && Parent?.ActiveInHierarchy != false ? SceneState.On : SceneState.Off;

    /// <summary>Enters the scene, with all objects below.</summary>
    internal void Live()
    {
        _state = Wanted;
        for (int i = 0; i < _components.Count; i++) _components[i].Create();
        // The components of a child may add, move or destroy others.
        while (_children.Find(child => child._state == SceneState.New) is { } child) child.Live();
        for (int i = 0; i < _components.Count; i++) _components[i].SetEnabled(ActiveInHierarchy);
    }

    void RefreshActive()
    {
        var state = Wanted;
        if (!IsLiving || state == _state) return;
        _state = state;
        // If a component switches the object again, that call informs all others.
        for (int i = 0; i < _components.Count && _state == state; i++) _components[i].SetEnabled(ActiveInHierarchy);
        for (int i = 0; i < _children.Count && _state == state; i++) _children[i].RefreshActive();
    }

    void End()
    {
        _state = SceneState.Destroyed;
        // The end of a child may destroy others as well.
        for (int i = _children.Count - 1; i >= 0; i--)
            if (i < _children.Count) _children[i].End();
        for (int i = 0; i < _components.Count; i++) _components[i].End();
    }

    public override string ToString() => Parent == null ? Name : $"{Parent}/{Name}";
}
