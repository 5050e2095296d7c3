/*
 * Checks how Art turns SVG files and JSON lists into sprites and figures, and how the Rasteriser
 * turns sprites into pixels. Art and Rasteriser are static, so the constructor points Art at a
 * fresh temporary folder and the test's own log, and Dispose points it elsewhere before the folder
 * goes. A typical test writes its files, asks Art for a sprite or figure, reads colours back
 * through Pixel and then looks at what was logged. The tests about sizes play the part of the
 * frame loop themselves: they advance Rasteriser.Frame, ask for rasters and collect the finished
 * ones with TakeAll.
 */
using System.Numerics;

namespace Engine.Tests;

// The whole process shares the drawings, so nothing else runs beside these tests.
[CollectionDefinition("Art", DisableParallelization = true)]
public class ArtCollection;

[Collection("Art")]
public sealed class ArtTests : IDisposable
{
    /// <summary>
    /// The left half is red and the right half blue, with the border at x = 20 of 40. A fraction of
    /// 0.25 therefore reads x = 10, well inside the red, and 0.75 reads x = 30, well inside the
    /// blue.
    /// </summary>
    const string RedAndBlue = """
        <svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 40 20" data-slice="1 2 3 4">
        <rect width="20" height="20" fill="#FF0000"/><rect x="20" width="20" height="20" fill="#0000FF"/></svg>
        """;

    /// <summary>
    /// Three parts in a chain, hat on head on body, with the ground at (50, 90). SVG counts y
    /// downwards, but the figure tests expect pivots measured upwards from the ground: the body's
    /// 80 becomes 90 - 80 = 10, the head's 40 becomes 50 and the hat's 20 becomes 70.
    /// </summary>
    const string Body = """
        <svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 100 100" data-ground="50 90">
        <g id="body" data-pivot="50 80"><rect width="100" height="100" fill="#FF0000"/></g>
        <g id="head" data-parent="body" data-pivot="50 40"><rect width="10" height="10" fill="#FF0000"/></g>
        <g id="hat" data-parent="head" data-pivot="50 20"><rect width="10" height="10" fill="#0000FF"/></g></svg>
        """;

    readonly string folder = Directory.CreateTempSubdirectory("art").FullName;
    /// <summary>
    /// Collects the messages Art reports. Tests of good files expect it to stay empty, tests of
    /// broken ones expect exactly one entry.
    /// </summary>
    readonly List<string> log = [];

    /// <summary>
    /// The folder is still empty here. Tests write their files after this call and rely on Art to
    /// look for them only when they are asked for.
    /// </summary>
    public ArtTests() => Art.Open(folder, log.Add);

    public void Dispose()
    {
        // Art must leave the folder and this test's log before the folder is deleted, because it
        // is shared by the whole process and outlives the test.
        Art.Open("content", Console.Error.WriteLine);
        Directory.Delete(folder, true);
    }

    /// <summary>
    /// Creates missing folders on the way and overwrites an existing file, which the test of
    /// reopening uses to change a drawing.
    /// </summary>
    void Write(string file, string text)
    {
        string path = Path.Combine(folder, file);
        Directory.CreateDirectory(Path.GetDirectoryName(path)!);
        File.WriteAllText(path, text);
    }

    // The colour of the sprite at a fraction of its width, half way up.
    static Color Pixel(Sprite sprite, float x)
    {
        var raster = sprite.Rasters.Usual;
        Rasteriser.Draw(raster);
        // Pixels holds only the drawn part, framed by a border one pixel wide, so its rows are
        // Drawn.Width + 2 long and both indices skip one. The column is first found in the whole
        // raster and then moved by Drawn.X: for a width of 40, an x of 0.25 and Drawn.X = 0 it is
        // 10 - 0 + 1 = 11. The row is the middle of the drawn part, not of the whole sprite.
        int row = raster.Drawn.Height / 2 + 1, column = (int)(x * raster.Width) - raster.Drawn.X + 1;
        // The lowest byte of a pixel is red, then come green, blue and alpha.
        uint pixel = raster.Pixels![row * (raster.Drawn.Width + 2) + column];
        return new Color((byte)pixel, (byte)(pixel >> 8), (byte)(pixel >> 16), (byte)(pixel >> 24));
    }

    [Fact]
    public void A_file_is_a_sprite()
    {
        Write("art/icons/flag.svg", RedAndBlue);
        var sprite = Art.Sprite("icons/flag");
        Assert.Equal((new Vector2(40, 20), new Insets(1, 2, 3, 4)), (sprite.Size, sprite.Slice));
        Assert.Equal(Color.Parse("#FF0000"), Pixel(sprite, 0.25f));
        Assert.Equal(Color.White, Pixel(sprite.White, 0.25f));
        Assert.Empty(log);
    }

