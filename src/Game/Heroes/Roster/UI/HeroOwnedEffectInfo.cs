namespace Player;

/// <summary>Tells what one of the gifts is, to the left of it. A second tap there takes it away.</summary>
public sealed class HeroOwnedEffectInfo : Widget
{
    const float Width = 440, Margin = 26, Gap = 120;

    readonly Stack _board;
    readonly Label _effect;
    HeroChangeEffectItem? _shown;

    public HeroOwnedEffectInfo()
    {
        this.Fill();
        _board = Add(new Stack { Padding = new Insets(Margin, Margin, Margin, Margin), FitHeight = true, Visible = false, Pivot = new(1, 0.5f) });
        _board.Anchored(0, 1, Width, 0).Add(new Image("ui/panel") { IgnoresLayout = true }.Fill());
        _effect = _board.Add(Pieces.Paragraph(Styles.Body with { Size = 30 }, align: Align.Center).Sized(Width - 2 * Margin, 0));
    }

    /// <param name="item">It stands in the same picture.</param>
    public void OnClick(HeroChangeEffectItem item)
    {
        if (_shown == item)
        {
            TurnOffBoard();
            return;
        }
        (_shown, _board.Visible) = (item, true);
        _effect.Text = $"<color={Palette.Accent}>{GetLocalizedString("owned_effect")}:</color>\n{item.Effect.GetDescription()}";
        _board.AnchoredPosition = item.AnchoredPosition - new Vector2(Gap, 0);
        _board.PopIn(0);
    }

    public void TurnOffBoard() => (_shown, _board.Visible) = (null, false);
}
