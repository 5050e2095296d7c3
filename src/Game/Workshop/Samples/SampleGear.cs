/*
 * Shows the hero with his weapon and its values at the top, and a scrolling grid of 18 cells
 * below. The constructor lays out the upper part by fixed positions, then asks CellOf for one
 * widget per glyph. CellOf derives ownership, rarity, level and progress from the place alone, so
 * the order of s_glyphs decides how each item looks.
 */
namespace Workshop;

/// <summary>A modal over a collection: the hero wears what is chosen, below him all there is.</summary>
public sealed class SampleGear : ModalFrame
{
    /// <summary>
    /// Holds the cell of 172, a gap of 6 and the bar of 30 that CellOf puts at 178.
    /// </summary>
    const float CellHeight = 208;
    static readonly string[] s_glyphs =
    [
        "staff", "hammer", "bow", "sword", "lantern", "shield", "ring", "amulet", "hood",
        "boot", "glove", "tunic", "potion", "scroll", "crown", "key", "goblet", "pickaxe",
    ];

    public SampleGear() : base("Weapons")
    {
        var top = Body.Add(new Widget().Sized(Width, 420));
        var window = top.Add(new PictureWindow("bg11", zoom: 0.7f, top: 240).At(0, 0, 412, 420));
        window.Inside.Add(new Image("fx/shadow").At(90, 350, 220, 48));
        var scythe = LoadSpriteService.LoadWeaponIcon(118);
        window.Inside.Add(new FigureImage("hero_101") { Zoom = 1.14f, Puppet = { Held = scythe } }.At(195, 366, 10, 10));

        var about = top.Add(Pieces.Row().At(430, 0, 498, 420));
        about.Add(Pieces.Text(Styles.Rarity(RarityService.GetColor(RarityEnum.legendary), 42), "Comet Scythe").Across(22, 56, 24, 24));
        about.Add(Pieces.Text(Styles.Small with { Size = 28 }, "Legendary").Across(78, 40, 24, 24));
        var level = about.Add(new ProcessLevelDetailUI().Across(134, 40, 24, 24));
        level.SetData(34, 7, 12, isMaxLevel: false);
        (string Name, string Value)[] lines = [("Worn", "+412%"), ("Just for having it", "+38%"), ("All 18 together", "+612%")];
        for (int i = 0; i < lines.Length; i++)
        {
            about.Add(Pieces.Text(Styles.Body, lines[i].Name).Across(206 + i * 64, 46, 24, 190));
            about.Add(Pieces.Text(Styles.Value, lines[i].Value, Align.Right).Across(206 + i * 64, 46, 250, 24));
        }

        var cells = new Grid { Cell = new(172, CellHeight), Gap = new(17, 16), Padding = new(0, 12, 0, 12) };
        Body.Add(new ScrollView().Sized(Width, 960)).SetContent(cells);
        for (int i = 0; i < s_glyphs.Length; i++) cells.Add(CellOf(i));
        cells.PopIn();
        AddButtons((new BaseButtonUI(ButtonLook.Secondary, "Wear the best"), 1), (new BaseButtonUI(ButtonLook.Primary, "Enhance all"), 1));
    }

    static Widget CellOf(int place)
    {
        bool isOwned = place < 12;
        var room = new Widget { Alpha = isOwned ? 1 : 0.75f };
        var cell = room.Add(new ItemCell { IsLocked = !isOwned, IsInUse = place == 3 }.At(0, 0, 172, 172));
        // The rarity rises by one every three places, from 0 to 5, while the level falls by three
        // with each: place 11 has rarity 3 and Lv.14.
        cell.Show(Art.Sprite($"icons/{s_glyphs[place]}"), (RarityEnum)(place / 3), isOwned ? $"Lv.{47 - place * 3}" : "");
        var copies = room.Add(new ProcessLevelItemUI().At(0, 178, 172, 30));
        // For owned items the first number may exceed the second: place 5 has 25 % 13 = 12 against
        // 12 - 2 = 10. Items that are not owned show 0 against 1.
        copies.SetData(isOwned ? place * 5 % 13 : 0, isOwned ? 12 - place / 2 : 1, isMaxLevel: false);
        return room;
    }
}
