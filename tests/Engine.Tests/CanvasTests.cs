/*
 * Drives a real canvas with simulated touches, wheel turns and keys, and checks layout, text,
 * lists, dragging and the rules for when a tap counts. Time passes only when a test ticks Loop, so
 * every wait is exact and no test sleeps. Most tests about taps build buttons with Put, tap them
 * with TapOn and let time pass with WaitFor. At counts from the upper left corner downwards, while
 * touches and CanvasRect count from the bottom up, so a button at the top of the 1920 units has
 * its middle at 1870. Loop is static and is reset around each test.
 */
using System.Numerics;

namespace Engine.Tests;

/// <summary>
/// Classes of one xUnit collection do not run at the same time. The tests need that, because Loop,
/// Attention and parts of Touch are static and shared.
/// </summary>
[Collection("Engine")]
public sealed class CanvasTests : IDisposable
{
    readonly Canvas _canvas;
    readonly Touch _touch;

    /// <summary>
    /// xUnit makes a new instance for each case, so every row of a theory starts with a fresh
    /// clock, canvas and finger.
    /// </summary>
    public CanvasTests()
    {
        Loop.Reset();
        _canvas = new Canvas();
        _touch = new Touch(_canvas);
    }

    public void Dispose() => Loop.Reset();

    static Button Cell(float width, float height) => new Button().Sized(width, height);

    /// <summary>After this wait, the next tap is not part of a double tap.</summary>
    static void WaitAMoment()
    {
        // Ten ticks of 0.05 make half a second.
        for (int i = 0; i < 10; i++) Loop.Tick(0.05);
    }

    /// <summary>
    /// At least 1080 by 1920 units fit into every window, and the longer side shows more. At 1600
    /// by 900 the height sets the scale: 1600 * 1920 / 900 = 3413.33. At 500 by 1200 the width
    /// does: 1200 * 1080 / 500 = 2592.
    /// </summary>
    [Theory]
    [InlineData(1080, 1920, 1080, 1920)]
    [InlineData(540, 960, 1080, 1920)]
    [InlineData(1600, 900, 3413.33f, 1920)]   // wide: more to see at the sides
    [InlineData(500, 1200, 1080, 2592)]       // narrow: more at the top
    public void The_canvas_shows_all_of_its_units_in_every_window(int width, int height, float units, float high)
    {
        _canvas.Fit(width, height);
        Assert.Equal(units, _canvas.Size.X, 1f);
        Assert.Equal(high, _canvas.Size.Y, 1f);
        // Pixels start at the upper left and units at the lower left, so pixel 0 lies at the full
        // height. X is blanked because only the height is compared.
        Assert.Equal(new Vector2(0, high), _canvas.FromPixels(Vector2.Zero) with { X = 0 }, Near);
    }

    static bool Near(Vector2 a, Vector2 b) => (a - b).Length() < 1;

    [Fact]
    public void Places_are_counted_from_the_upper_left_and_groups_follow_their_children()
    {
        var panel = _canvas.Add(new Widget().At(100, 200, 400, 600));
        // The pivot at the top edge makes the stack grow downwards, so its first child stays in
        // place when the height changes.
        var stack = panel.Add(new Stack { Gap = 10, Padding = new Insets(5, 20, 5, 0), Pivot = new Vector2(0.5f, 1), FitHeight = true }.At(0, 0, 400, 0));
        var (first, second, third) = (stack.Add(Cell(100, 50)), stack.Add(Cell(100, 60)), stack.Add(Cell(100, 70)));
        Assert.Equal(new Rect(100, 1920 - 200 - 600, 400, 600), panel.CanvasRect);
        Assert.Equal(20 + 50 + 10 + 60 + 10 + 70, stack.Size.Y);
        float before = third.CanvasRect.Top;

        second.Visible = false;
        // Hiding the second child frees its 60 units and one gap of 10, so the third moves up by
        // 70.
        Assert.Equal(before + 70, third.CanvasRect.Top);
        first.SizeDelta = new Vector2(100, 150);
        // The first child grew by 100, which takes the third from 70 above its old place to 30
        // below it. The height is now 20 + 150 + 10 + 70 = 250.
        Assert.Equal(before - 30, third.CanvasRect.Top);
        Assert.Equal(250, stack.Size.Y);
    }

    [Fact]
    public void A_paragraph_narrower_than_its_stack_gets_room_for_all_its_lines()
    {
        var stack = _canvas.Add(new Stack().At(0, 0, 600, 400));
        // The label is given a height of 0 and half the width of the stack. Its height must come
        // from lines wrapped at 300, not at 600.
        var words = stack.Add(new Label(new TextStyle(30, Weight.Medium, Color.White), "one two three four five six seven") { Wraps = true, FitHeight = true }.Sized(300, 0));
        Assert.True(words.Layout.Size.Y > 60);
        Assert.Equal(words.Layout.Size.Y, words.Size.Y);
    }

