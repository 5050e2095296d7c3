/*
 * Plays the tutorial lessons in a simulated game and checks that they guide the player without
 * charging, trapping or delaying them. A test usually builds a `Room` through `Start`, begins a
 * chapter with `Lessons.Teach`, lets game time run with `Room.Run`, and then looks at the current
 * lesson, at the dialog in front and at the target of `TutorialHand`. `Follow` plays an obedient
 * player, `PlayOn` one who is busy with other things. The services, the hand and the canvas are
 * reached through static members, so what one step changes there is what the next step finds.
 */
using Campaign;
using Outside;
using Story;
using Tutorial;
using Views;

namespace Quests;

public sealed class LessonTests
{
    static TutorialService Lessons => PlayerService.TutorialService;
    /// <summary>
    /// The container itself must exist, but its front may be null. Null here therefore means that
    /// nobody is speaking.
    /// </summary>
    static Activity? Dialog => ActivityContainer.Find(UiConstant.ACTIVITY_TUTORIAL)!.Front;

    /// <summary>Starts a new game with lessons, and taps through the story.</summary>
    internal static Room Start(Action? prepare = null, CollectedAnalytics? heard = null)
    {
        // `prepare` is handed to the room, so it can change the game before the story is tapped
        // away. Without `heard`, the room keeps the analytics of its own options.
        var room = new Room(prepare: prepare, ask: options => options with { HasLessons = true, Analytics = heard ?? options.Analytics });
        // The step of the loop runs after each tap, so the story has 0.1 s to move on before it is
        // looked up again.
        for (; Scene.Find<ActivityStory>() is { } story; Room.Run(0.1)) room.Tap(story);
        return room;
    }

    /// <summary>Plays only as Maren, the hand and the main quest suggest.</summary>
    internal static void Follow(Room room, Func<bool> until, double seconds)
    {
        // Each round does at most one thing and then lets half a second pass. A reachable target
        // of the hand comes first. While Maren speaks, the player only waits, and the idle time
        // starts again. Only after more than 11 idle seconds, in the 23rd round without a tap,
        // does the player turn to the main quest or go back.
        const double Step = 0.5, Patience = 11;
        double idle = 0;
        // `until` is asked before each round, so nothing is tapped if it holds already. When the
        // time is up the method just returns, which is why callers check the result themselves.
        for (double left = seconds; left > 0 && !until(); left -= Step)
        {
            idle += Step;
            if (TutorialHand.Target is { IsWithinTouch: true } target) Tap(target);
            else if (Dialog != null) idle = 0;
            else if (Room.Modals.Current is StageFrame stage) Tap(Room.Named(stage, "anywhere"));
            else if (idle > Patience)
            {
                // The main quest is tapped only if neither a modal nor a pop-up lies over the main
                // menu. Otherwise the player goes back, which leaves `idle` as it is, so the next
                // round can close another window at once.
                var (quest, popUp) = (Room.Named(Scene.Find<ActivityHubMainMenu>()!, "main_quest"), ActivityContainer.Find(UiConstant.ACTIVITIES)!.Front);
                if (UIService.IsInMainMenu && Room.Modals.Current == null && popUp == null) Tap(quest);
                else Touch.GoBack();
            }
            Room.Run(Step);
        }

        void Tap(Widget target)
        {
            idle = 0;
            room.Tap(target);
        }
    }

    /// <summary>Opens the view that the chapter's next remark waits for.</summary>
    static void ComeBy(TutorialFeatureType chapter)
    {
        // The stored step tells which remark is due. Nothing is opened while a lesson runs, if the
        // step has a goal of its own, or if it names no place for the hand.
        var step = TutorialDataConfig.Read().GetStep(chapter, Lessons.Flags.Tutorials[chapter].Step);
        if (Lessons.Current != null || step is not { HasGoal: false, Hand: [var place, ..] }) return;
        Loop.AttachThread();
        // Only the first part of the place is the view: "a/b" opens "a". The call does not wait
        // for the view, so the second after it gives it time to open.
        ViewOpener.Open(place.Split('/')[0]).Forget();
        Room.Run(1);
    }

    /// <summary>Lets time pass for an active player who ignores the lesson.</summary>
    static void PlayOn(int seconds)
    {
        for (int i = 0; i < seconds; i++)
        {
            // The key comes before each second, so the game sees an active player all the time.
            // `Room.Run` alone stands for a player who is away.
            Touch.KeyUsed();
            Room.Run(1);
        }
    }

    /// <summary>Unlocks the second place of the cabinet, but not the first.</summary>
    static void OpenCabinet()
    {
        PlayerService.WorldLandService.OnUnlockLand(2);
        // Needs the call before it: the land is looked up only after it has been unlocked.
        PlayerService.WorldLandService.GetPlayerLand(2)!.Level = 5;
    }

    /// <summary>Gives the player everything that the lessons need.</summary>
    static void Provide()
    {
        // The amounts are set, not added, so it doesn't matter what the player owned before.
        foreach (var money in Enum.GetValues<MoneyType>()) PlayerService.MoneyService.SetMoney(money, BigNumber.Normal(50_000));
        foreach (int weapon in PlayerService.GearService.Weapons.Table.Ids) PlayerService.GearService.Weapons.Earn(weapon, 1);
        OpenCabinet();
        // Two skills, and two pets below, so that lessons about a second place have something to
        // put there.
        foreach (int skill in new[] { 101, 102 }) PlayerService.SkillService.Skills.Earn(skill, 1);
        PlayerService.PetService.Pets.Earn(101, 1);
        // A new pet's level is too low to pin it to a star.
        PlayerService.PetService.Pets.Earn(102, 100);
        while (PlayerService.PetService.Pets.CanEnhance(102)) PlayerService.PetService.Pets.Enhance(102);
    }

    /// <summary>Sets the player's coins, and returns the middle of the stat's training button.</summary>
    static Vector2 Afford(StatType stat, int coins)
    {
        // The caller gets a point, not the button, because these tests press, hold and lift the
        // finger themselves.
        PlayerService.MoneyService.SetMoney(MoneyType.gold, BigNumber.Normal(coins));
        return Room.Named(Room.Named(Scene.Find<ScreenMainMenu>()!, $"{stat}"), "upgrade").CanvasRect.Center;
    }

