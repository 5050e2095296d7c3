/*
 * Drives modals, activities, screens and the back key through UIService and simulated touches,
 * then checks which views remain. A test starts an opening with Forget instead of awaiting it, so
 * Room.Run must pass time before the result can be checked, and the lengths of these runs decide
 * whether a tap lands during or after a transition. Small test views are registered with
 * Templates.Add under the key of an existing view, so that opening that key creates them. Errors
 * gather in the room, and many tests end by asserting that there are none.
 */
using System.Diagnostics;
using Accounts;
using Outside;

namespace Views;

/// <summary>
/// Xunit doesn't run classes of the same collection in parallel. The tests need that, because they
/// reach the open views and the templates through static members.
/// </summary>
[Collection("Game")]
public sealed class NavigationTests : IDisposable
{
    /// <summary>
    /// Xunit creates a new instance of the class for each test case, so each InlineData row gets
    /// its own room, which is disposed after it.
    /// </summary>
    readonly Room _room = new();

    public void Dispose() => _room.Dispose();

    /// <summary>
    /// Lists the modals from the lowest to the topmost. It is computed anew at each read, so a
    /// callback that reads it sees what is open at that very moment.
    /// </summary>
    static string[] Open => [.. Room.Modals.Views.Select(view => view.ResourcePath)];

    [Fact]
    public void A_modal_that_is_opened_twice_exists_once_and_lies_on_top()
    {
        UIService.OpenModalAsync(ModalType.modal_pop_up_confirm).Forget();
        Room.Run(0.3);
        UIService.OpenModalAsync(ModalType.modal_show_rewards, args: new List<ResourceItem>()).Forget();
        // The rewards are still opening when the first modal is opened again.
        UIService.OpenModalAsync(ModalType.modal_pop_up_confirm).Forget();
        Room.Run(0.5);
        // The popup was opened first but comes last, so the second call has moved it up. A second
        // copy would give three entries.
        Assert.Equal(["modal_show_rewards", "modal_pop_up_confirm"], Open);

        UIService.CloseAllModals();
        Room.Run(0.3);
        // Looks at the child objects and not just at the list of views, so an object left behind
        // by a closed modal fails the test too.
        Assert.Empty(Room.Modals.Object.Children);
        Assert.Empty(_room.Errors);
    }

    [Fact]
    public void A_modal_that_opens_by_itself_waits_until_new_rewards_are_closed()
    {
        // With useActivity the rewards appear as an activity, so they aren't part of Open.
        UIService.ShowRewards([new ResourceItem(ResourceType.money, (int)MoneyType.gem, 5)], useActivity: true);
        UIService.OpenModalInTurn(ModalType.modal_rename).Forget();
        Room.Run(2);
        // The modal has had two seconds to open, so an empty list means that it is waiting for the
        // rewards.
        Assert.Empty(Open);
        Touch.GoBack();
        Room.Run(1);
        Assert.Equal(["modal_rename"], Open);
        Assert.Empty(_room.Errors);
    }

    /// <summary>A player who opened a modal and has just closed it may be about to tap again.</summary>
    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void A_modal_that_opens_by_itself_waits_for_a_resting_finger_unless_it_follows_another_one(bool cameByItself)
    {
        // This is a function and not a running task, so that Surprise can start the opening
        // itself.
        Func<Task<bool>> open = () => UIService.OpenModalAsync(ModalType.modal_pop_up_confirm);
        (cameByItself ? UIService.Surprise(open) : open()).Forget();
        Room.Run(2);
        // This tap beside the popup closes it and is also the latest touch, from which the finger
        // has to rest.
        _room.Finger.Tap(new(Room.Modals.CanvasRect.Center.X, 30));
        UIService.OpenModalInTurn(ModalType.modal_rename).Forget();
        Room.Run(0.5);
        // Half a second after the tap, the next modal is open only if the popup came by itself.
        // Otherwise it is still waiting, and the two seconds that follow are enough for it to
        // open.
        Assert.Equal(cameByItself ? ["modal_rename"] : [], Open);
        Room.Run(2);
        Assert.Equal(["modal_rename"], Open);
        Assert.Empty(_room.Errors);
    }

