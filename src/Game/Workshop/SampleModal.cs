/*
 * Fills a bag with one cell for each glyph and describes the chosen one in a panel below. The
 * constructor fills the cells and then calls Choose, as each click does later. One index ties
 * glyph, cell and rarity together.
 */
namespace Workshop;

/// <summary>A bag of items, as an example for new modals.</summary>
public sealed class SampleModal : ModalFrame
{
    static readonly string[] s_glyphs = ["lantern", "staff", "sword", "amulet", "tunic", "bow", "glove", "ring", "hood", "boot", "shield", "hammer", "potion", "scroll"];

    readonly ItemCell[] _cells = [.. s_glyphs.Select(_ => new ItemCell())];
    readonly DetailPanel _details = new();

    public SampleModal() : base("Gear bag")
    {
        Body.Add(new Segments("All", "Weapon", "Armour", "Trinket").Sized(Width, 68));
        var bag = Body.Add(new Grid { FitHeight = true }.Sized(Width, 0));
        for (int i = 0; i < _cells.Length; i++)
        {
            // Each handler needs its own copy, because i is shared by the whole loop and ends at
            // 14, past the last cell.
            int place = i;
            bag.Add(_cells[i].Show(Art.Sprite($"icons/{s_glyphs[i]}"), RarityOf(i), $"Lv.{9 + i * 17 % 32}")).OnClick += () => Choose(place);
        }
        bag.Add(new ItemCell());
        Body.Add(_details);
        AddButtons((new BaseButtonUI(ButtonLook.Secondary, "Melt down"), 3), (new BaseButtonUI(ButtonLook.Primary, "Equip"), 4));
        Choose(2);
    }

    /// <summary>
    /// Two neighbours share a rarity: places 0 and 1 are exotic, 12 and 13 lie six steps below.
    /// </summary>
    static RarityEnum RarityOf(int place) => RarityEnum.exotic - place / 2;

    /// <summary>
    /// Reads icon and count back from the cell, so the cells have to be filled first.
    /// </summary>
    void Choose(int chosen)
    {
        for (int i = 0; i < _cells.Length; i++) _cells[i].IsSelected = i == chosen;
        _details.Show(_cells[chosen].Icon, RarityOf(chosen), "Emberglass Blade", $"{RarityOf(chosen)} {s_glyphs[chosen]} · {_cells[chosen].Count}")
            .AddStat("Attack", "1.42K", "+310").AddStat("Critical damage", "+38%", "-4%")
            .SetNote(Art.Sprite("icons/ember"), "<color=#FFC64D>Every 8th strike sets the road alight</color>\nfor 240% attack over 3 seconds.");
    }
}