    [Fact]
    public void A_moon_is_missing_beside_the_picture()
    {
        Write("art/lands/night.svg", """
            <svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 40 20"><rect width="40" height="20" fill="#0000FF"/>
            <g><circle cx="30" cy="10" r="5" fill="#FFFFFF" data-once="true"/></g></svg>
            """);
        var night = Art.Sprite("lands/night");
        // The moon's centre is at x = 30, which is 0.75 of the width. The sprite itself shows it
        // white, while Beside leaves out what is marked data-once and shows the blue behind it.
        Assert.Equal((Color.White, Color.Parse("#0000FF")), (Pixel(night, 0.75f), Pixel(night.Beside, 0.75f)));
        // Asking Beside of a sprite that is already without its moon must give the same object,
        // not a further copy.
        Assert.Same(night.Beside, night.Beside.Beside);
    }

    // Each drawing shows a red left and a blue right half.
    [Theory]
    [InlineData("""<style>.r{fill:#FF0000}</style><rect class="r" fill="#00FF00" width="20" height="20"/><rect class="r" style="fill:#0000FF" x="20" width="20" height="20"/>""")]
    [InlineData("""<defs><rect id="a" width="20" height="20"/></defs><use href="#a" fill="#FF0000"/><g fill="#0000FF" transform="translate(-20) scale(2 1)"><use href="#a" x="20"/></g>""")]
    [InlineData("""<clipPath id="c"><rect width="10" height="20"/><circle cx="10" cy="10" r="10"/></clipPath><path d="M0 0H40V20H0Z" fill="#0000FF"/><path clip-path="url(#c)" d="M0 0H40V20H0Z" fill="#FF0000"/>""")]
    [InlineData("""<linearGradient id="g"><stop offset=".5" stop-color="#F00"/><stop offset=".5" stop-color="#00F"/></linearGradient><rect width="40" height="20" fill="url(#g)"/>""")]
    [InlineData("""<g stroke-width="20"><path d="M0 10H20" stroke="#FF0000"/><path d="M20 10H40" stroke="#0000FF" fill="none"/></g>""")]
    public void Drawings_are_made_of_shapes_copies_clips_gradients_and_classes(string content)
    {
        // The cases also fix which rule wins. A class beats the fill attribute, and a style
        // attribute beats the class. Transforms apply from right to left: the copy at x 20 to 40
        // is scaled to 40 to 80, then moved to 20 to 60, of which the view shows the right half.
        Write("art/icons/flag.svg", $"""<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 40 20">{content}</svg>""");
        var sprite = Art.Sprite("icons/flag");
        Assert.Equal(("#FF0000", "#0000FF"), (Pixel(sprite, 0.2f).ToString(), Pixel(sprite, 0.8f).ToString()));
        Assert.Empty(log);
    }

    [Theory]
    [InlineData("<text>A</text>", "row 2, column 2: <text>")]
    [InlineData("""<rect width="wide" height="20"/>""", "width=\"wide\"")]
    [InlineData("""<rect width="20" height="20" fill="red"/>""", "\"red\"")]
    [InlineData("""<use href="#a"/>""", "#a")]
    public void A_mistake_in_a_drawing_is_logged_with_its_place(string content, string message)
    {
        // The line break puts the content on row 2. The place names the first letter of the tag,
        // so a text element at the start of that row is reported at column 2.
        Write("art/icons/flag.svg", $"<svg xmlns=\"http://www.w3.org/2000/svg\" viewBox=\"0 0 40 20\">\n{content}</svg>");
        // The sprite is both loaded and drawn before the log is read, so a mistake counts
        // whichever of the two steps finds it.
        Rasteriser.Draw(Art.Sprite("icons/flag").Rasters.Usual);
        Assert.Contains(message, Assert.Single(log));
    }

    [Fact]
    public void All_drawings_of_the_game_can_be_drawn()
    {
        using var canvas = new SkiaSharp.SKCanvas(new SkiaSharp.SKBitmap(8, 8));
        string[] files = Directory.GetFiles(EngineTests.SoundTests.Content.Folder, "*.svg", SearchOption.AllDirectories);
        // Without this check a wrong folder would give no files, and the loop below would pass
        // without drawing anything.
        Assert.NotEmpty(files);
        // Nothing is compared here. The test passes when loading and drawing run through without
        // an exception, so the tiny canvas is enough.
        foreach (string file in files) Svg.Load(file).Draw(canvas, null);
    }

