/*
 * Gives the pages one scrolling column and the means to fill it from top to bottom. Headings,
 * button rows and sample rows all go through Put, so they appear in the order of the calls.
 */
namespace Workshop;

/// <summary>A page of the workshop, with samples below headings.</summary>
abstract class Page : ScrollView
{
    protected const float Width = 1032;

    readonly Stack _column;

    protected Page() => _column = SetContent(new Stack { Gap = 16, Padding = new Insets(24, 8, 24, 40) });

    protected T Put<T>(T widget) where T : Widget => _column.Add(widget);

    protected void Heading(string name)
    {
        Put(Pieces.Text(Styles.Heading with { Size = 32, Color = Palette.Accent }, name).Sized(Width, 42));
        Put(Pieces.Divider().Sized(Width, 3));
    }

    protected void Buttons(params ReadOnlySpan<(string Name, Action Click)> buttons)
    {
        var row = Put(new Stack { Horizontal = true, Gap = 16 }.Sized(Width, 84));
        foreach (var (name, click) in buttons)
        {
            // Shares the width out so that the gaps fit as well: three buttons get 1048 / 3 - 16,
            // about 333.3 each, and with two gaps of 16 they fill 1032.
            var button = row.Add(new BaseButtonUI(ButtonLook.Secondary, name).Sized((Width + 16) / buttons.Length - 16, 84));
            button.OnClick += click;
        }
    }

    /// <summary>Adds samples side by side, each with its name below. A sample without a name gets the whole height.</summary>
    protected void Samples(float height, params ReadOnlySpan<(Widget Sample, string Name)> samples)
    {
        var row = Put(new Stack { Horizontal = true, Gap = 18, Along = 0.5f, Across = 1 }.Sized(Width, height));
        foreach (var (sample, name) in samples)
        {
            // Read before Anchored places the sample, so a sample must have its size when it is
            // passed in.
            var size = sample.SizeDelta;
            var place = row.Add(new Widget().Sized(size.X, height));
            // A name takes 34 off the height at the bottom. In a row of 200 the sample is centred
            // 83 below the top with a name, and 100 without one.
            place.Add(sample.Anchored(0.5f, 1, size.X, size.Y, 0, -(name == "" ? height : height - 34) / 2));
            if (name != "") place.Add(Pieces.Text(new TextStyle(20, Weight.Medium, Palette.Quiet), name, Align.Center).Anchored(0.5f, 0, size.X + 16, 30, 0, 15));
        }
    }
}
