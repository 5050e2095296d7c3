/*
 * Checks which side buttons stand on the main screen, which are in the bag, and that they keep
 * their places as a player advances. The first class registers three simple buttons and opens all
 * features, then tests the bag, badges and announcements by tapping. The second uses the game's
 * own buttons and moves a new player through the campaign with GoTo. Both read the children of
 * SideButtons, where a visible button with IsShown false is one that is in the bag.
 */
using Tutorial;
using Views;

namespace MainMenu;

[Collection("Game")]
public sealed class SideButtonTests : IDisposable
{
    /// <summary>
    /// The initializer runs before the constructor's body, so the buttons are registered before all
    /// features are opened.
    /// </summary>
    readonly Room _room = new(prepare: () => Enter(SideButton.battle_pass, SideButton.events, SideButton.mail));

    public SideButtonTests() => Gates.OpenAll();

    public void Dispose() => _room.Dispose();

    /// <summary>Adds these side buttons, without badges.</summary>
    internal static void Enter(params SideButton[] places)
    {
        // Each place must share its name with a FeatureType, otherwise Enum.Parse throws when the
        // button is made.
        foreach (var place in places)
            MainMenuEntries.AddSideButton(place, () =>
                new MenuFeatureButton(Enum.Parse<FeatureType>($"{place}"), "more", ModalType.modal_setting));
    }

    static Canvas Canvas => Boot.Application.Canvas;

    /// <summary>
    /// Names of the shown buttons on one half of the screen, from top to bottom. The comparison of
    /// positions is evaluated before ==, so a button counts as right if its left edge is beyond the
    /// middle. Higher buttons have a larger Top, hence the descending order.
    /// </summary>
    static List<string> Seen(bool isRight) =>
    [
        .. Canvas.Object.GetInChildren<SideButtons>()!.Object.Children.Select(child => child.Widget!)
            .Where(button => button is { Visible: true, IsShown: true } && button.CanvasRect.Left > Canvas.Size.X / 2 == isRight)
            .OrderByDescending(button => button.CanvasRect.Top).Select(button => button.Object.Name),
    ];

    /// <summary>
    /// Looks up the name only inside the view of type T, then taps the Button within that widget.
    /// The pauses let the view settle before the tap and react after it.
    /// </summary>
    void TapIn<T>(string name) where T : Widget
    {
        Room.Run(0.5);
        _room.Tap(Room.Named(Canvas.Object.GetInChildren<T>()!, name).Object.GetInChildren<Button>()!);
        Room.Run(0.5);
    }

    [Fact]
    public void Buttons_without_a_place_of_their_own_are_in_the_bag_with_their_badges()
    {
        Assert.Equal(["daily_quest", "battle_pass", "events"], Seen(isRight: false));
        Assert.Equal(["mail", "bag"], Seen(isRight: true));
        // The bag shows a dot on behalf of the buttons inside it, which the player can't see while
        // it is closed.
        Assert.Equal(ShowNotificationType.dot, Room.Named(Canvas, "bag").Object.GetInChildren<Mark>()!.ShowNotificationType);

        TapIn<SideButtons>("bag");
        TapIn<ActivityBag>("roulette");
        Assert.Equal("modal_roulette", Room.Modals.Current!.ResourcePath);
        // Choosing a button in the bag must also close the bag.
        Assert.Null(Canvas.Object.GetInChildren<ActivityBag>());
    }

    [Fact]
    public void The_first_of_two_taps_closes_the_bag_and_the_second_presses_the_button_behind_it()
    {
        TapIn<SideButtons>("bag");
        Room.Run(1);
        var place = Room.Named(Canvas.Object.GetInChildren<SideButtons>()!, "mail").CanvasRect.Center;
        // The check at the start of each round shows that no modal was open before the tap. So the
        // first tap, though it lands on the mail button, only closes the bag, and the second one
        // opens the modal.
        for (int tap = 0; tap < 2; tap++, Room.Run(0.4))
        {
            Assert.Null(Room.Modals.Current);
            _room.Finger.Tap(place);
        }
        Assert.Equal("modal_setting", Room.Modals.Current?.ResourcePath);
        Assert.Null(Canvas.Object.GetInChildren<ActivityBag>());
    }

    [Fact]
    public void Full_idle_rewards_have_a_badge_until_they_are_claimed()
    {
        // The shifts add up: 1 hour gives no badge, 12 hours in total give a dot, and 1 hour after
        // the claim there is none again.
        Assert.Equal(ShowNotificationType.none, MarkAfter(TimeSpan.FromHours(1)));
        Assert.Equal(ShowNotificationType.dot, MarkAfter(TimeSpan.FromHours(11)));
        PlayerService.IdleRewardService.OnClickClaimReward();
        Assert.Equal(ShowNotificationType.none, MarkAfter(TimeSpan.FromHours(1)));

        ShowNotificationType MarkAfter(TimeSpan time)
        {
            _room.Clock.Shift += time;
            // Gives the badge time to be brought up to date after the clock has moved.
            Room.Run(12);
            return Room.Named(Canvas.Object.GetInChildren<SideButtons>()!, "idle_reward").Object.GetInChildren<Mark>()!.ShowNotificationType;
        }
    }

    [Fact]
    public void The_announcement_of_a_feature_in_the_bag_points_to_the_bag()
    {
        Assert.Equal("bag", HomeOf(FeatureType.roulette));
        Assert.Equal("daily_quest", HomeOf(FeatureType.daily_quest));
    }

