/*
 * Plays the mine mini-game the way a player would, by taps, back presses and simulated seconds,
 * and checks the pages, the pocket and the service afterwards. A test usually goes from the mine's
 * page through `GoDown` and the "start" button, then lets `Dig` play a level to its result page,
 * where `TapOpen` chooses what follows. Time passes when `Room.Run` is called, so each wait must
 * cover the animation or countdown before the next check. Some tests skip the long way by
 * publishing run messages, handing a prepared field to the mode, or opening a page directly. The
 * properties at the top read the game's static services, so the tests share them with the game
 * itself.
 */
using Miner;
using Views;

namespace MiniGames;

/// <summary>
/// The game's services and current mode are static, so two tests at once would disturb each other.
/// xUnit does not run classes of one collection in parallel.
/// </summary>
[Collection("Game")]
public sealed class MineRunTests : IDisposable
{
    /// <summary>
    /// xUnit makes a new instance of the class for each test, so each test gets a room of its own.
    /// </summary>
    readonly Room _room = new(prepare: Gates.OpenAll);

    static MinerService Mine => PlayerService.MinerService;
    static MinerGameplayUIManager Screen => Scene.Find<MinerGameplayUIManager>()!;
    static GameplayMode Mode => ManagerModeBase.Instance!.gameplayMode;
    static MineField Field => ManagerModeMine.Field!;
    /// <summary>
    /// Null when no page is open. Tests compare it with the name of a `ModalType` value, so a
    /// page's resource path has to equal that name.
    /// </summary>
    static string? Open => Room.Modals.Current?.ResourcePath;
    static int Crystals => PlayerService.MoneyService.GetMoney(MoneyType.crystal).GetValueInInteger();

    public void Dispose()
    {
        // Errors that the room gathered fail a test here even if its own assertions passed.
        Assert.Empty(_room.Errors);
        _room.Dispose();
    }

    void Tap(Widget view, string name)
    {
        _room.Tap(Room.Named(view, name));
        // The second gives the page that the tap opens or closes time to settle before the next
        // lookup.
        Room.Run(1);
    }

    void TapOpen(params ReadOnlySpan<string> names)
    {
        // `Current` is read again for each name, so one call can walk through several pages:
        // "down" on the mine's page, then "play" on the page it opens.
        foreach (string name in names) Tap(Room.Modals.Current!, name);
    }

    /// <summary>Begins a run from the mine's page, or continues the paused one.</summary>
    void GoDown()
    {
        PlayerService.DirectionService.GotoFeature(DirectionType.mine);
        Room.Run(1);
        // Both buttons are looked up on whatever page is in front, so anything lying over the
        // mine's page has to be closed before this call.
        TapOpen("down", "play");
    }

    /// <summary>
    /// A missing label and a hidden one both give false. The whole text must match, so "Level 1" is
    /// not found in "Level 10".
    /// </summary>
    static bool IsTextShown(Widget view, string text) => Find(view, text) is { Object.ActiveInHierarchy: true };
    static Label? Find(Widget view, string text) => view.Object.GetAllInChildren<Label>().Find(label => label.Text == text);

    /// <summary>Throws the hook once, and waits for the level's result.</summary>
    void Dig(int? gold = null)
    {
        // The first throw starts the level's watch, so without this tap the wait below would not
        // end the level.
        _room.Finger.Tap(Screen.Ground.CanvasRect.Center);
        Room.Run(0.1);
        // Gold is replaced after the throw has begun and before the time runs out, which decides
        // whether the level is won. Without an argument the pocket stays as it is. Gold that the
        // hook still brings up is added later, so the final sum can be higher.
        Mine.Pocket.Gold = gold ?? Mine.Pocket.Gold;
        // Waits for the whole level, the extra time of the clocks owned, the closing scene and one
        // second more. If a clock gave 5 seconds, two of them would lengthen the wait by 10.
        Room.Run(Mine.Run.Seconds + Mine.Run.Tools[ItemNonConsumableType.clock] * Mine.Pocket[ItemNonConsumableType.clock] + AreaWon.Seconds + 1);
    }