    static int LevelOf(StatType stat) => PlayerService.PlayerStatsService.GetStatLevel(stat);

    static void AwaitMaren()
    {
        // 3000 frames of 0.02 s give Maren a minute of game time to come. The assertion after the
        // loop fails if she doesn't.
        for (int frames = 0; Dialog == null && frames < 3000; frames++) Room.Run(0.02);
        Assert.NotNull(Dialog);
    }

    /// <summary>
    /// Read from the table itself, so a chapter added there is tested by the theories below without
    /// a change here.
    /// </summary>
    public static TheoryData<TutorialFeatureType> Chapters => [.. TutorialDataConfig.Read().Chapters.Keys];

    [Theory, MemberData(nameof(Chapters))]
    public void Following_the_hand_completes_each_chapter(TutorialFeatureType chapter)
    {
        using var room = Start(Gates.OpenAll);
        Provide();
        Lessons.Teach(chapter);
        // The hand alone cannot finish a chapter that pauses at a remark about a closed view.
        // `ComeBy` opens that view, and 20 more seconds must then be enough. If the chapter is
        // complete already, the second `Follow` returns at once.
        Follow(room, () => Lessons.IsTutorialCompleted(chapter), 120);
        ComeBy(chapter);
        Follow(room, () => Lessons.IsTutorialCompleted(chapter), 20);
        Assert.True(Lessons.IsTutorialCompleted(chapter),
            $"It stays at step {Lessons.Flags.Tutorials[chapter].Step} in {Room.Modals.Current} of {ManagerModeBase.Instance?.gameplayMode}.");
        Assert.Empty(room.Errors);
    }

    [Theory, MemberData(nameof(Chapters))]
    public void No_hand_leads_to_a_price_that_cannot_be_paid(TutorialFeatureType chapter)
    {
        using var room = Start(Gates.OpenAll);
        foreach (var money in Enum.GetValues<MoneyType>()) PlayerService.MoneyService.SetMoney(money, BigNumber.Zero);
        // This grants a land but no money, so the player stays penniless.
        if (chapter == TutorialFeatureType.artifact_tutorial) OpenCabinet();
        Lessons.Teach(chapter);
        // The condition does the testing. `Follow` asks it before each of up to 120 rounds, hence
        // before it taps the target, so a price out of reach is noticed before it is touched. It
        // ends the walk once another lesson, or none, is current.
        Follow(room, () =>
        {
            Assert.False(TutorialHand.Target is { IsWithinTouch: true } and IPriced { IsPayable: false });
            Assert.IsNotType<ModalNotEnough>(Room.Modals.Current);
            return Lessons.Current != chapter;
        }, 60);
    }

    [Fact]
    public void Every_target_of_the_hand_exists()
    {
        using var room = Start(Gates.OpenAll);
        OpenCabinet();
        // A place is a path: its first part names the view to open, its last part the widget to
        // look for in it. A place without a slash serves as both. `Distinct` keeps a place that
        // several steps share from being opened again.
        foreach (string place in TutorialDataConfig.Read().Chapters.Values.SelectMany(chapter => chapter.Steps)
            .SelectMany(step => step.Way.Concat(step.Hand)).Distinct())
        {
            // All side buttons are on the main screen, which hides those that the bag shows.
            var (view, part) = (place.Split('/')[0].Replace("activity_bag", ViewOpener.MainScreen), place.Split('/')[^1]);
            Loop.AttachThread();
            ViewOpener.Open(view).Forget();
            Room.Run(0.5);
            // `Last` throws if the view did not open. If the view is there but lacks the part, the
            // assertion fails and names the place.
            Assert.True(Scene.FindAll<View>().Last(open => open.ResourcePath == view).Object.GetAllInChildren<Widget>()
                .Exists(each => each.Object.Name == part), place);
        }
    }

    [Fact]
    public void A_newcomer_who_only_follows_the_lessons_reaches_the_second_land_within_twenty_minutes()
    {
        // No gates are opened and nothing is provided: the newcomer has only what the game itself
        // gives.
        using var room = Start();
        // A set, so that a second summoning doesn't count again: three entries mean that each of
        // the three things has happened.
        var firsts = new HashSet<string>();
        this.Sub(MessageId.on_gacha_success, () => firsts.Add("summoned"));
        this.Sub(MessageId.gear_weapon_equipped, () => firsts.Add("worn"));
        this.Sub(MessageId.skill_active, () => firsts.Add("cast"));
        // `Follow` also returns after its 1200 s, so both parts of the condition are asserted
        // again below.
        Follow(room, () => firsts.Count == 3 && CampaignHelper.GetMedium(PlayerService.CampaignService.GetMaxStage()) > 1, 20 * 60);
        // Sorted by name, because the order in which the three things happen doesn't matter.
        Assert.Equal(["cast", "summoned", "worn"], firsts.Order());
        Assert.True(CampaignHelper.GetMedium(PlayerService.CampaignService.GetMaxStage()) > 1);
        Assert.Empty(room.Errors);
    }

    [Theory, MemberData(nameof(Chapters))]
    public void No_lesson_holds_up_a_player_who_taps_anywhere(TutorialFeatureType chapter)
    {
        using var room = Start(Gates.OpenAll);
        // The chapter is the seed, so a repeated run draws the same random numbers for it.
        var random = new Random((int)chapter);
        // Each step is begun directly, whatever the taps did to the one before. `Teach` returns
        // null when there is no such step, and that ends the loop.
        for (int step = 1; Lessons.Teach(chapter, step) != null; step++)
        {
            TapAnywhere(50);
            // The game is restarted in the middle of the step, so a half-finished lesson has to
            // survive being loaded too.
            room.Reopen();
            TapAnywhere(20);
        }
        Assert.Empty(room.Errors);

        // The lesson soon ends if the player only plays on.
        for (int i = 0; i < 400 && Lessons.Current == chapter; i++)
        {
            Touch.KeyUsed();
            Room.Run(1);
        }
        // The loop gives up after 400 s, so a lesson that is still running then fails here.
        Assert.NotEqual(chapter, Lessons.Current);

        void TapAnywhere(int times)
        {
            for (int i = 0; i < times; i++)
            {
                // The canvas size is read at each tap, because an earlier round may have changed
                // it. The random factors lie from 0 up to but not including 1, so a tap stays
                // within the canvas.
                var canvas = Boot.Application.Canvas;
                // One round in eight goes back. One in twenty of the others resizes the window,
                // about 4% in total, and the rest, about 83%, tap somewhere.
                if (random.Next(8) == 0) Touch.GoBack();
                else if (random.Next(20) == 0) canvas.Fit(random.Next(400, 2000), random.Next(700, 1200));
                else room.Finger.Tap(canvas.Size * new Vector2(random.NextSingle(), random.NextSingle()));
                Room.Run(random.NextDouble());
            }
            // Resets the size of the letters, which later tests would otherwise keep.
            Boot.Application.Canvas.Fit(1080, 1920);
        }
    }

