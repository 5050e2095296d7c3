/*
 * Checks when features unlock, how they are announced and how badges pass upwards to their tabs.
 * The gate tests fill an UnlockFeatureService of their own: AddFeatures names the features to
 * announce, AddProgress supplies the player's progress, and StartAnnouncing ends the silent phase.
 * Reach then changes the quest and publishes the message that makes the service look again. The
 * badge test needs no view and asks a NotificationService directly.
 */
using Gacha;

namespace Views;

/// <summary>Locks, announcements and badges of features.</summary>
[Collection("Game")]
public sealed class GateTests : IDisposable
{
    readonly Room _room = new();

    public void Dispose() => _room.Dispose();

    // The game's own service has already unlocked features for the main screen.
    readonly UnlockFeatureService _gates = new();
    /// <summary>
    /// The progress functions read these fields on each call, so a test changes the player's
    /// progress just by setting them.
    /// </summary>
    int _quest = 8, _artifacts;

    void RegisterProgress()
    {
        // The four arguments are the condition, its present value, the text for a required value
        // and the message after which it is checked again.
        _gates.AddProgress(UnlockConditionType.quest, () => _quest, value => $"{value}", MessageId.on_main_quest_new_created);
        _gates.AddProgress(UnlockConditionType.artifact, () => _artifacts, _ => "", MessageId.land_unlocked_success);
    }

    void Reach(int quest)
    {
        // Must be set before the message goes out, since the service reads the field while
        // handling it.
        _quest = quest;
        this.Pub(MessageId.on_main_quest_new_created, quest);
        Room.Run(0.3);
    }

    [Fact]
    public void A_feature_opens_when_all_its_conditions_hold_and_is_announced_only_then()
    {
        var announced = new List<string>();
        this.Sub<List<FeatureType>>(MessageId.unlock_feature_has_new_unlocked, features => announced.Add(string.Join(' ', features)));
        _gates.AddFeatures(FeatureType.skill);
        RegisterProgress();
        // Nothing is announced while the game is starting.
        Reach(5);
        _gates.StartAnnouncing();

        Assert.True(_gates.IsUnlocked(FeatureType.item));
        // At quest 5 the skill is locked, and its text names the quest that opens it.
        Assert.Equal(new UnlockFeatureMessage(false, "Skills open with task 9"), _gates.GetUnlockFeatureData(FeatureType.skill));
        Reach(8);
        Assert.Empty(announced);
        Reach(9);
        // The message also lists features that were not passed to AddFeatures, here auto_skill and
        // skill_slot1.
        Assert.Equal(["skill auto_skill skill_slot1"], announced);
        Assert.Equal(ModalType.modal_on_unlock_feature.ToString(), Room.Modals.Current?.ResourcePath);

        // A jump unlocks all features in between.
        Reach(50);
        Assert.StartsWith("event_7days_login diary", announced[1]);
        Assert.EndsWith("world_land", announced[1]);
        // Quest 50 is enough for one condition of the artifact, so the text now names the one that
        // is still missing.
        Assert.Equal(new UnlockFeatureMessage(false, "Opens when one of your places reaches level 5"), _gates.GetUnlockFeatureData(FeatureType.artifact));
        _artifacts = 1;
        for (int i = 0; i < 2; i++) this.Pub(MessageId.land_unlocked_success);
        // The message was published twice, but the feature may be announced only the first time.
        Assert.Equal(["artifact"], announced[2..]);
    }

    [Fact]
    public void A_feature_whose_conditions_are_met_together_is_announced_once()
    {
        _gates.AddFeatures(FeatureType.artifact);
        _gates.AddProgress(UnlockConditionType.quest, () => _quest, value => $"{value}", MessageId.on_main_quest_new_created);
        // Both conditions listen to the same message and become true at quest 47, so one message
        // causes two checks. Only one modal may result.
        _gates.AddProgress(UnlockConditionType.artifact, () => _quest >= 47 ? 1 : 0, _ => "", MessageId.on_main_quest_new_created);
        _gates.StartAnnouncing();
        Reach(47);
        Room.Run(1);
        Assert.Single(Room.Modals.Views);
        Touch.GoBack();
        Room.Run(1);
        // A second announcement waiting in the queue would have opened by now.
        Assert.Empty(Room.Modals.Views);
    }

    [Fact]
    public void An_announcement_is_not_tapped_away_while_its_picture_is_still_dark()
    {
        UIService.OpenModalInTurn(ModalType.modal_on_unlock_feature, isDue: () => true, FeatureType.roulette).Forget();
        while (Room.Modals.Current == null) Room.Run(0.05);
        // Taps 4 to 15 are made, from 0.25 to 0.8 seconds after the modal appeared. None of them
        // may close it, not even with a delay, which the second after the loop would show.
        for (int taps = 0; taps < 16; taps++)
        {
            Room.Run(0.05);
            Loop.AttachThread();
            // Earlier taps would be meant for the view below the modal.
            if (taps > 3) _room.Finger.Tap(Room.Modals.CanvasRect.Center);
        }
        Room.Run(1);
        Assert.NotNull(Room.Modals.Current);
        _room.Finger.Tap(Room.Modals.CanvasRect.Center);
        Room.Run(1);
        Assert.Null(Room.Modals.Current);
    }