    /// <summary>Wins all remaining levels of an area, and buys nothing.</summary>
    void WinArea()
    {
        // The pattern matches any number, so the loop ends only through the return below. It reads
        // the target of the new level on each pass, and `Dig` then sets exactly that much gold,
        // which is enough to win.
        while (Field.Target is var target)
        {
            Dig(target);
            // After the last level another page opens in place of the merchant's, and it is left
            // open for the caller to check.
            if (Open != $"{ModalType.modal_mine_merchant}") return;
            TapOpen("next");
        }
    }

    [Fact]
    public void A_whole_area_can_be_won_from_the_mines_page_and_pays_once()
    {
        // Marks the merchant's lesson as done, so that no dialog lies over his page and takes the
        // taps.
        Mine.TutorialMerchantActivated();
        GoDown();
        Assert.Equal($"{ModalType.modal_mine_target}", Open);
        TapOpen("start");
        Dig(Field.Target + 500);
        Assert.Equal($"{ModalType.modal_mine_merchant}", Open);
        var offer = Mine.MerchantItems[0];
        int gold = Mine.Pocket.Gold;
        TapOpen("buy");
        Assert.Equal((gold - offer.Cost, true), (Mine.Pocket.Gold, offer.IsBuy));
        // The merchant's page names what level 2 itself asks for, without the gold already in the
        // pocket.
        Assert.True(IsTextShown(Room.Modals.Current!, GetLocalizedString("mine_level_wants", Mine.Run.GetTarget(1, 2))));
        TapOpen("next");
        // The target on the screen is the gold kept after shopping plus what the level asks for.
        // With 300 left and a level that wants 500, it would show 800.
        Assert.True(IsTextShown(Screen, "Level 2") && IsTextShown(Screen, $"{gold - offer.Cost + Mine.Run.GetTarget(1, 2)}"));

        WinArea();
        // Winning the area pays 70 crystals and uses one of the two free plays, so one cart is
        // left.
        Assert.Equal(($"{ModalType.modal_mine_clear_area}", 70, 1), (Open, Crystals, Mine.GetCartsLeft()));
        Assert.True(IsTextShown(Room.Modals.Current!, "70"));
        TapOpen("ok");
        Room.Run(2);
        Assert.Equal((GameplayMode.campaign, $"{ModalType.modal_mine}", 70, 2), (Mode, Open, Crystals, Mine.CurrentArea));
        Assert.Null(Mine.PausedRun);

        // The next play is a sweep, which pays the same without digging.
        TapOpen("down", "back", "sweep");
        // Winning has moved the page on to area 2, so "back" returns to the finished area 1 before
        // the sweep. The sweep adds another 70 crystals and takes the last free play.
        Assert.Equal(($"{ModalType.modal_mine_clear_area}", 140, PlayMineType.Ad), (Open, Crystals, Mine.GetPlayMineType()));
        // The next play costs an advertisement.
        TapOpen("ok");
        Assert.True(IsSeen(Room.Modals.Current!, "sweep_film") && IsSeen(Scene.Find<ModalMine>()!, "film"));

        static bool IsSeen(Widget view, string name) => Room.Named(view, name).Object.ActiveInHierarchy;
    }

    /// <summary>
    /// The pauses vary the rhythm of the taps, so that they meet the lesson's dialog at different
    /// moments of its animation.
    /// </summary>
    [Theory, InlineData(0.5), InlineData(1), InlineData(1.6)]
    public void Tapping_away_the_merchants_lesson_on_one_spot_buys_nothing_and_leaves_the_page_open(double pause)
    {
        GoDown();
        TapOpen("start");
        Dig(Field.Target + 500);
        var merchant = Room.Modals.Current!;
        while (Scene.Find<Tutorial.ActivityTutorialDialog>() == null) Room.Run(0.1);
        // Lets the dialog settle before its text is measured, because the spot is computed once
        // and used for all taps.
        Room.Run(0.5);
        var words = Room.Named(Scene.Find<Tutorial.ActivityTutorialDialog>()!, "words").CanvasRect;
        int gold = Mine.Pocket.Gold;
        // The limit of 40 taps makes a lesson that does not end fail at the assertion below
        // instead of hanging the test.
        for (int tap = 0; tap < 40 && !Mine.IsTutorialMerchantActivated; tap++)
        {
            Loop.AttachThread();
            _room.Finger.Tap(new(words.Right - 36, words.Bottom + 34));
            Room.Run(pause);
        }
        // Unchanged gold shows that no tap fell through to an offer, and the living page shows
        // that none reached a button that leaves it.
        Assert.Equal((true, true, gold), (Mine.IsTutorialMerchantActivated, merchant.IsAlive(), Mine.Pocket.Gold));
    }