    /// <summary>Name of the button to which the feature's announcement points.</summary>
    static string? HomeOf(FeatureType feature)
    {
        // Opens the announcement, reads the button it points to while it is still in front, and
        // only then goes back. The result is null if another modal is in front or the announcement
        // has no such button.
        UIService.OpenModalAsync(ModalType.modal_on_unlock_feature, args: feature).Forget();
        Room.Run(1);
        string? home = (Room.Modals.Current as ModalOnUnlockFeature)?.Home?.Object.Name;
        Touch.GoBack();
        Room.Run(0.5);
        return home;
    }
}

/// <summary>The side buttons of a new player.</summary>
[Collection("Game")]
public sealed class GrowingSideButtonsTests : IDisposable
{
    readonly Room _room = new();

    public void Dispose() => _room.Dispose();

    [Fact]
    public void No_side_button_ever_changes_its_place()
    {
        // Where each button was first seen and whether it was in the bag then. Later sightings
        // must match both.
        var places = new Dictionary<string, (Vector2 Place, bool IsInBag)>();
        (int Stage, int Task)[] journey =
        [
            (10207, 15), (10308, 18), (10406, 25), (10409, 28), (10504, 32), (10605, 36), (10806, 50), (10809, 53),
            (11006, 60), (20101, 62), (20201, 64), (20601, 66), (20701, 68),
        ];
        foreach (var (stage, task) in journey)
        {
            GoTo(stage, task);
            Look();
            // Reports every feature's function as opened, so the second look covers the state
            // after the announcements.
            foreach (var feature in Enum.GetValues<FeatureType>()) this.Pub(TutorialMessageId.main_menu_function_opened, feature);
            PlayerService.IdleRewardService.OnClickClaimReward();
            Look();
            // Idle rewards pile up, and offers come and go.
            _room.Clock.Shift += TimeSpan.FromHours(1);
            PlayerService.PlayerAuthService.SetPlayerOnlineTime(7200);
            Look();
        }
        string[] comingAndGoing = ["idle_reward", "first_ad_bonus", "segment", "surprise_gift", "endless_treasure"];
        // Makes sure that each of these buttons was seen at least once; otherwise the test would
        // say nothing about their places.
        Assert.Empty(comingAndGoing.Except(places.Keys));

        void Look()
        {
            Room.Run(12);
            // A hidden bag is skipped, while other buttons that are not shown count as being in
            // the bag.
            foreach (var button in Buttons().Where(button => button.IsShown || button.Object.Name != "bag"))
            {
                string name = button.Object.Name;
                // Mixes the anchor into the position, so equal offsets from different sides stay
                // distinct: x = 50 gives 50 at anchor 0 and 1050 at anchor 1.
                var now = (button.AnchoredPosition + 1000 * button.AnchorMin, !button.IsShown);
                if (!places.TryAdd(name, now)) Assert.Equal((name, places[name]), (name, now));
            }
        }
    }

    [Fact]
    public void A_bag_with_a_single_button_is_replaced_by_that_button()
    {
        GoTo(10409, 28);
        Room.Run(1);
        var place = Shown("bag").AnchoredPosition;
        // When the player owns the hero of the first ad bonus, only segment is left for the bag,
        // and it must take over the bag's exact place.
        var fizz = new ResourceItem(ResourceType.hero, PlayerService.AdsService.FirstAdBonus.Hero, 1);
        ResourceService.Add(fizz, EarnSource.cheat, null, ResourceFromType.normal);
        _room.Reopen();
        Assert.Equal(place, Shown("segment").AnchoredPosition);
        Assert.DoesNotContain(Buttons(), button => button.IsShown && button.Object.Name == "bag");

        // Further progress brings more buttons, so the bag returns to the same place and segment
        // goes back into it.
        GoTo(10504, 30);
        Room.Run(1);
        Assert.Equal(place, Shown("bag").AnchoredPosition);
        Assert.DoesNotContain(Buttons(), button => button.IsShown && button.Object.Name == "segment");
    }

    [Fact]
    public void No_feature_gets_a_side_button_without_being_announced()
    {
        var table = Singleton.Of<LoadResourceService>().LoadCsv<UnlockFeatureConfigData>();
        var places = Boot.Application.Canvas.Object.GetInChildren<SideButtons>()!.Object.GetAllInChildren<IFeaturePlace>();
        // Picks features that have a place among the side buttons and a row in the table, but no
        // announcement there. The result follows the order of the enum, so the expected list must
        // too.
        var quiet = Enum.GetValues<FeatureType>().Where(feature =>
            places.Exists(place => place.Holds(feature)) && table.TryGetUnlockFeatureData(feature, out var row) && !row.unlockedContent);
        // Maren explains the mail, and the other two open by themselves.
        Assert.Equal([FeatureType.mail, FeatureType.newbie_gift, FeatureType.endless_treasure], quiet);
    }

    static void GoTo(int stage, int task)
    {
        Loop.AttachThread();
        PlayerService.QuestService.GoTo(task);
        PlayerService.CampaignService.CheatState(stage);
    }

    /// <summary>
    /// Throws if no shown button has this name or if there are several.
    /// </summary>
    static Widget Shown(string name) => Buttons().Single(button => button.IsShown && button.Object.Name == name);

    /// <summary>
    /// Includes buttons that are in the bag, so callers that want only those on the screen must
    /// also check IsShown.
    /// </summary>
    static IEnumerable<Widget> Buttons() => Boot.Application.Canvas.Object.GetInChildren<SideButtons>()!.Object.Children
        .Select(child => child.Widget!).Where(button => button.Visible);
}
