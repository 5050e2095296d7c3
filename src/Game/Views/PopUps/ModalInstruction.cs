namespace UI;

/// <summary>What a place is about: a look into it, and a rule for each thing that matters there.</summary>
public abstract class ModalInstruction : ModalFrame
{
    const float WindowHeight = 380, RowHeight = 132;

    /// <param name="feature">Its name is the title.</param>
    /// <param name="land">A drawing of art/lands.</param>
    /// <param name="top">How much of its upper part is not shown.</param>
    /// <param name="rules">Key of their texts, to which their number is added.</param>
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

    /// <summary>For somebody who knows the place.</summary>
    protected PictureWindow Window { get; }
}
