namespace Kit;

/// <summary>A wooden sign, as wide as the name on it.</summary>
public sealed class Sign : Widget
{
    const float Margin = 54, Widest = 620;

    readonly Label _name;

    /// <param name="height">Height of the sign: 60 on a house, 68 over a place, 96 with a second line.</param>
    /// <param name="above">Smaller line above the name; empty for none.</param>
    public Sign(string name, float height = 60, float narrowest = 180, string above = "")
    {
        this.Sized(narrowest, height);
        Add(new Image("ui/plaque").Fill());
        float top = above.Length > 0 ? height * 0.34f : 0, edge = height * 0.08f;
        var style = Styles.OnBattle with { Size = (height - top) * 0.54f };
        _name = Add(Pieces.Text(style, align: Align.Center).Fill(0.8f * Margin, top, 0.8f * Margin, edge));
        _name.FullWidthChanged += width => SizeDelta = SizeDelta with { X = Math.Clamp(width + 2 * Margin, narrowest, Widest) };
        Add(Pieces.Text(Styles.OnBattleSmall, above, Align.Center).Fill(Margin / 2, edge, Margin / 2, height * 0.58f));
        Name = name;
    }

    public string Name { set => _name.Text = value; }
}
