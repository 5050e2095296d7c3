/*
 * Checks where TextLayout puts the characters of a text, without drawing anything. Lay makes a new
 * layout in one common style, and Shown turns its boxes back into a string with a bar between
 * lines, so the expected results can be read as text. Sizes and box positions are compared
 * directly where alignment, shrinking or line height matter.
 */
namespace Engine.Tests;

public class TextLayoutTests
{
    /// <summary>
    /// The expected line breaks at a width of 185 depend on this size and weight; changing either
    /// moves them.
    /// </summary>
    static readonly TextStyle style = new(40, Weight.Medium, Color.White);

    /// <summary>
    /// A maxWidth of 0 sets no limit, so lines then break only at a line break in the text.
    /// </summary>
    static TextLayout Lay(string text, float maxWidth = 0, Align align = Align.Left, bool markup = true, bool shrink = false)
    {
        var layout = new TextLayout();
        layout.Set(text, style, maxWidth, align, markup: markup, shrink: shrink);
        return layout;
    }

    // The characters that take room, line by line.
    static string Shown(TextLayout layout) => string.Join("|", layout.Text.Select((character, i) => (character, layout.Characters[i]))
        .Where(each => each.Item2.Width > 0).GroupBy(each => each.Item2.Line, each => each.character).Select(line => string.Concat(line)));

    [Theory]
    [InlineData("plain", "plain")]
    [InlineData("<color=#FF0000>red</color> and <b>bold</b>", "red and bold")]
    [InlineData("<color=#FF000080>half</color>", "half")]
    [InlineData("a < b > c", "a < b > c")]
    [InlineData("<color=red>x</color>", "<color=red>x")]
    [InlineData("<b", "<b")]
    [InlineData("one\ntwo", "one|two")]
    public void Marks_take_no_room_and_every_character_has_a_box(string text, string shown)
    {
        var layout = Lay(text);
        // Characters has the same indices as the text, marks included, plus one last box for the
        // end of the text.
        Assert.Equal(text.Length + 1, layout.Characters.Count);
        // Something that only resembles a mark stays visible: a colour by name is not accepted, so
        // its opening mark is shown, though the closing one is still hidden.
        Assert.Equal(shown, Shown(layout));
        Assert.Equal(layout.Characters.Max(box => box.X + box.Width), layout.Size.X, 2);
    }

    [Fact]
    public void Marks_can_be_left_as_text() => Assert.Equal("<b>x</b>", Shown(Lay("<b>x</b>", markup: false)));

    [Theory]
    [InlineData("the light goes on", "the light |goes on")]
    [InlineData("the <color=#FF0000>light goes</color> on", "the light |goes on")]
    [InlineData("lanternlighters", "lanternlig|hters")]
    [InlineData("a lanternlighter", "a |lanternlig|hter")]
    [InlineData("the light\ngoes on", "the light|goes on")]
    [InlineData("burns 40\u00a0s", "burns |40\u00a0s")]
    public void Long_lines_break_between_words_or_within_one_that_is_too_long(string text, string lines)
    {
        var layout = Lay(text, maxWidth: 185);
        // A word too long for a line first moves to a new one and is split only there, as "a
        // lanternlighter" shows. The no-break space keeps 40 and its unit together.
        Assert.Equal(lines, Shown(layout));
        Assert.InRange(layout.Size.X, 1, 185);
        // Three lines must be exactly three times as high as one.
        Assert.Equal(Lay("x").Size.Y * lines.Split('|').Length, layout.Size.Y, 2);
    }

    /// <summary>
    /// The space does have a box with a width, as the expected "the light |goes on" above shows,
    /// but it must not count in Size, or centred and right-aligned lines would be shifted.
    /// </summary>
    [Fact]
    public void A_space_at_the_end_of_a_line_takes_no_room() => Assert.Equal(Lay("light").Size, Lay("light ").Size);

    [Theory]
    [InlineData(Align.Left, 0f)]
    [InlineData(Align.Center, 0.5f)]
    [InlineData(Align.Right, 1f)]
    public void Lines_are_aligned_in_the_widest(Align align, float part)
    {
        var layout = Lay("a wide line\nthin", align: align);
        // The first line has 11 characters and the line break is number 11, so box 12 is the "t"
        // of "thin". The last box marks the end of that line.
        var (first, end) = (layout.Characters[12], layout.Characters[^1]);
        // The room left beside the shorter line is multiplied by 0, 0.5 or 1 to give its start.
        Assert.Equal((layout.Size.X - (end.X - first.X)) * part, first.X, 2);
        // Y is 0 at the top and falls downwards, so the second of two lines starts at minus half
        // the height.
        Assert.Equal(-layout.Size.Y / 2, first.Y, 2);
    }

    [Fact]
    public void Shrinks_to_fit_but_never_grows()
    {
        const string text = "1,234,567";
        var (free, shrunk, roomy) = (Lay(text), Lay(text, maxWidth: 60, shrink: true), Lay(text, maxWidth: 900, shrink: true));
        Assert.Equal(60, shrunk.Size.X, 2);
        // Height shrinks by the same factor as width.
        Assert.Equal(free.Size.Y * 60 / free.Size.X, shrunk.Size.Y, 2);
        Assert.Equal(free.Size, roomy.Size);
    }

    [Fact]
    public void Is_laid_again_when_anything_changes()
    {
        // One layout is used throughout, so results kept from an earlier Set would show up as a
        // wrong size or count.
        var layout = Lay("light");
        var before = layout.Size;
        layout.Set("light", style with { Weight = Weight.Bold });
        Assert.True(layout.Size.X > before.X);
        layout.Set("lights", style);
        Assert.Equal(7, layout.Characters.Count);
        layout.Set("", style);
        // Even an empty text keeps the box for its end.
        Assert.Equal((1, 0), (layout.Characters.Count, layout.Size.X));
    }
}