    [Fact]
    public void A_list_makes_sprites_of_others_with_colours_exchanged_at_once()
    {
        Write("art/icons/flag.svg", RedAndBlue);
        // The two colours swap places, which shows that they are exchanged in one step. One after
        // the other, red would first turn blue and then all blue would turn red, leaving a flag of
        // one colour. The key in small letters must match the drawing's capitals, and the text
        // entry "about" must be passed over without a message.
        Write("art/items/sprites.json", """
            { "about": "x", "flag": { "glyph": "icons/flag", "colours": { "#ff0000": "#0000FF", "#0000FF": "#FF0000" } } }
            """);
        Assert.True(Art.Has("items/flag"));
        Assert.False(Art.Has("items/flagpole"));
        var sprite = Art.Sprite("items/flag");
        Assert.Equal(("#0000FF", "#FF0000"), (Pixel(sprite, 0.25f).ToString(), Pixel(sprite, 0.75f).ToString()));
        Assert.Empty(log);
    }

    [Theory]
    [InlineData("<svg xmlns=\"http://www.w3.org/2000/svg\" viewBox=\"0 0 9 9\">\n  <rect></svg>", "row 2, column 11")]
    [InlineData("<svg xmlns=\"http://www.w3.org/2000/svg\"/>", "row 1, column 2")]
    [InlineData(null, "broken.svg")]
    public void A_broken_or_missing_drawing_is_logged_once_and_replaced(string? text, string place)
    {
        // In the case of null no file is written, so the message can only name the file and has no
        // row or column.
        if (text != null) Write("art/ui/broken.svg", text);
        var sprite = Art.Sprite("ui/broken");
        Assert.Same(sprite, Art.Sprite("ui/broken"));
        Assert.Equal("#FF3DD2", Pixel(sprite, 0.1f).ToString());
        string message = Assert.Single(log);
        Assert.Contains("broken.svg", message);
        Assert.Contains(place, message);
    }

    [Theory]
    [InlineData("{\n \"a\": { \"glyph\": \"icons/flag\", }}", "row 2, column")]
    [InlineData("{\n \"b\": { \"glyph\": \"icons/flag\" },\n  \"a\": { \"glif\": \"icons/flag\" }}", "row 3, column 17")]
    public void A_broken_list_is_logged_once_and_the_files_beside_it_still_work(string list, string place)
    {
        Write("art/items/flag.svg", RedAndBlue);
        Write("art/items/sprites.json", list);
        // Neither broken syntax nor an unknown key makes the entry available, yet the drawing in
        // the same folder is still found by its file name.
        Assert.False(Art.Has("items/a"));
        Assert.Equal(new Vector2(40, 20), Art.Sprite("items/flag").Size);
        Assert.Contains("sprites.json, " + place, Assert.Single(log));
    }

    [Fact]
    public async Task A_drawing_can_be_used_while_the_figures_are_still_read()
    {
        Write("art/icons/flag.svg", RedAndBlue);
        // Leaves the folder the constructor opened, so that the sprite below can only be found
        // through OpenAhead.
        Art.Open("nowhere", _ => { });
        var figures = Art.OpenAhead(folder, log.Add);
        Assert.Equal(new Vector2(40, 20), Art.Sprite("icons/flag").Size);
        // Waits for the reading to end before the log is checked, so that a message from it would
        // be noticed.
        await figures;
        Assert.Empty(log);
    }

    [Fact]
    public void Opening_again_shows_changed_files_in_sprites_that_are_in_use()
    {
        Write("art/icons/flag.svg", RedAndBlue);
        var sprite = Art.Sprite("icons/flag");
        Write("art/icons/flag.svg", RedAndBlue.Replace("0 0 40 20", "0 0 40 30").Replace("#FF0000", "#00FF00"));
        Write("figures/walker.svg", Body);
        Write("figures/looks.json", """{ "all": { "Walker": { "file": "walker" } } }""");
        var body = Art.Figure("Walker").Parts[0].Sprite;
        Write("figures/walker.svg", Body.Replace("#FF0000", "#00FF00"));
        // Both sprites were handed out before their files changed. Opening again must renew these
        // same objects, because their users keep the references and do not ask Art again.
        Art.Open(folder, log.Add);
        Assert.Equal(new Vector2(40, 30), sprite.Size);
        Assert.Equal("#00FF00", Pixel(sprite, 0.25f).ToString());
        Assert.Equal("#00FF00", Pixel(body, 0.5f).ToString());
    }

    [Fact]
    public void All_of_a_figure_is_drawn_at_once_so_that_it_lies_on_one_sheet()
    {
        Write("art/fx/shadow.svg", RedAndBlue);
        Write("figures/walker.svg", Body);
        Write("figures/looks.json", """{ "all": { "Walker": { "file": "walker" } } }""");
        var figure = Art.Figure("Walker");
        var (hat, size) = (figure.Parts[2].Sprite, new Vector2(200, 200));
        // Only the hat is asked for, and it is not ready yet. This one request must bring the
        // rasters of the entire figure.
        Assert.False(hat.Rasters.Prepare(size.X, size.Y, isStill: false));
        Raster[] drawn = [];
        Assert.True(SpinWait.SpinUntil(() => Rasteriser.TryTake(out drawn), 10_000));
        // One batch holds body, head and hat in the order of the parts, followed by the shadow:
        // four rasters in a single take.
        Assert.Equal([.. figure.Parts.Select(part => part.Sprite), figure.Shadow], drawn.Select(raster => raster.Sprite));
        Assert.All(drawn, raster => Assert.NotNull(raster.Pixels));
    }

