namespace Kit;

/// <summary>What somebody says, who stands at its lower left corner.</summary>
public sealed class Bubble : Widget
{
    readonly Label _text;

    /// <param name="right">Room at the right end, where something else may stand.</param>
    public Bubble(string text = "", float size = 32, float right = 32)
    {
        this.Sized(490, 96);
        Add(new Image("ui/bubble").Fill());
        var style = new TextStyle(size, Weight.SemiBold, Palette.OnGold);
        _text = Add(new Label(style, text) { Align = Align.Center, Wraps = true }.Fill(56, 0, right, 8));
    }

    public string Text { set => _text.Text = value; }
    /// <summary>That it would need for a single line.</summary>
    public float FullWidth => _text.FullWidth - _text.SizeDelta.X;
}
