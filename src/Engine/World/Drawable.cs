namespace Engine;

/// <summary>
/// A visible component of the world. Drawables are drawn by layer, then by order, then from top to bottom: lower ones are nearer to the viewer.
/// </summary>
public abstract class Drawable : SceneComponent
{
    Stage _stage = Stage.Common;

    public int Layer { get; set; }
    public int Order { get; set; }
    public Color Tint { get; set; } = Color.White;

    protected override void OnEnabled() => (_stage = Stage.Around(Object)).Add(this);
    protected override void OnDisabled() => _stage.Remove(this);

    /// <summary>Draws the component in world units.</summary>
    protected internal abstract void OnDraw(Painter painter);

    internal bool IsBehind(Drawable other)
    {
        if (Layer != other.Layer) return Layer < other.Layer;
        if (Order != other.Order) return Order < other.Order;
        return Object.World.M32 > other.Object.World.M32 + 0.001f;
    }
}

/// <summary>The drawables of one world: all on or below the object with this component. Others are in <see cref="Common"/>.</summary>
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

    /// <summary>Insertion sort: the list is almost sorted from the last frame, and equal items keep their order.</summary>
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
