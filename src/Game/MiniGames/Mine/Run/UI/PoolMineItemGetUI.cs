namespace Miner;

/// <summary>Shows what was gained or lost, from its middle: gold falls into the scales, all else rises.</summary>
/// <param name="scales">Where gold falls.</param>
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

/// <summary>It rises, can be read for a moment, and fades; or it is a number of gold, and falls.</summary>
public sealed class MineItemGetUI : Stack
{
    const float TimeFadeIn = 0.25f, TimeShow = 1, TimeFadeOut = 1, EndValueY = 300;
    const float Reads = 0.1f, Falls = 0.4f, Small = 0.7f;
    static readonly TextStyle s_usual = Styles.OnBattle with { Size = 56 }, s_gold = FloatingNumbers.Critical;

    readonly Image _icon = new Image { KeepShape = true }.Sized(84, 84);
    readonly Label _content = new Label(s_usual) { FitWidth = true }.Sized(0, 84);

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
        Begin(gold, gold > 0 ? s_gold : s_gold with { Color = Palette.Loss });
        _icon.Visible = false;
        var way = scales.CanvasRect.Center - CanvasRect.Center;
        Tween.Run(this, "rise", Falls, t =>
        {
            AnchoredPosition = way * t;
            Object.Scale = new Vector2(1 + (Small - 1) * t);
        }, Ease.QuadIn, delay: Reads).Then(() => Visible = false);
    }

    void Begin(int quantity, TextStyle style)
    {
        (_content.Text, _content.Style, Alpha, Object.Scale) = (quantity > 0 ? $"+{quantity}" : $"{quantity}", style, 1, Vector2.One);
        this.Anchored(0.5f, 0.5f, 0, 84);
    }

    void FadeOut() => Tween.Run(this, "fade", TimeFadeOut, t => Alpha = 1 - t).Then(() => Visible = false);
}
