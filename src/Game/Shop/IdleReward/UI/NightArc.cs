/*
 * Draws thirteen stars on an arc and moves the moon along it. Setting Share does all the work: it
 * lights the stars that the moon has reached and places every image through Put. The constructor
 * must create the images before it sets Share for the first time.
 */
namespace IdleReward;

/// <summary>Shows the time away as the moon's way over the sky, with a star for each hour.</summary>
sealed class NightArc : Widget
{
    const int Hours = 12;
    /// <summary>
    /// The arc reaches 100.5 degrees to each side of the top, so its ends lie a little below
    /// s_middle.
    /// </summary>
    const float HalfArc = 100.5f * MathF.PI / 180, Lit = 44, Unlit = 28, Halo = 100, MoonSize = 260;
    static readonly Vector2 s_middle = new(540, 590), s_radius = new(430, 320);
    static readonly Color s_lit = Color.Parse("#FFF0C4"), s_unlit = Color.Parse("#8C8FE0");

    /// <summary>
    /// One more than Hours, for the star at the start.
    /// </summary>
    readonly (Image Star, Image Halo)[] _stars = new (Image, Image)[Hours + 1];
    readonly Image _moon;

    public NightArc()
    {
        this.At(0, 0, Canvas.Width, Canvas.Height);
        for (int hour = 0; hour <= Hours; hour++)
        {
            var halo = Add(new Image("fx/glow") { Tint = Palette.Lamplight });
            _stars[hour] = (Add(new Image("fx/spark")), halo);
        }
        _moon = Add(new Image(Art.Sprite("home/moon").Fine));
        Share = 0;
    }

    /// <summary>Time away as a share of the longest time that counts.</summary>
    public float Share
    {
        set
        {
            for (int hour = 0; hour <= Hours; hour++)
            {
                var (star, halo) = _stars[hour];
                // Stars stand at twelfths of the longest time. A share of 0.725 lights stars 0 to
                // 8, since 8/12 is below it and 9/12 above.
                float at = (float)hour / Hours;
                (bool isLit, star.Tint) = at <= value ? (true, s_lit) : (false, s_unlit.Fade(0.7f));
                Put(star, at, isLit ? Lit : Unlit);
                Put(halo, at, Halo);
                halo.Visible = isLit;
            }
            Put(_moon, value, MoonSize);
        }
    }

    static void Put(Image image, float share, float size)
    {
        // Share 0.5 gives angle 0, the top of the arc at (540, 270). Share 0.725 gives about 45
        // degrees, near (845, 365).
        var (sin, cos) = MathF.SinCos((share * 2 - 1) * HalfArc);
        var place = s_middle + s_radius * new Vector2(sin, -cos);
        // At takes the upper left corner, so half the size is subtracted to centre the image.
        image.At(place.X - size / 2, place.Y - size / 2, size, size);
    }
}
