/*
 * Adds a pet's story, types and two stats to the shared collectible details. The constructor
 * creates the texts once without values, and Reload fills them for the current Id after the base
 * has reloaded. The preview variant differs only in the flag it passes down.
 */
using Collectibles;

namespace Pet;

public class ModalPetDetail : ModalCollectible
{
    readonly Label _storyTxt, _attackStatTxt, _attackSpeedStatTxt;

    public ModalPetDetail() : this(isPreview: false) { }

    protected ModalPetDetail(bool isPreview) : base(PlayerService.PetService.Pets, isPreview)
    {
        _storyTxt = About.Add(Pieces.Paragraph(Styles.Body with { Size = 32 }).Sized(Width - 24, 0));
        _attackStatTxt = AddRow(About, "attack");
        _attackSpeedStatTxt = AddRow(About, "attack_speed");
    }

    /// <summary>
    /// Leaves out the none type, so a pet with no other type gets an empty note; two types are
    /// joined as "a, b".
    /// </summary>
    protected override string Note => string.Join(", ",
        PlayerService.PetService.GetPetType(Id).Where(type => type != PetType.none).Select(type => GetLocalizedString($"pet_type_name_{type}")));

    protected override void Reload()
    {
        base.Reload();
        var stats = PlayerService.PetService.GetPetGameplayStat(Id);
        _storyTxt.Text = GetLocalizedString(PetConfigData.StoryKey(Id));
        _attackStatTxt.Text = Stats.TextOf(StatType.attack, stats.GetStat(StatType.attack));
        _attackSpeedStatTxt.Text = Stats.TextOf(StatType.attack_speed, stats.GetStat(StatType.attack_speed));
    }
}

/// <summary>A pet's details without the buttons, for pets in offers and rewards.</summary>
public sealed class ModalPreviewPet() : ModalPetDetail(isPreview: true);
