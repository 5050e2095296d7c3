/*
 * Plays whole games without a window, and checks where the ways lead: which view ends on top,
 * where the tutorial hand points and which stat rows glow. Each test first calls `Start`, then
 * brings the journey into the needed state through the services, often with cheats, and then
 * follows a way by `GotoFeature`, by `Go` or by a tap. Views open and close over several frames,
 * so `Room.Run` usually stands between an action and its check. The game lives in static state,
 * which is why the class belongs to the collection "Game", whose tests don't run side by side.
 */
using Campaign;

namespace Views;

/// <summary>Ways that lead the player to a feature, a task or a purchase.</summary>
[Collection("Game")]
public sealed class WayTests : IDisposable
{
    /// <summary>
    /// xUnit creates the class anew for each test case, so each begins a new journey with the same
    /// seed in its own temporary folder.
    /// </summary>
    readonly Room _room = new();

    /// <summary>
    /// Looked up at each use, so it doesn't hold on to a service of a game that has been closed.
    /// </summary>
    static DirectionService Ways => PlayerService.DirectionService;

    /// <summary>
    /// xUnit calls this after a failed test too, so the next test doesn't meet the static state or
    /// the saved game of this one.
    /// </summary>
    public void Dispose() => _room.Dispose();

    /// <summary>
    /// Gives the hero a skill and a little gold to begin with. Tests that depend on an exact amount
    /// of money set it again themselves.
    /// </summary>
    static void Start()
    {
        // Has to come before the services and views are used, because the test runner would wait
        // for tasks that they start on a thread that isn't attached.
        Loop.AttachThread();
        PlayerService.SkillService.OnEarnSkill(104, 1);
        PlayerService.MoneyService.SetMoney(MoneyType.gold, BigNumber.Normal(1000));
    }

    [Fact]
    public void A_way_closes_open_modals_and_ends_at_a_locked_feature()
    {
        // Task 42 is far enough for the expedition but not for the research. So the way built
        // below passes its first gate, opens the skill tab and stops at the second gate. At task
        // 50 the same way goes on to the modal.
        Start();
        PlayerService.QuestService.GoTo(42);
        Room.Run(0.5);
        // Removes what the jump to the task may have opened, so that a modal found later comes
        // from this test.
        UIService.CloseModal();
        Ways.Add(DirectionType.alchemy, new Way().Past(FeatureType.expedition).ToTab(SheetType.sheet_skill)
            .Past(FeatureType.research).ToModal(ModalType.modal_select_language));
        // An unrelated modal lies in the way. The check for null below shows that the way closes
        // it, even though it then ends at a locked feature.
        UIService.OpenModalAsync(ModalType.modal_setting).Forget();
        Room.Run(0.5);

        Ways.GotoFeature(DirectionType.alchemy);
        Room.Run(0.5);
        Assert.Equal((false, null), (UIService.IsInMainMenu, Room.Modals.Current));
        PlayerService.QuestService.GoTo(50);
        Ways.GotoFeature(DirectionType.alchemy);
        Room.Run(0.5);
        Assert.Equal((false, "modal_select_language"), (UIService.IsInMainMenu, Room.Modals.Current?.ResourcePath));
    }

    [Fact]
    public void Every_task_leads_away_from_the_view_that_shows_it()
    {
        Start();
        Gates.OpenAll();
        // Idle rewards gather by the clock, so a jump of three hours gives a way to them something
        // to lead to, without playing the frames between.
        _room.Clock.Shift += TimeSpan.FromHours(3);
        // Pairs each type with each target, so new members of both enums are tested without a
        // change here. Many pairs may mean nothing; those for which `Find` returns null are
        // skipped.
        var kinds = from type in Enum.GetValues<QuestType>()
                    from target in Enum.GetValues<QuestTarget>()
                    select new QuestData(type, target, (int)StatType.attack, 1);
        foreach (var task in kinds)
        {
            if (QuestKinds.Find(task) is not { } kind) continue;
            // Stands for the view that shows the task. It is opened anew in each round, and the
            // way must replace or close it. Ending with no modal at all is fine too.
            UIService.OpenModalAsync(ModalType.modal_setting).Forget();
            Room.Run(0.5);
            kind.Way.Go(task.targetId);
            Room.Run(0.5);
            Assert.True(Room.Modals.Current is not ModalSetting, $"{task.LocalizeKey} leads nowhere.");
            // The next way must not start with a modal that this one has opened.
            UIService.CloseAllModals();
            Room.Run(0.5);
        }
        Assert.Empty(_room.Errors);
    }

