namespace Kit;

/// <summary>What somebody says, who stands at its lower left corner.</summary>
public sealed class Bubble : Widget
{
    const float Tail = 56;

    readonly Image _shape = new("ui/bubble");
    readonly Label _text;
    readonly float _right;

    /// <param name="right">Room at the right end, where something else may stand.</param>
    public Bubble(string text = "", float size = 32, float right = 32)
    {
        this.Sized(490, 96);
        _right = right;
        Add(_shape.Fill());
        var style = new TextStyle(size, Weight.SemiBold, Palette.OnGold);
        _text = Add(new Label(style, text) { Align = Align.Center, Wraps = true }.Fill(Tail, 0, right, 8));
    }

    public string Text { set => _text.Text = value; }

    /// <summary>He stands at the lower right corner instead.</summary>
    public bool IsFromRight
    {
        set
        {
            _shape.FlipX = value;
            _text.Fill(value ? _right : Tail, 0, value ? Tail : _right, 8);
        }
    }

    /// <summary>Makes it as large as its words.</summary>
    public void Fit(float widest)
    {
        const float Margins = 44, OneLine = 84, Room = 400;
        this.Sized(Math.Min(widest, _text.FullWidth - _text.SizeDelta.X), Room);
        SizeDelta = SizeDelta with { Y = Math.Max(OneLine, _text.Layout.Size.Y + Margins) };
    }
}
