/*
 * Draws a track with a coloured image inside it, whose right anchor follows Amount.
 */
namespace Kit;

/// <summary>A bar that fills from the left, with room for a text.</summary>
public sealed class Bar : Widget
{
    readonly Image _fill;
    Label? _text;

    public Bar(Color color)
    {
        Add(new Image("ui/track").Fill());
        _fill = Add(new Widget().Fill(4, 4, 4, 4)).Add(new Image("ui/fill") { Tint = color }.Fill());
    }

    public Color Color { get => _fill.Tint; set => _fill.Tint = value; }

    public float Amount
    {
        get;
        set
        {
            field = Math.Clamp(value, 0, 1);
            // The anchor is a fraction of the inset area, so 0.25 fills a quarter at any width of
            // the bar.
            _fill.AnchorMax = _fill.AnchorMax with { X = field };
            _fill.Visible = field > 0;
        }
    } = 1;

    /// <summary>
    /// Created on first access, so a bar without text has no label.
    /// </summary>
    public Label Text => _text ??= Add(Pieces.Text(Styles.Count, "", Align.Center).Fill(12, -6, 12, -4));
}
