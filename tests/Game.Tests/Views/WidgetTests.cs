/*
 * Tests single widgets and short messages on the canvas of a running game. A test adds a widget,
 * or has `UIService` open one, lets frames pass with `Room.Run`, and then reads texts, sizes and
 * counted clicks. Time passes in two ways: `Room.Run` plays frames, while `Clock.Shift` moves the
 * clock without any, as if the window had slept. `Page` and `Rooms` at the end are small
 * stand-alone views with which the tabs are tested without the game's own pages.
 */
namespace Views;

[Collection("Game")]
public sealed class WidgetTests : IDisposable
{
    /// <summary>
    /// Even a single widget needs the canvas, the loop and the clock of a started game, so each
    /// test case gets its own.
    /// </summary>
    readonly Room _room = new();

    public void Dispose() => _room.Dispose();

    /// <summary>
    /// Puts the widget in the middle of the canvas at 300 by 100, and returns it. Some tests have a
    /// local function of the same name, which takes its place there.
    /// </summary>
    T Show<T>(T widget) where T : Widget => Boot.Application.Canvas.Add(widget.Anchored(0.5f, 0.5f, 300, 100));

    [Fact]
    public void A_countdown_can_start_again_when_it_ends()
    {
        int finished = 0;
        var real = Show(new TimeRemainUI(Styles.Body));
        var game = Show(new TimeRemainUiGameTime(Styles.Body));
        void Again()
        {
            // The call by hand makes `finished` 1 and starts the first countdown. Its end makes it
            // 2 and starts the second from within its own callback, and that one's end makes it 3
            // and starts none. This takes 4 of the 12 seconds; the rest would reveal a callback
            // too many.
            if (++finished < 3) real.SetData(TimeSpan.FromSeconds(2), Again);
        }
        int rounds = 0;
        void AgainInGame()
        {
            if (++rounds < 3) game.SetData(TimeSpan.FromSeconds(2), AgainInGame);
        }
        Again();
        AgainInGame();
        Room.Run(12);
        Assert.Equal((3, 3), (finished, rounds));
        Assert.Empty(_room.Errors);
    }

    [Fact]
    public void A_destroyed_widget_that_still_gets_values_does_not_freeze_the_game()
    {
        var (lamps, sums) = (Show(new Lamps()), Show(new SumRow()));
        lamps.Object.Destroy();
        sums.Object.Destroy();
        // Runs on another thread, since an endless loop would otherwise hang the test itself.
        // After ten seconds without success the test fails, and an exception in the task counts as
        // no success either.
        var late = Task.Run(() =>
        {
            lamps.Show(5, lit: 1);
            sums.Show((Art.Sprite("icons/gift"), "1", ""));
        });
        Assert.True(SpinWait.SpinUntil(() => late.IsCompletedSuccessfully, 10_000));
    }

    [Fact]
    public void A_countdown_ends_by_the_clock()
    {
        _room.Clock.Shift = TimeSpan.Zero;
        bool isOver = false;
        var time = Show(new TimeRemainUI(Styles.Body));
        time.SetData(TimeSpan.FromMinutes(10), () => isOver = true);
        Room.Run(2);
        // Ten minutes less two seconds are 598, with one second of leeway on both sides.
        Assert.InRange(time.RemainTime.TotalSeconds, 597, 599);
        // The window was minimised meanwhile.
        _room.Clock.Shift = TimeSpan.FromMinutes(9);
        Room.Run(1);
        // The shift counts from the start: 600 seconds less 540 and the 3 that were played leave
        // 57.
        Assert.InRange(time.RemainTime.TotalSeconds, 56, 58);
        // The end lies in the past by now, and must still be reported.
        _room.Clock.Shift = TimeSpan.FromMinutes(11);
        Room.Run(1);
        Assert.True(isOver);
    }

    [Fact]
    public void A_minute_of_battle_lasts_a_minute()
    {
        bool isOver = false;
        Show(new TimeRemainUiGameTime(Styles.Body)).SetData(TimeSpan.FromMinutes(1), () => isOver = true);
        // This countdown follows the frames that are played, so it is checked just before the
        // minute, at 59.9 seconds, and just after it, at 60.4.
        Room.Run(59.9);
        Assert.False(isOver);
        Room.Run(0.5);
        Assert.True(isOver);
    }