    [Theory, InlineData("ok"), InlineData("film")]
    public void Repeated_taps_after_a_lost_level_do_not_answer_the_offer_to_try_again(string button)
    {
        GoDown();
        TapOpen("start");
        _room.Finger.Tap(Screen.Ground.CanvasRect.Center);
        // Stops when the level's own seconds are over, without the extra wait of `Dig`, so that
        // the result page is not yet waited for when the taps begin.
        Room.Run(Mine.Run.Seconds);
        _room.TapInto<ModalMineLose>(button);
        Assert.Equal($"{ModalType.modal_mine_lose_area}", Open);
        // The page still being open rules out an answer by "ok", and the missing advertisement
        // rules out one by "film".
        Assert.Null(Scene.Find<Ads.ActivityAd>());
    }

    [Fact]
    public void A_lost_level_costs_no_play_and_an_advertisement_pays_for_one_more_try()
    {
        // Replaces the advertisement with one that counts as watched at once.
        FeatureLinks.ShowAd = (_, _) => Task.FromResult(true);
        GoDown();
        TapOpen("start");
        Dig();
        Assert.Equal($"{ModalType.modal_mine_lose_area}", Open);
        TapOpen("film");
        Assert.True(IsTextShown(Screen, "Level 1"));
        Dig();
        // The second loss no longer offers a film, so one run gets a single extra try.
        Assert.False(Room.Named(Room.Modals.Current!, "film").Object.ActiveInHierarchy);
        TapOpen("ok");
        Room.Run(2);
        // Both free plays are still there, although the level was played twice, and nothing was
        // paid.
        Assert.Equal((GameplayMode.campaign, $"{ModalType.modal_mine}", 2, 0), (Mode, Open, Mine.GetCartsLeft(), Crystals));
    }

    [Fact]
    public void A_run_can_be_given_up_during_a_level_but_not_between_its_end_and_the_next()
    {
        Mine.TutorialMerchantActivated();
        FeatureLinks.ShowAd = (_, _) => Task.FromResult(true);
        Action[] ways = [Touch.GoBack, () => _room.Tap(Room.Named(Screen, "close"))];
        GoDown();
        TapOpen("start");
        // The lost case comes first, because its film restarts the level and so gives the won case
        // a level to finish.
        foreach (var (gold, result, goOn) in new[] { (0, ModalType.modal_mine_lose_area, "film"), (1000, ModalType.modal_mine_merchant, "next") })
        {
            Mine.Pocket.Gold = gold;
            // Ends the level at once through the message, without waiting for the watch.
            this.Pub(MessageId.on_mine_run_out_of_time);
            foreach (var leave in ways)
            {
                leave();
                Room.Run(0.1);
                // Between the end of the level and its result page, neither way of leaving may
                // open the warning.
                Assert.Null(Open);
            }
            Room.Run(WatchRunsOut.Seconds + 1);
            Assert.Equal($"{result}", Open);
            TapOpen(goOn);
            foreach (var leave in ways)
            {
                leave();
                Room.Run(1);
                Assert.Equal($"{ModalType.modal_pop_up_warning}", Open);
                // Refusing the warning keeps the run alive for the other way of leaving and for
                // the next case.
                TapOpen("no");
            }
        }
    }

    [Fact]
    public void A_lost_run_keeps_the_play_that_an_advertisement_has_paid()
    {
        int films = 0;
        // The condition holds at every call. It is there to count the films while reporting each
        // one as watched.
        FeatureLinks.ShowAd = (_, _) => Task.FromResult(films++ >= 0);
        // Claiming twice uses up the two free plays, so the page offers "film" instead of "play".
        for (int i = 0; i < 2; i++) Mine.ClaimIdleReward(() => { });
        PlayerService.DirectionService.GotoFeature(DirectionType.mine);
        Room.Run(1);
        TapOpen("down", "film", "start");
        Dig();
        TapOpen("ok");
        Room.Run(2);
        TapOpen("down", "play");
        // The second run starts by "play" with the count still at 1, so the loss gave the paid
        // play back.
        Assert.Equal((1, GameplayMode.mine), (films, Mode));
        _room.Reopen(TimeSpan.FromDays(1));
        // Three carts are the two of the new day and the one the advertisement paid for, which was
        // not lost with the old day.
        Assert.Equal(3, Mine.GetCartsLeft());
    }

