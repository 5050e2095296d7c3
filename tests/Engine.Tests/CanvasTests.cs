using System.Numerics;

namespace Engine.Tests;

[Collection("Engine")]
public sealed class CanvasTests : IDisposable
{
    readonly Canvas _canvas;
    readonly Touch _touch;

    public CanvasTests()
    {
        Loop.Reset();
        _canvas = new Canvas();
        _touch = new Touch(_canvas);
    }

    public void Dispose() => Loop.Reset();

    static Button Cell(float width, float height) => new Button().Sized(width, height);

    /// <summary>So that the next tap is no double tap.</summary>
    static void WaitAMoment()
    {
        for (int i = 0; i < 10; i++) Loop.Tick(0.05);
    }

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
        Assert.Equal(new Vector2(0, high), _canvas.FromPixels(Vector2.Zero) with { X = 0 }, Near);
    }

    static bool Near(Vector2 a, Vector2 b) => (a - b).Length() < 1;

    [Fact]
    public void Places_are_counted_from_the_upper_left_and_groups_follow_their_children()
    {
        var panel = _canvas.Add(new Widget().At(100, 200, 400, 600));
        var stack = panel.Add(new Stack { Gap = 10, Padding = new Insets(5, 20, 5, 0), Pivot = new Vector2(0.5f, 1), FitHeight = true }.At(0, 0, 400, 0));
        var (first, second, third) = (stack.Add(Cell(100, 50)), stack.Add(Cell(100, 60)), stack.Add(Cell(100, 70)));
        Assert.Equal(new Rect(100, 1920 - 200 - 600, 400, 600), panel.CanvasRect);
        Assert.Equal(20 + 50 + 10 + 60 + 10 + 70, stack.Size.Y);
        float before = third.CanvasRect.Top;

        second.Visible = false;
        Assert.Equal(before + 70, third.CanvasRect.Top);
        first.SizeDelta = new Vector2(100, 150);
        Assert.Equal(before - 30, third.CanvasRect.Top);
        Assert.Equal(250, stack.Size.Y);
    }

    [Fact]
    public void A_paragraph_narrower_than_its_stack_gets_room_for_all_its_lines()
    {
        var stack = _canvas.Add(new Stack().At(0, 0, 600, 400));
        var words = stack.Add(new Label(new TextStyle(30, Weight.Medium, Color.White), "one two three four five six seven") { Wraps = true, FitHeight = true }.Sized(300, 0));
        Assert.True(words.Layout.Size.Y > 60);
        Assert.Equal(words.Layout.Size.Y, words.Size.Y);
    }

    [Fact]
    public void Letters_grow_in_a_small_window_as_far_as_their_place_allows()
    {
        var style = new TextStyle(25, Weight.Medium, Color.White);
        Label Say(float width, float height) => _canvas.Add(new Label(style, "Level 12").At(0, 0, width, height));
        var (free, low, narrow) = (Say(400, 100), Say(400, 30), Say(60, 100));
        var words = new Label(style, "one two three four five six seven") { Wraps = true, FitHeight = true };
        var paragraph = _canvas.Add(words.At(0, 0, 200, 0));
        var (usual, high) = (free.Layout.Size.X, paragraph.Size.Y);
        var spoken = _canvas.Add(new Label(style, words.Text) { Wraps = true }.At(0, 0, 200, high * 1.2f));

        _canvas.Fit(1280, 720);
        // Also what comes only now is as wide as it is drawn.
        var late = _canvas.Add(new Label(style, "Level 12") { FitWidth = true }.At(0, 0, 0, 30));
        Assert.Equal(low.Layout.Size.X, late.CanvasRect.Width, 0.1f);
        Assert.InRange(free.Layout.Size.X / usual, 1.32f, 1.36f);
        Assert.InRange(low.Layout.Size.X / usual, 1.01f, 1.1f);
        Assert.Equal(60, narrow.Layout.Size.X, 0.1f);
        Assert.True(paragraph.Size.Y > high * 1.3f);
        Assert.InRange(spoken.Layout.Size.Y, high * 1.05f, high * 1.2f);

        _canvas.Fit(1080, 1920);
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
        var below = new Vector2(500, 1920 - 450);
        _touch.Tap(below);
        Assert.Equal(1, taps);

        _touch.Press(below);
        for (int i = 1; i <= 20; i++) _touch.Move(below + new Vector2(0, i * 20));
        _touch.Lift(below + new Vector2(0, 400));
        Assert.Equal(1, taps);
        Assert.InRange(scroll.Offset, 350, 400);
        scroll.NormalizedPosition = 0;
        Assert.Equal(1500, scroll.Offset, 1f);

        var cover = new Button().At(0, 0, 1080, 1920);
        cover.OnClick += () => covered++;
        _canvas.Add(cover);
        WaitAMoment();
        _touch.Tap(below);
        cover.TakesTouches = false;
        WaitAMoment();
        _touch.Tap(below);
        Assert.Equal((1, 2), (covered, taps));
    }

    [Fact]
    public void Quick_taps_miss_what_the_first_has_put_there_until_there_was_time_to_see_it()
    {
        int raised = 0;
        Button buy = _canvas.Add(Cell(400, 100)), raise = _canvas.Add(Cell(400, 100));
        raise.Visible = false;
        buy.OnClick += () => (buy.Visible, raise.Visible) = (false, true);
        raise.OnClick += () => raised++;
        var place = buy.CanvasRect.Center;
        for (int i = 0; i < 3; i++) TapSoon();
        Assert.Equal(0, raised);
        for (int i = 0; i < 2; i++) TapSoon();
        Assert.Equal(2, raised);

        void TapSoon()
        {
            _touch.Tap(place);
            Loop.Tick(0.1);
            Loop.Tick(0.1);
        }
    }

    sealed class Price : Button, ICostly
    {
        public bool? IsCostly { get; init; } = true;
    }

    static void WaitFor(double seconds)
    {
        for (double end = Loop.RealTime + seconds - 0.001; Loop.RealTime < end;) Loop.Tick(0.02);
    }

    [Theory]
    [InlineData(0.2, 5), InlineData(0.5, 5), InlineData(0.8, 2)]
    public void Whoever_taps_on_pays_nothing_where_something_has_gone_until_he_pauses_or_goes_on_for_long(double rhythm, int waits)
    {
        int paid = 0;
        Button words = _canvas.Add(Cell(400, 100)), price = _canvas.Add(new Price().Sized(400, 100));
        words.OnClick += () => (words.Visible, price.Visible) = (false, true);
        price.OnClick += () => paid++;
        var place = words.CanvasRect.Center;

        TapAway(times: 1);
        double gone = Loop.RealTime;
        for (; paid == 0; WaitFor(rhythm)) _touch.Tap(place);
        Assert.InRange(Loop.RealTime - gone, waits, waits + 1.5);

        TapAway(times: 3);
        Assert.Equal(1, paid);
        WaitFor(0.05 + rhythm);
        _touch.Tap(place);
        Assert.Equal(2, paid);

        void TapAway(int times)
        {
            WaitFor(3);
            (words.Visible, price.Visible) = (true, false);
            for (int i = 0; i < times; i++, WaitFor(rhythm)) _touch.Tap(place);
        }
    }

    [Fact]
    public void What_comes_by_itself_is_ended_at_once_by_who_means_it_and_late_by_who_only_taps_on()
    {
        var place = new Vector2(500, 1000);
        foreach (var (before, ended) in new[] { (0.3, 1.5), (0.7, 1.5), (1.1, 0) })
        {
            for (int i = 0; i < 3; i++, WaitFor(before)) _touch.Tap(place);
            var news = _canvas.Add(new Button().Fill());
            news.OnClick += () => news.Object.Destroy();
            double came = Loop.RealTime;
            Touch.Overlook(0, (_, _) => true, longer: 1.5);
            for (_touch.Tap(place); news.IsAlive(); _touch.Tap(place)) WaitFor(before);
            Assert.InRange(Loop.RealTime - came, ended, ended + before);
            WaitFor(3);
        }
    }

    [Theory]
    [InlineData(0.2, 1), InlineData(0.4, 1), InlineData(0.85, 4)]
    public void Whoever_taps_on_quickly_where_a_page_has_come_or_gone_presses_nothing_but_what_leads_further_back(double rhythm, int counted)
    {
        foreach (var (hasGone, leadsBack, pressed) in new[] { (true, false, counted), (true, true, 4), (false, true, counted) })
        {
            int taps = 0;
            WaitFor(3);
            var tab = _canvas.Add(new Button { LeadsBack = leadsBack }.At(0, 0, 400, 100));
            tab.OnClick += () =>
            {
                taps++;
                Touch.OverlookOtherPage(hasGone);
            };
            for (int i = 0; i < 4; i++, WaitFor(rhythm)) _touch.Tap(tab.CanvasRect.Center);
            Assert.Equal(pressed, taps);
            WaitFor(1);
            _touch.Tap(tab.CanvasRect.Center);
            Assert.Equal(pressed + 1, taps);
            tab.Object.Destroy();
        }
    }

    [Theory]
    [InlineData(true, 0.3, 4, 0), InlineData(true, 0.3, 8, 1), InlineData(true, 0.8, 2, 1)]
    [InlineData(false, 0.3, 8, 0), InlineData(false, 0.8, 3, 0)]
    public void A_price_in_plain_sight_below_what_is_closed_there_wakes_soon(bool isClear, double rhythm, int taps, int paid)
    {
        int bought = 0;
        var price = _canvas.Add(new Price().At(0, 0, 400, 100));
        price.OnClick += () => bought++;
        var beside = _canvas.Add(new Button { Closes = true, IsClear = isClear }.Fill());
        beside.OnClick += beside.Object.Destroy;
        WaitFor(2);
        for (int i = 0; i < taps; i++, WaitFor(rhythm)) _touch.Tap(price.CanvasRect.Center);
        Assert.Equal(paid, bought);
    }

    [Theory]
    [InlineData(0.4, 1), InlineData(0.8, 2)]
    public void A_calm_tap_beside_what_is_open_closes_also_what_lay_below_it(double rhythm, int closed)
    {
        for (int i = 0; i < 2; i++)
        {
            var beside = _canvas.Add(new Button { Closes = true }.Fill());
            beside.OnClick += beside.Object.Destroy;
        }
        WaitFor(3);
        for (int i = 0; i < 2; i++, WaitFor(rhythm)) _touch.Tap(new(500, 1000));
        Assert.Equal(2 - closed, _canvas.Object.Children.Count);
    }

    [Fact]
    public void Whoever_has_begun_too_early_waits_for_all_that_has_come()
    {
        int taps = 0;
        var button = _canvas.Add(new Button().At(0, 0, 400, 100));
        button.OnClick += () => taps++;
        WaitFor(2);
        Touch.Overlook(1, (_, _) => true);
        Touch.Overlook(1, (_, _) => true, longer: 2);
        for (int i = 0; i < 14; i++, WaitFor(0.2)) _touch.Tap(button.CanvasRect.Center);
        Assert.Equal(0, taps);
        WaitFor(0.5);
        _touch.Tap(button.CanvasRect.Center);
        Assert.Equal(1, taps);
    }

    [Theory]
    [InlineData(0.1, 1)]
    [InlineData(0.5, 2)]
    public void A_page_that_comes_while_a_quick_finger_is_down_again_is_not_sent_away(double pause, int counted)
    {
        int taps = 0;
        var tab = _canvas.Add(new Button().At(0, 0, 400, 100));
        tab.OnClick += () => taps++;
        var place = tab.CanvasRect.Center;
        _touch.Tap(place);
        for (; pause > 0.001; pause -= 0.05) Loop.Tick(0.05);
        _touch.Press(place);
        Touch.OverlookOtherPage();
        _touch.Lift(place);
        Assert.Equal(counted, taps);
    }

    [Fact]
    public void A_harmless_price_is_bought_by_who_still_holds_it_when_what_lay_above_has_gone()
    {
        int paid = 0;
        var price = _canvas.Add(new Price { IsCostly = false }.At(0, 0, 400, 100));
        price.OnClick += () => paid++;
        var news = _canvas.Add(new Button().Fill());
        Touch.OverlookUnread(news);
        var place = price.CanvasRect.Center;
        _touch.Press(place);
        _touch.Move(place);
        Assert.False(price.IsPressed);
        news.Object.Destroy();
        WaitFor(0.6);
        _touch.Move(place);
        Assert.True(price.IsPressed);
        _touch.Lift(place);
        Assert.Equal(1, paid);
    }

    /// <summary>Elsewhere a new price has been waiting: whoever has just held one goes on to the next.</summary>
    [Theory]
    [InlineData(0.1, 3, 0.2, false)]
    [InlineData(0.1, 3, 0.9, true)]
    [InlineData(0.1, 7, 0.2, true)]
    [InlineData(2, 7, 0.2, false)]
    [InlineData(2, 7, 0.9, true)]
    public void What_comes_by_itself_waits_for_the_finger_but_not_for_one_that_taps_without_end(double press, double waited, double idle, bool isDue)
    {
        Run(2);
        double since = Loop.RealTime;
        while (Loop.RealTime < since + waited - idle)
        {
            _touch.Press(new(10, 10));
            Run(press);
            Assert.False(Touch.IsRested(since));
            _touch.Lift(new(10, 10));
            if (Loop.RealTime < since + waited - idle) Run(0.1);
        }
        Run(idle);
        Assert.Equal(isDue, Touch.IsRested(since));

        static void Run(double seconds)
        {
            for (; seconds > 0.001; seconds -= 0.05) Loop.Tick(0.05);
        }
    }

    [Fact]
    public void A_button_that_shrinks_under_the_finger_is_tapped_also_at_its_edge()
    {
        int taps = 0;
        var button = _canvas.Add(new Button().At(0, 0, 400, 100));
        button.OnClick += () => taps++;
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
        Assert.InRange(made, 10, 13);
        list.Offset = 500_000;
        Assert.InRange(made, 10, 13);
        Assert.Equal(Enumerable.Range(5000, made), shown.Values.Order());
        var top = shown.First(each => each.Value == 5000).Key;
        Assert.Equal(list.CanvasRect.Top, top.CanvasRect.Top, 1f);
        list.Reload(3);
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
        _canvas.LayoutNow();
        filled = 0;
        for (int i = 1; i <= 100; i++)
        {
            list.Offset = i * 20;
            _canvas.LayoutNow();
        }
        Assert.Equal(20, filled);
    }

    sealed class Seen : Widget
    {
        public static readonly List<Widget> Drawn = [];

        protected override void OnDraw(Painter painter, float alpha) => Drawn.Add(this);
    }

    [Fact]
    public void Only_what_can_be_seen_of_a_list_is_drawn()
    {
        // Without clips no painter is asked. What is just outside may stick out of itself into sight.
        var scroll = _canvas.Add(new ScrollView { Clips = false }.At(0, 0, 1080, 1000));
        var heading = scroll.Content.Add(new Seen().Sized(1080, 100));
        var grid = scroll.Content.Add(new Grid { Columns = 1, Cell = new(100, 100), Gap = default, FitHeight = true }.Sized(1080, 0));
        var cells = Enumerable.Range(0, 100).Select(_ => grid.Add(new Seen())).ToList();
        Assert.Equal([heading, .. cells[..11]], Draw());
        scroll.Offset = 5000;
        Assert.Equal(cells[47..61], Draw());

        // One that leaves the list is seen wherever it is.
        _canvas.Add(cells[90]);
        Assert.Equal([.. cells[47..61], cells[90]], Draw());

        List<Widget> Draw()
        {
            Seen.Drawn.Clear();
            _canvas.LayoutNow();
            _canvas.DrawTree(null!, 1);
            return [.. Seen.Drawn];
        }
    }

    [Fact]
    public void What_is_dragged_onto_a_place_is_handed_over_and_else_goes_home()
    {
        object? got = null;
        var home = _canvas.Add(new Widget().At(0, 0, 100, 100));
        var item = home.Add(new DragItem { Load = "egg" }.Fill());
        _canvas.Add(new DropPlace { Dropped = each => { got = each.Load; return true; } }.At(500, 500, 200, 200));
        void Drag(Vector2 to)
        {
            _touch.Press(new Vector2(50, 1870));
            _touch.Move(new Vector2(100, 1800));
            _touch.Move(to);
            _touch.Lift(to);
            for (int i = 0; i < 30; i++) Loop.Tick(0.02);
        }
        Drag(new Vector2(300, 300));
        Assert.Null(got);
        Assert.Same(home.Object, item.Object.Parent);
        Assert.Equal(home.CanvasRect.Center, item.CanvasRect.Center);
        Drag(new Vector2(600, 1920 - 600));
        Assert.Equal("egg", got);
    }

    [Fact]
    public void What_was_meant_for_something_else_drags_nothing_but_scrolls()
    {
        var list = _canvas.Add(new ScrollView().Fill());
        var item = list.Content.Add(Cell(1080, 4000)).Add(new DragItem().Fill());
        Touch.Overlook(1, (_, _) => true);
        _touch.Press(new Vector2(600, 1000));
        for (int i = 1; i <= 10; i++) _touch.Move(new Vector2(600, 1000 + 16 * i));
        Assert.Equal((true, 160), (item.Parent != _canvas, (int)list.Offset));
    }

    [Fact]
    public void A_dragged_thing_keeps_its_size_and_goes_with_the_view_it_was_taken_from()
    {
        var view = _canvas.Add(new Widget().At(0, 0, 200, 100));
        var item = view.Add(new DragItem().Fill());
        _touch.Press(new Vector2(50, 1870));
        _touch.Move(new Vector2(300, 1000));
        Assert.Equal(new Rect(200, 950, 200, 100), item.CanvasRect);

        view.Object.Destroy();
        _touch.Lift(new Vector2(300, 1000));
        Assert.False(item.IsAlive());
        Assert.Empty(_canvas.Object.Children);
    }

    [Fact]
    public void A_drag_goes_to_the_list_that_moves_that_way_and_what_is_held_still_is_not_thrown()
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
            for (int i = 0; i < 30; i++) Loop.Tick(0.02);
            _touch.Lift(from + way * 10);
            for (int i = 0; i < 30; i++) Loop.Tick(0.02);
        }
        Drag(new Vector2(-20, 3));
        Assert.Equal((200, 0), ((int)strip.Offset, (int)list.Offset));
        Drag(new Vector2(3, 16));
        Assert.Equal((200, 160), ((int)strip.Offset, (int)list.Offset));
    }
}