    [Fact]
    public void Letters_grow_in_a_small_window_as_far_as_their_place_allows()
    {
        var style = new TextStyle(25, Weight.Medium, Color.White);
        Label Say(float width, float height) => _canvas.Add(new Label(style, "Level 12").At(0, 0, width, height));
        // The same text gets three places: one with room to spare, one limited by its height of
        // 30, and one limited by its width of 60.
        var (free, low, narrow) = (Say(400, 100), Say(400, 30), Say(60, 100));
        var words = new Label(style, "one two three four five six seven") { Wraps = true, FitHeight = true };
        var paragraph = _canvas.Add(words.At(0, 0, 200, 0));
        var (usual, high) = (free.Layout.Size.X, paragraph.Size.Y);
        // This paragraph has a fixed height with a fifth to spare, so its letters can grow only a
        // little, while the one with FitHeight grows along with them.
        var spoken = _canvas.Add(new Label(style, words.Text) { Wraps = true }.At(0, 0, 200, high * 1.2f));

        // 720 pixels now show 1920 units, so each unit is only 0.375 pixels, and letters must take
        // more units to stay readable.
        _canvas.Fit(1280, 720);
        // A label that is added later gets the larger letters too.
        var late = _canvas.Add(new Label(style, "Level 12") { FitWidth = true }.At(0, 0, 0, 30));
        Assert.Equal(low.Layout.Size.X, late.CanvasRect.Width, 0.1f);
        Assert.InRange(free.Layout.Size.X / usual, 1.32f, 1.36f);
        Assert.InRange(low.Layout.Size.X / usual, 1.01f, 1.1f);
        Assert.Equal(60, narrow.Layout.Size.X, 0.1f);
        Assert.True(paragraph.Size.Y > high * 1.3f);
        Assert.InRange(spoken.Layout.Size.Y, high * 1.05f, high * 1.2f);

        _canvas.Fit(1080, 1920);
        // Going back to the first window must restore the exact sizes, so growth may not build up
        // from one Fit to the next.
        Assert.Equal((usual, high), (free.Layout.Size.X, paragraph.Size.Y));
    }

    [Fact]
    public void A_line_that_would_get_too_small_to_be_read_breaks_in_two()
    {
        var style = new TextStyle(30, Weight.Medium, Color.White);
        float full = new Label(style, "one two three four").FullWidth;
        TextLayout Say(float share) =>
            _canvas.Add(new Label(style, "one two three four") { BreaksBelow = 0.8f }.At(0, 0, full * share, 60)).Layout;
        Assert.Equal((0, 30), (Say(0.9f).Characters[^1].Line, Say(0.9f).Style.Size));
        Assert.Equal((1, 24), (Say(0.7f).Characters[^1].Line, Say(0.7f).Style.Size));
    }

    [Fact]
    public void A_tap_reaches_the_topmost_button_and_a_drag_scrolls_instead()
    {
        var scroll = _canvas.Add(new ScrollView().At(0, 0, 1080, 500));
        int taps = 0, covered = 0;
        for (int i = 0; i < 20; i++)
        {
            var cell = Cell(1080, 100);
            cell.OnClick += () => taps++;
            scroll.Content.Add(cell);
        }
        // 450 units below the top is the middle of the fifth cell, which spans 400 to 500.
        var below = new Vector2(500, 1920 - 450);
        _touch.Tap(below);
        Assert.Equal(1, taps);

        _touch.Press(below);
        // The finger moves up by 400 in steps of 20. The offset may fall short by up to 50, and
        // the lift at the end must not count as a tap.
        for (int i = 1; i <= 20; i++) _touch.Move(below + new Vector2(0, i * 20));
        _touch.Lift(below + new Vector2(0, 400));
        Assert.Equal(1, taps);
        Assert.InRange(scroll.Offset, 350, 400);
        scroll.NormalizedPosition = 0;
        // Position 0 is the end of the list: 20 cells of 100 less the view of 500 leave 1500.
        Assert.Equal(1500, scroll.Offset, 1f);

        var cover = new Button().At(0, 0, 1080, 1920);
        cover.OnClick += () => covered++;
        _canvas.Add(cover);
        WaitAMoment();
        _touch.Tap(below);
        // The cover stays visible but lets touches through, so the last tap reaches the cell again
        // and makes two in all.
        cover.TakesTouches = false;
        WaitAMoment();
        _touch.Tap(below);
        Assert.Equal((1, 2), (covered, taps));
    }

    /// <summary>
    /// Ticks in steps of 0.02 seconds. The 0.001 keeps a rounding error from adding a tick, and a
    /// wait of 0 does not tick at all.
    /// </summary>
    static void WaitFor(double seconds)
    {
        for (double end = Loop.RealTime + seconds - 0.001; Loop.RealTime < end;) Loop.Tick(0.02);
    }

    /// <summary>
    /// Buttons with the same y lie on top of each other, and the one added last gets the taps. A
    /// null onTap adds no handler.
    /// </summary>
    Button Put(Stake stake = Stake.None, Action? onTap = null, float y = 0)
    {
        var button = _canvas.Add(new Button { Stake = stake }.At(0, y, 400, 100));
        button.OnClick += onTap;
        return button;
    }

    int TapOn(Button button, int times, double rhythm)
    {
        int taps = 0;
        button.OnClick += () => taps++;
        // The place is taken once, so all taps land there even if the button moves or vanishes,
        // and may hit whatever lies beneath. Only clicks of this button are counted. The wait also
        // follows the last tap.
        var place = button.CanvasRect.Center;
        for (int i = 0; i < times; i++, WaitFor(rhythm)) _touch.Tap(place);
        return taps;
    }

