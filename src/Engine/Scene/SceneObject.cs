using System.Numerics;

namespace Engine;

/// <summary>An object of the scene, with components and children.</summary>
public sealed class SceneObject
{
    static int s_lastId;

    readonly List<SceneObject> _children = [];
    readonly List<SceneComponent> _components = [];
    Vector2 _position, _scale = Vector2.One;
    float _rotation;
    Matrix3x2 _world;
    bool _active = true, _worldIsKnown;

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
    public IReadOnlyList<SceneComponent> Components => _components;
    /// <summary>The rectangle of this object, if it belongs to the interface.</summary>
    public Widget? Widget { get; internal set; }

    /// <summary>Whether the object has entered the scene. Until then, none of its components is called.</summary>
    public bool IsLiving { get; private set; }
    public bool IsDestroyed { get; private set; }
    public bool ActiveInHierarchy { get; private set; }

    /// <summary>Whether the object itself is switched on, even if a parent is not.</summary>
    public bool Active
    {
        get => _active;
        set
        {
            if (_active == value) return;
            _active = value;
            Parent?.Widget?.MarkForLayout();
            RefreshActive();
        }
    }

    public Vector2 Position { get => _position; set { if (_position != value) { _position = value; Moved(); } } }
    public Vector2 Scale { get => _scale; set { if (_scale != value) { _scale = value; Moved(); } } }
    /// <summary>Angle in degrees, counter-clockwise.</summary>
    public float Rotation { get => _rotation; set { if (_rotation != value) { _rotation = value; Moved(); } } }

    /// <summary>Matrix from this object's space to world space.</summary>
    public Matrix3x2 World
    {
        get
        {
            if (_worldIsKnown) return _world;
            _world = _rotation == 0
                ? new Matrix3x2(_scale.X, 0, 0, _scale.Y, _position.X, _position.Y)
                : Matrix3x2.CreateScale(_scale) * Matrix3x2.CreateRotation(_rotation * MathF.PI / 180) * Matrix3x2.CreateTranslation(_position);
            if (Parent != null) _world *= Parent.World;
            _worldIsKnown = true;
            return _world;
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
        if (!_worldIsKnown) return;
        _worldIsKnown = false;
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

    /// <param name="keepPlace">Whether the object stays at its place in the world.</param>
    public void SetParent(SceneObject? parent, bool keepPlace = false)
    {
        if (parent == Parent || IsDestroyed) return;
        if (parent is { IsDestroyed: true })
        {
            // The object comes too late: an async method may have outlived its view.
            Destroy();
            return;
        }
        var place = !keepPlace ? default : Widget?.CanvasPosition ?? WorldPosition;
        Parent?._children.Remove(this);
        Parent?.Widget?.MarkForLayout();
        Parent = parent;
        parent?._children.Add(this);
        Widget?.MarkForLayout();
        parent?.Widget?.MarkForLayout();
        Moved();
        if (parent is { IsLiving: true }) Live();
        RefreshActive();
        if (!keepPlace) return;
        if (Widget != null) Widget.CanvasPosition = place;
        else WorldPosition = place;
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
        Parent?.Widget?.MarkForLayout();
        _active = false;
        RefreshActive();
        End();
        Parent = null;
    }

    public void DestroyChildren()
    {
        // A destroyed object keeps its list of children, so without the check this loop might never end.
        while (!IsDestroyed && _children.Count > 0) _children[^1].Destroy();
    }

    /// <summary>Enters the scene, with all objects below.</summary>
    internal void Live()
    {
        if (IsDestroyed) return;
        if (!IsLiving)
        {
            IsLiving = true;
            ActiveInHierarchy = _active && Parent?.ActiveInHierarchy != false;
            for (int i = 0; i < _components.Count; i++) _components[i].Create();
        }
        for (int i = 0; i < _children.Count; i++) _children[i].Live();
        for (int i = 0; i < _components.Count; i++) _components[i].SetEnabled(ActiveInHierarchy);
    }

    void RefreshActive()
    {
        bool active = _active && Parent?.ActiveInHierarchy != false && !IsDestroyed;
        if (active == ActiveInHierarchy) return;
        ActiveInHierarchy = active;
        if (IsLiving)
            for (int i = 0; i < _components.Count && ActiveInHierarchy == active; i++) _components[i].SetEnabled(active);
        for (int i = 0; i < _children.Count && ActiveInHierarchy == active; i++) _children[i].RefreshActive();
    }

    void End()
    {
        IsDestroyed = true;
        // The end of a child may destroy others as well.
        for (int i = _children.Count - 1; i >= 0; i--)
            if (i < _children.Count) _children[i].End();
        for (int i = 0; i < _components.Count; i++) _components[i].End();
    }

    public override string ToString() => Parent == null ? Name : $"{Parent}/{Name}";
}
