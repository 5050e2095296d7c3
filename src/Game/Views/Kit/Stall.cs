namespace Kit;

/// <summary>An offer, drawn as a stall of the market with the goods and a figure or picture. Two small stalls fit side by side.</summary>
public sealed class Stall : Widget
{
    public const float Width = 1032, Height = 420, Gap = 24, SmallWidth = (Width - Gap) / 2, SmallHeight = 484;
    const float Good = 156, Margin = 30;

    readonly Widget _inside;
    readonly Stack _goods;
    readonly Label _name, _note;
    readonly Image _shade;
    readonly float _middle, _counter;
    Widget? _attraction, _soldOut;

    /// <param name="look">Name of a drawing in art/lands, such as "stall-hero", or "booth-daily" for a small stall.</param>
    /// <param name="value">Text of a star: worth of the goods compared to the price, such as "x8"; empty for no star.</param>
    /// <param name="shelves">Height of all shelves together; 0 for goods side by side.</param>
    public Stall(string look, string name, BaseButtonUI price, string value = "", float shelves = 0)
    {
        bool isSmall = look.StartsWith("booth", StringComparison.Ordinal);
        float goods = Math.Max(Good, shelves);
        (float width, float height) = isSmall ? (SmallWidth, SmallHeight) : (Width, Height + goods - Good);
        _counter = 160 + goods;
        this.Sized(width, height);
        Add(new Image($"lands/{look}").Fill());
        _inside = Add(new Widget { Clips = true, ClipPadding = new Insets(0, 60, 0, 0) }.Fill(0, 0, 0, height - _counter));
        // The star is above the price, so the figure stands further to the left.
        _middle = isSmall ? 350 : shelves > 0 ? 830 : value == "" ? 866 : 700;
        _inside.Add(new Image("fx/glow") { Tint = Palette.Lamplight.Fade(0.5f) }.At(_middle - 220, _counter - 296, 440, 440));
        _goods = Add(new Stack { Horizontal = shelves == 0, Gap = 12, Across = 0 }.At(Margin, 142, width - 2 * Margin, goods));
        _name = Pieces.Text(Styles.OnBattle with { Size = isSmall ? 32 : 38 }, name);
        _note = Pieces.Text(Styles.OnBattleSmall, align: isSmall ? Align.Right : Align.Left);
        PriceButton = price.Named("buy");
        if (isSmall) AddAll(_name.At(Margin, _counter + 16, 324, 44), _note.At(width - Margin - 110, _counter + 18, 110, 44), price.At(18, _counter + 66, width - 36, 88));
        else AddAll(_name, _note.At(Margin, _counter + 60, 640, 34), price.At(738, _counter + 6, 276, 90));
        Note = "";
        if (value.Length > 0)
        {
            var star = Add(new Image("ui/value").At(width - 182, -20, 190, 190));
            star.Add(Pieces.Text(Styles.OnBattle with { Size = 50 }, value, Align.Center).Fill(20, 40, 20, 78));
            star.Add(Pieces.Text(Styles.OnBattleSmall, GetLocalizedString("value"), Align.Center).Fill(30, 100, 30, 52));
        }
        _shade = Add(new Image(Art.Sprite("ui/row").White) { Tint = Palette.Ink.Fade(0.62f), Visible = false }.Fill());
    }

    public BaseButtonUI PriceButton { get; }

    /// <summary>Price without the offer, crossed out.</summary>
    public string OldPrice
    {
        set
        {
            var old = Add(Pieces.Text(Styles.OnBattleSmall with { Size = 32 }, value, Align.Center).At(580, _counter + 26, 150, 48));
            old.Add(new Image { Tint = Palette.New }.Anchored(0.5f, 0.5f, 146, 5)).Object.Rotation = -8;
        }
    }

    /// <summary>Text below or beside the name, such as how often the offer can still be bought.</summary>
    public string Note
    {
        set
        {
            _note.Text = value;
            // On a large stall, the name has both lines if there is no note.
            if (SizeDelta.X == Width) _name.At(Margin, _counter + 12, 640, value == "" ? 82 : 50);
        }
    }

    public Stall AddGoods(params ReadOnlySpan<Widget> goods)
    {
        foreach (var good in goods) _goods.Add(good is ItemCell ? good.Sized(Good, Good) : good);
        return this;
    }

    /// <summary>Adds a figure behind the counter. Add the goods first, since the figure makes room for the second one on a small stall.</summary>
    public void AddAttraction(string look, float zoom, float up = 0)
    {
        float aside = SizeDelta.X == SmallWidth && _goods.Object.Children.Count > 1 ? 80 : 0;
        _attraction = _inside.Add(new FigureImage(look) { Zoom = zoom, FacesLeft = true }.StandAt(_middle + aside, _counter + 10 - up));
    }

    /// <summary>Adds a picture on the counter.</summary>
    public void AddAttraction(Sprite picture, float zoom, float up = 0)
    {
        float size = 190 * zoom;
        _attraction = _inside.Add(new Image(picture.Fine) { KeepShape = true }.At(_middle - size / 2, _counter - size - up, size, size));
    }

    public TimePill AddTime(TimeSpan left, Action? over = null) => Add(new TimePill().At(20, 20, 230, 56)).Start(left, over);

    /// <summary>Celebrates a purchase: the goods jump, and the figure cheers.</summary>
    public void Sell()
    {
        const float Jumping = 0.4f, High = 190;
        if (_attraction is FigureImage figure) figure.Puppet.Cheer();
        else _attraction?.Punch(0.15f);
        var place = _goods.AnchoredPosition;
        Tween.Run(_goods, "jump", Jumping, t => (_goods.AnchoredPosition, _goods.Alpha) = (place + new Vector2(0, High * t), 1 - t * t), Ease.QuadOut, realTime: true)
            .Then(() =>
            {
                (_goods.AnchoredPosition, _goods.Alpha) = (place, 1);
                foreach (var good in _goods.Object.Children) good.Widget!.PopIn(0);
            });
    }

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