    /// <summary>
    /// The first of 11 taps closes the lid and ten are left. At 0.2 seconds a free button loses one
    /// of them to the glance. With Stake.Much each early tap starts the pause anew, so even a
    /// rhythm of 0.7 never gets through, while 0.9 loses none.
    /// </summary>
    [Theory]
    [InlineData(Stake.None, 0.2, 9), InlineData(Stake.Much, 0.2, 0), InlineData(Stake.Much, 0.7, 0), InlineData(Stake.Much, 0.9, 10)]
    public void A_button_that_comes_under_a_resting_finger_needs_a_glance_or_a_pause_if_it_costs_something(Stake stake, double rhythm, int counted)
    {
        int taps = 0;
        var lid = Put();
        var below = Put(stake, () => taps++);
        below.Visible = false;
        lid.OnClick += () => (lid.Visible, below.Visible) = (false, true);
        TapOn(lid, 11, rhythm);
        Assert.Equal(counted, taps);
        WaitFor(Attention.Pause);
        _touch.Tap(below.CanvasRect.Center);
        Assert.Equal(counted + 1, taps);
    }

    /// <summary>
    /// The first tap closes the lid, and the next two, 0.25 and 0.5 seconds later, must not count
    /// for what lies below. Ten more taps in the same rhythm then show whether tapping on ever gets
    /// through.
    /// </summary>
    [Theory, InlineData(Stake.Words, Stake.None, true), InlineData(Stake.Words, Stake.Much, false), InlineData(Stake.Window, Stake.Much, true)]
    public void Tapping_on_reaches_a_price_after_a_window_is_closed_but_only_a_free_button_after_a_text(Stake closed, Stake stake, bool isReached)
    {
        int taps = 0;
        Put(stake, () => taps++);
        var lid = _canvas.Add(new Button { Stake = closed }.At(0, 0, 400, 100));
        lid.OnClick += () => lid.Visible = false;
        WaitFor(1);
        TapOn(lid, 3, 0.25);
        Assert.Equal(0, taps);
        TapOn(lid, 10, 0.25);
        Assert.Equal(isReached, taps > 0);
    }

    [Theory, InlineData(0.7, 0), InlineData(0.9, 1)]
    public void A_text_can_be_closed_only_after_the_time_to_read_it_wherever_the_last_tap_was(double wait, int closed)
    {
        // The text lies 300 units below the spot that is tapped, and that tap is a second old when
        // the text becomes interactable. So the wait has to count from that change, not from the
        // tap.
        var words = Put(Stake.Words, y: 300);
        words.Interactable = false;
        WaitFor(1);
        _touch.Tap(new(200, 1870));
        WaitFor(1);
        words.Interactable = true;
        WaitFor(wait);
        Assert.Equal(closed, TapOn(words, 1, 0));
    }

    [Fact]
    public void Every_tap_on_a_price_pays_it_even_the_first_of_a_finger_from_elsewhere()
    {
        var price = Put(Stake.Much);
        var next = Put(Stake.Much, y: 300);
        Assert.Equal(10, TapOn(price, 10, 0.25));
        Assert.Equal(1, TapOn(next, 1, 0));
        // A price that was hidden needs a pause only if the last tap was in its place.
        next.Visible = false;
        WaitFor(0.1);
        next.Visible = true;
        WaitFor(Attention.Glance);
        // This tap also moves the last place away from the other price, which can then be paid
        // without a pause.
        Assert.Equal(1, TapOn(price, 1, 0));
        Assert.Equal(1, TapOn(next, 1, 0));
    }

    [Fact]
    public void After_a_page_is_closed_by_a_key_the_price_under_the_resting_finger_needs_only_a_glance()
    {
        var price = Put(Stake.Much);
        WaitFor(1);
        Assert.Equal(3, TapOn(price, 3, 0.25));
        price.IsShown = false;
        WaitFor(2);
        Touch.GoBack();
        price.IsShown = true;
        WaitFor(0.2);
        // The tap comes 0.2 seconds after the price is back, within the glance. It does not start
        // the wait anew: 0.2 seconds later all three taps count, although they come faster than a
        // pause.
        Assert.Equal(0, TapOn(price, 1, 0.2));
        Assert.Equal(3, TapOn(price, 3, 0.25));
    }

    [Fact]
    public void The_back_key_does_not_close_a_page_that_has_just_opened_by_itself()
    {
        int wentBack = 0;
        Touch.Back += () => wentBack++;
        // Marks what opens now as not asked for by the player. The key is ignored 0.3 seconds
        // later and works after 0.9, then even twice in a row.
        Attention.Surprise();
        WaitFor(0.3);
        Touch.GoBack();
        Assert.Equal(0, wentBack);
        WaitFor(0.6);
        Touch.GoBack();
        Touch.GoBack();
        Assert.Equal(2, wentBack);
    }

    /// <summary>40 units between the two taps are 20 pixels in a small window.</summary>
    [Theory, InlineData(0), InlineData(25), InlineData(40)]
    public void A_double_tap_that_opens_a_page_pays_nothing_there(float beside)
    {
        int paid = 0;
        var opener = Put();
        var page = _canvas.Add(new Widget { IsShown = false }.Fill());
        // The price is wide and high enough to lie under both taps, so only the short time between
        // them can keep the second from paying.
        page.Add(new Button { Stake = Stake.Much }.At(0, 0, 1080, 300)).OnClick += () => paid++;
        opener.OnClick += () => page.IsShown = true;
        WaitFor(1);
        _touch.Tap(new(200, 1870));
        WaitFor(0.15);
        _touch.Tap(new(200 + beside, 1870));
        Assert.Equal(0, paid);
    }

