namespace Kit;

/// <summary>A row of a list: icon, name, note, value, and how much an upgrade adds to the value. A button fits at the right end.</summary>
public class StatRow : Widget
{
    public const float Height = 102;
    const float TextLeft = 114, Margin = 24, ValueWidth = 170, ButtonWidth = 300, ButtonMargin = 12, ButtonRoom = 350;

    readonly Image _icon;
    readonly Widget _texts;
    readonly Label _name, _note, _value, _gain;

    /// <param name="isInLight">Whether the row is highlighted.</param>
    public StatRow(Sprite icon, string name, bool isInLight = false)
    {
        FillsColumn = true;
        this.Sized(ModalFrame.Width, Height);
        Add(Pieces.Row(isInLight).Fill());
        Add(Pieces.IconWell(icon, out _icon).At(10, 7, 84, 84));
        _texts = Add(new Widget().Fill(TextLeft, 0, Margin));
        _name = _texts.Add(Pieces.Text(Styles.Name, name));
        _note = _texts.Add(Pieces.Text(Styles.Small));
        _value = _texts.Add(Pieces.Text(Styles.Value, align: Align.Right).Anchored(1, 1, ValueWidth, 44, -ValueWidth / 2));
        _gain = _texts.Add(Pieces.Text(Styles.Small with { Color = Palette.Gain }, align: Align.Right));
        _gain.Anchored(1, 1, ValueWidth, 38, -ValueWidth / 2, -69);
        (Value, Gain) = ("", "");
    }

    public Image Picture => _icon;
    public Sprite Icon { set => _icon.Sprite = value; }
    public string Name { set => _name.Text = value; }
    public string Note
    {
        set
        {
            _note.Text = value;
            PlaceTexts();
        }
    }
    public string Value
    {
        set
        {
            _value.Text = value;
            PlaceTexts();
        }
    }
    public string Gain
    {
        set
        {
            _gain.Text = value;
            // Without a gain below it the value stands in the middle.
            _value.AnchoredPosition = _value.AnchoredPosition with { Y = value.Length > 0 ? -32 : -48 };
        }
    }

    void PlaceTexts()
    {
        float right = _value.Text.Length > 0 ? ValueWidth + 8 : 0;
        _name.Across(_note.Text.Length > 0 ? 12 : 27, 42, 0, right);
        _note.Across(50, 38, 0, right);
    }

    /// <summary>Shows that the value has grown.</summary>
    public void Pulse()
    {
        _icon.Punch(0.25f);
        _value.Punch(0.25f);
    }

    /// <summary>Adds a button at the right end.</summary>
    public T Action<T>(T button) where T : Widget
    {
        _texts.Fill(TextLeft, 0, ButtonRoom);
        return Add(button.Anchored(1, 1, ButtonWidth, 84, -ButtonMargin - ButtonWidth / 2, -49));
    }
}