    [Fact]
    public void The_hand_comes_less_and_less_often_while_the_player_does_other_things()
    {
        using var room = Start(Gates.OpenAll);
        Lessons.Teach(TutorialFeatureType.account_linking);
        int seconds = 0;
        for (int i = 0; i < 100; i++)
        {
            Touch.KeyUsed();
            Room.Run(1);
            if (TutorialHand.Target != null) seconds++;
        }
        // Out of 100 seconds of busy play, at least 4 prove that the hand does come, and at most
        // 20 that it doesn't linger.
        Assert.InRange(seconds, 4, 20);
    }

    public static TheoryData<TutorialFeatureType, string, int, int> ChaptersInAllWindows
    {
        // Three cases a chapter: a small upright window in English and in German, and a wide one
        // in German.
        get
        {
            var cases = new TheoryData<TutorialFeatureType, string, int, int>();
            foreach (var chapter in TutorialDataConfig.Read().Chapters.Keys)
            {
                cases.Add(chapter, "en", 540, 960);
                cases.Add(chapter, "de", 540, 960);
                cases.Add(chapter, "de", 1280, 720);
            }
            return cases;
        }
    }

    [Theory, MemberData(nameof(ChaptersInAllWindows))]
    public void Taps_on_Maren_and_her_words_cost_nothing(TutorialFeatureType chapter, string language, int width, int height)
    {
        // Language and window are set in `prepare` rather than after `Start`, so they hold already
        // while the story is tapped away.
        using var room = Start(() =>
        {
            LocalizeService.SelectLocalize(new Locale(language));
            Boot.Application.Canvas.Fit(width, height);
            Gates.OpenAll();
        });
        Provide();
        // The texts are looked up after the language has been chosen, so they can be compared with
        // what the label shows. `OfType` drops the nulls of steps that lack one of the two
        // remarks.
        var unheard = TutorialDataConfig.Read().Chapters[chapter].Steps.SelectMany(step => new[] { step.Says, step.There })
            .OfType<string>().Select(text => GetLocalizedString(text)).ToHashSet();
        Lessons.Teach(chapter);
        // Each of up to 60 rounds waits at most 16 × 0.1 = 1.6 s for Maren. If she is there, she
        // is tapped away. If not, the hand is followed, and without a hand the view of the next
        // remark is opened.
        for (int i = 0; i < 60 && unheard.Count > 0; i++)
        {
            for (int beat = 0; beat < 16 && Scene.Find<ActivityTutorialDialog>() == null; beat++) Room.Run(0.1);
            if (Scene.Find<ActivityTutorialDialog>() is { } maren) TapAway(maren);
            else if (IsLed()) room.Tap(TutorialHand.Target!);
            else
            {
                ComeBy(chapter);
                // 12 s are a little more than the 11 s of patience in `Follow`, so it still gets
                // to try the main quest or to go back if neither Maren nor the hand comes.
                Follow(room, () => IsLed() || Scene.Find<ActivityTutorialDialog>() != null, 12);
            }
        }
        // Comes before the assertions below, so that their failure doesn't leave the odd window
        // size to later tests.
        Boot.Application.Canvas.Fit(1080, 1920);
        Assert.Empty(unheard);
        Assert.Empty(room.Errors);

        static bool IsLed() => TutorialHand.Target is { IsWithinTouch: true };

        void TapAway(ActivityTutorialDialog maren)
        {
            // Maren ignores taps in her first moments, so the taps wait until they count.
            Room.Run(0.6);
            var words = Room.Named(maren, "words");
            string text = TextOf(maren);
            // Both areas are read before the first tap, as Maren may be gone afterwards. The spots
            // depend on how many texts are left: with 4, English taps the words and German the
            // figure; with 3, it is the other way round.
            var (place, figure) = (words.CanvasRect, maren.Place.Figure);
            Assert.True(place.Left >= 0 && place.Right <= Boot.Application.Canvas.Size.X, $"'{text}' leaves the window.");
            // Without a hand there is nothing to cover, so null passes.
            Assert.True(TutorialHand.Target?.CanvasRect.Intersect(place).IsEmpty ?? true, $"'{text}' lies over what it is about.");
            // The snapshot holds the moneys that come after gold in the enum, the sum of the stat
            // levels, the open modal and whether the battle is hidden. A tap that fell through to
            // a button would show up in one of these.
            string before = Around();
            // Each remark's words are tapped in one language, and Maren herself in the other.
            Vector2[] spots = unheard.Count % 2 == 0 == (language == "en")
                ? [new(place.Left + 70, place.Center.Y), place.Center, new(place.Right - 36, place.Bottom + 34)]
                : [figure.Center, new(figure.Center.X, figure.Top - 100), new(figure.Right - 40, figure.Center.Y)];
            // Four taps, half a second apart, go round the three spots, so the last one hits the
            // first spot again: 3 % 3 = 0. Some may fall where Maren no longer is, and they must
            // cost nothing either.
            for (int tap = 0; tap < 4; tap++)
            {
                // Maren may speak again meanwhile.
                if (Scene.Find<ActivityTutorialDialog>() is { Place: not null } now) unheard.Remove(TextOf(now));
                Loop.AttachThread();
                room.Finger.Tap(spots[tap % spots.Length]);
                Room.Run(0.5);
            }
            // This asks about the same Maren as at the start, so a new one with the next remark
            // doesn't disturb it.
            Assert.False(maren.IsAlive());
            Assert.Equal(before, Around());
            // Maren's words count as heard even if a boss has interrupted her.
            unheard.Remove(text);
        }

        // The text is compared as shown. Words that don't belong to the chapter are not in
        // `unheard`, and removing them changes nothing.
        static string TextOf(ActivityTutorialDialog maren) => Room.Named(maren, "words").Object.GetAllInChildren<Label>()[0].Text;

        // Enemies drop coins, so the levels that coins buy are counted instead.
        static string Around() => string.Join(' ', Enum.GetValues<MoneyType>().Where(money => money > MoneyType.gold)
            .Select(money => $"{money} {PlayerService.MoneyService.GetMoney(money)}")
            .Append($"{Enum.GetValues<StatType>().Sum(LevelOf)} levels, {Room.Modals.Current} {UIService.IsBattleHidden}"));
    }

