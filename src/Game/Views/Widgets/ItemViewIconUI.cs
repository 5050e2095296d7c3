/*
 * Draws a trait's icon with a count over it; the count stays blank until SetData is called, which
 * can be repeated as the number changes.
 */
namespace UI;

/// <summary>How many traits of a kind are at work; pale when there is none.</summary>
public sealed class ItemViewIconUI : Widget
{
    const float DisableAlpha = 0.45f;

    readonly Image _imageIcon;
    readonly Label _quantity;

    public ItemViewIconUI(Enum traitSynergy)
    {
        this.Sized(84, 84);
        _imageIcon = Add(new Image(LoadSpriteService.LoadTraitSynergyIcon(traitSynergy)) { KeepShape = true }.Fill());
        _quantity = Add(Pieces.Text(Styles.Count, align: Align.Right).Fill(0, 50, 2, -4));
    }

    public void SetData(int quantity)
    {
        _quantity.Text = $"{quantity}";
        _quantity.Color = quantity > 0 ? Palette.Text : Palette.Quiet;
        // A count of 0 is still written, but number and icon drop to 0.45.
        _quantity.Alpha = _imageIcon.Alpha = quantity > 0 ? 1 : DisableAlpha;
    }
}
