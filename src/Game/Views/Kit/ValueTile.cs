/*
 * Lays out an icon with a quiet name and, below the name, the value. Setting Value only swaps the
 * text, while Grow also punches the label and colours it for a while.
 */
namespace Kit;

/// <summary>A value and its name beside an icon. A value that has grown is green for a while.</summary>
public sealed class ValueTile : Widget
{
    public const float Width = 513, Height = 116;
    const float Growth = 1;

    readonly Label _value;

    public ValueTile(Sprite icon, string name, string value = "")
    {
        this.Sized(Width, Height);
        Add(Pieces.Row().Fill());
        Add(Pieces.IconWell(icon).At(12, 10, 92, 92));
        Add(Pieces.Text(Styles.Body with { Color = Palette.Quiet }, name).Across(14, 40, 118, 16));
        _value = Add(Pieces.Text(Styles.Value with { Size = 38 }, value).Across(54, 48, 118, 16));
    }

    /// <summary>
    /// Two tiles and the gap between them take 2 * 513 + 6 = 1032 across.
    /// </summary>
    public static Grid InTwoColumns() => new() { Columns = 2, Cell = new(Width, Height), Gap = new(6, 12) };

    public string Value { set => _value.Text = value; }

    public void Grow(string value)
    {
        Value = value;
        _value.Punch(0.25f);
        // The colour does not fade: it stays Gain while t is below 1 and switches to Text at the
        // end.
        Tween.Run(_value, "growth", Growth, t => _value.Color = t < 1 ? Palette.Gain : Palette.Text, Ease.Linear, realTime: true);
    }
}