    [Fact]
    public void The_last_five_seconds_of_a_battle_are_counted()
    {
        int ended = 0;
        var time = Show(new UIInGameTimeCount());
        // Gives an empty text while no number is visible, and fails if there are several at once.
        string Number() => time.Object.GetAllInChildren<Label>(alsoInactive: false).SingleOrDefault()?.Text ?? "";
        time.InitData(7, () => ended++);
        List<string> seen = [];
        // Nine seconds for a battle of seven, so that the empty text after the last number is seen
        // too.
        for (int i = 0; i < 90; i++)
        {
            Room.Run(0.1);
            // Notes changes alone. The list starts empty and its last entry is null, so even the
            // empty text of the first two seconds is noted.
            if (seen.LastOrDefault() != Number()) seen.Add(Number());
        }
        Assert.Equal(["", "5", "4", "3", "2", "1", ""], seen);
        Assert.Equal(1, ended);
        time.Thaw(0);
        Assert.True(time.Object.GetInChildren<Bar>()!.Visible);
    }

    [Fact]
    public void Rewards_come_one_by_one_and_stay_until_all_are_there()
    {
        // Given out of order on purpose: the cells are expected with money first, and then the
        // skills by number.
        UIService.ShowRewards([new(ResourceType.skill, 121, 1), new(ResourceType.money, 1, 500), new(ResourceType.skill, 101, 3)]);
        Room.Run(0.2);
        var shown = Room.Modals.Object;
        var cells = shown.GetAllInChildren<ModuleUiItemReward>();
        Assert.Equal(["money_1", "skill_101", "skill_121"], cells.Select(cell => cell.ResourceItem.GetKeyCheckSame()));
        // After 0.2 seconds the last reward still has no size, which shows that they come one by
        // one.
        Assert.Equal(0, cells[2].Object.Scale.X);
        Room.Run(0.2);
        // Falls while the rewards are still coming, and is not meant to close the view. The same
        // tap two seconds later does.
        _room.Finger.Tap(new(500, 500));
        Room.Run(2);
        Assert.Equal("500", cells[0].Count);
        _room.Finger.Tap(new(500, 500));
        Room.Run(0.3);
        Assert.Null(Room.Modals.Current);
    }

    [Fact]
    public void New_rewards_join_a_card_that_is_still_unread()
    {
        var (gems, tokens) = (new ResourceItem(ResourceType.money, 1, 20), new ResourceItem(ResourceType.money, 9, 5));
        // The third gift is of the same kind as the first, so the card must add 20 and 20 to 40 in
        // one cell instead of showing a third.
        foreach (var gift in new[] { gems, tokens, gems })
        {
            UIService.ShowReward(gift);
            Room.Run(0.4);
        }
        var card = Assert.Single(Scene.Find<UIController>()!.Object.GetAllInChildren<ShortItemReward>());
        Assert.Equal([("money_1", "40"), ("money_9", "5")], Rewards(card));
        // Cells that joined late must have reached their full size as well.
        Assert.All(card.Object.GetAllInChildren<ModuleUiItemReward>(), cell => Assert.Equal(1, cell.Object.Scale.X));

        // The modal would lie under the card, so it takes over the card's rewards.
        UIService.ShowRewards([new(ResourceType.skill, 121, 1), new(ResourceType.skill, 101, 3)]);
        Room.Run(3);
        Assert.False(card.Visible);
        Assert.Equal(["money_1", "money_9", "skill_101", "skill_121"], Rewards(Room.Modals.Current!).Select(reward => reward.Key).Order());

        static IEnumerable<(string Key, string Count)> Rewards(Widget place) =>
            place.Object.GetAllInChildren<ModuleUiItemReward>().Select(cell => (cell.ResourceItem.GetKeyCheckSame(), cell.Count));
    }

    /// <summary>The tap neither opens a preview of the reward nor has to wait.</summary>
    [Fact]
    public void A_card_with_a_reward_closes_when_it_is_tapped()
    {
        UIService.ShowReward(new ResourceItem(ResourceType.money, 1, 20));
        Room.Run(0.7);
        var card = Assert.Single(Scene.Find<UIController>()!.Object.GetAllInChildren<ShortItemReward>());
        _room.Tap(card);
        Room.Run(1.05);
        Assert.False(card.Visible);
        Assert.Null(Scene.Find<ActivityPreviewItem>());
    }

    [Theory]
    [InlineData(700)]
    [InlineData(1032)]
    public void A_row_is_as_wide_as_the_column_that_it_stands_in(float width)
    {
        var stat = new StatRow(Art.Sprite("icons/sword"), "Attack");
        stat.Action(new SpentButtonUI());
        Widget[] rows = [stat, new TaskRow(), new RankRow(), new PictureRow("event_login", "Home"), new SumRow()];
        // The column starts without height and grows with its rows; its width is what the rows
        // have to take over.
        var column = Boot.Application.Canvas.Add(new Stack { FitHeight = true }.Anchored(0.5f, 0.5f, width, 0));
        column.AddAll(rows);
        Assert.All(rows, row =>
        {
            Assert.Equal(width, row.Size.X);
            // One unit of leeway, so that rounding doesn't count as sticking out.
            var place = row.CanvasRect.Inflate(1, 1);
            // A button that equals its intersection with the row lies wholly inside it.
            Assert.All(row.Object.GetAllInChildren<Button>(), button => Assert.Equal(button.CanvasRect, button.CanvasRect.Intersect(place)));
        });
    }

