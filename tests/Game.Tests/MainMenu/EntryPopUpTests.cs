/*
 * Checks when views open by themselves over the main screen: in turn, at most once a day, on
 * special occasions, and not while the player is busy. A test creates a Room whose prepare
 * callback registers pop-ups through Enter; when the game runs such a pop-up, the modal's name
 * goes into _opened and the modal opens. The test then lets time pass, shifts the clock, leaves
 * and re-enters the main menu or closes views, and compares _opened. The helpers do not clear that
 * list, so expected names add up during a test.
 */
using Events;
using Views;

namespace MainMenu;

/// <summary>Views that open by themselves over the main screen.</summary>
[Collection("Game")]
public sealed class EntryPopUpTests : IDisposable
{
    const int MostInADay = 3;

    readonly List<string> _opened = [];
    /// <summary>
    /// Stays null until the test creates its own room, since the prepare callbacks differ. Dispose
    /// and NextDay rely on a test having done so.
    /// </summary>
    Room? _room;

    public void Dispose() => _room!.Dispose();

    [Fact]
    public void Each_view_waits_until_the_previous_one_is_closed_and_opens_once_a_day()
    {
        _room = new Room(prepare: () =>
        {
            // Entered first but opened second: the place decides the order, not the sequence of
            // these calls.
            Enter(EntryPopUp.membership, ModalType.modal_rename);
            Enter(EntryPopUp.ring_dungeon, ModalType.modal_setting);
            // This factory throws instead of giving a pop-up. The other two must still open, and
            // the room may record only one distinct error, however often it repeats.
            MainMenuEntries.AddPopUp(EntryPopUp.newbie_gift, () => throw new InvalidOperationException("a broken one"));
        });
        Run();
        Assert.Equal(["modal_setting"], _opened);
        CloseAll();
        Assert.Equal(["modal_setting", "modal_rename"], _opened);
        GoAwayAndBack();
        Assert.Equal(2, _opened.Count);

        // The new day alone opens nothing while the player stays on the main screen. Both views
        // come again with the next return.
        NextDay();
        Assert.Equal(2, _opened.Count);
        GoAwayAndBack();
        CloseAll();
        Assert.Equal(["modal_setting", "modal_rename"], _opened[2..]);
        Assert.Single(_room.Errors.Distinct());
    }

    [Theory]
    [InlineData("midnight", true)]
    [InlineData("feature", true)]
    [InlineData("message", false)]
    public void Some_views_open_on_occasions_of_their_own(string occasion, bool comesAtOnce)
    {
        // Each of these settings must keep the view closed on an ordinary return. Midnight and the
        // feature's message then open it while the player is still on the main screen; after the
        // message in OpensAgainAfter it waits for the next return.
        _room = new Room(prepare: () => Enter(EntryPopUp.segment, ModalType.modal_rename, popUp => occasion switch
        {
            "midnight" => popUp with { IsAtMidnight = true },
            "feature" => popUp with { Feature = FeatureType.newbie_gift },
            _ => popUp with { OpensAgainAfter = MessageId.active_surprise_pack },
        }));
        GoAwayAndBack();
        Assert.Empty(_opened);
        if (occasion == "midnight") NextDay();
        else if (occasion == "feature") this.Pub(MessageId.unlock_feature_told, FeatureType.newbie_gift);
        else this.Pub(MessageId.active_surprise_pack);
        Run();
        Assert.Equal(comesAtOnce ? 1 : 0, _opened.Count);
        CloseAll();
        GoAwayAndBack();
        // For the message this return brings the first opening; for the other two it must not
        // bring a second one.
        Assert.Single(_opened);
    }

    [Fact]
    public void Only_one_offer_opens_in_a_day_and_not_right_after_a_gift()
    {
        bool hasGift = true;
        _room = new Room(prepare: () =>
        {
            // Read each time the callback runs, so changing hasGift before Reopen leaves the gift
            // out of the reopened room.
            if (hasGift) Enter(EntryPopUp.idle_reward, ModalType.modal_setting);
            Enter(EntryPopUp.newbie_gift, ModalType.modal_rename, popUp => popUp with { IsOffer = () => true });
            Enter(EntryPopUp.endless_treasure, ModalType.modal_coupon, popUp => popUp with { IsOffer = () => true });
        });
        // The gift comes first and holds the offers back. After one return the first offer opens;
        // after another the second must still stay away, because the day's offer has been shown.
        CloseAll();
        Assert.Equal(["modal_setting"], _opened);
        GoAwayAndBack();
        CloseAll();
        GoAwayAndBack();
        Assert.Equal(["modal_setting", "modal_rename"], _opened);

        hasGift = false;
        // Reopening on the same day must not forget that an offer was shown. One day later
        // newbie_gift opens again, and again endless_treasure does not follow it.
        _room.Reopen();
        CloseAll();
        Assert.Equal(2, _opened.Count);
        _room.Reopen(TimeSpan.FromDays(1));
        CloseAll();
        Assert.Equal(["modal_rename"], _opened[2..]);
    }

