namespace Kit;

/// <summary>What somebody says, who stands at its lower left corner.</summary>
public sealed class Bubble : Widget
{
    const float Tail = 56, Shade = 8;

    readonly Image _shape = new("ui/bubble");
    readonly Label _text;
    readonly float _right;

    /// <param name="right">Room at the right end, where something else may stand.</param>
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

    /// <summary>He stands at a right corner instead.</summary>
    public bool IsFromRight { private get; set { field = value; Lay(); } }
    /// <summary>He stands at an upper corner instead.</summary>
    public bool IsFromAbove { private get; set { field = value; Lay(); } }

    void Lay()
    {
        _shape.FlipX = IsFromRight;
        _shape.Object.Scale = new Vector2(1, IsFromAbove ? -1 : 1);
        var (left, right) = IsFromRight ? (_right, Tail) : (Tail, _right);
        var (above, below) = IsFromAbove ? (Shade, 0f) : (0f, Shade);
        _text.Fill(left, above, right, below);
    }

    /// <summary>Makes it as large as its words, and as narrow as their lines allow, so that no word stands alone.</summary>
    /// <param name="highest">In a small window the letters grow as far as that.</param>
    /// <param name="margins">Above and below the words.</param>
    public void Fit(float widest, float highest = 444, float margins = 44)
    {
        // While they are measured they have all the room that their letters may fill.
        this.Sized(Math.Min(widest, _text.FullWidth - _text.SizeDelta.X), highest - margins + Shade);
        float high = _text.Layout.Size.Y;
        for (float less = SizeDelta.X / 2; less > 2; less /= 2)
        {
            float width = SizeDelta.X;
            SizeDelta = SizeDelta with { X = width - less };
            if (_text.Layout.Size.Y != high) SizeDelta = SizeDelta with { X = width };
        }
        SizeDelta = SizeDelta with { Y = high + margins };
    }
}
