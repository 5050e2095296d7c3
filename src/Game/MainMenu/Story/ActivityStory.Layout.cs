/*
 * Draws the story's pictures and lays them out on two pages. Each picture has its own method,
 * which starts with Draw for the land and its darkness and then adds lamps, glows and figures,
 * later ones over earlier ones. Movement comes from a Moves callback, which gets the picture's own
 * running time, or from a figure's puppet. The constructor stacks the night background, the pages,
 * the progress lamps and the button.
 */
namespace Story;

public sealed partial class ActivityStory
{
    const float Edge = 24, Wide = 1032, Half = (Wide - Edge) / 2;

    static readonly Color s_night = Color.Parse("#16102E"), s_light = Color.Parse("#FFC766");
    static readonly Vector2 s_lowerLeft = new(0, 0), s_lowerRight = new(1, 0), s_upperLeft = new(0, 1);

    /// <summary>
    /// Pages and pictures appear in this order, and the logged indices follow it. Both pages fill
    /// the heights from 48 to 1836.
    /// </summary>
    readonly StoryPage[] _pages =
    [
        new(Light().At(Edge, 48, Wide, 590), Dusk().At(Edge, 662, Half, 560), Dark().At(2 * Edge + Half, 662, Half, 560),
            OneLight().At(Edge, 1246, Wide, 590)),
        new(FirstLamp().At(Edge, 48, Wide, 880), Friends().At(Edge, 952, Half, 884), WhoMinds().At(2 * Edge + Half, 952, Half, 884)),
    ];

    readonly Lamps _progress = new(gap: 24, zoom: 0.75f);
    readonly Button _button = new();

    public ActivityStory()
    {
        Add(new Image { Tint = s_night, IsTouchTarget = true }.Fill());
        AddAll(_pages);
        // Counted from the middle, this offset puts the lamps 1880 below the canvas's upper edge
        // at any canvas height, just under the pictures.
        Add(_progress.Anchored(0.5f, 0.5f, 448, 42, 0, Canvas.Height / 2 - 1880));
        // Added last and filling the screen, so that a tap anywhere reaches it.
        Add(_button.Fill()).OnClick += HandleOnClick;
    }

    // --- The pictures. In each, only the subject of its text moves. ---

    static StoryPageUnit Light()
    {
        var unit = Draw("story_1_1", s_upperLeft, "night-road", 1, -236, -446);
        AddLamp(unit, 163, 234, 0.49f);
        AddLamp(unit, 754, 205, 0.62f);
        AddLamp(unit, 53, 194, 0.8f);
        var nearest = AddLamp(unit, 899, 175, 0.92f);
        // The light swings between 0.6 and 1, about once in 3.1 seconds.
        unit.Moves = time => nearest.Alpha = 0.8f + 0.2f * MathF.Sin(time * 2);
        return unit;
    }

    static StoryPageUnit Dusk()
    {
        const int Puffs = 3;
        var unit = Draw("story_1_2", s_lowerLeft, "bg2", 0.9f, -102, -180, darkness: 0.4f);
        AddLamp(unit, 264, 105, 1.25f, isLit: false);
        var smoke = Enumerable.Range(0, Puffs)
            .Select(_ => unit.Picture.Add(new Image("fx/puff") { Tint = Color.Parse("#A79BD8") }.Anchored(0, 1, 100, 100))).ToArray();
        unit.Moves = time =>
        {
            for (int i = 0; i < Puffs; i++)
            {
                // Runs from 0 to 1 in 6.25 seconds. The puffs start at 0, 1/3 and 2/3, which
                // spaces them evenly; without the cast, integer division would put them all at 0.
                float way = (time * 0.16f + (float)i / Puffs) % 1;
                smoke[i].AnchoredPosition = new Vector2(268 + 26 * MathF.Sin(way * 7), -120 + 150 * way);
                smoke[i].Object.Scale = new Vector2(0.5f + 0.7f * way);
                // Full strength until three quarters of the way, then fading to 0, which hides the
                // jump back to the start. At 0.9 it is 0.85 * 0.4 = 0.34.
                smoke[i].Alpha = 0.85f * Math.Min(1, 4 * (1 - way));
            }
        };
        return unit;
    }

    static StoryPageUnit Dark()
    {
        var unit = Draw("story_1_3", s_lowerRight, "bg10", 0.9f, -401, -209, darkness: 0.8f);
        foreach (var (x, y, width) in new[] { (64, 162, 50), (194, 143, 42), (394, 123, 55), (324, 233, 67), (124, 292, 101), (414, 372, 84) })
            AddEyes(x, y, width);
        var nearest = AddEyes(244, 392, 126);
        // A blink: in each 2.6 seconds the eyes are squeezed flat for the last 0.14.
        unit.Moves = time => nearest.Object.Scale = new Vector2(1, time % 2.6f > 2.46f ? 0.08f : 1);
        return unit;

        Image AddEyes(float x, float y, float width) =>
            unit.Picture.Add(new Image("story/eyes").At(x - width / 2, y - width * 0.26f, width, width * 0.52f));
    }