    [Fact]
    public void New_features_are_announced_in_turn_and_shown_in_their_places()
    {
        Start();
        PlayerService.QuestService.GoTo(9);
        PlayerService.CampaignService.CheatState(10406);
        // These features are checked at once, since the battle soon unlocks more.
        Assert.Equal(["tab_hero", "tab_skill", "tab_pet", "tab_dungeon", "tab_dungeon", "daily_quest", "skill_2"], Homes());

        // The idle rewards are not announced until there are some.
        PlayerService.CampaignService.CheatState(10407);
        // `Homes` has closed the earlier announcements, so an empty list means that this step
        // added none.
        Assert.Empty(Homes());
        // The rewards must exist before the state changes again, because it is the step to 10408
        // that is expected to announce them.
        _room.Clock.Shift += TimeSpan.FromMinutes(10);
        PlayerService.CampaignService.CheatState(10408);
        Assert.Equal(["idle_reward"], Homes());
        // Makes sure that the announcement was true, and the rewards can really be had.
        Assert.True(PlayerService.IdleRewardService.IsCanActiveIdleReward());
    }

    [Fact]
    public void Features_that_still_wait_to_be_announced_when_the_game_is_closed_are_announced_after_the_next_start()
    {
        Start();
        PlayerService.CampaignService.CheatState(10204);
        // The player finds the pets first.
        this.Pub(Tutorial.TutorialMessageId.main_menu_function_opened, FeatureType.pet);
        PlayerService.QuestService.GoTo(9);
        // No frame has run since the features were unlocked, so their announcements are still
        // waiting when the game closes. The pets are missing afterwards, because the message above
        // says that they were opened already.
        _room.Reopen();
        Assert.Equal(["tab_hero", "tab_skill"], Homes());
        // A second start shows that announcements once seen are remembered in the saved game.
        _room.Reopen();
        Assert.Empty(Homes());

        // The next journey on the same computer begins without these features.
        PlayerService.CampaignService.CheatState(10304);
        // Features are waiting again at this point. Deleting the player must drop them as well, or
        // the new journey would announce what it hasn't unlocked.
        Singleton.Of<PlayerSaveLoadService>().DeletePlayer();
        _room.Reopen();
        Assert.Empty(Homes());
    }

    /// <summary>Closes the announcements that open one after the other, and returns the names of the widgets at which they point.</summary>
    static List<string?> Homes()
    {
        var homes = new List<string?>();
        // The second of waiting is needed before the first announcement and again after each
        // closed one, as the next opens with a delay. The loop ends at the first moment without an
        // announcement, even if another modal is open.
        for (Room.Run(1); Room.Modals.Current is ModalOnUnlockFeature announcement; Room.Run(1))
        {
            homes.Add(announcement.Home?.Object.Name);
            Touch.GoBack();
        }
        return homes;
    }

    [Fact]
    public void A_new_feature_on_a_page_of_a_tab_is_shown_at_the_tab_and_a_tap_opens_the_page()
    {
        Start();
        Gates.OpenAll();
        UIService.OpenModalAsync(ModalType.modal_on_unlock_feature, args: FeatureType.mastery).Forget();
        Room.Run(2);
        var announcement = (ModalOnUnlockFeature)Room.Modals.Current!;
        Assert.Equal("tab_hero", announcement.Home?.Object.Name);
        // Measured once, so that both taps hit the same point, even if the first one has already
        // set the view in motion.
        var open = Room.Named(announcement, "open").CanvasRect.Center;
        _room.Finger.Tap(open);
        Room.Run(0.1);
        _room.Finger.Tap(open);
        Room.Run(1);
        // The page may exist while its tab is hidden, so finding it isn't enough; it must also be
        // active.
        Assert.True(Scene.Find<Mastery.SheetMasteryUI>() is { Object.ActiveInHierarchy: true });
        Assert.Empty(_room.Errors);
    }

