/*
 * Builds one row per family in the constructor, comparing the number of traits the player has now
 * with the family's tiers. The rows are not updated later, so they show the state at the moment of
 * construction.
 */
namespace Traits;

/// <summary>The effects of each family, and the number of traits that each effect needs.</summary>
public sealed class ModalTraitSynergyUI : ModalFrame
{
    const float RowHeight = 196, Hat = 150, TextLeft = 196, TextTop = 94, LineHeight = 40;

    public ModalTraitSynergyUI() : base(GetLocalizedString("trait_families"))
    {
        foreach (var family in PlayerService.TraitService.TraitConfigData.traitSynergyBuffMap.Values) AddRow(family);
    }

    void AddRow(TraitSynergyBuffCsv family)
    {
        var race = family.traitSynergy;
        int count = PlayerService.TraitService.GetSynergyCount(race);
        // Null while the count reaches no tier. The row is then unlit, its tag faded and its level
        // 0.
        var active = family.GetTier(count);
        var row = Body.Add(Pieces.Row(isInLight: active != null).Sized(Width, RowHeight));
        var hat = row.Add(new Image(LoadSpriteService.LoadTraitSynergyIcon(race)).At(24, (RowHeight - Hat) / 2, Hat, Hat));
        if (count == 0) hat.Tint = Palette.Ink.Fade(0.75f);
        row.Add(Pieces.Text(Styles.Name, GetLocalizedString(TraitConfigData.NameKey(race))).Across(12, 44, TextLeft, 150));
        row.Add(Pieces.Text(Styles.Small, GetLocalizedString(TraitConfigData.FamilyInfoKey(race))).Across(54, 36, TextLeft, 24));
        row.Add(Pieces.Tag(out _, GetLocalizedString("lv_x", active?.setRequired ?? 0)).Anchored(1, 1, 104, 44, -70, -30))
            .Alpha = active == null ? 0.5f : 1;
        // Each tier takes one line of 40 below TextTop. Two end at 94 + 80 = 174, inside the row
        // of 196, while a third would end at 214.
        for (int i = 0; i < family.buffRequired.Length; i++)
        {
            var tier = family.buffRequired[i];
            // Only the tier in force is accented. Lower tiers that the count has also passed keep
            // the plain colour.
            var style = Styles.Body with { Color = tier == active ? Palette.Accent : Palette.Text };
            string effects = string.Join(", ", tier.buffDetails.Select(effect => effect.GetDescription()));
            row.Add(Pieces.Text(style, $"({tier.setRequired}) {effects}").Across(TextTop + i * LineHeight, LineHeight, TextLeft, 24));
        }
    }
}