    [Fact]
    public void A_modal_below_another_one_closes_itself_and_not_the_other()
    {
        UIService.OpenModalAsync(ModalType.modal_pop_up_confirm).Forget();
        Room.Run(0.3);
        // Kept now, because Current is a different modal once the next one has opened.
        var below = Room.Modals.Current!;
        UIService.OpenModalAsync(ModalType.modal_rename).Forget();
        // Once while the other one is opening, and again after it has closed.
        for (int i = 0; i < 2; i++, Room.Run(0.5)) UIService.CloseModal(below);
        // The second CloseModal names a modal that is already gone. It must do nothing, and not
        // fall back to the one on top.
        Assert.Equal(["modal_rename"], Open);
        Assert.Empty(_room.Errors);
    }

    /// <summary>A page whose pictures take a while to load.</summary>
    sealed class Slow : VelBase.ViewNavigator.Activity
    {
        /// <summary>
        /// The button fills the page, so a tap anywhere closes it if the page accepts the tap.
        /// </summary>
        public Slow() => Add(new Button { Stake = Stake.Window }.Fill()).OnClick += () => UIService.CloseActivityAsync(this).Forget();

        /// <summary>
        /// The page appears only after this task has ended, which gives the tests about 0.6 s in
        /// which it is called but not yet visible.
        /// </summary>
        public override Task WillShow(object?[] args) => Wait.RealSeconds(0.6f, Lifetime);
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void A_page_that_opens_by_itself_is_not_closed_before_it_is_seen(bool byKey)
    {
        const string Page = nameof(ActivityType.activity_rate_us);
        // From here on, opening this key creates a Slow instead of the usual page.
        Templates.Add<Slow>(Page);
        UIService.Surprise(() => UIService.OpenActivityAsync(Page)).Forget();
        // 0.5 s is less than the 0.6 s of loading, so the first attempt to close comes before the
        // page is visible.
        Room.Run(0.5);
        Close(200);
        // About 0.9 s have passed now, so the page has been visible for 0.3 s at most. The second
        // attempt must be ignored as well, since the player can hardly have reacted to the page.
        Room.Run(0.4);
        Close(800);
        Room.Run(1);
        Assert.True(IsOpen());
        // The page has been visible for more than a second, so the same action that was ignored
        // before now closes it.
        Close(800);
        Room.Run(0.5);
        Assert.False(IsOpen());
        Assert.Empty(_room.Errors);

        static bool IsOpen() => ActivityContainer.Find(UiConstant.ACTIVITIES)!.Activities.ContainsKey(Page);

        void Close(float x)
        {
            Loop.AttachThread();
            // The x matters only for the tap, as the back key has no position.
            if (byKey) Touch.GoBack();
            else _room.Finger.Tap(new(x, 1200));
        }
    }

    /// <summary>On a slow computer, the player taps on before the page appears.</summary>
    [Theory]
    [InlineData(true, 0)]
    [InlineData(false, 1)]
    public void A_tap_counts_while_a_page_loads_unless_the_last_tap_has_called_the_page(bool isCalled, int counted)
    {
        const string Page = nameof(ActivityType.activity_rate_us);
        Templates.Add<Slow>(Page);
        Func<Task<bool>> open = () => UIService.OpenActivityAsync(Page);
        int taps = 0;
        // Two buttons on the current screen: the one at 1000 calls the page, and the one at 1400
        // counts its taps.
        Put(1000, () => (isCalled ? open() : UIService.Surprise(open)).Forget());
        Put(1400, () => taps++);
        Room.Run(1);
        Tap(1000);
        // The page needs 0.6 s to load, so the tap after this pause still meets the screen below.
        // It counts if the page came by itself, and is swallowed if the player has just called the
        // page.
        Room.Run(0.5);
        Tap(1400);
        Assert.Equal(counted, taps);
        // Once the page has appeared, the next tap in the same place isn't meant for it either.
        Room.Run(0.2);
        Tap(1400);
        Room.Run(1);
        // The last tap came about 0.7 s after the call, just after the page had appeared. Had the
        // page accepted it, its button would have closed the page.
        Assert.True(ActivityContainer.Find(UiConstant.ACTIVITIES)!.Activities.ContainsKey(Page));
        Assert.Empty(_room.Errors);

        // The buttons are centred horizontally because Tap always aims at the middle of the
        // canvas.
        void Put(float y, Action onTap) =>
            ScreenContainer.Find(UiConstant.SCREENS)!.Current!.Add(new Button().Anchored(0.5f, 0, 400, 200, 0, y)).OnClick += onTap;

        void Tap(float y)
        {
            Loop.AttachThread();
            _room.Finger.Tap(new(Room.Modals.CanvasRect.Center.X, y));
        }
    }