    [Fact]
    public void A_run_goes_on_from_the_merchants_however_the_game_has_ended()
    {
        Mine.TutorialMerchantActivated();
        GoDown();
        TapOpen("start");
        _room.Reopen();
        // The run had not reached the merchant yet, so it was not kept.
        Assert.Null(Mine.PausedRun);
        GoDown();
        TapOpen("start");
        Dig(1000);
        TapOpen("buy");
        // This is the state at the merchant's after buying. Both returns below must find exactly
        // this.
        var (gold, goods) = (Mine.Pocket.Gold, Goods());
        // The player pauses the run, and later closes the game in the middle of a level.
        TapOpen("close");
        Room.Run(1);
        TapOpen("yes");
        Room.Run(2);
        Assert.Equal((GameplayMode.campaign, $"{ModalType.modal_mine}"), (Mode, Open));
        GoOn();
        _room.Finger.Tap(Screen.Ground.CanvasRect.Center);
        // Changes the pocket in the middle of level 2. The second `GoOn` must find neither the 100
        // gold nor the dynamite, since a run resumes from the merchant's.
        Mine.Pocket.Gold += 100;
        Mine.Pocket.Add(ItemConsumableType.dynamite);
        Room.Run(10);
        GoOn();

        void GoOn()
        {
            _room.Reopen(TimeSpan.FromDays(1));
            // On a new day, gifts open by themselves.
            for (int i = 0; i < 5; i++)
            {
                Room.Run(1);
                PatientPlayer.CloseFrontView();
            }
            GoDown();
            Assert.Equal(($"{ModalType.modal_mine_merchant}", gold, 0, goods), (Open, Mine.Pocket.Gold, Mine.Pocket[ItemConsumableType.dynamite], Goods()));
            TapOpen("next");
            Assert.True(IsTextShown(Screen, "Level 2"));
        }

        // Includes whether each offer was bought, so a resumed merchant can neither change his
        // goods or prices nor sell the same offer again.
        static string Goods() => string.Join(' ', Mine.MerchantItems.Values.Select(offer => $"{offer.Item} {offer.Cost} {offer.IsBuy}"));
    }

    [Fact]
    public void The_automatic_player_digs_buys_and_reports_the_results()
    {
        var brought = new Dictionary<string, int>();
        // Sums the gains by name, since one kind of gain can be reported several times.
        this.Sub<HabitMessage, (string What, int Count)>(HabitMessage.brought, gain =>
            brought[gain.What] = brought.GetValueOrDefault(gain.What) + gain.Count);
        // With keys, `PatientPlayer` would go to the dungeons first.
        foreach (var key in MoneyService.DungeonKeys) PlayerService.MoneyService.SetMoney(key, BigNumber.Normal(0));
        // Stops once the free plays are used up, or after 600 simulated seconds if the player gets
        // stuck.
        for (int seconds = 0; seconds < 600 && Mine.GetPlayMineType() == PlayMineType.Free; seconds++)
        {
            Room.Run(1);
            PatientPlayer.CloseFrontView();
            PatientPlayer.Act();
        }
        Assert.True(brought["mine levels"] > 1 && Mine.Pocket.Tools.Values.Sum() > 1);
        // The crystals reported must add up to those the player really has, so a gain that is
        // reported twice or not at all fails here.
        Assert.Equal((1, Crystals, PlayMineType.Ad),
            (brought["mine runs"], brought.Where(row => row.Key.Contains("crystals")).Sum(row => row.Value), Mine.GetPlayMineType()));
    }

    [Fact]
    public void A_mystic_orb_stops_the_watch_even_before_it_runs()
    {
        GoDown();
        TapOpen("start");
        Mine.Pocket.Add(ItemConsumableType.mystic_orb);
        // Tells the screen about the orb that was put straight into the pocket, before its button
        // is tapped.
        MinerService.PublishItemChange(ItemConsumableType.mystic_orb);
        _room.Tap(Room.Named(Screen, "mystic_orb"));
        _room.Finger.Tap(Screen.Ground.CanvasRect.Center);
        // The orb is used before the first throw, yet its standstill still counts in full. With 60
        // seconds and a standstill of 10, this would run 69.5 seconds and leave 0.5 on the watch.
        Room.Run(Mine.Run.Seconds + Mine.Run.Ground.Still - 0.5);
        Assert.Equal(0.5f, Field.TimeLeft, 0.1f);
        Room.Run(1);
        Assert.Null(ManagerModeMine.Field);
    }