    [Fact]
    public void The_game_can_be_used_while_Maren_speaks_and_unheard_words_are_repeated()
    {
        using var room = Start(Gates.OpenAll);
        Lessons.Teach(TutorialFeatureType.relic_dungeon_tutorial);
        AwaitMaren();
        // Gives Maren time to become ready for a tap, because one that comes too early would not
        // send her away.
        Room.Run(0.7);
        OpenTab(room, "tab_hero");
        // A single tap did both: it sent Maren away and opened the tab below her.
        Assert.Equal((null, true), (Dialog, UIService.IsBattleHidden));
        OpenTab(room, "tab_home");
        AwaitMaren();
        Room.Run(0.7);

        // Maren speaks about this tab.
        OpenTab(room, "tab_dungeon");
        Room.Run(1);
        // Arriving at the tab has settled the remark, so Maren is silent and the hand goes on to
        // the next place.
        Assert.Equal((null, "enter"), (Dialog, TutorialHand.Target?.Object.Name));
    }

    [Fact]
    public void Words_interrupted_twice_are_not_repeated_but_the_hand_shows_the_way()
    {
        using var room = Start(Gates.OpenAll);
        Lessons.Teach(TutorialFeatureType.relic_dungeon_tutorial);
        for (int times = 0; times < 2; times++)
        {
            // The first interruption must not end the lesson, or there would be nothing to repeat
            // in the second round.
            Assert.NotNull(Lessons.Current);
            AwaitMaren();
            Room.Run(0.7);
            OpenTab(room, "tab_hero");
            OpenTab(room, "tab_home");
        }
        bool isShown = false;
        // 300 rounds of 0.1 s make half a minute. Maren must be silent at the start of each, while
        // a single sight of the hand on the dungeon tab is enough. The step of the loop runs the
        // game first and then looks at the hand.
        for (int i = 0; i < 300; i++, Room.Run(0.1), isShown |= TutorialHand.Target?.Object.Name == "tab_dungeon") Assert.Null(Dialog);
        Assert.True(isShown);
    }

    static void OpenTab(Room room, string tab)
    {
        room.Tap(Room.Named(Scene.Find<ScreenMainMenu>()!, tab));
        Room.Run(0.5);
    }

    [Fact]
    public void Maren_ignores_a_tap_that_comes_before_her_words_can_be_read()
    {
        // The first run has no early tap and only measures how long Maren takes to come. The
        // second taps 0.7 s before that moment, so it relies on both runs taking about the same
        // time.
        double comes = Try(double.PositiveInfinity);
        Try(comes - 0.7);

        static double Try(double tapAt)
        {
            using var room = Start(Gates.OpenAll);
            Room.Run(2);
            Lessons.Teach(TutorialFeatureType.relic_dungeon_tutorial);
            double begin = Loop.RealTime;
            while (Scene.Find<ActivityTutorialDialog>() is not { Place: not null, IsShown: true })
            {
                if (Loop.RealTime - begin >= tapAt)
                {
                    // With the moment moved to infinity, the early tap happens only once.
                    tapAt = double.PositiveInfinity;
                    room.Finger.Tap(new(5, 5));
                }
                Room.Run(0.02);
            }
            double came = Loop.RealTime - begin;
            var maren = Scene.Find<ActivityTutorialDialog>()!;
            // Maren is on screen by now, but 0.42 s are too short to read her words. The tap on
            // them must leave her there, which is checked 0.4 s later.
            Room.Run(0.42);
            room.Tap(Room.Named(maren, "words"));
            Room.Run(0.4);
            Assert.True(maren.IsAlive(), "A tap 0.4 s after she came has sent her away.");
            return came;
        }
    }

    [Fact]
    public void A_held_price_keeps_buying_while_Maren_comes()
    {
        using var room = Start(Gates.OpenAll);
        Room.Run(2);
        // A million coins, so that the purchases don't stop for lack of money while the finger is
        // held.
        var price = Afford(StatType.health, 1_000_000);
        Lessons.Teach(TutorialFeatureType.relic_dungeon_tutorial);
        room.Finger.Press(price);
        // Maren's greeting closes first. Then she comes for the lesson.
        Hold(0.5);
        // The finger stays down while the test waits up to 10 s for Maren, because a lift would
        // end the purchase that is being tested.
        for (double held = 0; Dialog == null && held < 10; held += 0.02) Hold(0.02);
        // Read once the wait is over, so only levels bought in the next two seconds count.
        int before = LevelOf(StatType.health);
        Hold(2);
        room.Finger.Lift(price);
        Assert.NotNull(Dialog);
        Assert.True(LevelOf(StatType.health) > before + 30);

        void Hold(double seconds)
        {
            // After each frame the finger is reported at the same point again, so it counts as
            // resting on the price. Two seconds make about 100 frames, in which more than 30
            // levels must be bought.
            for (double held = 0; held < seconds; held += 0.02, room.Finger.Move(price)) Room.Run(0.02);
        }
    }

    [Fact]
    public void Maren_stays_while_the_player_is_away_and_leaves_when_her_words_have_been_read()
    {
        using var room = Start(Gates.OpenAll);
        // On the road, a boss would make Maren leave.
        room.Tap(Room.Named(Scene.Find<ScreenMainMenu>()!, "tab_hero"));
        Room.Run(30);
        Lessons.Teach(TutorialFeatureType.relic_dungeon_tutorial);
        AwaitMaren();
        // A whole minute without a key or a tap: the player is away, and time alone must not use
        // up Maren's words.
        Room.Run(60);
        var maren = Dialog;
        Assert.NotNull(maren);
        // After 4 active seconds the same Maren must still be there, and within 6 more she must
        // leave. Her words thus stay for 4 to 10 seconds of activity.
        PlayOn(4);
        Assert.Equal(maren, Dialog);
        for (int second = 0; Dialog != null && second < 6; second++) PlayOn(1);
        // One more second lets the hand appear after Maren has gone.
        PlayOn(1);
        Assert.Equal((null, "tab_dungeon"), (Dialog, TutorialHand.Target?.Object.Name));
    }