    /// <summary>
    /// The rows place the glance between 0.3 and 0.4 seconds and the pause between 0.7 and 0.9. In
    /// the first two rows the last tap is a second old, so the wait counts from the moment the page
    /// is shown.
    /// </summary>
    [Theory]
    [InlineData(Stake.None, 1, 0.3, 0), InlineData(Stake.Much, 1, 0.4, 1)]
    // If a tap has opened the page, the glance begins with that tap.
    [InlineData(Stake.Much, 0.3, 0, 0), InlineData(Stake.Much, 0.3, 0.1, 1)]
    // A page that opens by itself ignores taps for a glance, or for a pause if the player could regret them.
    [InlineData(Stake.None, 0.3, 0.3, 0, true), InlineData(Stake.None, 0.3, 0.4, 1, true)]
    [InlineData(Stake.Window, 0.3, 0.7, 0, true), InlineData(Stake.Window, 0.3, 0.9, 1, true)]
    public void A_page_that_has_just_come_ignores_taps_for_a_moment(Stake stake, double sinceTap, double wait, int counted, bool isSurprise = false)
    {
        var page = _canvas.Add(new Widget { IsShown = false }.Fill());
        var button = page.Add(new Button { Stake = stake }.At(0, 0, 400, 100));
        // The lower left corner is far from the button at the top, so the button does not appear
        // in the place of the last tap.
        _touch.Tap(new(10, 10));
        WaitFor(sinceTap);
        // Has to come before the page is shown, so that the page counts as one that opens by
        // itself.
        if (isSurprise) Attention.Surprise();
        page.IsShown = true;
        WaitFor(wait);
        Assert.Equal(counted, TapOn(button, 1, 0));
    }

    [Theory]
    [InlineData(0.2, 2), InlineData(0.4, 3)]
    public void Several_windows_can_be_closed_in_a_row_but_not_one_that_was_just_called(double rhythm, int closed)
    {
        int left = 3;
        for (int i = 0; i < left; i++)
        {
            var window = Put(Stake.Window);
            window.OnClick += () =>
            {
                left--;
                window.Object.Destroy();
            };
        }
        // Three windows lie on one spot and each tap can close the topmost. At 0.4 seconds every
        // tap does. At 0.2 one comes too soon after a window has gone, so two are closed.
        for (int i = 0; i < 3; i++, WaitFor(rhythm)) _touch.Tap(new(200, 1870));
        Assert.Equal(closed, 3 - left);

        var called = Put(Stake.Window, () => left--, y: 300);
        called.IsShown = false;
        var opener = Put(onTap: () => called.IsShown = true, y: 300);
        // Puts the opener behind everything else, so the window it calls covers it. The first tap
        // opens that window, and the two that follow at 0.5 seconds each must not close it.
        opener.Object.SiblingIndex = 0;
        WaitFor(1);
        TapOn(opener, 3, 0.5);
        Assert.Equal(closed, 3 - left);
    }

    [Theory, InlineData(0.5, 0), InlineData(0.9, 1)]
    public void A_second_tap_on_a_button_that_has_moved_away_closes_no_window(double rhythm, int closed)
    {
        int taps = 0;
        Put(Stake.Window, () => taps++);
        var take = Put();
        // The button jumps 300 units down when it is tapped, so the second tap lands on the window
        // that lay beneath it. After 0.5 seconds it is ignored, after 0.9 it counts.
        take.OnClick += () => take.At(0, 300, 400, 100);
        WaitFor(1);
        TapOn(take, 2, rhythm);
        Assert.Equal(closed, taps);
    }

    [Theory, InlineData(150, 0), InlineData(250, 150), InlineData(850, 150), InlineData(950, 0)]
    public void A_list_scrolls_wherever_its_content_is_visible(float x, int scrolled)
    {
        // The list spans 400 to 800, and its padding lets content show 200 further left and 100
        // further right, so from 200 to 900. The wheel works at 250 and 850 but not at 150 and
        // 950.
        var list = _canvas.Add(new ScrollView { ClipPadding = new Insets(200, 0, 100, 0) }.At(400, 0, 400, 1000));
        list.Content.Add(Cell(400, 3000));
        _touch.Wheel(new(x, 1500), -1);
        // The wheel needs time to take effect; one notch has moved the list by 150 after this
        // wait.
        WaitFor(0.2);
        Assert.Equal(scrolled, list.Offset);
    }

    [Fact]
    public void A_price_that_is_scrolled_under_the_finger_can_be_paid_at_once()
    {
        var list = _canvas.Add(new ScrollView().Fill());
        var prices = new[] { 0, 1 }.Select(_ => list.Content.Add(new Button { Stake = Stake.Much }.Sized(1080, 1900))).ToArray();
        Assert.Equal(1, TapOn(prices[0], 1, 0.1));
        // Far more notches than needed, so the list stops at its end: 3800 units of content less
        // the view of 1920 give 1880. The second price then has its middle just 20 units from
        // where the first had it.
        _touch.Wheel(new(500, 1000), -100);
        WaitFor(0.2);
        Assert.Equal(1, TapOn(prices[1], 1, 0));
    }

