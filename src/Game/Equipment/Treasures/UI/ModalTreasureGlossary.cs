/*
 * Explains a marked word by listing the pets or skills it stands for, one row each; Initialize
 * needs a TreasureWord as its first argument and otherwise leaves the window empty.
 */
using Collectibles;
using Pet;
using Skills;

namespace Treasures;

/// <summary>The pets or skills that a marked word in a text stands for, with a description of each. A tap on one opens its details.</summary>
public abstract class ModalTreasureGlossary : ModalFrame
{
    const float RowHeight = 256, MostHeight = 1100, TextLeft = 230;

    public override Task Initialize(object?[] args)
    {
        if (args is not [TreasureWord word, ..]) return Task.CompletedTask;
        Title = word.Title;
        var list = new Stack { Gap = 14 };
        foreach (int id in word.Ids) list.Add(MakeRow(word.Type, id));
        // There is one gap fewer than rows. Three rows give 3 * 270 - 14 = 796; five would give
        // 1336, so the view stops at 1100 and scrolls.
        float height = word.Ids.Count * (RowHeight + list.Gap) - list.Gap;
        Body.Add(new ScrollView().Sized(Width, Math.Min(height, MostHeight))).SetContent(list);
        return Task.CompletedTask;
    }

    /// <summary>
    /// Every type but pet is treated as a skill, so a third type needs a branch of its own. The
    /// cast gives both branches a common cell type.
    /// </summary>
    static Widget MakeRow(ResourceType type, int id)
    {
        (var cell, string about) = type == ResourceType.pet
            ? ((CollectibleCell)new PetElement(), GetLocalizedString(PetConfigData.StoryKey(id)))
            : (new SkillElement(), PlayerService.SkillService.GetSkillDescription(id));
        var row = Pieces.Row().Sized(Width, RowHeight);
        row.Add(cell.Show(id, isPreview: true)).Anchored(0, 0.5f, cell.SizeDelta.X, cell.SizeDelta.Y, 118);
        var name = Styles.Rarity(RarityService.GetColor(RarityService.GetRarity(type, id)));
        row.Add(Pieces.Text(name, GetLocalizeResourceName(type, id)).Across(26, 46, TextLeft, 24));
        row.Add(new Label(Styles.Body, about) { Wraps = true, Across = Across.Top }.Fill(TextLeft, 84, 24, 14));
        return row;
    }
}