    [Theory]
    [InlineData(1)]
    [InlineData(2)]
    public void Holding_a_button_repeats_until_the_finger_leaves_it_however_fast_the_game_runs(float speed)
    {
        // The counts below are the same for both speeds, so the repeats must go by real time and
        // not by the time of the game.
        Loop.TimeScale = speed;
        var button = Show(new ButtonHold());
        int presses = 0;
        button.OnClick += () => presses++;
        var place = button.CanvasRect.Center;
        _room.Tap(button);
        // The finger has been lifted, so a second of waiting must add no press to that of the tap.
        Room.Run(1);
        Assert.Equal(1, presses);

        _room.Finger.Press(place);
        Room.Run(0.45);
        // The tap counted 1, and holding for 0.45 seconds has added just one more. The repeats
        // come after that: 7 to 12 of them in the next 0.6 seconds.
        Assert.Equal(2, presses);
        Room.Run(0.6);
        Assert.InRange(presses, 9, 14);
        // The button is 100 high, so 300 from its centre is well outside. The finger is still
        // down, and the repeats must stop all the same.
        _room.Finger.Move(place + new System.Numerics.Vector2(0, 300));
        int atLeave = presses;
        Room.Run(0.5);
        _room.Finger.Lift(place);
        Assert.Equal(atLeave, presses);
    }

    [Fact]
    public void A_busy_button_looks_not_ready_and_takes_no_tap_even_from_a_resting_finger()
    {
        // The finger already rests where the button will appear, so the button is under it from
        // its first frame.
        _room.Finger.Move(Boot.Application.Canvas.CanvasRect.Center);
        Room.Run(0.1);
        var button = Show(new BaseButtonUI(ButtonLook.Primary) { Stake = Stake.Much, IsBusy = true });
        int clicks = 0;
        button.OnClick += () => clicks++;
        Room.Run(2);
        _room.Tap(button);
        Assert.Equal((true, 0), (button.Alpha < 1, clicks));
        // No frame runs before the next tap, so the button must be ready at once.
        button.IsBusy = false;
        _room.Tap(button);
        Assert.Equal((1, 1), (button.Alpha, clicks));
    }

    [Fact]
    public void An_open_sign_fits_its_name_in_a_window_of_any_size()
    {
        var canvas = Boot.Application.Canvas;
        var open = Show();
        float usual = open.Size.X;
        canvas.Fit(400, 712);
        // A new sign is made for the small window as the measure, and the open one must have grown
        // to the same width without being opened again.
        Assert.Equal(Show().Size.X, open.Size.X);
        Assert.True(open.Size.X > usual);
        canvas.Fit(1080, 1920);
        Assert.Equal(usual, open.Size.X);

        Sign Show() => canvas.Add(new Sign("The Night Sky"));
    }

    [Fact]
    public void The_icon_of_a_button_makes_room_for_larger_letters()
    {
        var canvas = Boot.Application.Canvas;
        float usual = PlaceOfFilm(Show());
        var open = Show();
        canvas.Fit(400, 712);
        // As with the sign, a button made for this window shows where the film belongs in one that
        // was already open.
        Assert.Equal(PlaceOfFilm(Show()), PlaceOfFilm(open));
        Assert.NotEqual(usual, PlaceOfFilm(open));
        canvas.Fit(1080, 1920);
        Assert.Equal(usual, PlaceOfFilm(open));

        AdsButtonUI Show() => canvas.Add(new AdsButtonUI("Twice").At(0, 0, 600, 96));

        static float PlaceOfFilm(AdsButtonUI button)
        {
            // The position is read without playing a frame, so the layout has to be brought up to
            // date first.
            button.LayoutNow();
            return button.Object.GetAllInChildren<Image>()[1].AnchoredPosition.X;
        }
    }