    /// <summary>A price that is sold at the end of the list disappears, and the one before it slides under the finger.</summary>
    [Theory, InlineData(false, 1), InlineData(true, 1)]
    public void A_price_can_be_paid_at_once_if_the_wheel_has_brought_it_but_not_if_a_sale_has(bool isSold, int paid)
    {
        int bought = 0;
        var list = _canvas.Add(new ScrollView().Fill());
        for (int i = 0; i < 30; i++)
        {
            // Each row is 300 high. Without a sale its price fills only 200, which leaves a space
            // that is not a button under the finger after one notch.
            var price = list.Content.Add(new Widget().Sized(1080, 300)).Add(new Button { Stake = Stake.Much }.At(0, 0, 1080, isSold ? 300 : 200));
            price.OnClick += () =>
            {
                bought++;
                if (isSold) price.Parent!.Object.Destroy();
            };
        }
        var place = new Vector2(500, 1820);
        _touch.Move(place);
        // At the end the offset is 30 * 300 - 1920 = 7080. A sold row shortens the list by 300, so
        // the row before it slides to the same spot.
        if (isSold) list.Offset = list.Range;
        WaitFor(2);
        // Two notches of 150 move the list by one row, which brings the next price under the
        // finger.
        if (!isSold)
            for (int i = 0; i < 2; i++, WaitFor(0.2)) _touch.Wheel(place, -1);
        // With sales, the first of three taps pays and the other two come too soon for the price
        // that slid in.
        for (int i = 0; i < (isSold ? 3 : 1); i++, WaitFor(0.2)) _touch.Tap(place);
        Assert.Equal(paid, bought);
    }

    [Theory, InlineData(4, 0), InlineData(300, 1)]
    public void A_new_price_is_paid_at_once_after_the_finger_has_moved_but_not_if_it_only_shakes(float way, int paid)
    {
        int taps = 0;
        var place = new Vector2(198, 1870);
        _touch.Move(place);
        // For the short way the price starts at 200, so the finger goes from 198, just beside it,
        // to 202, just on it. That crosses an edge but is still no real move. For the long way the
        // finger goes to 498, well inside a price that starts at 0.
        Put(onTap: () => _canvas.Add(new Button().Fill()).Add(new Button { Stake = Stake.Much }.At(way > 100 ? 0 : 200, 0, 800, 100)).OnClick += () => taps++);
        WaitFor(1);
        _touch.Tap(place);
        // Longer than a glance but shorter than a pause, so only a real move of the finger can
        // make the price payable.
        WaitFor(0.5);
        _touch.Move(place + new Vector2(way, 0));
        _touch.Tap(place + new Vector2(way, 0));
        Assert.Equal(paid, taps);
    }

    /// <summary>For example, a second tap on a tab would close it.</summary>
    [Theory]
    [InlineData(0.3, 1), InlineData(0.9, 3)]
    public void A_button_that_now_does_more_than_it_did_needs_a_pause(double rhythm, int counted)
    {
        var tab = Put();
        // The first tap raises the stake. Taps 0.3 seconds apart then keep failing, while at 0.9
        // each one has waited long enough.
        tab.OnClick += () => tab.Stake = Stake.Much;
        Assert.Equal(counted, TapOn(tab, 3, rhythm));

        // The button changes while the finger is down.
        tab.Stake = Stake.None;
        WaitFor(1);
        var place = tab.CanvasRect.Center;
        int taps = 0;
        tab.OnClick += () => taps++;
        _touch.Press(place);
        tab.Stake = Stake.Much;
        _touch.Lift(place);
        // The press began on a free button and the lift would pay, so it counts for nothing.
        Assert.Equal(0, taps);
    }

    /// <summary>
    /// Remembers the last state it was told to show, so a test can see when the button counts as
    /// not ready.
    /// </summary>
    sealed class Sleeper : Button
    {
        public bool IsAsleep { get; private set; }
        protected internal override bool TakesDrags => true;
        public override void ShowNotReady(bool isNotReady) => IsAsleep = isNotReady;
    }

    [Fact]
    public void A_price_shows_that_it_is_not_ready_yet_and_is_pressed_if_the_finger_holds_on_until_it_is()
    {
        var place = new Vector2(200, 1870);
        _touch.Tap(place);
        WaitFor(0.1);
        var price = _canvas.Add(new Sleeper { Stake = Stake.Much }.At(0, 0, 400, 100));
        WaitFor(0.5);
        Assert.True(price.IsAsleep);
        // This press comes 0.6 seconds after the tap and starts the pause anew. That is why the
        // price is still asleep at 1.1 seconds, but awake and pressed at 1.6 without a new press.
        _touch.Press(place);
        WaitFor(0.5);
        Assert.Equal((true, false), (price.IsAsleep, price.IsPressed));
        WaitFor(0.5);
        Assert.Equal((false, true), (price.IsAsleep, price.IsPressed));
    }

