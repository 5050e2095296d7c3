namespace Miner;

/// <summary>Shows gains and losses: gold falls into the scales, items rise.</summary>
/// <param name="scales">The pan into which gold falls.</param>
public sealed class PoolMineItemGetUI(Widget scales) : Widget
{
    public void OnGetObject(in ObjectHookData data)
    {
        if (data.quantity == 0) return;
        var popUp = this.Spare(() => new MineItemGetUI());
        if (data.isMoney) popUp.Fall(data.quantity, scales);
        else popUp.InitData(data.quantity, LoadSpriteService.LoadMinerIconItemConsumable(data.id < (int)ItemConsumableType.dynamite
            ? (ItemNonConsumableType)data.id : (ItemConsumableType)data.id));
    }
}

/// <summary>A single gain or loss. An item rises; the number for gold falls into the scales, and shines if it is large.</summary>
public sealed class MineItemGetUI : Stack
{
    const float TimeFadeIn = 0.25f, TimeShow = 1, TimeFadeOut = 1, EndValueY = 300;
    const float Reads = 0.15f, Falls = 0.35f, Small = 0.8f, Grows = 0.12f;
    /// <summary>Seconds until gold has fallen into the pan.</summary>
    public const float Lands = Reads + Falls;
    /// <summary>Largest amount of gold whose number does not shine.</summary>
    public const int Little = 16;
    /// <summary>Number of lights behind a shining number.</summary>
    const int Lights = 5;
    /// <summary>Delay from one light to the next, as a share of the fall.</summary>
    const float Behind = 0.09f;
    const float LightSize = 90;
    static readonly TextStyle s_usual = Styles.OnBattle with { Size = 56 }, s_gold = FloatingNumbers.Critical, s_little = s_gold with { Size = 46 };
    static readonly Sprite s_glow = Art.Sprite("fx/glow");

    readonly Image _icon = new Image { KeepShape = true }.Sized(84, 84);
    readonly Label _content = new Label(s_usual) { FitWidth = true }.Sized(0, 84);
    Vector2 _way;
    float _fallen;
    bool _shines;

    public MineItemGetUI()
    {
        (Horizontal, Gap, FitWidth, Pivot, TakesTouches) = (true, 8, true, new(0.5f), false);
        AddAll(_icon, _content);
    }

    public void InitData(int quantity, Sprite sprite)
    {
        Begin(quantity, s_usual with { Color = quantity > 0 ? Palette.Gain : Palette.Loss });
        (_icon.Sprite, _icon.Visible) = (sprite, true);
        Tween.Run(this, "rise", TimeFadeIn, t => AnchoredPosition = new Vector2(0, EndValueY * t))
            .Then(() => this.After("show", TimeShow, FadeOut, realTime: false));
    }

    public void Fall(int gold, Widget scales)
    {
        _shines = gold > Little;
        Begin(gold, _shines ? s_gold : gold > 0 ? s_little : s_gold with { Color = Palette.Loss });
        _icon.Visible = false;
        _way = scales.CanvasRect.Center - CanvasRect.Center;
        Tween.Run(this, "grow", Grows, t => Object.Scale = new Vector2(t), Ease.BackOut);
        Tween.Run(this, "rise", Falls, t =>
        {
            _fallen = t;
            AnchoredPosition = _way * t * t;
            Object.Scale = new Vector2(1 + (Small - 1) * t);
        }, Ease.Linear, delay: Reads).Then(() => Visible = false);
    }

    void Begin(int quantity, TextStyle style)
    {
        (_content.Text, _content.Style, Alpha, Object.Scale) = (quantity > 0 ? $"+{quantity}" : $"{quantity}", style, 1, Vector2.One);
        _fallen = 0;
        this.Anchored(0.5f, 0.5f, 0, 84);
    }

    protected override void OnDraw(Painter painter, float alpha)
    {
        if (!_shines || _fallen <= 0) return;
        for (int i = 1; i <= Lights; i++)
        {
            float there = Math.Max(0, _fallen - i * Behind), size = LightSize * (1 - 0.12f * i);
            var light = Rect.Around(Rect.Center + _way * (there * there - _fallen * _fallen), size, size);
            painter.Draw(s_glow, Object.World, light, Palette.Accent.Fade(alpha * (1 - i / (Lights + 1f))));
        }
    }

    void FadeOut() => Tween.Run(this, "fade", TimeFadeOut, t => Alpha = 1 - t).Then(() => Visible = false);
}
