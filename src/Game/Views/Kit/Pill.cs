namespace Kit;

/// <summary>A rounded label with an icon and an amount.</summary>
public sealed class Pill : Widget
{
    readonly Label _text;
    Action? _more;

    public Pill(Sprite icon)
    {
        Add(new Image("ui/pill").Fill());
        Icon = Add(new Image(icon) { KeepShape = true }.Anchored(0, 0.5f, 62, 62, 26, 0));
        _text = Add(Pieces.Text(Styles.Value with { Size = 30 }, align: Align.Right).Fill(62, 0, 24, 2));
    }

    public Image Icon { get; }
    public string Text { get => _text.Text; set => _text.Text = value; }

    /// <summary>Called by a tap on the plus at the label's end. Setting this adds the plus.</summary>
    public Action? More
    {
        get => _more;
        set
        {
            if (_more == null)
            {
                var plus = Add(new BaseButtonUI("ui/btn-claim").Anchored(1, 0.5f, 44, 44, -28, 0));
                plus.Add(new Image("icons/plus").Fill(3, 1, 3, 5));
                plus.OnClick += () => _more?.Invoke();
                _text.Fill(62, 0, 58, 2);
            }
            _more = value;
        }
    }
}