    [Fact]
    public void The_hand_shows_the_torches_first_if_the_player_has_none_of_the_chosen_light()
    {
        using var room = Start(Gates.OpenAll);
        Lessons.Teach(TutorialFeatureType.tower_tutorial);
        Follow(room, () => TutorialHand.Target is MiniGame.Array2DPoint, 60);
        // The player departs from the lesson here and picks the wand. The hand then has to turn to
        // the torches before the lesson can go on.
        room.Tap(Room.Named(Room.Modals.Current!, "mini_game_magic_wand"));
        Follow(room, () => TutorialHand.Target is MiniGame.ToggleButtonUI, 10);
        Assert.Equal("mini_game_torch", TutorialHand.Target?.Object.Name);
        Follow(room, () => Lessons.IsTutorialCompleted(TutorialFeatureType.tower_tutorial), 10);
        Assert.True(Lessons.IsTutorialCompleted(TutorialFeatureType.tower_tutorial));
    }

    [Fact]
    public void A_short_message_does_not_cover_Marens_words()
    {
        using var room = Start(Gates.OpenAll);
        Provide();
        Lessons.Teach(TutorialFeatureType.tower_tutorial);
        Follow(room, () => Scene.Find<MiniGame.ModalMiniGame>() != null, 60);
        AwaitMaren();
        UIService.ShowToastNotification("There is nothing here.");
        Room.Run(1);
        var message = Scene.Find<ActivityToastNotification>()!.Object.GetInChildren<ToastNotificationItem>()!;
        // The message must be visible as well, or one that never appeared would pass for one that
        // covers nothing.
        Assert.True(message.Visible && message.CanvasRect.Intersect(Room.Named(Dialog!, "words").CanvasRect).IsEmpty);
    }

    [Fact]
    public void Repeated_taps_on_a_price_buy_and_do_not_send_Maren_away()
    {
        using var room = Start(Gates.OpenAll);
        var price = Afford(StatType.health, 1_000_000);
        Lessons.Teach(TutorialFeatureType.relic_dungeon_tutorial);
        AwaitMaren();
        var maren = Dialog;
        int taps = 0, before = LevelOf(StatType.health);
        // One tap takes 0.12 + 0.02 = 0.14 s, so two seconds hold 15 taps. Each must buy exactly
        // one level, and the same Maren must still be there at the end.
        for (double later = 0; later < 2; later += 0.14, taps++)
        {
            room.Finger.Press(price);
            Room.Run(0.12);
            room.Finger.Lift(price);
            Room.Run(0.02);
        }
        Assert.Equal((before + taps, maren), (LevelOf(StatType.health), Dialog));
    }

    [Theory, MemberData(nameof(Chapters))]
    public void Each_lesson_shows_the_way_from_the_heroes_tab(TutorialFeatureType chapter)
    {
        using var room = Start(Gates.OpenAll);
        Provide();
        room.Tap(Room.Named(Scene.Find<ScreenMainMenu>()!, "tab_hero"));
        Room.Run(1);
        // Steps are counted from 1, array places from 0: if the first step with a goal is at place
        // 1, the lesson begins at step 2. Remarks before it are passed over, since only a goal
        // needs a way.
        Lessons.Teach(chapter, 1 + Array.FindIndex(TutorialDataConfig.Read().Chapters[chapter].Steps, step => step.HasGoal));
        Room.Run(2);
        Assert.True(TutorialHand.Target is { IsWithinTouch: true }, $"The way of {chapter} does not begin at the heroes' tab: it lacks a step.");
    }

    [Theory, InlineData(true), InlineData(false)]
    public void A_boss_waits_if_a_lesson_has_led_the_player_to_the_market_but_not_otherwise(bool isLed)
    {
        // The plain room has lessons switched off, so the same visit to the market can be compared
        // with and without a lesson.
        using var room = isLed ? Start(Gates.OpenAll) : new Room(prepare: Gates.OpenAll);
        if (isLed) Lessons.Teach(TutorialFeatureType.item_tutorial);
        room.Tap(Room.Named(Scene.Find<ScreenMainMenu>()!, "tab_shop"));
        int bosses = 0;
        this.Sub(MessageId.campaign_fight_boss, () => bosses++);
        PlayOn(90);
        // Works in both directions: with a lesson no boss may come in the 90 s, without one at
        // least one must.
        Assert.Equal(isLed, bosses == 0);
        // With lessons off, nothing is stored, or a later start would skip the story.
        Assert.Equal(isLed, Lessons.Flags.Tutorials.Count > 0);
    }

    [Fact]
    public void A_boss_waits_until_Maren_has_finished()
    {
        using var room = Start(Gates.OpenAll);
        PlayerService.MoneyService.SetMoney(MoneyType.gold, BigNumber.Normal(50_000));
        PlayerService.PlayerStatsService.OnStatEnhance(StatType.attack, 100, out _);
        Lessons.Teach(TutorialFeatureType.relic_dungeon_tutorial);
        AwaitMaren();
        // The last wave makes a boss due while Maren is still speaking.
        PlayerService.CampaignService.CurrentWave = CampaignConstant.WAVE_MAX;
        int bosses = 0;
        this.Sub(MessageId.campaign_fight_boss, () => bosses++);
        while (Dialog != null) PlayOn(1);
        Assert.Equal(0, bosses);
        // Maren's hand waits for the end of the fight.
        for (int i = 0; i < 30; i++, PlayOn(1)) Assert.False(UIService.IsWatchingBoss && TutorialHand.Target != null);
        // Exactly one: the boss was put off, neither dropped nor doubled.
        Assert.Equal(1, bosses);
    }