    /// <summary>
    /// Reports a text at the top as gone, with the given height. The button stays in the tree but
    /// takes no touches, so taps go through to what lies below.
    /// </summary>
    void LetTextVanish(float height)
    {
        var words = _canvas.Add(new Button { Stake = Stake.Words, TakesTouches = false }.At(0, 0, 400, height));
        Attention.RememberGone(words);
    }

    [Fact]
    public void Where_a_text_has_gone_by_itself_even_a_finger_from_elsewhere_needs_a_pause()
    {
        var prices = new[] { Put(Stake.Much), Put(Stake.Much, y: 300), Put(Stake.Much, y: 600) };
        // The text covered the first 520 units, so the prices at 0 and 300 lie in its place and
        // the one at 600 does not.
        LetTextVanish(height: 520);
        // The next tap hits no widget.
        WaitFor(0.5);
        // 220 units below the top, this lies between two prices but still in the place of the
        // text.
        _touch.Tap(new(200, 1700));
        foreach (var price in prices)
        {
            WaitFor(0.5);
            // Half a second is too short for the two prices where the text was. The third can be
            // paid, as it lies outside.
            Assert.Equal(price == prices[2] ? 1 : 0, TapOn(price, 1, 0));
        }
        WaitFor(1);
        Assert.Equal(1, TapOn(prices[0], 1, 0));
    }

    /// <summary>A free button ignores taps for two seconds at most.</summary>
    [Theory, InlineData(Stake.None, true), InlineData(Stake.Much, false)]
    public void Where_a_text_has_gone_by_itself_tapping_on_reaches_a_free_button_but_no_price(Stake stake, bool isFree)
    {
        var below = Put(stake);
        WaitFor(1);
        LetTextVanish(height: 100);
        // 40 taps last ten seconds, much longer than a free button holds out. For a price, each
        // tap starts the pause anew.
        Assert.Equal(isFree, TapOn(below, 40, 0.25) > 0);
    }

    /// <summary>
    /// Each row taps until only the idle time is left of the whole wait. One second of rest is too
    /// short and 2.1 are enough, but once the limit of 20 seconds is over, 0.2 will do.
    /// </summary>
    [Theory]
    [InlineData(0.1, 9, 1, false)]
    [InlineData(0.1, 9, 2.1, true)]
    [InlineData(2, 9, 1, false)]
    [InlineData(0.1, 22, 0.2, true)]
    public void A_page_that_opens_by_itself_waits_for_the_finger_but_not_for_ever(double press, double waited, double idle, bool isDue)
    {
        Run(2);
        double since = Loop.RealTime;
        while (Loop.RealTime < since + waited - idle)
        {
            _touch.Press(new(10, 10));
            Run(press);
            // A finger that is down is never rested. The row with 22 seconds shows that this holds
            // even past the limit.
            Assert.False(Touch.IsRested(since, 20));
            _touch.Lift(new(10, 10));
            if (Loop.RealTime < since + waited - idle) Run(0.1);
        }
        Run(idle);
        Assert.Equal(isDue, Touch.IsRested(since, 20));
        // A moving pointer is on its way to a button.
        _touch.Move(new(90, 10));
        // The move ends the rest at once, unless the limit has passed.
        Assert.Equal(waited > 20, Touch.IsRested(since, 20));

        static void Run(double seconds)
        {
            // Counts down in steps of 0.05; the 0.001 keeps a rounding error from adding a tick.
            for (; seconds > 0.001; seconds -= 0.05) Loop.Tick(0.05);
        }
    }

    [Fact]
    public void A_button_that_is_turned_on_while_the_finger_is_down_is_not_tapped()
    {
        int taps = 0;
        var button = Put(onTap: () => taps++);
        button.Interactable = false;
        WaitFor(1);
        var place = button.CanvasRect.Center;
        _touch.Press(place);
        // Both the press and the lift must find the button turned on. The full tap afterwards
        // counts at once.
        button.Interactable = true;
        _touch.Lift(place);
        Assert.Equal(0, taps);
        _touch.Tap(place);
        Assert.Equal(1, taps);
    }

    /// <summary>
    /// The candle takes two chars. One backspace removes both, and after nine letters it would need
    /// 11 of the 10 places, so neither half is kept. A backspace in an empty field and a tab change
    /// nothing.
    /// </summary>
    [Theory]
    [InlineData("Wick\b\b", "Wi")]
    [InlineData("Wick \U0001F56F\b", "Wick ")]
    [InlineData("Lanternlighter", "Lanternlig")]
    [InlineData("Lanternli\U0001F56F", "Lanternli")]
    [InlineData("Lanternlig\U0001F56F", "Lanternlig")]
    [InlineData("\bWi\tck", "Wick")]
    public void A_field_holds_what_was_written(string keys, string text)
    {
        var field = _canvas.Add(new InputField(new TextStyle(30, Weight.Medium, Color.White), "", Color.White) { MaxLength = 10 });
        field.Focus();
        // The loop hands over single chars, so the field gets the candle in two halves and has to
        // join them.
        foreach (char key in keys) Touch.Type(key);
        Assert.Equal(text, field.Text);

        // The first press of the back key only leaves the field.
        int wentBack = 0;
        Touch.Back += () => wentBack++;
        Touch.GoBack();
        Assert.Equal((false, 0), (field.HasFocus, wentBack));
        Touch.GoBack();
        Assert.Equal(1, wentBack);
    }