    /// <summary>
    /// It has no content. Claiming to be opaque is enough for the back key to treat what lies
    /// behind it as hidden.
    /// </summary>
    sealed class Full : VelBase.ViewNavigator.Activity
    {
        public override bool IsOpaque => true;
    }

    [Fact]
    public void Escape_closes_no_modal_behind_an_activity_that_fills_the_window()
    {
        const string Page = nameof(ActivityType.activity_rate_us);
        Templates.Add<Full>(Page);
        UIService.OpenActivityAsync(Page).Forget();
        // The modal is opened after the page, yet the page must be closed first, so the order of
        // opening doesn't decide here.
        UIService.OpenModalAsync(ModalType.modal_show_rewards).Forget();
        Room.Run(1);
        // Both rounds expect the page to be gone. After the first key press the modal must still
        // be there, and after the second it is closed too.
        foreach (bool isFirst in new[] { true, false })
        {
            Loop.AttachThread();
            Touch.GoBack();
            Room.Run(0.5);
            Assert.Equal((false, isFirst), (ActivityContainer.Find(UiConstant.ACTIVITIES)!.Activities.ContainsKey(Page), Room.Modals.Current != null));
        }
    }

    /// <summary>
    /// A modal that throws in exactly one step of its opening, the one named in Step. The field is
    /// static because the template creates the instance, so a test can't hand it a value and must
    /// set it before opening.
    /// </summary>
    sealed class Failing : Modal
    {
        public static string Step = "";

        static void Pass(string step)
        {
            if (step == Step) throw new InvalidOperationException($"failed in {step}");
        }

        public Failing() => Pass("constructor");
        protected override void OnCreated() => Pass(nameof(OnCreated));
        public override async Task Initialize(object?[] args)
        {
            // Waiting a frame first makes the exception arrive later through the task, and not
            // during the call.
            await Wait.NextFrame();
            Pass(nameof(Initialize));
        }
        public override Task WillPushEnter(object?[] args)
        {
            // The method isn't async, so this exception leaves the call directly and no task is
            // ever returned. Together with Initialize, both ways of failing are covered.
            Pass(nameof(WillPushEnter));
            return Task.CompletedTask;
        }
    }

    [Theory]
    [InlineData("constructor")]
    [InlineData("OnCreated")]
    [InlineData("Initialize")]
    [InlineData("WillPushEnter")]
    public void A_view_that_fails_to_open_is_removed_and_logged_and_the_next_one_opens(string step)
    {
        Failing.Step = step;
        Templates.Add<Failing>(nameof(ModalType.modal_cheat));
        UIService.OpenModalAsync(ModalType.modal_cheat).Forget();
        Room.Run(0.3);
        Assert.Empty(Room.Modals.Object.Children);
        // Single demands exactly one error, so a failure that is logged twice doesn't pass either.
        Assert.Contains($"failed in {step}", Assert.Single(_room.Errors));

        // Modals wait for one that is still opening, so a failed opening that never counted as
        // finished would block this one.
        UIService.OpenModalAsync(ModalType.modal_pop_up_confirm).Forget();
        Room.Run(0.3);
        Assert.Equal(["modal_pop_up_confirm"], Open);
    }

    [Theory]
    [InlineData("yes", "yes")]
    [InlineData("no", "no")]
    [InlineData("back key", "no")]
    [InlineData("backdrop", "no")]
    public void The_callback_of_an_answer_runs_once_after_the_popup_has_closed(string way, string expected)
    {
        var answers = new List<string>();
        // Each answer records how many modals are open when its callback runs. "yes, 0 open"
        // therefore proves that the popup had closed before.
        UIService.OpenModalPopupConfirm(() => answers.Add($"yes, {Open.Length} open"), "Shall we?", onClickNo: () => answers.Add($"no, {Open.Length} open")).Forget();
        // Runs well past the opening, because a modal that has just appeared may ignore taps.
        Room.Run(1.2);
        var popup = Room.Modals.Current!;
        // The buttons are tapped three times in a row, to show that further taps during the
        // closing don't run the callback again.
        if (way == "back key") Touch.GoBack();
        else if (way == "backdrop") _room.Finger.Tap(new(5, 5));
        else for (int i = 0; i < 3; i++) _room.Tap(Room.Named(popup, way));
        // The popup is still closing, so no callback may have run yet.
        Assert.Empty(answers);
        Room.Run(0.3);
        Assert.Equal([$"{expected}, 0 open"], answers);
    }

