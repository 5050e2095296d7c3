namespace Player;

/// <summary>Describes a hero's effect, beside the effect's button. A second tap on the button hides the description.</summary>
public sealed class HeroOwnedEffectInfo : Stack
{
    const float Width = 440, Margin = 26, Away = 120;

    readonly Label _effect;
    HeroChangeEffectItem? _shown;

    public HeroOwnedEffectInfo()
    {
        (Padding, FitHeight, Visible, Pivot) = (new Insets(Margin, Margin, Margin, Margin), true, false, new(1, 0.5f));
        this.Anchored(0, 1, Width, 0);
        Add(new Image("ui/panel") { IgnoresLayout = true }.Fill());
        _effect = Add(Pieces.Paragraph(Styles.Body with { Size = 30 }, align: Align.Center).Sized(Width - 2 * Margin, 0));
    }

    /// <param name="item">The tapped button. It must be a sibling of this panel.</param>
    public void OnClick(HeroChangeEffectItem item)
    {
        if (_shown == item)
        {
            TurnOffBoard();
            return;
        }
        (_shown, Visible) = (item, true);
        _effect.Text = $"<color={Palette.Accent}>{item.Reason}:</color>\n{item.Effect.GetDescription()}";
        AnchoredPosition = item.AnchoredPosition - new Vector2(Away, 0);
        this.PopIn(0);
    }

    public void TurnOffBoard() => (_shown, Visible) = (null, false);
}