    [Fact]
    public void A_double_tap_pays_once()
    {
        Mine.TutorialMerchantActivated();
        GoDown();
        TapOpen("start");
        Dig(1000);
        // The throw may have brought up more gold.
        int had = Mine.Pocket.Gold;
        Twice("buy");
        int gold = Mine.Pocket.Gold;
        // `Single` throws if two offers are bought, so this checks the number of purchases as well
        // as the price.
        Assert.Equal(had - Mine.MerchantItems.Values.Single(offer => offer.IsBuy).Cost, gold);
        // The first tap exchanges the goods for free, and the second does nothing.
        Twice("reroll");
        // The cost of 20 is that of the next exchange. Unchanged gold shows that the second tap
        // did not pay it.
        Assert.Equal((gold, 20), (Mine.Pocket.Gold, Mine.ReRollCost));
        Twice("next");
        // Level 2 and not 3 shows that the second tap did not skip a level.
        Assert.Equal((2, gold), (Mine.Level, Mine.Pocket.Gold));

        void Twice(string name)
        {
            // The button is found once and tapped twice with no time between, so the second tap
            // arrives before the page can change.
            var button = Room.Named(Room.Modals.Current!, name);
            _room.Tap(button);
            _room.Tap(button);
            Room.Run(1);
        }
    }

    [Fact]
    public void The_bell_ends_a_level_as_soon_as_there_is_enough()
    {
        GoDown();
        TapOpen("start");
        _room.Finger.Tap(Screen.Ground.CanvasRect.Center);
        Room.Run(0.1);
        Assert.False(Room.Named(Screen, "bell").Object.ActiveInHierarchy);
        Mine.Pocket.Gold = Field.Target;
        this.Pub(MessageId.on_mine_update_gold);
        Room.Run(1);
        // Gold that comes up just before the tap does not show the bell again.
        this.Pub(MessageId.on_mine_update_gold);
        _room.Tap(Room.Named(Screen, "bell"));
        // Far less than a level's time passes, so the merchant's page can only have come from the
        // bell.
        Room.Run(0.9);
        Assert.False(Room.Named(Screen, "bell").Object.ActiveInHierarchy);
        Assert.Equal($"{ModalType.modal_mine_merchant}", Open);
    }

    [Fact]
    public void The_mine_pauses_behind_other_views_and_ignores_the_doubled_speed()
    {
        PlayerService.AdsService.Speed.OnWatchAdsX2SpeedSuccess();
        GoDown();
        TapOpen("start");
        // The doubled speed bought above must not shorten the mine's time. It is back at 2 once
        // the campaign returns.
        Assert.Equal(1, Loop.TimeScale);
        _room.Finger.Tap(Screen.Ground.CanvasRect.Center);
        Tap(Screen, "help");
        float left = Field.TimeLeft;
        Room.Run(60);
        // After 60 seconds the watch shows exactly the same value, because the open page sets the
        // time scale to 0.
        Assert.Equal(($"{ModalType.modal_mine_area_info}", 0, left), (Open, Loop.TimeScale, Field.TimeLeft));
        TapOpen("close");
        Touch.GoBack();
        Room.Run(60);
        Assert.Equal(($"{ModalType.modal_pop_up_warning}", 0), (Open, Loop.TimeScale));
        TapOpen("no");
        Assert.Equal((GameplayMode.mine, 1), (Mode, Loop.TimeScale));
        left = Field.TimeLeft;
        Tap(Screen, "hook");
        Room.Run(60);
        Touch.GoBack();
        UIService.OpenActivitySleepMode().Forget();
        Room.Run(60);
        // The tolerance of one second allows for the short moments in which the level runs between
        // one view and the next.
        Assert.Equal(left, Field.TimeLeft, 1f);
        // The mine stands still, but the sleep mode's clock does not.
        Assert.Contains(Scene.Find<SleepMode.ActivitySleepMode>()!.Object.GetAllInChildren<Label>(),
            label => label.Text == $"{_room.Clock.GetLocalNow():HH\\:mm}");
        UIService.CloseSleepMode();
        Room.Run(1);
        Tap(Screen, "close");
        TapOpen("yes");
        Room.Run(2);
        // The run was given up in its first level, before any merchant, so no paused run is left.
        Assert.Equal((GameplayMode.campaign, 2, null), (Mode, Loop.TimeScale, Mine.PausedRun));
    }