    [Fact]
    public void An_answer_may_open_the_next_modal()
    {
        UIService.OpenModalPopupConfirm(() => UIService.ShowRewards([], checkCondition: false), "Open it?").Forget();
        Room.Run(1.2);
        _room.Tap(Room.Named(Room.Modals.Current!, "yes"));
        Room.Run(0.5);
        // The rewards open from within the callback and must not be closed along with the popup.
        Assert.Equal(["modal_show_rewards"], Open);
    }

    [Fact]
    public void The_back_key_closes_the_latest_view_first_and_asks_before_it_quits()
    {
        int quits = 0, closedSheets = 0;
        bool isSheetOpen = true;
        void Quit() => quits++;
        Boot.Application.QuitAsked += Quit;
        // A step returns whether it has used up the key press. This one does so once and then
        // returns false, which lets the key reach the screens.
        BackKeyHelper.AddStep(10, () =>
        {
            bool wasOpen = isSheetOpen;
            if (wasOpen) closedSheets++;
            isSheetOpen = false;
            return wasOpen;
        });
        // The views are opened in this order, and the back key must undo it: first the rewards,
        // then the preview, the loading page, the added step and the workshop screen. Only then
        // does the question about quitting appear.
        ViewOpener.Open(WorkshopScreen.Key).Forget();
        // The back key ignores activities that take no touches.
        UIService.OpenActivityAsync(nameof(ActivityType.activity_campaign_win)).Forget();
        UIService.OpenActivityAsync(nameof(ActivityType.activity_loading)).Forget();
        UIService.OpenModalPreview(ModalType.modal_preview_rewards).Forget();
        UIService.OpenModalAsync(ModalType.modal_show_rewards).Forget();
        Room.Run(0.3);
        // These collections are fetched once and read after every key press, so the checks rely on
        // them following what is open.
        var activities = ActivityContainer.Find(UiConstant.ACTIVITIES)!.Activities;
        var (previews, screens) = (ModalContainer.Find(UiConstant.MODAL_PREVIEW)!.Views, ScreenContainer.Find(UiConstant.SCREENS)!.Views);

        Back();
        Assert.Equal((1, true, 0), (previews.Count, IsLoading(), Open.Length));
        Back();
        Assert.Equal((0, true), (previews.Count, IsLoading()));
        Back();
        // The added step must not run as long as the loading page can still take the key.
        Assert.Equal((false, 0), (IsLoading(), closedSheets));
        Back();
        Assert.Equal((0, 1, 2), (Open.Length, closedSheets, screens.Count));
        Back();
        Assert.Equal((0, 1), (Open.Length, screens.Count));
        Back();
        Assert.Equal(["modal_pop_up_warning"], Open);
        // The first tap may have been meant for something else, so it doesn't end the game.
        foreach (int asked in new[] { 0, 1 })
        {
            _room.Tap(Room.Named(Room.Modals.Current!, "yes"));
            Room.Run(1);
            // The loop value is the number of quits expected so far: 0 after the first tap and 1
            // after the second.
            Assert.Equal(asked, quits);
        }
        // Removes the handler from the application, so that it doesn't count quits after this
        // test.
        Boot.Application.QuitAsked -= Quit;

        bool IsLoading() => activities.ContainsKey(nameof(ActivityType.activity_loading));

        static void Back()
        {
            Touch.GoBack();
            Room.Run(0.3);
        }
    }

    [Fact]
    public void Quick_taps_do_not_close_the_modal_that_they_have_opened()
    {
        // This first opening only serves to find out where the close button appears.
        OpenSettings();
        var place = Room.Named(Room.Modals.Current!, "close").CanvasRect.Center;
        UIService.CloseModal();
        // A long pause, so that neither the first opening nor its closing affects the taps that
        // follow.
        Room.Run(3);
        // The button that opens the modal lies where its close button appears.
        _room.Finger.Tap(place);
        OpenSettings();
        // The taps come about 0.3, 0.6 and 0.9 s after the opening, and each is ignored. After a
        // pause of a further second, a single tap closes the modal.
        for (int tap = 0; tap < 3; tap++, Room.Run(0.3)) _room.Finger.Tap(place);
        Assert.Equal(["modal_setting"], Open);
        Room.Run(1);
        _room.Finger.Tap(place);
        Room.Run(0.3);
        Assert.Empty(Open);

        static void OpenSettings()
        {
            Loop.AttachThread();
            UIService.OpenModalAsync(ModalType.modal_setting).Forget();
            Room.Run(0.3);
        }
    }

