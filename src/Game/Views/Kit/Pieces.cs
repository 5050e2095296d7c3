namespace Kit;

/// <summary>The pieces that views are built of. Place them with At, Across, Fill and Anchored.</summary>
public static class Pieces
{
    public static Image Panel() => new("ui/panel") { IsTouchTarget = true };
    public static Image Row() => new("ui/row");

    /// <summary>A picture in a dark well: stats, tabs, features.</summary>
    public static Widget IconWell(Sprite icon)
    {
        var well = new Image("ui/well");
        well.Add(new Image(icon) { KeepShape = true }.Fill(6, 6, 6, 6));
        return well;
    }

    /// <summary>The red mark in an icon's upper right corner; without text a plain dot.</summary>
    public static Widget Badge(string text = "")
    {
        var badge = new Image("ui/badge").Anchored(1, 1, 44, 44, -6, -6);
        badge.Add(new Label(new TextStyle(26, Weight.Bold, Palette.Text), text) { Align = Align.Center }.Fill(6, 0, 6, 2));
        return badge;
    }

    /// <summary>A small gold tag with a level or count.</summary>
    public static Image Tag(out Label text)
    {
        var tag = new Image("ui/tag");
        text = tag.Add(new Label(new TextStyle(24, Weight.Bold, Palette.OnGold)) { Align = Align.Center }.Fill(8, 0, 8, 2));
        return tag;
    }

    public static Label Text(TextStyle style, string text = "", Align align = Align.Left) => new(style, text) { Align = align };

    /// <summary>Lines of text, broken where the width ends.</summary>
    public static Label Paragraph(TextStyle style, string text = "", Align align = Align.Left) =>
        new(style, text) { Align = align, Wraps = true, Across = Across.Top, FitHeight = true, LineSpacing = 1.05f, Pivot = new(0.5f, 1) };
}

/// <summary>A bar that fills from the left.</summary>
public sealed class Bar : Widget
{
    readonly Image _fill;

    public Bar(Color color)
    {
        Add(new Image("ui/track").Fill());
        _fill = Add(new Image("ui/fill") { Tint = color }.Fill(4, 4, 4, 4));
        Amount = 1;
    }

    public Color Color { get => _fill.Tint; set => _fill.Tint = value; }

    public float Amount
    {
        get;
        set
        {
            field = Math.Clamp(value, 0, 1);
            _fill.AnchorMax = _fill.AnchorMax with { X = field };
            _fill.Visible = field > 0;
        }
    }
}

/// <summary>A pill with an icon and an amount, as for the currencies.</summary>
public sealed class Pill : Widget
{
    readonly Label _text;

    public Pill(Sprite icon)
    {
        Add(new Image("ui/pill").Fill());
        Icon = Add(new Image(icon) { KeepShape = true }.Anchored(0, 0.5f, 62, 62, 26, 0));
        _text = Add(Pieces.Text(Styles.Value with { Size = 30 }, align: Align.Right).Fill(60, 0, 24, 2));
    }

    public Image Icon { get; }
    public string Text { get => _text.Text; set => _text.Text = value; }
}
