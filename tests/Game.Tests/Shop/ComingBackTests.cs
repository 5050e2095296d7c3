/*
 * Checks what a returning player gets for the time away, seen through the windows of a running
 * game. Each test reopens the room after a span or sets the cheat time, lets the game run, and
 * then looks for the page, the button or the gold. xUnit creates a new instance for each test, so
 * each one starts with its own Room, which Dispose takes down.
 */
using IdleReward;
using Views;

namespace Shop;

/// <summary>A player who was away and starts the game again.</summary>
[Collection("Game")]
public sealed class ComingBackTests : IDisposable
{
    readonly Room _room = new(prepare: Gates.OpenAll);

    public void Dispose() => _room.Dispose();

    static double Gold => PlayerService.MoneyService.GetMoney(MoneyType.gold).GetValueInDouble();
    static ActivityIdleRewards? Page => Scene.Find<ActivityIdleRewards>();

    [Fact]
    public void After_a_minute_away_no_idle_rewards_are_shown()
    {
        _room.Reopen(TimeSpan.FromMinutes(1));
        Room.Run(1);
        Assert.Null(Page);
        Assert.Empty(_room.Errors);
    }

    [Fact]
    public void After_a_night_away_a_cart_of_idle_rewards_is_shown_and_a_film_brings_a_second_one()
    {
        _room.Reopen(TimeSpan.FromHours(8));
        Room.Run(2);
        Assert.NotNull(Page);
        double first = Gold;
        // Half a day is worth 100,800 gold to a new player, so 8 of 12 hours give 67,200.
        Assert.InRange(first, 67000, 67500);

        for (int i = 0; i < 2; i++) _room.Tap(Room.Named(Page, "film"));
        Room.Run(0.5);
        // The container is kept rather than the window in it, because its current window changes
        // from the offer to the rewards once the film is over.
        var second = ModalContainer.Find(UiConstant.MODAL_PREVIEW)!;
        // Leaving the offer costs nothing.
        Touch.GoBack();
        Room.Run(1);
        _room.Tap(Room.Named(Page, "film"));
        Room.Run(0.5);
        // A second tap must not pay again: one extra cart is half of the first, 33,600 gold, and
        // two would leave the range checked below.
        for (int i = 0; i < 2; i++) _room.Tap(Room.Named(second.Current!, "watch"));
        Room.Run(5);
        Assert.Equal(nameof(ModalType.modal_show_rewards), second.Current!.ResourcePath);
        Assert.Null(Page);
        Assert.InRange(Gold - first, 33500, 34200);
        Assert.Empty(_room.Errors);
    }

    [Fact]
    public void The_button_is_visible_only_while_there_are_idle_rewards_to_claim()
    {
        _room.Reopen();
        var button = Room.Named(Scene.Find<ScreenMainMenu>()!, nameof(FeatureType.idle_reward));
        Assert.False(button.Visible);
        TimeService.CheatTime = 3600;
        Room.Run(10.1);
        Assert.True(button.Visible);
        double before = Gold;
        // The button may lie in the closed bag, out of reach.
        button.Object.GetInChildren<Button>()!.Click();
        Room.Run(1.2);
        Assert.IsType<ModalIdleRewards>(Room.Modals.Current);
        Assert.False(button.Visible);
        // The hour set as cheat time is a twelfth of half a day, 8,400 gold.
        Assert.True(Gold > before + 8000);
        // The window is still there for the second tap, as it needs a moment to close; that tap
        // must do no harm.
        for (int i = 0; i < 2; i++) _room.Tap(Room.Named(Room.Modals.Current, "take"));
        Room.Run(0.5);
        Assert.Null(Room.Modals.Current);
        Assert.Empty(_room.Errors);
    }
}