    [Fact]
    public void Quick_taps_close_a_description_and_then_the_modal_below_it()
    {
        UIService.OpenModalAsync(ModalType.modal_setting).Forget();
        // The modal has been open long enough for its close button to accept taps, unlike in the
        // test above.
        Room.Run(3);
        var place = Room.Named(Room.Modals.Current!, "close").CanvasRect.Center;
        UIService.OpenActivityAsync(nameof(ActivityType.activity_preview_item), args: ["Glass drops"]).Forget();
        Room.Run(1);
        // One tap closes the description, and a later one of the same series reaches the close
        // button below. The modal was open before the series began, so it needs no protection from
        // it.
        for (int tap = 0; tap < 3; tap++, Room.Run(0.3)) _room.Finger.Tap(place);
        Assert.Empty(Open);
    }

    [Fact]
    public void A_price_below_a_closing_modal_looks_not_ready_at_once()
    {
        int paid = 0;
        // The price fills the screen, so it lies under the tapped place once the modal is gone.
        var price = new BaseButtonUI(ButtonLook.Primary) { Stake = Stake.Much }.Fill();
        price.OnClick += () => paid++;
        ScreenContainer.Find(UiConstant.SCREENS)!.Current!.Add(price);
        UIService.OpenModalAsync(ModalType.modal_show_rewards, args: new List<ResourceItem> { new(ResourceType.money, (int)MoneyType.gem, 5) }).Forget();
        Room.Run(2);
        var place = new Vector2(Room.Modals.CanvasRect.Center.X, 30);
        // Closes the rewards by a tap outside their content.
        _room.Finger.Tap(place);
        Room.Run(0.05);
        // Makes sure that the modal is still closing after 0.05 s. Otherwise the next check would
        // look at the wrong moment.
        Assert.True(Room.Modals.IsInTransition);
        Assert.Equal(BaseButtonUI.NotReadyAlpha, price.Alpha);
        // The second half of a double tap, which must not buy anything.
        _room.Finger.Tap(place);
        Room.Run(1);
        Assert.Equal((0, 1f), (paid, price.Alpha));
        _room.Finger.Tap(place);
        Assert.Equal(1, paid);
    }

    [Fact]
    public void A_modal_waits_for_one_that_is_opening_but_a_double_tap_opens_only_one()
    {
        for (int tap = 0; tap < 2; tap++) UIService.OpenModalPopupConfirm(() => { }, "sure?").Forget();
        for (int prize = 1; prize <= 2; prize++) UIService.ShowRewards([new(ResourceType.money, prize, 5)], checkCondition: false);
        Room.Run(2);
        // Four requests came at once, but only three modals open. The repeated question is
        // dropped, while the two rewards hold different prizes and are both shown.
        Assert.Equal(["modal_pop_up_confirm", "modal_show_rewards", "modal_show_rewards"], Open);
    }

    [Fact]
    public void Screens_are_not_drawn_behind_a_modal_that_fills_the_window()
    {
        var screens = ScreenContainer.Find(UiConstant.SCREENS)!;
        ViewOpener.Open(nameof(ModalType.modal_zodiac_main)).Forget();
        Room.Run(0.3);
        Assert.False(screens.IsShown);
        // A modal that doesn't fill the window now lies on top, and the screens must stay hidden
        // because of the one below.
        UIService.OpenModalAsync(ModalType.modal_show_rewards).Forget();
        Room.Run(0.3);
        Assert.False(screens.IsShown);
        UIService.CloseModal();
        Room.Run(0.3);
        _room.Tap(Room.Named(Room.Modals.Current!, "close"));
        Room.Run(0.3);
        Assert.True(screens.IsShown);
        Assert.Empty(Open);
    }