    [Fact]
    public void A_button_that_shrinks_under_the_finger_is_tapped_even_at_its_edge()
    {
        int taps = 0;
        var button = _canvas.Add(new Button().At(0, 0, 400, 100));
        button.OnClick += () => taps++;
        // The finger is 5 units inside the right edge. Shrunk to 0.95 around its middle, the
        // button would end at 390, and the finger at 395 would be outside.
        var edge = new Vector2(395, 1870);
        void Tap(Vector2 to, Action? meanwhile = null)
        {
            button.Object.Scale = Vector2.One;
            _touch.Press(edge);
            button.Object.Scale = new(0.95f);
            meanwhile?.Invoke();
            _touch.Lift(to);
        }
        Tap(edge);
        Assert.Equal(1, taps);
        // 455 lies outside the button even at full size, so the lift is no tap. Neither is one
        // over a new button that has covered the old one meanwhile.
        Tap(edge + new Vector2(60, 0));
        Tap(edge, () => _canvas.Add(new Button().At(0, 0, 400, 100)));
        Assert.Equal(1, taps);
    }

    [Fact]
    public void A_long_list_makes_only_the_rows_that_are_seen()
    {
        int made = 0;
        Dictionary<Widget, int> shown = [];
        var list = _canvas.Add(new RecyclingList
        {
            CellHeight = 90, Gap = 10,
            MakeCell = () => { made++; return new Widget(); },
            FillCell = (cell, row) => shown[cell] = row
        }.At(0, 0, 1080, 1000));
        list.Reload(10_000);
        // Rows are 100 apart with their gap, so ten fill the view of 1000. Up to three more may be
        // made for the edges.
        Assert.InRange(made, 10, 13);
        list.Offset = 500_000;
        Assert.InRange(made, 10, 13);
        // 500,000 / 100 makes row 5000 the first one. Every cell made so far must be in use again,
        // with rows that follow on without a hole.
        Assert.Equal(Enumerable.Range(5000, made), shown.Values.Order());
        var top = shown.First(each => each.Value == 5000).Key;
        Assert.Equal(list.CanvasRect.Top, top.CanvasRect.Top, 1f);
        list.Reload(3);
        // Hidden cells keep their old row in the dictionary, so only visible ones are compared.
        Assert.Equal([0, 1, 2], shown.Where(each => each.Key.Visible).Select(each => each.Value).Order());
    }

    [Fact]
    public void A_list_in_a_growing_frame_fills_a_row_once_while_it_stays_in_view()
    {
        int filled = 0;
        var frame = _canvas.Add(new Stack { FitHeight = true }.At(0, 0, 900, 0));
        var list = frame.Add(new RecyclingList
        {
            CellHeight = 90, Gap = 10, MakeCell = () => new Widget(), FillCell = (_, _) => filled++
        }.Sized(900, 1000));
        list.Reload(500);
        // Fills the first rows before counting starts, so only rows that come into view later are
        // counted.
        _canvas.LayoutNow();
        filled = 0;
        for (int i = 1; i <= 100; i++)
        {
            list.Offset = i * 20;
            _canvas.LayoutNow();
        }
        // 100 steps of 20 units scroll by 2000, which brings in 20 new rows. A higher number would
        // mean that rows already in view were filled again.
        Assert.Equal(20, filled);
    }

    sealed class Seen : Widget
    {
        /// <summary>
        /// Static, so all widgets of this class share one list in the order they are drawn. It has
        /// to be cleared before each drawing.
        /// </summary>
        public static readonly List<Widget> Drawn = [];

        protected override void OnDraw(Painter painter, float alpha) => Drawn.Add(this);
    }

    [Fact]
    public void Only_the_visible_part_of_a_list_is_drawn()
    {
        // Cells just outside the view are drawn too, since they may stick out into it.
        var scroll = _canvas.Add(new ScrollView { Clips = false }.At(0, 0, 1080, 1000));
        var heading = scroll.Content.Add(new Seen().Sized(1080, 100));
        var grid = scroll.Content.Add(new Grid { Columns = 1, Cell = new(100, 100), Gap = default, FitHeight = true }.Sized(1080, 0));
        var cells = Enumerable.Range(0, 100).Select(_ => grid.Add(new Seen())).ToList();
        // Below the heading of 100 there is room for nine cells in the view of 1000. Two more are
        // drawn past the edge, which makes 11.
        Assert.Equal([heading, .. cells[..11]], Draw());
        scroll.Offset = 5000;
        // Cell i starts at 100 + 100 * i, so cells 49 to 58 fill the view from 5000 to 6000. With
        // two more at each end, 47 to 60 are drawn.
        Assert.Equal(cells[47..61], Draw());

        // A cell that leaves the list is drawn wherever it is.
        _canvas.Add(cells[90]);
        Assert.Equal([.. cells[47..61], cells[90]], Draw());

        List<Widget> Draw()
        {
            Seen.Drawn.Clear();
            _canvas.LayoutNow();
            // Seen does not use its painter, so null is enough here.
            _canvas.DrawTree(null!, 1);
            return [.. Seen.Drawn];
        }
    }

