using Collectibles;

namespace Skills;

/// <summary>All skills, below the slots with the equipped ones.</summary>
public sealed class SheetSkillUI : Sheet
{
    const int Columns = SkillConstant.SKILL_SLOT_MAX;
    const float Gap = 24, RowGap = 18, PageTop = 164;
    /// <summary>Distance from column to column, and from slot to slot.</summary>
    const float Pitch = SkillElement.Width + Gap;
    /// <summary>Width of all columns together.</summary>
    const float Width = Columns * Pitch - Gap;

    readonly Label _totalOwnedEffectTxt;
    readonly CollectiblePage _page;

    public SheetSkillUI()
    {
        var tray = Add(new Image("ui/segment").Anchored(0.5f, 1, Width, 138, 0, -87));
        var slots = tray.Add(new Stack { Horizontal = true, Gap = Pitch - SkillEquippedSlotUI.Side, Along = 0.5f }.Fill());
        foreach (int slot in PlayerService.SkillService.Skills.Places.All) slots.Add(new SkillEquippedSlotUI(slot));

        var total = Add(Pieces.Row().Anchored(0.5f, 1, Width, 52, 0, -190));
        total.Add(Pieces.Text(Styles.Small with { Size = 28 }, GetLocalizedString("all_owned_effect")).Fill(24, 0, 360, 2));
        _totalOwnedEffectTxt = total.Add(Pieces.Text(Styles.Name, align: Align.Right).Fill(680, 0, 24, 2));

        // The page ends above the sheet's lower edge, which the open tab covers.
        _page = Add(new CollectiblePage(PlayerService.SkillService.Skills, () => new SkillElement(), new(Gap, RowGap), Columns, Width,
            new BoardSkillSelecting(), header: 58, bottom: 32));
        _page.Fill(0, PageTop);
        _page.Reloaded += ShowTotal;
    }

    public override Task WillEnter(object?[] args)
    {
        _page.Open(args);
        return Task.CompletedTask;
    }

    void ShowTotal()
    {
        string total = PlayerService.SkillService.Skills.GetAllOwnedStats().GetStatDetailInTextWithColor();
        _totalOwnedEffectTxt.Text = total.Length > 0 ? total : "0";
    }
}