    [Fact]
    public void After_a_lost_boss_fight_the_hand_points_at_training_until_another_try_is_worthwhile()
    {
        Start();
        Gates.OpenAll();
        var road = QuestKinds.Find(new QuestData(QuestType.try_any_mode, QuestTarget.campaign, 10901, 1))!.Way;
        // Boosters that were already received can't be advised any more, which leaves training and
        // summoning as the answers.
        foreach (var booster in Enum.GetValues<Booster.BoosterType>()) PlayerService.BoosterService.OnReceiveBooster(booster);
        // The two rounds differ in how the fight was lost: with `stood` at 1 attack is missing,
        // and with 0.3 it is health. The test below gets the same two answers from a fight that
        // runs out of time and from a hero who falls.
        foreach (var (stood, stat) in new[] { (1, StatType.attack), (0.3f, StatType.health) })
        {
            PlayerService.CampaignService.LostBoss = new LostBoss("4401", 0.5f, stood);
            this.Pub(MessageId.campaign_wave_change, CampaignConstant.WAVE_LOOP);
            road.Go();
            Room.Run(0.3);
            Assert.True(IsPointedAt(Row(stat, "upgrade")));

            // With enough gems a summon makes the hero stronger sooner.
            PlayerService.MoneyService.SetMoney(MoneyType.gem, BigNumber.Normal(900));
            road.Go();
            Room.Run(0.5);
            // The gems would pay for a summon, but the free one is offered first.
            Assert.True(IsPointedAt(Room.Named(Scene.Find<Gacha.SheetSummon>()!, "ad")));
            // Without this the gems would lead the next way to the summons again, and would also
            // spoil the first check of the second round.
            PlayerService.MoneyService.SetMoney(MoneyType.gem, BigNumber.Zero);

            // At level 100 the stat is no longer what is missing, so the way now ends at the
            // button for another try.
            PlayerService.PlayerStatsService.CheatStatLevel(stat, 100);
            road.Go();
            Room.Run(0.3);
            Assert.True(IsPointedAt(Scene.Find<CampaignLevelProgressUi>()!.Object.GetInChildren<BaseButtonUI>()!));
        }
    }

    [Theory]
    [InlineData(true, StatType.attack)]
    [InlineData(false, StatType.health)]
    public void Advice_after_a_lost_boss_fight_waits_until_the_player_is_back_from_the_market(bool isByTime, StatType helps)
    {
        Start();
        Gates.OpenAll();
        PlayerService.MoneyService.SetMoney(MoneyType.gold, BigNumber.Zero);
        PlayerService.CampaignService.CurrentWave = CampaignConstant.WAVE_MAX;
        var road = (ManagerModeCampaign)ManagerModeBase.Instance!;
        // Waits at most 30 seconds, 60 times half a second, for the boss of the last wave. The
        // fight must be running before the player leaves for the market.
        for (int i = 0; i < 60 && road.Boss == null; i++) Room.Run(0.5);
        Ways.GotoFeature(DirectionType.summon);
        Room.Run(0.5);
        // Loses in one of two ways: by the message that time is up, or by a blow from the boss of
        // exactly the health that the hero has left.
        if (isByTime) this.Pub(MessageId.campaign_boss_fight_run_out_of_time);
        else road.Player!.TakeDamage(new DamageTransfer(road.Player.AgentStats.GetCurrentHealth(), false, road.Boss!));
        // Long enough for the advice to appear if it didn't wait for the player.
        Room.Run(8);
        Assert.Null(Scene.Find<ActivityCampaignLose>());

        this.Pub(MessageId.close_all_main_menu_sheet);
        Room.Run(2);
        Assert.Equal([helps], Glowing());
        Assert.True(IsSaid($"More {helps} would have helped"));
        // The advice disappears, but the row glows until the player has followed it.
        Room.Run(12);
        // `Single` also fails if a second row has begun to glow.
        Assert.Equal((null, helps), (Scene.Find<ActivityCampaignLose>(), Glowing().Single()));
        // Enough gold for the 1000 levels bought next. Buying them is what it means to follow the
        // advice, and it puts the glow out.
        PlayerService.MoneyService.SetMoney(MoneyType.gold, BigNumber.Normal(1e15f));
        PlayerService.PlayerStatsService.OnStatEnhance(helps, 1000, out _);
        Room.Run(1.5);
        Assert.Empty(Glowing());
    }

