namespace Ring;

/// <summary>Origin of a ring's effect: every worn ring has it, it is the ring's gift, or it was forged.</summary>
public enum RingOptionKind { worn, gift, forged }

/// <summary>A line with one effect of a ring.</summary>
public sealed class RingOptionElement : Widget
{
    public const float Height = 46;

    public RingOptionElement(in EffectData effect, RingOptionKind kind, float height = Height)
    {
        FillsColumn = true;
        this.Sized(0, height);
        if (kind == RingOptionKind.gift) Add(Pieces.Row(isInLight: true).Fill(-12, -3, -12, 0));
        string name = GetLocalizedString(effect.NameKey);
        Add(new Image(effect.GetIcon()) { KeepShape = true }.At(0, 1, 44, height - 2));
        var style = kind == RingOptionKind.worn ? Styles.Value : Styles.Value with { Color = Palette.Accent };
        // Stars add only a fraction of a percent to what every ring gives, so more digits are shown.
        string amount = kind == RingOptionKind.worn ? $"+{effect.GetEffectValue()}{effect.GetEffectValuePercent()}" : effect.GetShortValue();
        var value = Add(Pieces.Text(style, amount, Align.Right).Fill(0));
        var line = Add(Pieces.Text(Styles.Body, kind == RingOptionKind.worn ? GetLocalizedString("x_worn", name) : name));
        value.FullWidthChanged += width => line.Fill(58, 0, width + 18);
    }
}
