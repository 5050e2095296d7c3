namespace Kit;

/// <summary>A speech bubble. The speaker stands at its lower left corner.</summary>
public sealed class Bubble : Widget
{
    const float Tail = 56, Shade = 8;
    /// <summary>Height left free above and below the text.</summary>
    const float Free = 8;

    readonly Image _shape = new("ui/bubble");
    readonly Label _text;
    readonly float _right;

    /// <param name="right">Margin of the text on the side away from the speaker.</param>
    public Bubble(string text = "", float size = 32, float right = 32, Align align = Align.Center)
    {
        this.Sized(490, 96);
        _right = right;
        Add(_shape.Fill());
        var style = new TextStyle(size, Weight.SemiBold, Palette.OnGold);
        _text = Add(new Label(style, text) { Align = align, Wraps = true });
        Lay();
    }

    public string Text { set => _text.Text = value; }

    /// <summary>Whether the speaker stands at a right corner instead.</summary>
    public bool IsFromRight { private get; set { field = value; Lay(); } }
    /// <summary>Whether the speaker stands at an upper corner instead.</summary>
    public bool IsFromAbove { private get; set { field = value; Lay(); } }

    void Lay()
    {
        _shape.FlipX = IsFromRight;
        _shape.Object.Scale = new Vector2(1, IsFromAbove ? -1 : 1);
        var (left, right) = IsFromRight ? (_right, Tail) : (Tail, _right);
        var (above, below) = IsFromAbove ? (Shade, 0f) : (0f, Shade);
        _text.Fill(left, above + Free, right, below + Free);
    }

    /// <summary>Makes the bubble as narrow as possible without an additional line, so that no word stands alone.</summary>
    /// <param name="highest">Greatest height, which limits how much the letters grow in a small window.</param>
    /// <param name="margins">Height above and below the text together.</param>
    public void Fit(float widest, float highest = 444, float margins = 44)
    {
        // The text is laid out in the largest permitted bubble first.
        this.Sized(Math.Min(widest, _text.FullWidth - _text.SizeDelta.X), highest - margins - _text.SizeDelta.Y);
        float high = _text.Layout.Size.Y;
        // Only the text's own width is halved: without any room, a single word would fit again.
        for (float less = (SizeDelta.X + _text.SizeDelta.X) / 2; less > 2; less /= 2)
        {
            float width = SizeDelta.X;
            SizeDelta = SizeDelta with { X = width - less };
            if (_text.Layout.Size.Y != high) SizeDelta = SizeDelta with { X = width };
        }
        SizeDelta = SizeDelta with { Y = high + margins };
    }
}