    [Fact]
    public void The_hub_covers_neither_the_mine_nor_the_workshop()
    {
        var hub = Scene.Find<ActivityHubMainMenu>()!;
        ViewOpener.Open($"{WorkshopScreen.Key}:7").Forget();
        Room.Run(1);
        ManagerModeMine.OnPlayGame(1).Forget();
        Room.Run(1);
        Assert.False(hub.Visible);
        // Level 10 is the last of an area, so this finishes area 3 and makes area 4 the one to
        // play.
        Mine.CheatUnlockArea(3, 10);
        ManagerModeBase.BackToRoad().Forget();
        Room.Run(1);
        // Leaving the mine uncovers the workshop, which is still open, so the hub must stay hidden
        // until that closes too.
        Assert.False(hub.Visible);
        Assert.True(Room.Named(Scene.Find<WorkshopScreen>()!, "area_4").Object.GetInChildren<MinePlayUI>()!.Visible);
        UIService.CloseScreenAsync(playAnimation: false).Forget();
        Room.Run(1);
        Assert.True(hub.Visible);
    }

    [Fact]
    public void The_screen_follows_the_messages_of_a_run()
    {
        // Opens the screen without starting a run, so what it shows comes from the messages
        // published below.
        UIService.OpenScreenAsync(ScreenType.screen_mine).Forget();
        Room.Run(1);
        (int ends, int cured) = (0, 0);
        Screen.Sub(MessageId.on_mine_run_out_of_time, () => ends++);
        Screen.Sub(MessageId.on_mine_remove_poison, () => cured++);

        // The message carries the level, its seconds and its target, in this order.
        this.Pub(MessageId.on_mine_spawn, new MineSpawnMessage(3, 60, 500));
        Room.Run(5);
        Assert.True(IsTextShown(Screen, "Level 3") && IsTextShown(Screen, "60") && IsTextShown(Screen, "500"));
        // The two amounts lie on either side of the target of 500, and the colour changes to that
        // of a gain above it.
        foreach (var (gold, color) in new[] { (499, Palette.Text), (501, Palette.Gain) })
        {
            Mine.Pocket.Gold = gold;
            this.Pub(MessageId.on_mine_update_gold);
            Room.Run(1);
            Assert.Equal(color, Find(Screen, $"{gold}")!.Color);
        }
        this.Pub(MessageId.on_mine_start_count_down);
        this.Pub(MessageId.on_mine_get_poison, 5f);
        // Adds to the poison that is still working: 5 and 5 make 10 seconds. It is therefore not
        // cured after 8 seconds, but is after 12.
        this.Pub(MessageId.on_mine_add_poison, 5f);
        Room.Run(8);
        Assert.Equal((0, 0), (ends, cured));
        Room.Run(4);
        Assert.Equal((0, 1), (ends, cured));
        // Brings the total to 72 seconds, beyond the 60 of the countdown, which must report its
        // end once and not repeat it.
        Room.Run(60);
        Assert.Equal((1, 1), (ends, cured));
    }

    [Fact]
    public void A_first_run_explains_itself_and_each_new_obstacle_speaks_once()
    {
        Mine.TutorialMerchantActivated();
        string hook = GetLocalizedString("mine_hook_0"), rat = GetLocalizedString($"obstacle_description_{(int)ObstacleType.rat}");
        GoDown();
        TapOpen("start");
        Room.Run(61);
        // The watch waits for the first throw.
        Assert.Equal((true, Mine.Run.Seconds), (IsTextShown(Screen, hook), Field.TimeLeft));
        _room.Finger.Tap(Screen.Ground.CanvasRect.Center);
        Room.Run(0.1);
        // The first throw takes away the hint about the hook and lets the rat's explanation
        // appear.
        Assert.Equal((false, true), (IsTextShown(Screen, hook), IsTextShown(Screen, rat)));
        Dig(Field.Target);
        TapOpen("next");
        Assert.False(IsTextShown(Screen, hook) || IsTextShown(Screen, rat));
    }

