/*
 * Fills a scrolling list once, in the constructor, from the shared trait table of TraitService.
 * View turns one table entry into a row, and the loop adds one such row per entry, so nothing here
 * depends on the traits the player has.
 */
namespace Traits;

/// <summary>All traits, with their effect in each rarity and the probability of that rarity.</summary>
public sealed class ModalTraitInfoUI : ModalFrame
{
    const float Height = 1200, HeaderHeight = 104, LineHeight = 52, Margin = 16;

    public ModalTraitInfoUI() : base(GetLocalizedString("trait"))
    {
        var table = PlayerService.TraitService.TraitConfigData;
        var content = Body.Add(new ScrollView().Sized(Width, Height)).SetContent(new Stack { Gap = 16 });
        foreach (var trait in table.traitBuffMap.Values) content.Add(View(trait, table));
    }

    static Image View(TraitBuffCsv trait, TraitConfigData table)
    {
        // The row grows with its effects: with three of them it is 104 + 3 * 52 + 16 = 276 high.
        var view = Pieces.Row().Sized(Width, HeaderHeight + trait.buffDetails.Length * LineHeight + Margin);
        view.Add(Pieces.Text(Styles.Name, GetLocalizedString(trait.localizeKey)).Across(14, 44, 28, 28));
        view.Add(Pieces.Text(Styles.Small, GetLocalizedString(TraitConfigData.InfoKey(trait.localizeKey))).Across(54, 36, 28, 28));
        for (int i = 0; i < trait.buffDetails.Length; i++)
        {
            var detail = trait.buffDetails[i];
            var line = view.Add(new Widget().Across(HeaderHeight + i * LineHeight, LineHeight, 24, 28));
            line.Add(new Image(LoadSpriteService.LoadTraitRarityIcon(detail.traitRarity)) { KeepShape = true }.At(0, 2, 48, 48));
            line.Add(Pieces.Text(Styles.Body, detail.effect.GetDescription()).Fill(64, 0, 140));
            // GetRate is treated as a share of one, so 0.125 is shown as 12.5%. The format drops
            // trailing zeros, and PlayerCulture sets the decimal sign.
            string rate = string.Create(PlayerCulture, $"{table.GetRate(detail.traitRarity) * 100:0.##}%");
            line.Add(Pieces.Text(Styles.Small, rate, Align.Right).Fill(0));
        }
        return view;
    }
}