    [Fact]
    public void The_hand_finds_named_parts()
    {
        UIService.OpenModalAsync(ModalType.modal_pop_up_confirm, args: new ModalConfirmData("", "", null, null, "", "")).Forget();
        Room.Run(0.5);
        // The path is the modal's key followed by the name of a part. An unknown part gives null
        // instead of an exception.
        Assert.Null(TutorialHand.FindUsable("modal_pop_up_confirm/maybe"));
        TutorialHand.PointAt(TutorialHand.FindUsable("modal_pop_up_confirm/yes")!);
        var hand = Scene.Find<TutorialHand>()!;
        var yes = Room.Named(Room.Modals.Current!, "yes").CanvasRect;
        // The hand's rectangle is made 20 narrower on each side, so the hand has to overlap the
        // button clearly and not merely touch its edge.
        Assert.False(hand.CanvasRect.Inflate(-20, 0).Intersect(yes).IsEmpty);
        Assert.False(hand.CanvasRect.Contains(yes.Center), "The hand covers the text of the button.");

        // While another modal covers the target, the hand is hidden.
        var picture = hand.Object.GetInChildren<Image>()!;
        UIService.OpenModalPreview(ModalType.modal_preview_rewards, new List<ResourceItem> { new(ResourceType.money, 1, 5) }).Forget();
        Room.Run(0.5);
        // Only the picture is hidden while the target is covered, so it can come back. When the
        // target itself closes, the whole hand disappears.
        Assert.False(picture.Visible);
        UIService.CloseModalAsync(UiConstant.MODAL_PREVIEW).Forget();
        Room.Run(0.5);
        Assert.True(picture.Visible);
        UIService.CloseModal();
        Room.Run(0.3);
        Assert.False(hand.Visible);
    }

    [Fact]
    public void A_wing_can_replace_the_windows_for_advertisements_and_purchases()
    {
        var (ads, store) = (Boot.Host.Outside.Ads, Boot.Host.Outside.Store);
        var pack = new Product("gems", "Gems", "$1");
        // Real time is measured, because the built-in window plays for about 3 s before it answers
        // Watched.
        double start = Loop.RealTime;
        Assert.Equal(AdAnswer.Watched, Installation.Run(ads.Show("roulette")));
        Assert.InRange(Loop.RealTime - start, 2.9, 3.2);

        // The linked function replaces the window. It returns false for "roulette", which becomes
        // AdAnswer.Left, and the purchase for "$1" likewise gives null.
        FeatureLinks.ShowAd = (placement, _) => Task.FromResult(placement != "roulette");
        FeatureLinks.AskPurchase = product => Task.FromResult(product.Price != "$1");
        Assert.Equal(AdAnswer.Left, Installation.Run(ads.Show("roulette")));
        Assert.Null(Installation.Run(store.Buy(pack)));
    }

    sealed class FortyCells : ModalFrame
    {
        public FortyCells() : base("Bag")
        {
            // The height starts at 0 and grows with the rows of cells.
            var grid = Body.Add(new Grid { FitHeight = true }.Sized(Width, 0));
            for (int i = 0; i < 40; i++) grid.Add(new ItemCell().Show(Art.Sprite("icons/sword"), RarityEnum.epic, $"Lv.{i}"));
            AddButtons((new BaseButtonUI(ButtonLook.Secondary, "Melt down"), 2), (new BaseButtonUI(ButtonLook.Primary, "Equip"), 3));
        }
    }

    [Fact]
    public void A_modal_with_forty_cells_opens_without_a_hitch()
    {
        Templates.Add<FortyCells>(nameof(ModalType.modal_cheat));
        var times = new List<double>();
        for (int i = 0; i < 30; i++)
        {
            // The measured time covers the call, one tick and the layout, which is the work that
            // could delay a frame. The rest of the opening runs outside of it.
            long start = Stopwatch.GetTimestamp();
            UIService.OpenModalAsync(ModalType.modal_cheat).Forget();
            Loop.Tick(0.016);
            Boot.Application.Canvas.LayoutNow();
            times.Add(Stopwatch.GetElapsedTime(start).TotalMilliseconds);
            Room.Run(0.3);
            // Guards the measurement: an opening that failed or built fewer cells would look fast.
            Assert.Equal(40, Room.Modals.Current!.Object.GetAllInChildren<ItemCell>().Count);
            UIService.CloseModal();
            Room.Run(0.3);
        }
        // The median, since other programs may take the processor meanwhile.
        double typical = times.Order().ElementAt(times.Count / 2);
        // With 30 times the index is 15, which is the 16th smallest. The limit of 8 ms is about
        // half a frame at 60 frames per second.
        Assert.True(typical < 8, $"Opening takes {typical:0.0} ms.");
    }
}
