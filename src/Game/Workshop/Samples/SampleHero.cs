/*
 * Shows the hero with three worn items in the picture and twelve values on the cloth. Everything
 * is built once in the constructor from fixed sample values. Two local tables, worn and values,
 * drive the loops that make the cells and the tiles, so a new entry needs no layout code of its
 * own as long as there is room.
 */
namespace Workshop;

/// <summary>A room: the hero on his road with what he wears, his values on the cloth below.</summary>
public sealed class SampleHero : RoomFrame
{
    public SampleHero() : base("bg11", clothTop: 930)
    {
        InPurse(new Pill(Art.Sprite("icons/ember")) { Text = "61.5K" });
        Picture.Add(new Segments("Hero", "Company", "Mastery", "Relics", "Habits").At(24, 124, 1032, 68));
        Picture.Add(new Image("fx/shadow").At(228, 800, 360, 78));
        // Loaded once for two uses: the hero holds it, and the first of the worn cells shows it.
        var scythe = LoadSpriteService.LoadWeaponIcon(118);
        Picture.Add(new FigureImage("hero_101") { Zoom = 1.86f, Puppet = { Held = scythe } }.At(395, 826, 10, 10));
        Picture.Add(Pieces.Text(Styles.OnBattle with { Size = 46 }, "Wick").At(120, 212, 400, 56));
        Picture.Add(Pieces.Text(Styles.OnBattleSmall, "Level 84").At(122, 264, 400, 36));
        Picture.Add(new Image("icon_rarity/A").At(28, 218, 76, 76));
        (Sprite Icon, RarityEnum Rarity, string Level)[] worn =
        [
            (scythe, RarityEnum.legendary, "Lv.34"), (LoadSpriteService.LoadArmorIcon(115), RarityEnum.epic, "Lv.21"),
            (Art.Sprite("icons/ring"), RarityEnum.epic, "Lv.12"),
        ];
        // The cells are 184 high and start 216 apart, so the third ends at 732 + 184 = 916, just
        // above the cloth at 930. A fourth would run into the cloth.
        for (int i = 0; i < worn.Length; i++)
            Picture.Add(new ItemCell().Show(worn[i].Icon, worn[i].Rarity, worn[i].Level).At(860, 300 + 216 * i, 184, 184));

        (string Icon, string Name, string Value)[] values =
        [
            ("icons/sword", "Attack", "486K"), ("icons/heart", "Health", "5.23M"),
            ("icons/boot", "Attack speed", "1.85"), ("icons/bloom", "Regeneration", "11.2K"),
            ("icons/crit", "Critical chance", "50%"), ("icons/fury", "Critical damage", "+264%"),
            ("icons/slash", "Double blow", "32%"), ("icons/bow", "Triple blow", "8%"),
            ("icons/hammer", "Higher attack", "+120%"), ("ui/wave-boss", "Against bosses", "+45%"),
            ("icons/ember", "Skill damage", "+86%"), ("icons/coin", "Gold found", "+130%"),
        ];
        var tiles = Cloth.Add(ValueTile.InTwoColumns().Fill(0, 32));
        // The tiles are added in the order of the table, so related values should stay next to
        // each other there.
        foreach (var (icon, name, value) in values) tiles.Add(new ValueTile(Art.Sprite(icon), name, value));
    }
}
