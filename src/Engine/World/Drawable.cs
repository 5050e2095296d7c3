namespace Engine;

/// <summary>Something of the world that is seen. Drawn by layer, then order, then the height at which it stands: lower is nearer.</summary>
public abstract class Drawable : SceneComponent
{
    Stage _stage = Stage.Common;

    public int Layer { get; set; }
    public int Order { get; set; }
    public Color Tint { get; set; } = Color.White;

    protected override void OnEnabled() => (_stage = Stage.Around(Object)).Add(this);
    protected override void OnDisabled() => _stage.Remove(this);

    /// <summary>The object's place is in world units.</summary>
    protected internal abstract void OnDraw(Painter painter);

    internal bool IsBehind(Drawable other)
    {
        if (Layer != other.Layer) return Layer < other.Layer;
        if (Order != other.Order) return Order < other.Order;
        return Object.World.M32 > other.Object.World.M32 + 0.001f;
    }
}

/// <summary>What is drawn together: all that lies below the object that carries this, or, in the common one, below none.</summary>
sealed class Stage : SceneComponent
{
    public static readonly Stage Common = new();

    readonly List<Drawable> _shown = [];

    public static Stage Around(SceneObject place) => place.GetInParents<Stage>() ?? Common;

    public void Add(Drawable drawable) => _shown.Add(drawable);
    public void Remove(Drawable drawable) => _shown.Remove(drawable);

    public void Draw(Painter painter)
    {
        Sort();
        foreach (var drawable in _shown) drawable.OnDraw(painter);
    }

    /// <summary>Almost sorted from the last frame, so inserting is quick and keeps equals in order.</summary>
    void Sort()
    {
        for (int i = 1; i < _shown.Count; i++)
        {
            var item = _shown[i];
            int place = i;
            while (place > 0 && item.IsBehind(_shown[place - 1])) _shown[place] = _shown[--place];
            _shown[place] = item;
        }
    }
}
