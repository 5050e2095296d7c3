/*
 * Builds one picture out of houses and figures, each placed by the point on which it stands. The
 * constructor lists them with their coordinates. House and Stand turn such a point and a zoom into
 * the corner and size that the layout takes.
 */
namespace Workshop;

/// <summary>A room that is one picture: houses along a road, each with its sign and one fact, and somebody who talks.</summary>
public sealed class SampleJourney : RoomFrame
{
    public SampleJourney() : base("journey")
    {
        InPurse(new Pill(Art.Sprite("icons/ember")) { Text = "61.5K" });
        House("zodiac", "Zodiac", 812, 540, 0.78f, "icon_currency/zodiac_ticket", "24", isMarked: true);
        House("lands", "Lit lands", 262, 640, 0.9f, "icon_currency/soul", "<color=#FFEB04>Full</color>", isMarked: true);
        House("tower", "Tower", 838, 1040, 0.92f, "icon_currency/mini_game_torch", "38/50");
        House("research", "Workshop", 236, 1082, 1.04f, "icons/hourglass", "2 h 14 min");
        House("mine", "Mine", 818, 1502, 1.08f, "icon_currency/crystal", "120");
        Stand("hero_101", 112, 1582, 0.84f);
        Stand("Pet104", 190, 1730, 0.9f);
        Stand("hero_104", 376, 1700, 1.05f);
        Picture.Add(new Bubble("The lit lands are full.").At(552, 1622, 494, 100));
    }

    void House(string place, string name, float x, float ground, float zoom, string fact, string value, bool isMarked = false)
    {
        // Scales the sprite's own size, so the house keeps the proportions of its picture.
        var size = Art.Sprite($"places/{place}").Size * zoom;
        var house = Picture.Add(new BaseButtonUI($"places/{place}").Named(place));
        // x is the middle of the house. Its picture reaches 18 * zoom below the ground line: the
        // tower, with zoom 0.92, ends at 1040 + 16.56 = 1056.56.
        house.At(x - size.X / 2, ground - size.Y + 18 * zoom, size.X, size.Y);
        var sign = house.Add(new Sign(name) { Pivot = new(0.5f, 1) }.Tied(0.5f, 0, 0, 16));
        sign.Object.Add(new Swing());
        if (isMarked) sign.Add(new Badge("!"));
        var line = house.Add(new Stack { Horizontal = true, Gap = 8, FitWidth = true, Pivot = new(0.5f) }.Anchored(0.5f, 0, 0, 40, 0, -68));
        line.Add(new Image(fact) { KeepShape = true }.Sized(40, 40));
        line.Add(new Label(Styles.OnBattle with { Size = 31 }, value) { FitWidth = true }.Sized(0, 40));
    }

    /// <summary>
    /// The shadow has its centre at x, feet, and the figure's small box has the middle of its lower
    /// edge there. For x = 112, feet = 1582 and zoom 0.84 the shadow starts at 36.4, 1565.2.
    /// </summary>
    void Stand(string look, float x, float feet, float zoom)
    {
        Picture.Add(new Image("fx/shadow").At(x - 90 * zoom, feet - 20 * zoom, 180 * zoom, 40 * zoom));
        Picture.Add(new FigureImage(look) { Zoom = zoom }.At(x - 5, feet - 10, 10, 10));
    }
}