    [Fact]
    public void A_lesson_never_points_into_another_dungeon()
    {
        using var room = Start(Gates.OpenAll);
        UIService.OpenModalAsync(ModalType.modal_dungeon_level_select, args: GameplayMode.gem_dungeon).Forget();
        Room.Run(1);
        // The open window is the one for choosing a level, but for the gem dungeon. The lesson is
        // about the relic dungeon, so it must stay silent and show no hand until the window is
        // closed.
        Lessons.Teach(TutorialFeatureType.relic_dungeon_tutorial);
        Room.Run(2);
        Assert.Equal((null, null), (Dialog, TutorialHand.Target));
        Touch.GoBack();
        Room.Run(2);
        Assert.Equal((true, "tab_dungeon"), (Dialog != null, TutorialHand.Target?.Object.Name));
    }

    [Fact]
    public void No_lesson_leads_to_gear_that_the_player_does_not_have()
    {
        using var room = Start(Gates.OpenAll);
        var gear = PlayerService.GearService;
        gear.Weapons.Earn(101, 1);
        Lessons.Teach(TutorialFeatureType.item_tutorial, 2);
        // With a weapon but no armor, the lesson gets as far as wearing the weapon and then steps
        // aside without being completed.
        Follow(room, () => Lessons.Current == null, 60);
        Assert.Equal((true, false), (gear.Weapons.Worn == 101, Lessons.IsTutorialCompleted(TutorialFeatureType.item_tutorial)));

        // The armor alone brings the lesson back: `Teach` is not called again.
        gear.Armors.Earn(101, 1);
        Follow(room, () => Lessons.IsTutorialCompleted(TutorialFeatureType.item_tutorial), 60);
        Assert.Equal(101, gear.Armors.Worn);
    }

    [Fact]
    public void A_hand_out_of_sight_does_not_keep_a_lesson_from_showing_the_way()
    {
        using var room = Start(Gates.OpenAll);
        Provide();
        Lessons.Teach(TutorialFeatureType.skill_tutorial, step: 2);
        room.Tap(Room.Named(Scene.Find<ScreenMainMenu>()!, "tab_shop"));
        // The button belongs to the hub, which the market now covers. The lesson has to take the
        // hand away from there and point at its own tab.
        TutorialHand.PointAt(Room.Named(Scene.Find<ActivityHubMainMenu>()!, "main_quest"));
        Room.Run(2);
        Assert.Equal("tab_skill", TutorialHand.Target?.Object.Name);
    }

    [Fact]
    public void A_lesson_that_costs_too_much_shows_the_film_and_waits_if_there_is_none()
    {
        using var room = Start(Gates.OpenAll);
        PlayerService.MoneyService.SetMoney(MoneyType.gem, BigNumber.Zero);
        Lessons.Teach(TutorialFeatureType.pet_tutorial);
        Follow(room, () => TutorialHand.Target?.Object.Name == "ad", 20);
        Assert.Equal("ad", TutorialHand.Target?.Object.Name);

        ((Outside.LocalDevice)Boot.Host.Outside.Device).IsOnline = false;
        // Without a connection there is no film to pay with, so the lesson steps aside and takes
        // its hand along.
        Room.Run(1);
        Assert.Equal((null, null), (Lessons.Current, TutorialHand.Target));

        // The device is still offline, so here neither money nor a film can pay from the
        // beginning.
        PlayerService.MoneyService.SetMoney(MoneyType.relic, BigNumber.Zero);
        Lessons.Teach(TutorialFeatureType.relic_tutorial);
        Follow(room, () => Lessons.Current == null, 20);
        Assert.Equal((null, null), (Lessons.Current, Dialog));
    }

    [Fact]
    public void A_remark_waits_for_its_view_and_delays_no_other_lesson()
    {
        using var room = Start(Gates.OpenAll);
        // The remark is about a star that is yet to be found.
        Lessons.Teach(TutorialFeatureType.zodiac_tutorial, step: 4);
        PlayOn(25);
        // While the remark waits for its view it is not the current lesson, which leaves room for
        // others.
        Assert.Equal((null, null), (Lessons.Current, Dialog));
        // The state is set directly instead of calling `Teach`, so the game has to pick this
        // lesson up by itself.
        Lessons.Flags.Tutorials[TutorialFeatureType.relic_dungeon_tutorial].TutorialState = TutorialState.doing;
        PlayOn(2);
        Assert.Equal(TutorialFeatureType.relic_dungeon_tutorial, Lessons.Current);
        Lessons.OnCompleteStep();

        // The waiting remark has to outlast a restart as well.
        room.Reopen();
        Provide();
        PlayerService.ZodiacService.OnReceiveZodiacStar(1, 1);
        Visit();
        Assert.Equal("pin", TutorialHand.Target?.Object.Name);
        Touch.GoBack();
        Room.Run(1);
        Room.CloseAll();
        // Nothing has tapped the pin in between, yet the second visit must find the chapter
        // complete and stay quiet.
        Visit();
        Assert.Equal((null, null, true), (Lessons.Current, Dialog, Lessons.IsTutorialCompleted(TutorialFeatureType.zodiac_tutorial)));
        Assert.Empty(room.Errors);

        static void Visit()
        {
            Loop.AttachThread();
            UIService.OpenModalAsync(ModalType.modal_zodiac_type, args: Zodiac.ZodiacType.aries).Forget();
            Room.Run(4);
        }
    }

    [Fact]
    public void A_lesson_waits_behind_an_open_window_and_ends_if_the_player_hears_and_ignores_it()
    {
        using var room = Start(Gates.OpenAll);
        Room.Run(2);
        Room.CloseAll();
        Lessons.Teach(TutorialFeatureType.relic_dungeon_tutorial);
        UIService.OpenModalAsync(ModalType.modal_setting).Forget();
        int bosses = 0;
        this.Sub(MessageId.campaign_fight_boss, () => bosses++);
        PlayOn(200);
        // The lesson is still current after 200 s, but Maren says nothing while the settings are
        // open. That bosses came in this time shows that a silent lesson doesn't hold them up.
        Assert.Equal((TutorialFeatureType.relic_dungeon_tutorial, null), (Lessons.Current, Dialog));
        Assert.NotEqual(0, bosses);
        Touch.GoBack();
        // Maren may wait for the end of a boss fight.
        AwaitMaren();
        // Up to 300 s of play without heeding the hand. The lesson then has to count as completed,
        // not just as paused.
        for (int seconds = 0; Lessons.Current != null && seconds < 300; seconds++) PlayOn(1);
        Assert.Equal((null, true), (Lessons.Current, Lessons.IsTutorialCompleted(TutorialFeatureType.relic_dungeon_tutorial)));
    }

