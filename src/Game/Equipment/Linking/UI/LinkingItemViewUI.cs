namespace ItemLinking;

/// <summary>An item of a link, below a lamp that burns once the item has reached the link's next level.</summary>
public sealed class LinkingItemViewUI : Widget
{
    public const float Side = 160;
    const float Glow = 210, LampZoom = 1.12f;
    static readonly Sprite s_lit = Art.Sprite("ui/wave-on"), s_dark = Art.Sprite("ui/wave-now");

    readonly LinkingKind _kind;
    readonly int _item;
    readonly Image _lamp, _glow;
    readonly ItemCell _cell;

    /// <param name="height">Distance from the line that holds the lamp to the item's lower edge.</param>
    public LinkingItemViewUI(LinkingKind kind, int item, float height)
    {
        (_kind, _item) = (kind, item);
        this.Sized(Side, height);
        _glow = Add(new Image("fx/glow") { Tint = Palette.Accent.Fade(0.7f) }.Anchored(0.5f, 1, Glow, Glow, 0, -40));
        _lamp = Add(new Image(s_dark).Anchored(0.5f, 1, LampZoom * s_dark.Size.X, LampZoom * s_dark.Size.Y));
        _lamp.Pivot = new(0.5f, 1);
        _lamp.Object.Add(new Swing());
        _cell = Add(new ItemCell().Anchored(0.5f, 0, Side, Side, 0, Side / 2).Named($"{kind.Type}_{item}"));
        _cell.OnClick += () => UIService.OpenModalAsync(kind.Things.Detail, args: item).Forget();
    }

    /// <param name="levelLinking">The next level of the link.</param>
    /// <param name="delay">Seconds until the lamp is lit or goes out.</param>
    public void Show(int levelLinking, float delay = 0)
    {
        var (level, table) = (_kind.GetThingLevel(_item), _kind.Things.Table);
        bool isReady = level >= levelLinking;
        _cell.Show(table.GetIcon(_item), table.GetRarity(_item), isReady ? $"{level}" : $"{level}/{levelLinking}");
        _cell.CountColor = isReady ? Palette.Text : Palette.Loss;
        _cell.IsLocked = level == 0;
        Tween.Run(this, "lamp", 0, _ => (_lamp.Sprite, _glow.Visible) = (isReady ? s_lit : s_dark, isReady), realTime: true, delay: delay);
    }
}
