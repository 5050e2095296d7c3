namespace Engine;

/// <summary>Something of the world that is seen. Drawn by layer, then order, then the height at which it stands: lower is nearer.</summary>
public abstract class Drawable : SceneComponent
{
    static readonly List<Drawable> s_all = [];

    public int Layer { get; set; }
    public int Order { get; set; }
    public Color Tint { get; set; } = Color.White;

    internal static List<Drawable> All => s_all;

    protected override void OnEnabled() => s_all.Add(this);
    protected override void OnDisabled() => s_all.Remove(this);

    /// <summary>The object's place is in world units.</summary>
    protected internal abstract void OnDraw(Painter painter);

    /// <summary>Almost sorted from the last frame, so inserting is quick and keeps equals in order.</summary>
    internal static void Sort()
    {
        for (int i = 1; i < s_all.Count; i++)
        {
            var item = s_all[i];
            int place = i;
            while (place > 0 && item.IsBehind(s_all[place - 1])) s_all[place] = s_all[--place];
            s_all[place] = item;
        }
    }

    bool IsBehind(Drawable other)
    {
        if (Layer != other.Layer) return Layer < other.Layer;
        if (Order != other.Order) return Order < other.Order;
        return Object.World.M32 > other.Object.World.M32 + 0.001f;
    }
}
