using Tutorial;
using Views;

namespace MainMenu;

[Collection("Game")]
public sealed class SideButtonTests : IDisposable
{
    readonly Room _room = new(prepare: () => Enter(SideButton.battle_pass, SideButton.events, SideButton.mail));

    public SideButtonTests()
    {
        Gates.OpenAll();
        foreach (var feature in Enum.GetValues<FeatureType>()) this.Pub(TutorialMessageId.main_menu_function_opened, feature);
        Room.Run(0.1);
    }

    public void Dispose() => _room.Dispose();

    /// <summary>Buttons of features that are open and have nothing to do.</summary>
    internal static void Enter(params SideButton[] places)
    {
        foreach (var place in places)
            MainMenuEntries.AddSideButton(place, () =>
                new MenuFeatureButton(Enum.Parse<FeatureType>($"{place}"), "more", ModalType.modal_setting));
    }

    static Canvas Canvas => Boot.Application.Canvas;

    static List<string> Seen(bool isRight) =>
    [
        .. Canvas.Object.GetInChildren<SideButtons>()!.Object.Children.Select(child => child.Widget!)
            .Where(button => button is { Visible: true, IsShown: true } && button.CanvasRect.Left > Canvas.Size.X / 2 == isRight)
            .OrderByDescending(button => button.CanvasRect.Top).Select(button => button.Object.Name),
    ];

    void TapIn<T>(string name) where T : Widget
    {
        _room.Tap(Room.Named(Canvas.Object.GetInChildren<T>()!, name).Object.GetInChildren<Button>()!);
        Room.Run(0.5);
    }

    [Fact]
    public void What_has_no_room_is_in_the_bag_with_its_mark()
    {
        Assert.Equal(["daily_quest", "battle_pass", "events"], Seen(isRight: false));
        Assert.Equal(["mail", "endless_treasure", "bag"], Seen(isRight: true));
        Assert.Equal(ShowNotificationType.dot, Room.Named(Canvas, "bag").Object.GetInChildren<Mark>()!.ShowNotificationType);

        TapIn<SideButtons>("bag");
        TapIn<ActivityBag>("roulette");
        Assert.Equal("modal_roulette", Room.Modals.Current!.ResourcePath);
        Assert.Null(Canvas.Object.GetInChildren<ActivityBag>());
    }

    [Theory]
    [InlineData(24, "surprise_gift")]
    [InlineData(0.5, "endless_treasure")]
    public void Of_the_offers_that_which_ends_first_stands_outside(double hoursOfTrunk, string first)
    {
        _room.Clock.Shift += PlayerService.EndlessTreasureService.TimeRemaining - TimeSpan.FromHours(hoursOfTrunk);
        Room.Run(1.5);
        // A surprise is there for an hour.
        PlayerService.PlayerAuthService.SetPlayerOnlineTime(7200);
        Room.Run(1.5);
        Assert.Equal(["mail", first, "bag"], Seen(isRight: true));
    }

    [Fact]
    public void Among_many_others_the_pockets_are_in_the_bag_with_and_without_an_offer()
    {
        _room.Clock.Shift += TimeSpan.FromHours(1);
        Room.Run(12);
        Assert.Equal(["mail", "endless_treasure", "bag"], Seen(isRight: true));
        _room.Clock.Shift += PlayerService.EndlessTreasureService.TimeRemaining;
        Room.Run(12);
        Assert.Equal(["mail", "bag"], Seen(isRight: true));
        TapIn<SideButtons>("bag");
        Assert.NotNull(Room.Named(Canvas.Object.GetInChildren<ActivityBag>()!, "idle_reward"));
    }

    [Fact]
    public void Full_pockets_are_marked_until_they_are_emptied()
    {
        Assert.Equal(ShowNotificationType.none, MarkAfter(TimeSpan.FromHours(1)));
        Assert.Equal(ShowNotificationType.dot, MarkAfter(TimeSpan.FromHours(11)));
        PlayerService.IdleRewardService.OnClickClaimReward();
        Assert.Equal(ShowNotificationType.none, MarkAfter(TimeSpan.FromHours(1)));

        ShowNotificationType MarkAfter(TimeSpan time)
        {
            _room.Clock.Shift += time;
            Room.Run(12);
            return Room.Named(Canvas.Object.GetInChildren<SideButtons>()!, "idle_reward").Object.GetInChildren<Mark>()!.ShowNotificationType;
        }
    }

    [Fact]
    public void What_has_just_opened_stands_outside_until_it_was_used()
    {
        this.Pub(MessageId.unlock_feature_has_new_unlocked, new List<FeatureType> { FeatureType.roulette, FeatureType.skill });
        Room.Run(0.1);
        Assert.Equal(["daily_quest", "battle_pass", "roulette"], Seen(isRight: false));
        Assert.Equal("roulette", HomeOf(FeatureType.roulette));
        TapIn<SideButtons>("roulette");
        Touch.GoBack();
        Room.Run(0.5);
        Assert.Equal(["daily_quest", "battle_pass", "events"], Seen(isRight: false));
        Assert.Equal("bag", HomeOf(FeatureType.roulette));
    }

    /// <summary>Where the feast of a feature points to.</summary>
    static string? HomeOf(FeatureType feature)
    {
        UIService.OpenModalAsync(ModalType.modal_on_unlock_feature, args: feature).Forget();
        Room.Run(1);
        string? home = (Room.Modals.Current as ModalOnUnlockFeature)?.Home?.Object.Name;
        Touch.GoBack();
        Room.Run(0.5);
        return home;
    }
}

/// <summary>The evening on which there are still few of them.</summary>
[Collection("Game")]
public sealed class FewSideButtonsTests : IDisposable
{
    readonly Room _room = new();

    public void Dispose() => _room.Dispose();

    [Theory]
    [InlineData(10308, 10, "mail")]
    [InlineData(10406, 22, "daily_quest mail")]
    [InlineData(10504, 30, "daily_quest roulette segment mail first_ad_bonus")]
    [InlineData(10605, 36, "daily_quest roulette diary mail bag")]
    public void Nobody_moves_for_the_pockets_and_none_is_alone_in_a_bag(int stage, int quest, string names)
    {
        Loop.Enter();
        PlayerService.QuestService.GoTo(quest);
        PlayerService.CampaignService.CheatState(stage);
        foreach (var feature in Enum.GetValues<FeatureType>()) this.Pub(TutorialMessageId.main_menu_function_opened, feature);
        PlayerService.IdleRewardService.OnClickClaimReward();
        Room.Run(12);
        var before = Places();
        Assert.Equal(names.Split(' ').Order(), before.Keys.Order());

        _room.Clock.Shift += TimeSpan.FromHours(1);
        Room.Run(12);
        var after = Places();
        Assert.True(after.Remove("idle_reward"));
        Assert.Equal(before, after);
    }

    static Dictionary<string, Vector2> Places() => Boot.Application.Canvas.Object.GetInChildren<SideButtons>()!.Object.Children
        .Select(child => child.Widget!).Where(button => button is { Visible: true, IsShown: true })
        .ToDictionary(button => button.Object.Name, button => button.AnchoredPosition + 1000 * button.AnchorMin);
}
