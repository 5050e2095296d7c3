namespace Kit;

/// <summary>A row of a list: picture, name, a quiet line below it, a value and what it would gain. A button fits at its right end.</summary>
public sealed class StatRow : Widget
{
    public const float Height = 102, ButtonLeft = 720;

    readonly Image _icon;
    readonly Label _name, _note, _value, _gain;

    public StatRow(Sprite icon, string name)
    {
        this.Sized(1032, Height);
        Add(Pieces.Row().Fill());
        Add(Pieces.IconWell(icon, out _icon).At(10, 7, 84, 84));
        _name = Add(Pieces.Text(Styles.Name, name).At(114, 12, 390, 42));
        _note = Add(Pieces.Text(Styles.Small).At(114, 52, 390, 34));
        _value = Add(Pieces.Text(Styles.Value, align: Align.Right).At(512, 10, 170, 44));
        _gain = Add(Pieces.Text(Styles.Small with { Color = Palette.Gain }, align: Align.Right).At(512, 52, 170, 34));
    }

    public Sprite Icon { set => _icon.Sprite = value; }
    public string Name { set => _name.Text = value; }
    public string Note { set => _note.Text = value; }
    public string Value { set => _value.Text = value; }
    public string Gain
    {
        set
        {
            _gain.Text = value;
            // Without a gain below it the value stands in the middle.
            _value.At(512, value.Length > 0 ? 10 : 26, 170, 44);
        }
    }

    /// <summary>The picture and the value show that something has grown.</summary>
    public void Pulse()
    {
        _icon.Punch(0.25f);
        _value.Punch(0.25f);
    }

    /// <summary>Puts a button where the player expects it.</summary>
    public T Action<T>(T button) where T : Widget => Add(button.At(ButtonLeft, 7, 300, 84));
}