    [Fact]
    public void The_speech_bubble_of_a_magic_block_jumps_with_it()
    {
        Mine.CheatUnlockArea(1, 1);
        GoDown();
        var block = new MineThing(Mine.Run.Things["block"], new Vector2(11, 8));
        ((ManagerModeMine)ManagerModeBase.Instance!).Dig(new MineField(Mine.Run, Mine.Pocket, 0, block));
        TapOpen("start");
        var bubble = Find(Screen, GetLocalizedString($"obstacle_description_{(int)ObstacleType.magic_block}"))!.Parent!;
        for (int jump = 0; jump < 3; jump++)
        {
            // Takes the ground's position and the block's place on it from the bubble's position,
            // which leaves their horizontal distance. The place is read again after each jump.
            float away = bubble.CanvasPosition.X - Screen.Ground.CanvasPosition.X - Screen.Ground.PlaceOf(block.Place).X;
            Assert.InRange(MathF.Abs(away), 0, block.Kind.Radius * MineFieldView.Cell);
            Room.Run(Mine.Run.Ground.Jump);
        }
    }

    [Fact]
    public void Each_moment_of_the_mine_can_be_opened_separately()
    {
        List<MineEventType> happened = [];
        _room.Sub<MineRunMessage, MineEvent>(MineRunMessage.happened, what => happened.Add(what.Type));
        foreach (var (number, moment) in new[]
        {
            (3, MineEventType.weighed), (4, MineEventType.exploded), (5, MineEventType.let_go), (6, MineEventType.weighed),
            (7, MineEventType.burst), (8, MineEventType.caught), (9, MineEventType.cleaned),
        })
        {
            // Forgets the earlier events, so that moment 6 cannot pass on the weighing that moment
            // 3 has caused.
            happened.Clear();
            ViewOpener.Open($"mine_moment:{number}").Forget();
            Room.Run(15);
            Assert.Contains(moment, happened);
            // Leaves the mine and waits, so that the next moment starts from outside it.
            ManagerModeMine.ClimbOut();
            Room.Run(2);
        }
    }

    [Fact]
    public void Animations_of_a_finished_level_do_not_go_on_in_the_next()
    {
        Mine.TutorialMerchantActivated();
        GoDown();
        TapOpen("start");
        // The time runs out while the monster holds the hook.
        End("monster", seconds: 2, () => Assert.True(Screen.Ground.Hook.PulledDown > 0));
        // The new level starts with the hook no longer pulled down, and one lamp is lit for the
        // one level won.
        Assert.Equal((0, 1), (Screen.Ground.Hook.PulledDown, Lit()));
        // The time runs out while the last gold still flies to the scales.
        End("gold_s", seconds: 1, () => Assert.Equal(25, Mine.Pocket.Gold));
        Assert.Equal(2, Lit());

        void End(string kind, double seconds, Action check)
        {
            // Makes both levels just winnable: the gold asks for the 25 it brings, and the monster
            // for 0. Otherwise the merchant's "next" would not be there to tap.
            var field = new MineField(Mine.Run, Mine.Pocket, Mine.Run.Things[kind].Ore == MinerObjectType.gold ? 25 : 0,
                new MineThing(Mine.Run.Things[kind], new Vector2(11, 4)));
            ((ManagerModeMine)ManagerModeBase.Instance!).Dig(field);
            field.Throw();
            Room.Run(seconds);
            check();
            this.Pub(MessageId.on_mine_run_out_of_time);
            Room.Run(2);
            TapOpen("next");
            // Gives leftovers of the old level time to show themselves in the new one before the
            // caller looks.
            Room.Run(3);
        }

        static int Lit() => Screen.Lamps.Count(lamp => lamp.Sprite == Art.Sprite("ui/wave-on"));
    }

