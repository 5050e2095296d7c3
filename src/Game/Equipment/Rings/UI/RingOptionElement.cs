namespace Ring;

/// <summary>One thing that a ring gives.</summary>
public sealed class RingOptionElement : Widget
{
    public const float Height = 46;

    /// <param name="isForged">It went into the ring when that was made; the others come with any ring that is worn.</param>
    public RingOptionElement(in EffectData effect, bool isForged, float height = Height)
    {
        FillsColumn = true;
        this.Sized(0, height);
        var name = GetLocalizedString(effect.NameKey);
        Add(new Image(effect.GetIcon()) { KeepShape = true }.At(0, 1, 44, height - 2));
        Add(Pieces.Text(Styles.Body, isForged ? name : GetLocalizedString("x_worn", name)).Fill(58, 0, 110));
        var style = isForged ? Styles.Value with { Color = Palette.Accent } : Styles.Value;
        Add(Pieces.Text(style, effect.GetShortValue(), Align.Right).Fill(0));
    }
}