    [Fact]
    public void An_offer_with_nothing_to_show_does_not_keep_the_next_from_opening_that_day()
    {
        _room = new Room(prepare: () =>
        {
            // The result false says that this pop-up showed nothing, although a modal of the
            // player's is open by then. It must not use up the day's offer, so modal_rename still
            // comes once that modal is closed. The player's modal is missing from _opened because
            // it does not go through Enter.
            MainMenuEntries.AddPopUp(EntryPopUp.newbie_gift, new PopUp(async () =>
            {
                // The player opens another view while the game looks for an offer.
                await UIService.OpenModalAsync(ModalType.modal_setting);
                return false;
            })
            { IsOffer = () => true });
            Enter(EntryPopUp.endless_treasure, ModalType.modal_rename, popUp => popUp with { IsOffer = () => true });
        });
        CloseAll();
        Assert.Equal(["modal_rename"], _opened);
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void Nothing_opens_under_a_busy_finger(bool isOffer)
    {
        _room = new Room(prepare: () => Enter(EntryPopUp.segment, ModalType.modal_rename,
            popUp => popUp with { IsOffer = () => isOffer, OpensAtOnceAfter = MessageId.active_surprise_pack }));
        CloseAll();
        var price = Room.Named(Scene.Find<ScreenMainMenu>()!, "upgrade").CanvasRect.Center;
        // The finger goes down before the message and stays down for 2 seconds. After it lifts,
        // the view must hold back for another second and be open after 2.5, whether it is an offer
        // or not.
        _room.Finger.Press(price);
        this.Pub(MessageId.active_surprise_pack);
        Room.Run(2);
        Assert.Empty(_opened);
        _room.Finger.Lift(price);
        Room.Run(1);
        Assert.Empty(_opened);
        Room.Run(1.5);
        Assert.Single(_opened);
    }

    /// <summary>Idle rewards wait less than other views. A view with nothing to show delays no other.</summary>
    [Theory]
    [InlineData(EntryPopUp.idle_reward, 1)]
    [InlineData(EntryPopUp.membership, UIService.Patience)]
    public void A_view_opens_after_a_while_even_if_the_pointer_never_rests(EntryPopUp place, float patience)
    {
        _room = new Room(prepare: () =>
        {
            MainMenuEntries.AddPopUp(EntryPopUp.gift_codes,
                new PopUp(() => Task.FromResult(false)) { OpensAtOnceAfter = MessageId.active_surprise_pack });
            Enter(place, ModalType.modal_rename, popUp => popUp with { OpensAtOnceAfter = MessageId.active_surprise_pack });
        });
        CloseAll();
        // Drops what opened on entering the main screen, so that only openings after the message
        // count.
        _opened.Clear();
        // The time while another modal is open does not count as waiting.
        UIService.OpenModalAsync(ModalType.modal_setting).Forget();
        this.Pub(MessageId.active_surprise_pack);
        // Lasts longer than the patience. If this time counted, the view would open soon after
        // CloseModal and the check for an empty list would fail.
        Stir(patience + 1);
        UIService.CloseModal();
        // A boss is due next, but waits until the view has opened.
        PlayerService.CampaignService.CurrentWave = Campaign.CampaignConstant.WAVE_MAX;
        // Waiting starts when the modal closes. With a patience of 1 second nothing may be open
        // after 1 second, but the view must be there after 1.5.
        Stir(patience);
        Assert.Empty(_opened);
        Stir(0.5f);
        Assert.Single(_opened);

        void Stir(float seconds)
        {
            // Swings the pointer between x = 0 and x = 400 in steps of 0.1 seconds, so that it
            // keeps moving for the whole time.
            for (double end = Loop.RealTime + seconds; Loop.RealTime < end; Room.Run(0.1))
                _room.Finger.Move(new(200 + 200 * MathF.Sin(20 * (float)Loop.RealTime), 900));
        }
    }

    [Fact]
    public void Repeated_taps_press_nothing_in_a_view_that_has_just_opened()
    {
        _room = new Room(prepare: () =>
        {
            Enter(EntryPopUp.membership, ModalType.modal_rename);
            Enter(EntryPopUp.ring_dungeon, ModalType.modal_setting);
        });
        Run();
        // Closing the first view brings the second. The short steps below end as soon as its
        // transition is over, so that the next tap hits it at the earliest moment.
        Leave();
        while (_opened.Count < 2 || Room.Modals.IsInTransition) Room.Run(0.02);
        // This tap must be ignored: ModalRename is still in front one second later. The same tap
        // then closes it, which shows that the button itself works.
        Leave();
        Room.Run(1);
        Assert.IsType<ModalRename>(Room.Modals.Current);
        Leave();
        Run();
        Assert.Null(Room.Modals.Current);

        void Leave() => _room.Tap(Room.Named(Room.Modals.Current!, "close"));
    }

    [Theory, InlineData(0), InlineData(1)]
    public void The_next_view_follows_at_once_even_if_the_mouse_trembles(float tremble)
    {
        _room = new Room(prepare: () =>
        {
            Enter(EntryPopUp.membership, ModalType.modal_rename);
            Enter(EntryPopUp.ring_dungeon, ModalType.modal_setting);
        });
        Run();
        var close = Room.Named(Room.Modals.Current!, "close").CanvasRect.Center;
        _room.Finger.Tap(close);
        Room.Run(0.25);
        // A shift of 0 or 1 unit shortly after the tap must not count as the player being busy.
        // The second view has to be open 1.25 seconds after the tap.
        _room.Finger.Move(close + new System.Numerics.Vector2(tremble, 0));
        Room.Run(1);
        Assert.Equal(2, _opened.Count);
    }

    [Fact]
    public void A_view_that_the_player_has_opened_meanwhile_does_not_open_by_itself()
    {
        const ModalType offer = ModalType.modal_rename;
        // View names the modal that this pop-up would show, which lets the game recognise that the
        // player has already opened it.
        _room = new Room(prepare: () => Enter(EntryPopUp.segment, offer,
            popUp => popUp with { View = $"{offer}", IsOffer = () => true, OpensAtOnceAfter = MessageId.active_surprise_pack }));
        CloseAll();
        // The tap makes the pop-up wait for a moment, and in that time the player opens the same
        // modal.
        _room.Finger.Tap(new(500, 1000));
        this.Pub(MessageId.active_surprise_pack);
        UIService.OpenModalAsync(offer).Forget();
        Run();
        // Only the player's own copy was open. The pop-up must not follow it now, nor after a
        // return to the main screen.
        Assert.Equal(1, CloseAll());
        GoAwayAndBack();
        Room.Run(2);
        Assert.Empty(_opened);
    }

    [Fact]
    public void No_view_covers_currency_that_is_still_flying_to_its_counter()
    {
        _room = new Room(prepare: () => Enter(EntryPopUp.idle_reward, ModalType.modal_rename,
            popUp => popUp with { OpensAtOnceAfter = MessageId.active_surprise_pack }));
        CloseAll();
        UIService.TakeRewards([new(ResourceType.money, (int)MoneyType.gem, 5)], Scene.Find<ScreenMainMenu>()!);
        this.Pub(MessageId.active_surprise_pack);
        Room.Run(1);
        // The one opening dates from entering the main screen. One second after the message the
        // gems are still flying, so the second opening must not have come yet; 0.6 seconds later
        // it has.
        Assert.Single(_opened);
        Run();
        Assert.Equal(2, _opened.Count);
    }

    /// <summary>Uses the game's own views, with all features unlocked.</summary>
    [Fact]
    public void A_usual_day_opens_no_more_than_three_views()
    {
        _room = new Room();
        Gates.Begin(EventType.event_login);
        Gates.OpenAll();
        // Closes the views of the first entry, which are not counted.
        CloseAll();
        for (int day = 0; day < 14; day++)
        {
            NextDay();
            // Views can come at the change of day and again on a return, so the limit applies to
            // the sum of both rounds.
            int opened = CloseAll();
            GoAwayAndBack();
            opened += CloseAll();
            Assert.InRange(opened, 0, MostInADay);
        }
    }

    /// <summary>
    /// Registers a pop-up that notes its name before it opens the modal, so an entry in _opened
    /// shows that the game chose to run it. The optional function returns an altered copy with
    /// extra conditions; without it the plain pop-up is used.
    /// </summary>
    void Enter(EntryPopUp place, ModalType modal, Func<PopUp, PopUp>? more = null)
    {
        var popUp = new PopUp(() =>
        {
            _opened.Add($"{modal}");
            return UIService.OpenModalAsync(modal);
        });
        MainMenuEntries.AddPopUp(place, more?.Invoke(popUp) ?? popUp);
    }

    /// <summary>
    /// The tests count on 0.6 seconds being enough for a waiting view to open after the one before
    /// it has closed.
    /// </summary>
    static void Run() => Room.Run(0.6);

    void NextDay()
    {
        _room!.Clock.Shift += TimeSpan.FromDays(1);
        Room.Run(1.2);
    }

    /// <summary>
    /// Only sends the two messages for leaving and entering the main menu; the scene stays as it
    /// is.
    /// </summary>
    void GoAwayAndBack()
    {
        this.Pub(MessageId.on_in_main_menu, false);
        this.Pub(MessageId.on_in_main_menu, true);
        Run();
    }

    /// <returns>Number of closed views.</returns>
    static int CloseAll()
    {
        var activities = ActivityContainer.Find(UiConstant.ACTIVITIES)!;
        int closed = 0;
        // The pause after each closing lets the next view open, so the loop also closes and counts
        // views that follow one another. An activity in front is closed before a modal. The loop
        // ends only when neither is left.
        for (; Room.Modals.Current != null || activities.Front != null; closed++)
        {
            if (activities.Front is { } activity) UIService.CloseActivityAsync(activity).Forget();
            else UIService.CloseModal();
            Run();
        }
        return closed;
    }
}