    [Fact]
    public void A_lesson_that_the_player_leaves_pauses_and_ends_the_third_time()
    {
        using var room = Start(Gates.OpenAll);
        const TutorialFeatureType chapter = TutorialFeatureType.relic_dungeon_tutorial;
        // The first two times the chapter only pauses, and `Teach` can take it up again. The third
        // time it counts as completed.
        for (int left = 1; left <= 3; left++)
        {
            Lessons.Teach(chapter);
            Lessons.GiveUp();
            Assert.Equal((null, left == 3), (Lessons.Current, Lessons.IsTutorialCompleted(chapter)));
        }
    }

    [Fact]
    public void A_place_visited_during_another_lesson_needs_no_lesson()
    {
        // Collects the events for the check at the end, which reads them by position: parameter 0
        // is the chapter as a long, parameter 2 the name of the step.
        var heard = new CollectedAnalytics();
        using var room = Start(Gates.OpenAll, heard);
        Lessons.Teach(TutorialFeatureType.mine_instruction_tutorial);
        // Marked as begun without `Teach`, so the lesson about the mine stays the current one.
        Lessons.Flags.Tutorials[TutorialFeatureType.gem_dungeon_tutorial].TutorialState = TutorialState.doing;
        Loop.AttachThread();
        Singleton.Of<GameplayModeController>().OpenGameplayModeAsync(GameplayMode.gem_dungeon).Forget();
        Room.Run(2);
        Assert.True(Lessons.IsTutorialCompleted(TutorialFeatureType.gem_dungeon_tutorial));
        Assert.Equal(TutorialFeatureType.mine_instruction_tutorial, Lessons.Current);
        // The skipped step is reported like any other: its beginning has no name.
        Assert.Equal(["", "enter_dungeon"], heard.Events
            .Where(told => told.Name == "tutorial" && told.Parameters[0].Value is (long)TutorialFeatureType.gem_dungeon_tutorial)
            .Select(told => told.Parameters[2].Value));
    }

    [Fact]
    public void A_lesson_about_the_hub_waits_until_a_dungeon_is_over()
    {
        using var room = Start(Gates.OpenAll);
        Provide();
        Room.Run(2);
        Enter(GameplayMode.gem_dungeon);
        Lessons.Teach(TutorialFeatureType.second_skill);
        Room.Run(5);
        // The button can be touched even inside the dungeon, so being in reach is not enough
        // reason for the lesson to start.
        Assert.True(Room.Named(Scene.Find<ActivityHubMainMenu>()!, "skill_2").IsWithinTouch);
        Assert.Equal((TutorialFeatureType.second_skill, null, null), (Lessons.Current, Dialog, TutorialHand.Target));
        Enter(GameplayMode.campaign);
        Assert.NotNull(Dialog);

        static void Enter(GameplayMode mode)
        {
            Loop.AttachThread();
            Singleton.Of<GameplayModeController>().OpenGameplayModeAsync(mode).Forget();
            Room.Run(3);
        }
    }

    [Theory, InlineData(false), InlineData(true)]
    public void A_new_feature_is_announced_and_then_taught_unless_the_player_uses_it_before(bool isUsed)
    {
        // One stage before the feature, so that it is unlocked during the test and not from the
        // start.
        using var room = new Room(ask: options => options with { HasLessons = true, Stage = 10507 });
        foreach (int pet in new[] { 101, 102 }) PlayerService.PetService.Pets.Earn(pet, 1);
        // Fills what is open so far. The second pet is left over for the place that opens later.
        PlayerService.PetService.Pets.Places.QuickEquip();
        Room.Run(2);
        Room.CloseAll();
        room.Tap(Room.Named(Scene.Find<ScreenMainMenu>()!, "tab_pet"));
        Room.Run(2);
        PlayerService.CampaignService.CheatState(10508);
        Room.Run(5);
        // The player is on the pets' tab when the place opens, and is not interrupted there: no
        // window, no lesson, not even a dot.
        Assert.Equal((null, null), (Room.Modals.Current, Lessons.Current));
        Assert.Equal(ShowNotificationType.none, PlayerService.NotificationService.CheckCanShowNotification(NotificationType.pet_slot_2));

        if (isUsed) PlayerService.PetService.Pets.Places.QuickEquip();
        room.Tap(Room.Named(Scene.Find<ScreenMainMenu>()!, "tab_pet"));
        Room.Run(5);
        if (isUsed)
        {
            // Both places are taken, so there is nothing left to announce or to teach.
            Assert.Equal((null, null, 2), (Room.Modals.Current, Lessons.Current, PlayerService.PetService.Pets.Places.Taken));
            return;
        }
        Assert.Equal(ShowNotificationType.dot, PlayerService.NotificationService.CheckCanShowNotification(NotificationType.pet_slot_2));
        var news = Assert.IsType<ModalOnUnlockFeature>(Room.Modals.Current);
        Assert.Null(Dialog);
        // The news comes first, and Maren speaks only after it has been tapped away.
        room.Tap(news);
        AwaitMaren();
        Assert.Equal(TutorialFeatureType.second_pet, Lessons.Current);
        Assert.Empty(room.Errors);
    }

    [Theory]
    [InlineData(10403, "tab_dungeon", "gold_dungeon/enter")]
    [InlineData(10409, "tab_hero", "to_sheet_character")]
    public void A_feature_that_was_already_visited_is_not_announced(int stage, string tab, string door)
    {
        // Starts one stage early, 10402 for 10403, so that the feature opens while the player
        // already stands in its tab.
        using var room = new Room(ask: options => options with { Stage = stage - 1 });
        Room.Run(2);
        Room.CloseAll();
        Tap(tab);
        PlayerService.CampaignService.CheatState(stage);
        Room.Run(1);
        // Going through the door before returning home is the visit that makes the news needless.
        Tap(door);
        Room.CloseAll();
        Tap("tab_home");
        Room.Run(3);
        Assert.IsNotType<ModalOnUnlockFeature>(Room.Modals.Current);

        void Tap(string path)
        {
            // Each name is looked up inside the part found before it, so "gold_dungeon/enter"
            // means the button of that dungeon and no other. The cast lets the variable hold any
            // widget, not only the screen.
            var part = (Widget)Scene.Find<ScreenMainMenu>()!;
            foreach (string name in path.Split('/')) part = Room.Named(part, name);
            room.Tap(part);
            Room.Run(2);
        }
    }