    /// <summary>
    /// With `left` at 0.02 the boss was nearly beaten, so another try is advised. At 0.3 the advice
    /// is boosters while they can still be had, and otherwise attack. Nine losses in a row don't
    /// change the advice about boosters.
    /// </summary>
    [Theory]
    [InlineData(0.02f, false, "Another try may do it")]
    [InlineData(0.3f, true, "Boosters would have helped")]
    [InlineData(0.3f, true, "Boosters would have helped", 9)]
    [InlineData(0.3f, false, "More attack would have helped")]
    public void After_a_lost_boss_fight_other_advice_appears_if_training_is_too_expensive(float left, bool hasBoosters, string advice, int losses = 1)
    {
        Start();
        Gates.OpenAll();
        // `hasBoosters` means that there are boosters left to fetch. If it is false, all are
        // received here, and can't be advised.
        if (!hasBoosters)
            foreach (var booster in Enum.GetValues<Booster.BoosterType>()) PlayerService.BoosterService.OnReceiveBooster(booster);
        // Levels this high, together with no gold, put training out of reach. That is why no row
        // may glow in the end.
        foreach (var stat in new[] { StatType.attack_speed, StatType.critical_chance, StatType.critical_damage, StatType.attack })
            PlayerService.PlayerStatsService.CheatStatLevel(stat, 20_000);
        PlayerService.MoneyService.SetMoney(MoneyType.gold, BigNumber.Zero);
        (PlayerService.CampaignService.LostBoss, PlayerService.CampaignService.Losses) = (new LostBoss("4401", left, Stood: 1), losses);
        UIService.OpenLoseCampaignActivity(showTip: true);
        Room.Run(1.5);
        Assert.True(IsSaid(advice));
        Assert.Empty(Glowing());
        if (!hasBoosters) return;

        // Where boosters were advised, the way of the campaign task must lead to them as well,
        // down to the free button in the row of the attack booster.
        QuestKinds.Find(new QuestData(QuestType.try_any_mode, QuestTarget.campaign, 10901, 1))!.Way.Go();
        Room.Run(1);
        Assert.True(IsPointedAt(Room.Named(Room.Named(Scene.Find<Booster.ModalBooster>()!, "attack"), "free")));
    }

    [Fact]
    public void After_a_lost_boss_fight_the_way_to_locked_dungeons_shows_what_unlocks_them()
    {
        // The gates stay closed here, unlike in most of these tests, since the locked dungeons are
        // the point.
        Start();
        UIService.OpenLoseCampaignActivity(showTip: true);
        Room.Run(1);
        // The market is still locked.
        Assert.Equal(["dungeon", "close"], Scene.Find<ActivityCampaignLose>()!.Object.GetAllInChildren<BaseButtonUI>().Select(way => way.Object.Name));
        _room.Tap(Room.Named(Scene.Find<ActivityCampaignLose>()!, "dungeon"));
        Room.Run(0.5);
        // Taken from the data of the feature, so the test holds whatever the wording or the
        // condition is.
        string why = PlayerService.UnlockFeatureService.GetUnlockFeatureData(FeatureType.dungeon).UnlockLocalizedMessage!;
        Assert.Contains(Scene.Find<ActivityToastNotification>()!.Object.GetAllInChildren<Label>(), label => label.Text == why);
    }

    /// <summary>
    /// Compares the whole text of a label, and fails with an exception if the advice isn't on the
    /// screen at all.
    /// </summary>
    static bool IsSaid(string advice) => Scene.Find<ActivityCampaignLose>()!.Object.GetAllInChildren<Label>().Exists(label => label.Text == advice);

