/*
 * Checks that coloured words in a text become links when the given table holds a value for them.
 * The text is laid out on the real canvas, then tapped at its underlines and at single characters,
 * and the callback collects the pairs of text id and value.
 */
namespace Views;

[Collection("Game")]
public sealed class ClickableTextTests : IDisposable
{
    readonly Room _room = new();

    public void Dispose() => _room.Dispose();

    [Fact]
    public void Marked_words_can_be_tapped_and_are_underlined_once()
    {
        const string Rain = "<color=#FFC64D>warm rain</color>";
        var tapped = new List<(int, int)>();
        var text = Boot.Application.Canvas.Add(new ClickableText(Styles.Body).Anchored(0.5f, 0.5f, 600, 400));
        text.InitData(
            new(7, $"{Rain} and {Rain}, <color=#FFC64D>nothing</color>\n"
                    + "some day the <color=#FFC64D>lantern that goes on and on and on</color> and on",
                new() { ["warm rain"] = 107, ["lantern that goes on and on and on"] = 8, ["not there"] = 9 }),
            (id, value) => tapped.Add((id, value)));
        Room.Run(0.1);

        var label = text.Object.GetInChildren<Label>()!;
        var bars = label.Object.GetAllInChildren<Image>(alsoInactive: false);
        // Two for "warm rain" and one for the lantern. "nothing" has no value in the table, and
        // "not there" does not occur in the text.
        Assert.Equal(3, bars.Count);
        Assert.True(bars[1].CanvasRect.Top > bars[2].CanvasRect.Top);
        // The long phrase follows other words but begins at the left edge with a single bar, so it
        // was moved to a new line as a whole.
        Assert.Equal(label.CanvasRect.Left, bars[2].CanvasRect.Left, 1f);

        Tap(bars[0]);
        Tap(bars[2]);
        TapAt(label.Text.LastIndexOf("rain", StringComparison.Ordinal));
        TapAt(label.Text.IndexOf("nothing", StringComparison.Ordinal));
        TapAt(label.Text.IndexOf("day", StringComparison.Ordinal));
        // The taps on "nothing" and "day" leave no entry.
        Assert.Equal([(7, 107), (7, 8), (7, 107)], tapped);

        text.InitData(new(8, "nothing to tap", []), (_, _) => { });
        // Reusing the view for another text must take the old underlines away.
        Assert.Empty(label.Object.GetAllInChildren<Image>(alsoInactive: false));
        text.Object.Destroy();

        // The word lies a little above its underline.
        void Tap(Image bar) => _room.Finger.Tap(bar.CanvasRect.Center + new Vector2(0, 15));

        void TapAt(int index)
        {
            var box = label.Layout.Characters[index];
            // The box is relative to the label's upper left corner. Three to the right and 15 down
            // lead from the box's corner into the character.
            _room.Finger.Tap(new Vector2(label.CanvasRect.Left + box.X + 3, label.CanvasRect.Top + box.Y - 15));
        }
    }
}