    [Fact]
    public void An_announcement_waits_until_open_modals_are_closed()
    {
        _gates.AddFeatures(FeatureType.skill, FeatureType.mastery);
        RegisterProgress();
        _gates.StartAnnouncing();
        UIService.OpenModalAsync(ModalType.modal_pop_up_confirm).Forget();
        // The features are unlocked while the first modal is still opening.
        Reach(9);
        Reach(38);
        // Three modals are expected one at a time: the confirmation, then one announcement for
        // quest 9 and one for quest 38. Assert.Single also proves that they never lie on top of
        // each other at these moments.
        for (int left = 3; left > 0; left--)
        {
            Assert.Equal(left == 3 ? "modal_pop_up_confirm" : "modal_on_unlock_feature", Assert.Single(Room.Modals.Views).ResourcePath);
            Touch.GoBack();
            Room.Run(0.5);
        }
        Assert.Empty(Room.Modals.Views);
    }

    [Fact]
    public void A_lantern_that_is_still_locked_is_not_chosen_wherever_it_is_tapped()
    {
        PlayerService.QuestService.GoTo(10);
        // Reaching quest 10 brings announcements, which would cover the lanterns. They are closed
        // until none follows within a second.
        for (Room.Run(1); Room.Modals.Current != null; Room.Run(1)) Touch.GoBack();
        this.Pub(MessageId.go_to_main_menu_sheet, new GotoMainMenuSheet(SheetType.sheet_shop));
        Room.Run(1);
        var lanterns = Scene.Find<SheetSummon>()!.Object.GetAllInChildren<SummonLantern>();
        var locked = lanterns.Find(lantern => lantern.Kind.Type == GachaType.pet)!.CanvasRect;
        // Goes up the whole height of the lantern in steps of 20, since different parts of it
        // might react differently.
        for (float y = locked.Bottom + 5; y < locked.Top; y += 20) _room.Finger.Tap(new(locked.Center.X, y));
        Assert.Equal(GachaType.gear, Chosen());
        _room.Tap(lanterns.Find(lantern => lantern.Kind.Type == GachaType.skill)!);
        Assert.Equal(GachaType.skill, Chosen());

        GachaType Chosen() => lanterns.Find(lantern => lantern.Place == 0)!.Kind.Type;
    }

    [Fact]
    public void A_feature_that_is_checked_before_its_progress_is_registered_stays_locked()
    {
        // Before any progress is registered the service has nothing to check against and answers
        // true. That answer must not be kept: at quest 8 the skill, which needs 9, is locked as
        // soon as the progress is known.
        Assert.True(_gates.IsUnlocked(FeatureType.skill));
        RegisterProgress();
        Assert.False(_gates.IsUnlocked(FeatureType.skill));
    }

    [Fact]
    public void A_feature_that_no_wing_has_registered_is_not_announced()
    {
        // AddFeatures is left out on purpose, so quest 9 unlocks the skill without opening a
        // modal.
        RegisterProgress();
        _gates.StartAnnouncing();
        Reach(9);
        Assert.Null(Room.Modals.Current);
    }

    [Theory]
    [InlineData("none none", "none")]
    [InlineData("ad none", "ad")]
    [InlineData("ad dot", "dot")]
    [InlineData("dot ad", "dot")]
    public void A_tab_shows_the_badges_below_it(string below, string expected)
    {
        var states = below.Split(' ').Select(Enum.Parse<ShowNotificationType>).ToArray();
        var marks = new NotificationService();
        marks.Add(NotificationType.weapon, () => states[0]);
        marks.Add(NotificationType.armor, () => states[1]);
        // Weapon lies below hero_info, and that below hero. A dot outranks an ad and an ad
        // outranks none, so "ad dot" gives a dot on both tabs. Mail has no source here and stays
        // at none.
        Assert.Equal([$"{states[0]}", expected, expected, "none"],
            new[] { NotificationType.weapon, NotificationType.hero_info, NotificationType.hero, NotificationType.mail }
                .Select(type => $"{marks.CheckCanShowNotification(type)}"));

        FeatureLinks.CanActiveRemoveAd = () => true;
        var withoutAds = marks.CheckCanShowNotification(NotificationType.hero);
        // Once advertisements can be skipped, a badge for a film counts as an ordinary dot.
        Assert.Equal(expected == "none" ? ShowNotificationType.none : ShowNotificationType.dot, withoutAds);
    }
}