    static IEnumerable<StatType> Glowing() => Scene.Find<TrainingPanel>()!.Object.GetAllInChildren<UiStatRowElement>()
        .Where(row => row.IsBeckoning).Select(row => row.StatType);

    [Fact]
    public void The_hand_points_at_a_free_summon_before_a_paid_one()
    {
        Start();
        Gates.OpenAll();
        // The rounds build on each other. With 0 and with 900 gems the free summon comes first.
        // From the third round on it is used up, so 300 gems lead to the normal summon and 900 to
        // the premium one.
        foreach (var (gems, button) in new[] { (0, "ad"), (900, "ad"), (300, "normal"), (900, "premium") })
        {
            // Counts one film as watched for this kind of summon, which takes the free offer away
            // for the rest of the loop.
            if (gems == 300) PlayerService.GachaService.FilmsOf(Gacha.GachaType.skill).CountOne();
            PlayerService.MoneyService.SetMoney(MoneyType.gem, BigNumber.Normal(gems));
            Ways.GotoFeature(DirectionType.summon, (int)Gacha.GachaType.skill);
            Room.Run(0.5);
            var target = Room.Named(Scene.Find<Gacha.SheetSummon>()!, button);
            Assert.True(IsPointedAt(target), $"With {gems} gems the hand is not at '{button}'.");
            // The hand must not cover the price below the name.
            if (button != "ad") Assert.True(Scene.Find<TutorialHand>()!.CanvasRect.Bottom > target.CanvasRect.Center.Y);
        }
    }

    /// <summary>
    /// An advertisement can be unavailable because the device is offline, or because showing one
    /// has just failed. Both must have the same effect on the hand.
    /// </summary>
    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void The_hand_never_points_at_an_unavailable_advertisement(bool isOffline)
    {
        Start();
        Gates.OpenAll();
        if (isOffline) ((Outside.LocalDevice)Boot.Host.Outside.Device).IsOnline = false;
        else
        {
            FeatureLinks.ShowAd = (_, _) => throw new InvalidOperationException();
            // The game learns of the failure by trying, so one advertisement is asked for and
            // allowed to fail before the hand is tested.
            PlayerService.AdsService.ShowAd(_ => { }, Ads.AdPlacementType.booster);
            Room.Run(0.1);
        }
        foreach (var (gems, button) in new[] { (300, "normal"), (0, null) })
        {
            // Removes the target of the round before, which would otherwise still be there when no
            // button is expected.
            TutorialHand.Hide();
            PlayerService.MoneyService.SetMoney(MoneyType.gem, BigNumber.Normal(gems));
            Ways.GotoFeature(DirectionType.summon, (int)Gacha.GachaType.skill);
            Room.Run(0.5);
            Assert.Equal(button, TutorialHand.Target?.Object.Name);
        }
    }

    [Fact]
    public void An_unlocked_dungeon_no_longer_says_what_unlocks_it()
    {
        Start();
        PlayerService.CampaignService.CheatState(10402);
        // Closes announcements until a whole second passes without a new one, so that none covers
        // the dungeons.
        for (Room.Run(1); Room.Modals.Current != null; Room.Run(1)) UIService.CloseModal();
        Ways.GotoFeature(DirectionType.dungeon);
        Room.Run(0.5);
        Assert.Contains("4-3", Door());
        PlayerService.CampaignService.CheatState(10403);
        // No frame runs after the state has changed, so the door must follow at once and not when
        // it is next opened.
        Assert.DoesNotContain("4-3", Door());

        // Reads the visible labels alone, because a hidden one may keep its old text.
        static string Door() => string.Join(' ', Room.Named(Boot.Application.Canvas, "gold_dungeon").Object
            .GetAllInChildren<Label>(alsoInactive: false).Select(label => label.Text));
    }

