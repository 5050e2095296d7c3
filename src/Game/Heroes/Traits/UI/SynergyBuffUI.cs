/*
 * Draws one family as a button in two stages. The constructor sets what stays the same, the icon
 * and the name, and Show sets what depends on the number of traits. SheetTraitUI calls Show again
 * after each change, and a click opens the modal with all families.
 */
namespace Traits;

/// <summary>A family of traits, with a lit lamp for each that the player has. Below is the current effect, or else the first one.</summary>
public sealed class SynergyBuffUI : BaseButtonUI
{
    public const float Width = 198, Height = 296;
    static readonly Sprite s_row = Art.Sprite("ui/row"), s_rowInLight = Art.Sprite("ui/row-gold");

    readonly TraitSynergyBuffCsv _family;
    readonly Image _hat;
    readonly Lamps _lamps;
    readonly Label _name, _effect;

    public SynergyBuffUI(TraitSynergyBuffCsv family) : base("ui/row")
    {
        _family = family;
        this.Sized(Width, Height).Named($"{family.traitSynergy}");
        _hat = Add(new Image(LoadSpriteService.LoadTraitSynergyIcon(family.traitSynergy)).At(39, 10, 120, 120));
        string name = GetLocalizedString(TraitConfigData.NameKey(family.traitSynergy));
        _name = Add(Pieces.Text(Styles.Name with { Size = 28 }, name, Align.Center).Across(136, 40, 6, 6));
        _lamps = Add(new Lamps(gap: 8, zoom: 0.74f).Anchored(0.5f, 1, Width, 54, 0, -206));
        _effect = Add(Pieces.Text(Styles.Small, align: Align.Center).Across(240, 40, 8, 8));
        OnClick += () => UIService.OpenModalAsync(ModalType.modal_trait_synergy).Forget();
    }

    public void Show(int count)
    {
        // Hat and name light up from the first trait on, but the frame and the effect only once a
        // tier is reached.
        var tier = _family.GetTier(count);
        SetSprite(tier == null ? s_row : s_rowInLight);
        _hat.Tint = count > 0 ? Color.White : Palette.Ink.Fade(0.75f);
        _name.Color = count > 0 ? Palette.Text : Palette.Quiet;
        // The highest requirement sets the number of lamps: tiers at 2 and 4 give four lamps.
        _lamps.Show(_family.buffRequired.Max(each => each.setRequired), count, hasNext: false);
        // Needs at least one tier, with at least one effect in it. Only the first effect of the
        // tier is shown.
        _effect.Text = (tier ?? _family.buffRequired[0]).buffDetails[0].GetShortDescription();
        _effect.Color = tier == null ? Palette.Quiet : Palette.Accent;
    }
}
