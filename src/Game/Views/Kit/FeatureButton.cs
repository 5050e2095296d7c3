namespace Kit;

/// <summary>A button beside the battle: a picture on a plate and its name below.</summary>
public class FeatureButton : BaseButtonUI
{
    readonly Label _name;
    readonly float _nameWidth;
    TimeRemainUI? _left;

    /// <param name="nameWidth">The default fits at the window's edge, including the letters' outline.</param>
    public FeatureButton(Sprite icon, string name, float nameWidth = 122) : base("ui/feature")
    {
        _nameWidth = nameWidth;
        this.Sized(96, 96);
        Add(new Image(icon) { KeepShape = true }.Fill(12, 12, 12, 12));
        _name = Add(Below(Pieces.Text(Styles.OnBattleSmall with { Size = 22 }, name, Align.Center)));
    }

    public string Name { set => _name.Text = value; }

    /// <inheritdoc cref="TimeRemainUI.IsOfPlay"/>
    public bool IsOfPlay { get; init; }

    /// <summary>Shows a countdown in place of the name until the time is over.</summary>
    public void ShowLeft(TimeSpan left, Action? over = null)
    {
        _left ??= Add(Below(new TimeRemainUI(Styles.OnBattleSmall, Align.Center) { Units = 1, IsPressing = true, IsOfPlay = IsOfPlay }));
        (_left.Visible, _name.Visible) = (true, false);
        _left.SetData(left, () =>
        {
            (_left.Visible, _name.Visible) = (false, true);
            over?.Invoke();
        }, removeWhenDisable: false);
    }

    /// <summary>A tap on the text counts as one on the button.</summary>
    T Below<T>(T text) where T : Widget
    {
        text.IsTouchTarget = true;
        return text.Anchored(0.5f, 0, _nameWidth, 32, 0, -14);
    }
}
