namespace Kit;

/// <summary>The red mark in an icon's upper right corner, with a short text or as a plain dot.</summary>
public sealed class Badge : Widget
{
    const float Smallest = 44;
    readonly Label _text;

    public Badge(string text = "")
    {
        Pivot = new(1, 0.5f);
        this.Anchored(1, 1, Smallest, Smallest, 14, -8);
        Add(new Image("ui/badge").Fill());
        _text = Add(Pieces.Text(new TextStyle(26, Weight.Bold, Palette.Text), "", Align.Center).Fill(0, 0, 0, 3));
        _text.FullWidthChanged += width => SizeDelta = SizeDelta with { X = Math.Max(Smallest, 26 + width) };
        Text = text;
    }

    public string Text { get => _text.Text; set => _text.Text = value; }
}