    /// <summary>
    /// Waits until nothing is being drawn or one batch could be taken. The assignment inside
    /// TrueForAll is intended: its value is true, so the whole batch is marked ready and the wait
    /// ends. There is no time limit.
    /// </summary>
    static void TakeAll() => SpinWait.SpinUntil(
        () => !Rasteriser.IsBusy || Rasteriser.TryTake(out var drawn) && Array.TrueForAll(drawn, each => each.IsReady = true));

    [Fact]
    public void Two_new_sizes_of_a_picture_become_sharp_together_however_many_there_were()
    {
        Write("art/icons/flag.svg", RedAndBlue);
        var rasters = Art.Sprite("icons/flag").Rasters;
        for (int size = 10; size < 20; size += 2)
        {
            Show(size, size + 1);
            // The width is compared because a raster of another size would be blurred; a missing
            // raster gives null and fails as well.
            Assert.All([size, size + 1], each => Assert.Equal(each, rasters.Find(each, each, isStill: true)?.Width));
        }

        void Show(params int[] sizes)
        {
            for (int frame = 0; frame < 20; frame++)
            {
                // A frame asks for its rasters before finished ones are taken, so a new size can
                // be shown in the next frame at the earliest.
                Rasteriser.Frame++;
                foreach (int size in sizes) rasters.Find(size, size, isStill: true)?.Keep();
                TakeAll();
            }
        }
    }

    [Fact]
    public void Any_number_of_sizes_gets_ready_even_if_drawing_takes_several_frames()
    {
        Write("art/icons/flag.svg", RedAndBlue);
        var rasters = Art.Sprite("icons/flag").Rasters;
        bool areReady = false;
        for (int frame = 0; frame < 30 && !areReady; frame++)
        {
            Rasteriser.Frame++;
            areReady = true;
            // The &= operator evaluates its right side even when areReady is already false, so all
            // ten sizes, 100 to 280, are requested in each frame.
            for (int size = 100; size < 300; size += 20) areReady &= rasters.Prepare(size, size, isStill: true);
            // Taking only in frames 2, 5, 8 and so on imitates slow drawing. Requests must outlast
            // the frames in between; what is taken in frame 29 comes too late to be seen.
            if (frame % 3 == 2) TakeAll();
        }
        Assert.True(areReady);
    }

    [Fact]
    public void A_figure_is_put_together_from_its_look()
    {
        Write("figures/walker.svg", Body);
        Write("figures/parts.svg", Body.Replace("#FF0000", "#0000FF"));
        Write("figures/looks.json", """
            { "foes": { "Guard": { "file": "walker", "swap": { "head": "parts#head" }, "hide": ["hat"], "scale": 1.5,
                "colours": { "#0000FF": "#00FF00" } } },
              "bosses": { "Odd": { "file": "walker", "hide": ["tail"] } } }
            """);
        var figure = Art.Figure("Guard");
        Assert.Equal((1.5f, Vector2.One, "walker", new Vector2(50, 10)), (figure.Scale, figure.Stretch, figure.Plan, figure.Ground));
        // The hidden hat keeps its place in the list, so the parent indices stay valid. The body
        // has no parent and gets -1.
        Assert.Equal([("body", -1, new Vector2(0, 10)), ("head", 0, new Vector2(0, 50)), ("hat", 1, new Vector2(0, 70))],
            figure.Parts.Select(part => (part.Name, part.Parent, part.Pivot)));
        var (body, head) = (figure.Parts[0], figure.Parts[1]);
        Assert.Equal("#FF0000", Pixel(body.Sprite, 0.5f).ToString());
        // The swapped head is blue in parts.svg, and the look's colours turn it green; the
        // walker's own head would be red. The point x = 5 of the drawing is 5 - 50 = -45 from the
        // ground, and Place turns that into a fraction of the sprite's width.
        Assert.Equal("#00FF00", Pixel(head.Sprite, (5 - head.Place.X - 50) / head.Place.Width).ToString());
        Assert.Empty(log);

        // Hiding a part that does not exist is logged, and the result has a single part instead of
        // the walker's three.
        Assert.Single(Art.Figure("Odd").Parts);
        Assert.Contains("\"tail\"", Assert.Single(log));
    }
}