    [Fact]
    public void A_locked_stat_leads_to_the_one_that_unlocks_it()
    {
        Start();
        Gates.OpenAll();
        // Leaves the main menu first, so that the next way has to find back to it before it can
        // point at the row.
        Ways.GotoFeature(DirectionType.skill);
        Room.Run(0.5);
        Assert.False(UIService.IsInMainMenu);
        Ways.GotoFeature(DirectionType.enhance_stat, (int)StatType.attack);
        Room.Run(0.5);
        Assert.Equal((true, true), (UIService.IsInMainMenu, IsShown(StatType.attack)));

        ((Button)Row(StatType.triple_shot, "lock")).Click();
        Room.Run(0.1);
        // Tapping the lock of the triple shot leads to attack speed, the stat that unlocks it.
        Assert.True(IsShown(StatType.attack_speed));
        // The hand goes away by itself, without a tap.
        Room.Run(3);
        Assert.Null(Scene.Find<TutorialHand>());

        // The hand doesn't point at a price that the player can't pay.
        PlayerService.MoneyService.SetMoney(MoneyType.gold, BigNumber.Zero);
        Ways.GotoFeature(DirectionType.enhance_stat, (int)StatType.attack);
        Room.Run(0.1);
        Assert.Null(Scene.Find<TutorialHand>());

        static bool IsShown(StatType stat) => IsPointedAt(Row(stat, "upgrade"));
    }

    [Theory]
    [InlineData(DirectionType.skill, "screen_main_menu/tab_home", "auto_equip")]
    [InlineData(DirectionType.none, "activity_hub_main_menu/settings", "mail")]
    public void The_hand_leaves_other_buttons_in_sight(DirectionType place, string target, string beside)
    {
        Start();
        Gates.OpenAll();
        Ways.GotoFeature(place);
        Room.Run(0.5);
        TutorialHand.PointAt(TutorialHand.FindUsable(target)!);
        var other = Room.Named(Boot.Application.Canvas, beside).CanvasRect;
        var covered = Scene.Find<TutorialHand>()!.CanvasRect.Intersect(other);
        // Less than a sixth of the neighbour may be covered. Of a button of 120 by 60, which is
        // 7200, that would be less than 1200.
        Assert.True(covered.Width * covered.Height < other.Width * other.Height / 6);
    }

    [Fact]
    public void A_hand_at_a_tab_stays_inside_the_window_and_covers_no_names_or_prices()
    {
        Start();
        Gates.OpenAll();
        var tabs = Boot.Application.Canvas.Object.GetAllInChildren<MenuButtonUI>().FindAll(tab => !tab.IsButtonActive());
        // Without an inactive tab the loop would check nothing and the test would pass.
        Assert.NotEmpty(tabs);
        foreach (var tab in tabs)
        {
            TutorialHand.PointAt(tab);
            var hand = Scene.Find<TutorialHand>()!.CanvasRect;
            // A rectangle equals its intersection with the window exactly when it lies inside it.
            // The next check keeps the hand from meeting this by standing away from its tab.
            Assert.Equal(hand, hand.Intersect(Boot.Application.Canvas.Rect));
            Assert.False(hand.Intersect(tab.CanvasRect).IsEmpty);
            // The picture is a square, of which a flat hand covers only the middle.
            var covered = hand.Inflate(0, -30);
            // A name or price counts as covered when its centre is under the hand; an overlap at
            // the edge is allowed.
            Assert.DoesNotContain(Boot.Application.Canvas.Object.GetAllInChildren<Widget>(alsoInactive: false), each =>
                each is IPriced or Label { Text: not "", Parent: MenuButtonUI } && covered.Contains(each.CanvasRect.Center));
        }
    }

    /// <summary>
    /// Asks both for the target that the hand was given and for its place on the screen. With
    /// another target the answer is false before the hand is looked for, so it needn't exist then.
    /// </summary>
    static bool IsPointedAt(Widget target) =>
        TutorialHand.Target == target && !Scene.Find<TutorialHand>()!.CanvasRect.Intersect(target.CanvasRect).IsEmpty;

    /// <summary>
    /// Rows carry the name of their stat, and their parts have the same names in each row. So the
    /// row is found first, and the part inside it.
    /// </summary>
    static Widget Row(StatType stat, string part) => Room.Named(Room.Named(Scene.Find<TrainingPanel>()!, $"{stat}"), part);
}