    static StoryPageUnit OneLight()
    {
        var unit = Draw("story_1_4", s_lowerRight, "bg11", 0.95f, -174, -148, darkness: 0.6f);
        AddGlow(unit, 420, 250, 900, 0.4f);
        AddGlow(unit, 500, 230, 460, 0.5f);
        AddFigure(unit, "hero_101", 383, 558, 1.54f);
        return unit;
    }

    static StoryPageUnit FirstLamp()
    {
        var unit = Draw("story_2_1", s_upperLeft, "street", 1.04f, -246, -335, darkness: 0.5f);
        AddLamp(unit, 954, 293, 1, isLit: false);
        AddGlow(unit, 668, 260, 1100, 0.35f);
        var light = AddLamp(unit, 668, 107, 1.47f);
        var wick = AddFigure(unit, "hero_101", 312, 806, 1.7f);
        wick.Play("run");
        wick.Advance(0.4f);
        // Stops the figure 0.4 seconds into its run, as a still pose in mid-stride.
        wick.TimeScale = 0;
        unit.Moves = time => light.Alpha = 0.8f + 0.2f * MathF.Sin(time * 2);
        return unit;
    }

    static StoryPageUnit Friends()
    {
        var unit = Draw("story_2_2", s_upperLeft, "night-road", 1, -546, -426);
        AddFigure(unit, "hero_104", 290, 506, 0.74f).TimeScale = 0;
        AddFigure(unit, "hero_102", 148, 664, 0.92f).TimeScale = 0;
        AddFigure(unit, "hero_103", 316, 844, 1.16f);
        return unit;
    }

    static StoryPageUnit WhoMinds()
    {
        var unit = Draw("story_2_3", s_lowerRight, "bg2", 1.3f, -690, -150, darkness: 0.35f);
        AddGlow(unit, 230, 700, 700, 0.25f);
        AddFigure(unit, "Enemy4401", 244, 812, 1.13f, facesLeft: true);
        return unit;
    }

    /// <param name="land">Name of a picture in art/lands.</param>
    static StoryPageUnit Draw(string sentence, Vector2 corner, string land, float zoom, float x, float y, float darkness = 0)
    {
        var unit = new StoryPageUnit(sentence, corner);
        var sprite = Art.Sprite($"lands/{land}");
        unit.Picture.Add(new Image(sprite).At(x, y, sprite.Size.X * zoom, sprite.Size.Y * zoom));
        // Reaches 10 beyond each side, so that the darkness has no visible border inside the
        // frame.
        if (darkness > 0) unit.Picture.Add(new Image { Tint = s_night.Fade(darkness) }.Fill(-10, -10, -10, -10));
        return unit;
    }

    /// <param name="top">Upper edge of the lamp's roof.</param>
    /// <returns>The lamp's light.</returns>
    static Image AddLamp(StoryPageUnit unit, float x, float top, float zoom, bool isLit = true)
    {
        // The glow goes in before the lamp and so lies behind it. An unlit lamp gets a glow of
        // size 0, so there is an image to return in either case. With a top of 175 and a zoom of
        // 0.92, the glow's y is about 245 and its size about 570.
        var light = AddGlow(unit, x, top + 76 * zoom, isLit ? 620 * zoom : 0, 0.8f);
        unit.Picture.Add(new Image($"calendar/lamp-{(isLit ? "on" : "off")}").At(x - 120 * zoom, top, 240 * zoom, 480 * zoom));
        return light;
    }

    static Image AddGlow(StoryPageUnit unit, float x, float y, float size, float strength) =>
        unit.Picture.Add(Pieces.Glow(x, y, size, s_light.Fade(strength)));

    static Puppet AddFigure(StoryPageUnit unit, string look, float x, float feet, float zoom, bool facesLeft = false)
    {
        // The shadow is added first to lie under the figure, and spans the line of the feet from
        // 22 above to 16 below, times the zoom.
        unit.Picture.Add(new Image("fx/shadow").At(x - 95 * zoom, feet - 22 * zoom, 190 * zoom, 38 * zoom));
        return unit.Picture.Add(new FigureImage(look) { Zoom = zoom, FacesLeft = facesLeft }.StandAt(x, feet)).Puppet;
    }
}