    [Fact]
    public void A_dragged_item_is_handed_over_at_a_drop_place_and_otherwise_goes_home()
    {
        object? got = null;
        var home = _canvas.Add(new Widget().At(0, 0, 100, 100));
        var item = home.Add(new DragItem { Load = "egg" }.Fill());
        _canvas.Add(new DropPlace { Dropped = each => { got = each.Load; return true; } }.At(500, 500, 200, 200));
        void Drag(Vector2 to)
        {
            _touch.Press(new Vector2(50, 1870));
            // A first move away from the press starts the drag before the finger goes on to its
            // goal.
            _touch.Move(new Vector2(100, 1800));
            _touch.Move(to);
            _touch.Lift(to);
            // 0.6 seconds give an item that was not accepted time to get home.
            for (int i = 0; i < 30; i++) Loop.Tick(0.02);
        }
        Drag(new Vector2(300, 300));
        Assert.Null(got);
        Assert.Same(home.Object, item.Object.Parent);
        Assert.Equal(home.CanvasRect.Center, item.CanvasRect.Center);
        // The drop place spans 500 to 700 from the top, so its middle is at 1920 - 600.
        Drag(new Vector2(600, 1920 - 600));
        Assert.Equal("egg", got);
    }

    [Fact]
    public void A_press_that_does_not_count_drags_nothing_but_scrolls()
    {
        var list = _canvas.Add(new ScrollView().Fill());
        var cell = list.Content.Add(Cell(1080, 4000));
        var item = cell.Add(new DragItem().Fill());
        (cell.IsShown, cell.IsShown) = (false, true);
        _touch.Press(new Vector2(600, 1000));
        for (int i = 1; i <= 10; i++) _touch.Move(new Vector2(600, 1000 + 16 * i));
        // An item that is being dragged hangs on the canvas itself, so another parent shows that
        // it was not picked up. The list took the whole way of 10 * 16 units.
        Assert.Equal((true, 160), (item.Parent != _canvas, (int)list.Offset));
    }

    [Fact]
    public void A_dragged_item_keeps_its_size_and_ends_with_the_view_it_was_taken_from()
    {
        var view = _canvas.Add(new Widget().At(0, 0, 200, 100));
        var item = view.Add(new DragItem().Fill());
        _touch.Press(new Vector2(50, 1870));
        _touch.Move(new Vector2(300, 1000));
        // The item is centred on the finger, wherever it was gripped: 300 - 100 = 200 and 1000 -
        // 50 = 950. It keeps the 200 by 100 it had from filling its view.
        Assert.Equal(new Rect(200, 950, 200, 100), item.CanvasRect);

        view.Object.Destroy();
        _touch.Lift(new Vector2(300, 1000));
        Assert.False(item.IsAlive());
        // The item had moved to the canvas for the drag, so destroying the view alone would leave
        // it behind.
        Assert.Empty(_canvas.Object.Children);
    }

    [Fact]
    public void A_drag_moves_the_list_that_scrolls_that_way_and_throws_nothing_that_is_held_still()
    {
        var list = _canvas.Add(new ScrollView().Fill());
        var strip = list.Content.Add(new ScrollView { Horizontal = true }.Sized(1080, 300));
        strip.SetContent(new Stack { Horizontal = true });
        for (int i = 0; i < 10; i++) strip.Content.Add(Cell(300, 300));
        list.Content.Add(Cell(1080, 4000));
        void Drag(Vector2 way)
        {
            var from = new Vector2(600, 1800);
            _touch.Press(from);
            for (int i = 1; i <= 10; i++) { _touch.Move(from + way * i); Loop.Tick(0.02); }
            // Holds the finger still for 0.6 seconds before the lift, so no speed is left to throw
            // the list.
            for (int i = 0; i < 30; i++) Loop.Tick(0.02);
            _touch.Lift(from + way * 10);
            for (int i = 0; i < 30; i++) Loop.Tick(0.02);
        }
        Drag(new Vector2(-20, 3));
        // The way is 200 to the left and 30 up. The strip takes it all and the list ignores the
        // small part.
        Assert.Equal((200, 0), ((int)strip.Offset, (int)list.Offset));
        Drag(new Vector2(3, 16));
        // Now the way is mostly up, so the outer list moves by 160 although the press began on the
        // strip, which stays at 200.
        Assert.Equal((200, 160), ((int)strip.Offset, (int)list.Offset));
    }

    [Fact]
    public void A_press_stops_a_flying_list_and_taps_nothing()
    {
        int tapped = 0;
        var from = new Vector2(600, 200);
        var list = _canvas.Add(new ScrollView().Fill());
        for (int i = 0; i < 100; i++) list.Content.Add(Cell(1080, 300)).OnClick += () => tapped++;
        _touch.Press(from);
        for (int i = 1; i <= 10; i++) { _touch.Move(from + new Vector2(0, 60 * i)); Loop.Tick(0.02); }
        _touch.Lift(from + new Vector2(0, 600));
        WaitAMoment();
        float flown = list.Offset;
        // The finger covered only 600 units, so more than 1000 shows that the list went on after
        // the lift.
        Assert.True(flown > 1000);

        _touch.Tap(from);
        WaitAMoment();
        // The offset is still the same half a second later, so the tap has really stopped the
        // list. The next tap finds it at rest and counts.
        Assert.Equal((flown, 0), (list.Offset, tapped));
        _touch.Tap(from);
        Assert.Equal(1, tapped);
    }
}