    [Fact]
    public void Only_the_last_toast_is_shown_and_a_repeated_one_does_not_start_again()
    {
        foreach (string text in new[] { "first", "second" }) UIService.ShowToastNotification(text);
        Room.Run(0.5);
        Assert.Equal(["second"], Shown());
        UIService.ShowToastNotification("third");
        Room.Run(1.4);
        Assert.Equal(["third"], Shown());
        UIService.ShowToastNotification("third");
        // The third toast is now 2.6 seconds old. Had the repeat started it again, it would be at
        // 1.2 and still visible, as it was at 1.4 above.
        Room.Run(1.2);
        Assert.Empty(Shown());

        static string[] Shown() => [.. ActivityContainer.Find(UiConstant.ACTIVITIES_NOTIFICATION)!.Object
            .GetAllInChildren<ToastNotificationItem>(alsoInactive: false).Select(item => item.Object.GetInChildren<Label>()!.Text)];
    }

    /// <summary>
    /// Thousands are separated by a comma, and an amount of -1 stands for an endless one.
    /// </summary>
    [Theory]
    [InlineData(1, 1500, "1,500")]
    [InlineData(0, -1, "∞")]
    [InlineData(0, 20, "20")]
    public void A_reward_shows_its_amount(int money, int amount, string expected)
    {
        var cell = Show(new ModuleUiItemReward());
        cell.InitData(new ResourceItem(ResourceType.money, money, amount));
        Assert.Equal(expected, cell.Count);
    }

    [Fact]
    public void A_tap_that_takes_a_reward_opens_no_preview()
    {
        var cell = Show(new ModuleUiItemReward());
        var pet = new ResourceItem(ResourceType.pet, 104, 1);
        cell.InitData(pet, isShowPreview: false);
        // The click itself turns the preview on. The tap that does so must not open one yet, but
        // the next must, hence 0 and then 1. The two calls run from left to right.
        cell.SetOnClick(() => cell.InitData(pet));
        Assert.Equal((0, 1), (Tap(), Tap()));

        int Tap()
        {
            _room.Tap(cell);
            Room.Run(0.5);
            return UIService.GetModalCountActive(UiConstant.MODAL_PREVIEW);
        }
    }

    /// <summary>
    /// Notes each entry with its path and arguments, such as "sheet_mastery 7". The list is static
    /// because the pages are created from templates, out of the test's reach, and it must therefore
    /// be cleared before use.
    /// </summary>
    sealed class Page : Sheet
    {
        public static readonly List<string> Entered = [];

        public override async Task WillEnter(object?[] args)
        {
            Entered.Add(string.Join(' ', [ResourcePath, .. args]));
            // Makes each transition last long enough for a tap to fall into it.
            await Wait.Seconds(0.1f);
        }
    }

    /// <summary>
    /// Opens the inherited tab bar to the test.
    /// </summary>
    sealed class Rooms(SheetType[] rooms) : RoomTabs([.. rooms.Select(room => new SheetTab(room, $"{room}"))])
    {
        public SheetCustomMenuBarController Bar => Tabs;
    }

    [Fact]
    public void Tabs_show_their_pages_and_ignore_a_tap_during_a_transition()
    {
        Page.Entered.Clear();
        SheetType[] sheets = [SheetType.sheet_relic, SheetType.sheet_trait, SheetType.sheet_mastery];
        // One class serves as the page for all three tabs; the path tells them apart in the list.
        foreach (var sheet in sheets) Templates.Add<Page>(sheet.ToString());
        var rooms = Boot.Application.Canvas.Add(new Rooms(sheets).Fill());
        var (bar, pages) = (rooms.Bar, rooms.Object.GetInChildren<SheetContainer>()!);
        // Nothing opens this view in the usual way, so the test itself makes the calls that enter
        // the first tab.
        rooms.Initialize([]).Forget();
        rooms.WillEnter([]).Forget();
        Room.Run(0.3);
        var tabs = bar.Object.GetAllInChildren<Button>();

        _room.Tap(tabs[1]);
        Room.Run(0.05);
        // Comes 0.05 seconds after the other tap, while the page of the second tab is still
        // entering, and must be ignored.
        _room.Tap(tabs[2]);
        Room.Run(0.5);
        Assert.Equal(["sheet_relic", "sheet_trait"], Page.Entered);
        Assert.True(bar.IsSheetTypeInActive(SheetType.sheet_trait));

        bar.GoToSheet(SheetType.sheet_mastery, targetId: 7);
        // There is no tab for this sheet, and the mastery page is still entering. The list shows
        // that no page is entered for it.
        bar.GoToSheet(SheetType.sheet_shop);
        Room.Run(0.5);
        Assert.Equal(["sheet_relic", "sheet_trait", "sheet_mastery 7"], Page.Entered);
        // The pages of the other tabs may stay in the container, but must be inactive.
        Assert.Equal("sheet_mastery", Assert.Single(pages.Object.Children, page => page.Active).Name);
    }
}
