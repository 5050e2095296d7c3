namespace Workshop;

/// <summary>A room: the hero on his road with what he wears, his values on the cloth below.</summary>
public sealed class SampleHero : RoomFrame
{
    public SampleHero() : base("bg11", clothTop: 930)
    {
        InPurse(new Pill(Art.Sprite("icons/ember")) { Text = "61.5K" });
        Picture.Add(new Image("fx/shadow").At(228, 800, 360, 78));
        Picture.Add(new FigureImage("hero_101") { Zoom = 1.86f }.At(395, 826, 10, 10));
        Picture.Add(Pieces.Text(Styles.OnBattle with { Size = 46 }, "Wick").At(120, 212, 400, 56));
        Picture.Add(Pieces.Text(Styles.OnBattleSmall, "Level 84").At(122, 264, 400, 36));
        Picture.Add(new Image("icon_rarity/A").At(28, 218, 76, 76));
        (string Glyph, RarityEnum Rarity, int Level)[] worn = [("sword", RarityEnum.legendary, 34), ("tunic", RarityEnum.epic, 21), ("ring", RarityEnum.epic, 12)];
        for (int i = 0; i < worn.Length; i++)
            Picture.Add(new ItemCell().Show(Art.Sprite($"icons/{worn[i].Glyph}"), worn[i].Rarity, $"Lv.{worn[i].Level}").At(860, 300 + 216 * i, 184, 184));

        (string Glyph, string Name, string Value)[] values =
            [("sword", "Attack", "486K"), ("heart", "Health", "5.23M"), ("boot", "Attack speed", "1.85"), ("bloom", "Regeneration", "11.2K"), ("crit", "Critical chance", "50%"), ("fury", "Critical damage", "+264%")];
        var tiles = Cloth.Add(new Grid { Columns = 2, Cell = new(ValueTile.Width, ValueTile.Height), Gap = new(6, ValueTile.Pitch - ValueTile.Height) }.Fill(0, 32));
        foreach (var (glyph, name, value) in values) tiles.Add(new ValueTile(Art.Sprite($"icons/{glyph}"), name, value));
    }
}
