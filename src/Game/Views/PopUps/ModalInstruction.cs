namespace UI;

/// <summary>Explains a place of the game: a picture of it, and below it a row for each rule.</summary>
public abstract class ModalInstruction : ModalFrame
{
    const float WindowHeight = 380, RowHeight = 132;

    /// <param name="feature">Feature whose name is the title.</param>
    /// <param name="land">Name of a drawing in art/lands.</param>
    /// <param name="top">Height cut off at the drawing's top.</param>
    /// <param name="rules">Key of the rules' texts, without their numbers.</param>
    protected ModalInstruction(FeatureType feature, string land, float top, string rules, params ReadOnlySpan<string> pictures)
        : base(GetLocalizedString($"{feature}"))
    {
        Window = Body.Add(new PictureWindow(land, top: top).Sized(Width, WindowHeight));
        for (int i = 0; i < pictures.Length; i++)
        {
            var row = Body.Add(Pieces.Row().Sized(Width, RowHeight));
            row.Add(Pieces.IconWell(Art.Sprite(pictures[i])).At(20, 18, 92, 92));
            row.Add(new Label(Styles.Body with { Size = 30 }, GetLocalizedString($"{rules}_{i}")) { Wraps = true }.Fill(136, 8, 28, 12));
        }
    }

    protected PictureWindow Window { get; }
}
