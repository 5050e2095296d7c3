namespace Kit;

/// <summary>An offer as a stall of the market: goods, an attraction behind the counter, name and price on it, time on the awning.</summary>
public sealed class Stall : Widget
{
    public const float Width = 1032, Height = 420, Pitch = 444;
    const float Counter = 316, Good = 156;

    readonly Widget _inside;
    readonly Stack _goods;
    readonly Image _shade;
    Widget? _soldOut;

    /// <param name="look">The drawing lands/stall-LOOK.</param>
    /// <param name="value">How much more it holds than it costs, as in "x8"; none: no star.</param>
    public Stall(string look, string name, string price, string value = "")
    {
        this.Sized(Width, Height);
        Add(new Image($"lands/stall-{look}").Fill());
        _inside = Add(new Widget { Clips = true, ClipPadding = new Insets(0, 60, 0, 0) }.Fill(0, 0, 0, Height - Counter));
        _goods = Add(new Stack { Horizontal = true, Gap = 12 }.At(30, 142, 600, Good));
        Add(Pieces.Text(Styles.OnBattle with { Size = 38 }, name).At(30, Counter + 18, 620, 56));
        PriceButton = Add(new BaseButtonUI(ButtonLook.Primary, price).At(700, Counter + 8, 262, 88).Named("buy"));
        if (value.Length > 0)
        {
            var star = Add(new Image("ui/value").At(850, -20, 190, 190));
            star.Add(Pieces.Text(Styles.OnBattle with { Size = 50 }, value, Align.Center).Fill(20, 40, 20, 78));
            star.Add(Pieces.Text(Styles.OnBattleSmall, GetLocalizedString("value"), Align.Center).Fill(30, 100, 30, 52));
        }
        _shade = Add(new Image(Art.Sprite("ui/row").White) { Tint = Palette.Ink.Fade(0.62f), Visible = false }.Fill());
    }

    public BaseButtonUI PriceButton { get; }

    public Stall AddGoods(params ReadOnlySpan<ItemCell> goods)
    {
        foreach (var good in goods) _goods.Add(good.Sized(Good, Good));
        return this;
    }

    /// <summary>Stands behind the counter, which cuts it off.</summary>
    public FigureImage AddAttraction(string look, float zoom, float up = 0) =>
        _inside.Add(new FigureImage(look) { Zoom = zoom }.StandAt(700, Counter + 10 - up));

    public TimePill AddTime(TimeSpan left, Action? over = null) => Add(new TimePill().At(20, 20, 230, 56)).Start(left, over);

    /// <summary>The stall lies in the dark, with a sign hung askew.</summary>
    public bool IsSoldOut
    {
        set
        {
            PriceButton.Visible = !value;
            _shade.Visible = value;
            if (value) _soldOut ??= Add(new Sign(GetLocalizedString("sold_out"), 84).Tied(0.5f, 0.5f, 0, 10));
            _soldOut?.Object.Rotation = 5;
            _soldOut?.Visible = value;
        }
    }
}