    [Fact]
    public void Gains_and_losses_have_colours_of_their_own()
    {
        var scales = Boot.Application.Canvas.Add(new Widget());
        var gains = Boot.Application.Canvas.Add(new PoolMineItemGetUI(scales));
        foreach (int quantity in new[] { 12, -5, 0 }) gains.OnGetObject(new ObjectHookData(0, quantity, isMoney: true));
        gains.OnGetObject(new ObjectHookData((int)ItemConsumableType.dynamite, -1, isMoney: false));
        // Three labels for four calls: a gain of 0 shows nothing. Lost gold and a lost item share
        // one colour.
        Assert.Equal([("+12", FloatingNumbers.Critical.Color), ("-5", Palette.Loss), ("-1", Palette.Loss)],
            gains.Object.GetAllInChildren<Label>().Select(label => (label.Text, label.Color)));
        Room.Run(3);
        gains.OnGetObject(new ObjectHookData((int)ItemNonConsumableType.hook, 1, isMoney: false));
        // The fourth label reuses a widget whose animation has ended, so the count stays at 3
        // instead of growing to 4.
        Assert.Equal(3, gains.Object.Children.Count);
    }

    [Fact]
    public void Only_reached_areas_can_be_chosen_and_only_finished_ones_swept()
    {
        // Level 6 of area 3 is reached but the area is not finished, so it has no next area and no
        // sweep. Areas 1 and 2 count as finished.
        Mine.CheatUnlockArea(3, 6);
        UIService.OpenModalAsync(ModalType.modal_mine_select_area).Forget();
        Room.Run(1);
        // Buttons offered: previous area, next area, sweep.
        Assert.Equal((true, false, false), Offered());
        TapOpen("back", "back");
        Assert.Equal((false, true, true), Offered());
        Mine.CheatUnlockArea(5, 10);
        Assert.True(Mine.CanSweep(5));

        static (bool, bool, bool) Offered() => (IsOffered("back"), IsOffered("forward"), IsOffered("sweep"));
        static bool IsOffered(string name) => Room.Named(Room.Modals.Current!, name).Object.ActiveInHierarchy;
    }

    // The button `next` is explained last, and only to a player who can buy nothing.
    [Theory, InlineData(230, 3), InlineData(0, 4)]
    public void The_merchant_explains_himself_once(int gold, int things)
    {
        ViewOpener.Open($"{ModalType.modal_mine_merchant}").Forget();
        Room.Run(2);
        // Set after the page has opened and before the explanations reach the last button, whose
        // turn depends on what the player can afford.
        Mine.Pocket.Gold = gold;
        for (int i = 0; i < things; i++)
        {
            // Each back press closes one explanation, and the lesson must not count as done before
            // the last of them.
            Assert.False(Mine.IsTutorialMerchantActivated);
            Touch.GoBack();
            Room.Run(1.5);
        }
        Assert.Equal((true, $"{ModalType.modal_mine_area_instruction}"), (Mine.IsTutorialMerchantActivated, Open));
    }

    [Fact]
    public void A_long_press_on_the_offer_that_the_merchant_explains_buys_it()
    {
        ViewOpener.Open($"{ModalType.modal_mine_merchant}").Forget();
        // Waits until the lesson stands over the page, so that the press has to work through the
        // explanation.
        Room.Run(3);
        var buy = Room.Named(Room.Modals.Current!, "buy").CanvasRect.Center;
        _room.Finger.Press(buy);
        Room.Run(1);
        _room.Finger.Lift(buy);
        Assert.True(Mine.MerchantItems[0].IsBuy);
    }

    [Fact]
    public void The_report_of_an_area_has_all_counts()
    {
        var end = new MineTrackingAreaEnd();
        var bomb = new MineThing(Mine.Run.Things["bomb"], default);
        for (int i = 0; i < 2; i++) end.Count(new MineEvent(MineEventType.excused, bomb));
        end.Count(new MineEvent(MineEventType.exploded, bomb));
        end.Count(new MineEvent(MineEventType.used, Item: ItemConsumableType.mystic_orb));
        end.SetBattleInfo(MineParamTracking.MAX_CASH, 70);
        // The two excused bombs count under obs2, while the exploded one adds nothing. Items and
        // obstacles that were not met are listed with 0, and the keys are in alphabetical order,
        // so the cash set last comes first.
        Assert.Equal("""{"cash":70,"ite10":0,"ite11":0,"ite12":0,"ite13":1,"obs1":0,"obs2":2,"obs3":0,"obs4":0,"obs5":0,"obs6":0,"obs7":0,"obs8":0,"obs9":0}""",
            end.GetBattleInfo());
        // Without a list of heroes the report holds the JSON word null, not an empty list.
        Assert.Equal("null", end.GetHeroUsed());
        end.heroUsed = [101, 205];
        Assert.Equal("[101,205]", end.GetHeroUsed());
    }
}
