/*
 * Draws a wheel of twelve signs with two stars each, and puts level, gains and prices on the
 * cloth. The constructor walks once around the wheel and leaves the placing to AtSign, which turns
 * a sign's index and a distance into a position around s_moon. Marks and stars share that centre,
 * so they stay aligned with each other.
 */
namespace Workshop;

/// <summary>A place: the wheel of the sky, and on the cloth what it brings and costs.</summary>
public sealed class SampleZodiac : PlaceFrame
{
    static readonly string[] s_signs =
        ["aries", "taurus", "gemini", "cancer", "leo", "virgo", "libra", "scorpio", "sagittarius", "capricorn", "aquarius", "pisces"];
    /// <summary>
    /// The centre of the wheel's picture, which is 1080 wide and high and starts at 0, 206: 206 +
    /// 540 = 746. Both have to move together.
    /// </summary>
    static readonly Vector2 s_moon = new(540, 746);

    public SampleZodiac() : base("Zodiac", "zodiac", clothTop: 1418)
    {
        AddHelp(() => UIService.ShowToastNotification("A star for every ticket"));
        Picture.Add(new Image("lands/zodiac-wheel").At(0, 206, 1080, 1080));
        for (int i = 0; i < s_signs.Length; i++)
        {
            var mark = Picture.Add(AtSign(new Image($"zodiac/{s_signs[i]}"), i, 450, 64));
            if (i < 2) mark.Add(new Badge("!"));
            for (int star = 0; star < 2; star++)
            {
                // The number of gold stars repeats as 0, 1, 2 from sign to sign.
                string state = star < i % 3 ? "gold" : "on";
                // The stars sit 0.17 of a sign before and after the mark's angle, the second 30
                // farther out.
                Picture.Add(AtSign(new Image($"zodiac/star-{state}"), i + star * 0.34f - 0.17f, 320 + star * 30, 84));
            }
        }
        Picture.Add(Pieces.Text(new TextStyle(66, Weight.Bold, Palette.OnGold), "19", Align.Center).At(390, 684, 300, 80));
        Picture.Add(Pieces.Text(Styles.Body with { Color = Palette.OnGold }, "of 48 stars", Align.Center).At(390, 758, 300, 40));

        var level = Cloth.Add(new ProcessLevelDetailUI(isLarge: true).Tied(0.5f, 1, 0, -56));
        level.SetData(5, 42, 100, isMaxLevel: false);
        var sums = Cloth.Add(new SumRow().Tied(0.5f, 1, 0, -144));
        sums.Show((Art.Sprite("icons/sword"), "+25%", "attack"), (Art.Sprite("icons/heart"), "+25%", "health"));
        Cloth.Add(Pieces.Text(Styles.Small, "Every look at the sky finds a star or something nice.", Align.Center).Across(214, 40));
        var ticket = Art.Sprite("icon_currency/zodiac_ticket");
        var often = new CostButton(ButtonLook.Secondary, "Look 20 times").SetPrice(ticket, "20");
        AddButtons((often, 2), (new CostButton(ButtonLook.Primary, "Look up").SetPrice(ticket, "24 / 1"), 3));
    }

    /// <summary>
    /// Sign 0 is at the top and the signs run clockwise, because y grows downward. Sign 3 at
    /// distance 450 has its centre at 990, 746, and with side 64 its corner at 958, 714. Fractions
    /// fall between two signs.
    /// </summary>
    static Image AtSign(Image image, float sign, float distance, float side)
    {
        var (sin, cos) = MathF.SinCos(sign * MathF.Tau / s_signs.Length);
        var place = s_moon + new Vector2(sin, -cos) * distance;
        return image.At(place.X - side / 2, place.Y - side / 2, side, side);
    }
}
