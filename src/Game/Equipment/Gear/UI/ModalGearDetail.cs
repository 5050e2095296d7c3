/*
 * Adds a story and the bonus for wearing to the general dialog of a collectible. The constructor
 * places both texts, and Reload fills them for the current Id after the base has reloaded. The
 * sealed classes choose weapons or armour, as detail or preview.
 */
using Collectibles;

namespace Gear;

public abstract class ModalGearDetail : ModalCollectible
{
    readonly GearKind _kind;
    readonly Label _story, _equippedEffectTxt;

    protected ModalGearDetail(GearKind kind, bool isPreview = false) : base(kind, isPreview)
    {
        _kind = kind;
        _story = About.Add(Pieces.Paragraph(Styles.Body with { Size = 32 }).Sized(Width - 24, 0));
        _equippedEffectTxt = AddRow(About, "worn_effect");
    }

    protected override void Reload()
    {
        base.Reload();
        _story.Text = GetLocalizedString(_kind.Gear.StoryKey(Id));
        // Computed from this piece's own level whether or not it is worn, so it can be compared
        // with the worn one.
        _equippedEffectTxt.Text = _kind.GetWornStats(Id).GetStatDetailInTextWithColor();
    }
}

public sealed class ModalWeaponDetailUI() : ModalGearDetail(PlayerService.GearService.Weapons);

public sealed class ModalArmorDetailUI() : ModalGearDetail(PlayerService.GearService.Armors);

public sealed class ModalPreviewWeapon() : ModalGearDetail(PlayerService.GearService.Weapons, isPreview: true);

public sealed class ModalPreviewArmor() : ModalGearDetail(PlayerService.GearService.Armors, isPreview: true);