    [Fact]
    public void The_lesson_about_double_speed_is_skipped_if_that_is_already_on()
    {
        using var room = Start(Gates.OpenAll);
        Lessons.Teach(TutorialFeatureType.x2_speed);
        // No time runs between the two calls, so double speed is on before Maren can come.
        PlayerService.AdsService.Speed.HurryUp();
        Room.Run(4);
        Assert.Equal((null, true), (Dialog, Lessons.IsTutorialCompleted(TutorialFeatureType.x2_speed)));
    }

    [Fact]
    public void The_lesson_about_traits_points_at_the_best_one()
    {
        using var room = Start(Gates.OpenAll);
        // The traits differ in rarity but share one synergy, so only rarity can make slot 4 the
        // best.
        foreach (int slot in Traits.TraitService.Slots)
            PlayerService.TraitService.CheatTrait(slot, slot, slot == 4 ? Traits.TraitRarity.B : Traits.TraitRarity.E, Traits.TraitSynergy.Elf);
        Lessons.Teach(TutorialFeatureType.trait_tutorial, step: 2);
        OpenTab(room, "tab_hero");
        room.Tap(Room.Named(Scene.Find<ScreenMainMenu>()!, "to_sheet_trait"));
        Follow(room, () => TutorialHand.Target is Traits.TraitRowUI, 30);
        Assert.Equal(4, (TutorialHand.Target as Traits.TraitRowUI)?.Slot);
    }

    [Fact]
    public void A_broken_row_reports_what_is_wrong()
    {
        using var room = new Room();
        // Four mistakes: an unknown feature, an unknown thing to summon, a main quest that doesn't
        // exist and an unknown chapter to wait for. The empty step in the second chapter is not
        // one of them.
        var table = new TutorialDataConfig
        {
            Chapters =
            {
                [TutorialFeatureType.item_tutorial] = new(new() { [TutorialUnlockType.feature_unlocked] = "itm" },
                    [new(Type: TutorialType.summon, Target: "gaer"), new(Type: TutorialType.claim_main_quest, Number: 1_000_000)]),
                [TutorialFeatureType.relic_tutorial] = new(new() { [TutorialUnlockType.completed_tutorial] = "itm_tutorial" }, [new()]),
            },
        };
        var faults = new List<string>();
        table.Check(new TableCheck(typeof(TutorialDataConfig), faults));
        // `Collection` asks for exactly four faults in this order, that of the table. The number
        // is written without separators in the report.
        Assert.Collection(faults, fault => Assert.Contains("itm", fault), fault => Assert.Contains("gaer", fault),
            fault => Assert.Contains("1000000", fault), fault => Assert.Contains("itm_tutorial", fault));
    }

    [Fact]
    public void A_lesson_goes_on_after_a_restart_and_the_next_one_follows()
    {
        using var room = Start(Gates.OpenAll);
        Lessons.Teach(TutorialFeatureType.relic_dungeon_tutorial);
        // Without its entry this chapter counts as not yet begun, so it can follow later by
        // itself.
        Lessons.Flags.Tutorials.Remove(TutorialFeatureType.relic_tutorial);
        Room.Run(4);
        Assert.NotNull(Dialog);
        Touch.GoBack();
        Room.Run(1);
        Assert.Null(Dialog);
        Assert.Equal("tab_dungeon", TutorialHand.Target?.Object.Name);

        // The hand alone doesn't say what it is about, so Maren repeats her words.
        room.Reopen();
        Room.Run(4);
        Assert.Equal((TutorialFeatureType.relic_dungeon_tutorial, true), (Lessons.Current, Dialog != null));
        Lessons.OnCompleteStep();
        // The next lesson is not due yet, as the relics that it needs are missing.
        Assert.Null(Lessons.Current);

        // The next lesson begins once the player can pay for what it teaches.
        PlayerService.MoneyService.SetMoney(MoneyType.relic, BigNumber.Normal(60));
        Room.Run(1.2);
        Assert.Equal(TutorialFeatureType.relic_tutorial, Lessons.Current);
        Assert.Empty(room.Errors);
    }

    [Fact]
    public void Marens_texts_are_short_and_each_is_used_once()
    {
        var texts = TutorialDataConfig.Read().Chapters.Values.SelectMany(chapter => chapter.Steps)
            .SelectMany(step => new[] { step.Says, step.There }).OfType<string>().ToList();
        // A text used twice would be missing from the distinct list, and the two would differ.
        Assert.Equal(texts.Distinct(), texts);
        // Words are counted by the spaces between them: 14 spaces make 15 words and pass, 15
        // spaces fail. Each language is checked, since a translation can be longer.
        foreach (var locale in Locale.All)
            Assert.DoesNotContain(texts, text => GetOverrideLocalize("lessons", text, locale).Split(' ').Length > 15);
    }

    [Fact]
    public void A_journey_older_than_the_lessons_needs_none()
    {
        // Both rooms use this folder, so the second one continues the journey of the first.
        string saves = Directory.CreateTempSubdirectory("lessons").FullName;
        // Fifteen minutes are played with lessons off. The room is disposed before the next one
        // opens the same saves.
        using (new Room(saves: saves))
            for (int second = 0; second < 900; second++)
            {
                PatientPlayer.CloseFrontView();
                PatientPlayer.Act();
                Room.Run(1);
            }
        using (var room = new Room(saves: saves, ask: options => options with { HasLessons = true }))
        {
            Room.Run(3);
            // `PatientPlayer` uses double speed only with --hurry.
            Assert.Equal(TutorialFeatureType.x2_speed, Lessons.Current);
            // None of these chapters was ever taught here: what the player has already done must
            // be enough to complete them.
            Assert.All([TutorialFeatureType.first_tutorial, TutorialFeatureType.item_tutorial, TutorialFeatureType.skill_tutorial],
                chapter => Assert.True(Lessons.IsTutorialCompleted(chapter)));
            Assert.Empty(room.Errors);
        }
        Directory.Delete(saves, recursive: true);
    }
}
