/*
 * Checks the odds of the roulette, its turns per day and that a turn pays once even if it is
 * disturbed. The slot is decided when the button is tapped, but the money comes when the light
 * stops, so the tests read Target first and compare it with _paid later. Prepare is handed to the
 * room; it opens the gates, lets films succeed at once and listens for earned money.
 */
using Roulette;
using Views;

namespace Shop;

[Collection("Game")]
public sealed class RouletteTests : IDisposable
{
    /// <summary>
    /// Seconds after which an undisturbed turn has ended and paid.
    /// </summary>
    const double LongestTurn = 6;

    readonly List<ResourceItem> _paid = [];
    readonly Room _room;

    public RouletteTests() => _room = new Room(prepare: Prepare);

    public void Dispose() => _room.Dispose();

    static RouletteService Wheel => PlayerService.RouletteService;

    void Prepare()
    {
        Gates.OpenAll();
        FeatureLinks.ShowAd = (_, _) => Task.FromResult(true);
        this.Sub<MoneyMessage>(MessageId.money_earn, money =>
        {
            // Gold is left out, so that gold earned while the room runs does not mix with the
            // prizes.
            if (money.type != MoneyType.gold) _paid.Add(new ResourceItem(ResourceType.money, (int)money.type, money.value));
        });
    }

    /// <summary>
    /// Closes the other modals first, because Tap looks for its button in the modal in front.
    /// </summary>
    void Open()
    {
        UIService.CloseAllModals();
        Room.Run(0.5);
        UIService.OpenModalAsync(ModalType.modal_roulette).Forget();
        Room.Run(1);
    }

    /// <summary>
    /// No time passes between repeated taps, which makes them as hasty as possible.
    /// </summary>
    void Tap(string button, int times = 1)
    {
        for (int i = 0; i < times; i++) _room.Tap(Room.Named(Room.Modals.Current!, button));
    }

    [Fact]
    public void Each_slot_is_as_likely_as_the_others()
    {
        // With eight slots the standard deviation is the root of 1,000,000 × 1/8 × 7/8, about
        // 330.7, and five of them are 1654. Each count must lie between 123,346 and 126,654.
        const int Turns = 1_000_000;
        int[] counts = new int[SpinWheel.SlotCount];
        for (int i = 0; i < Turns; i++) counts[Wheel.GetTargetIndex()]++;
        // Allows five standard deviations from an eighth of the turns.
        Assert.All(counts, count => Assert.InRange(count, Turns / 8 - 1654, Turns / 8 + 1654));
    }

    [Fact]
    public void A_day_has_one_free_turn_and_four_for_films_and_each_pays_once()
    {
        Assert.Equal(ShowNotificationType.dot, Wheel.CanShowNotification());
        Open();
        Tap("spin", times: 3);
        // Three hasty taps start a single turn. Its target is read now, to be compared with the
        // payment.
        int target = Wheel.Target!.Value;
        Room.Run(1);
        // While the light turns, a tap presses no button, but makes the light stop soon.
        for (int i = 0; i < 3; i++)
        {
            Tap("close");
            Room.Run(0.3);
        }
        // After 1.9 seconds nothing has been paid yet. Another 0.6 must be enough, well before the
        // six seconds of a turn left alone.
        Assert.Empty(_paid);
        Room.Run(0.6);
        Assert.Equal([Wheel.Slots[target]], _paid);
        Assert.Equal("modal_show_rewards_roulette", Room.Modals.Current!.ResourcePath);

        for (int turn = 2; turn <= 5; turn++)
        {
            Assert.Equal(ShowNotificationType.ad, Wheel.CanShowNotification());
            Open();
            Tap("spin_by_ad", times: 3);
            Room.Run(LongestTurn);
            // Turn 2 leaves three turns and turn 5 leaves none. The free turn is the first of the
            // five payments.
            Assert.Equal((turn, 5 - turn), (_paid.Count, Wheel.SpinLeft));
            Assert.Equal(ShowNotificationType.none, Wheel.CanShowNotification());
            // The next film has to wait: a tap right after a turn sets no target. The clock then
            // moves on by 900 seconds, after which the next round may begin.
            Open();
            Tap("spin_by_ad");
            Assert.Null(Wheel.Target);
            _room.Clock.Shift += TimeSpan.FromSeconds(900);
            Room.Run(2);
        }
        Assert.Equal(ShowNotificationType.none, Wheel.CanShowNotification());
        Assert.Empty(_room.Errors);
    }

    [Theory]
    [InlineData("the back key")]
    [InlineData("the end of the program")]
    [InlineData("midnight")]
    public void An_interrupted_turn_pays_once(string disturbance)
    {
        Open();
        Tap("spin");
        // Notes the prize before the disturbance, since it must be paid whatever happens to the
        // view or the game.
        var won = Wheel.Slots[Wheel.Target!.Value];
        Room.Run(1);
        switch (disturbance)
        {
            case "the back key":
                Touch.GoBack();
                break;
            case "midnight":
                _room.Clock.Shift += TimeSpan.FromDays(1);
                break;
            default:
                // The game ends in the middle of the turn. The notification dot shows that
                // something is waiting, and opening the roulette again brings the prize.
                _room.Reopen();
                Assert.Equal(ShowNotificationType.dot, Wheel.CanShowNotification());
                Open();
                break;
        }
        Room.Run(LongestTurn);
        // Opens the roulette once more to show that the prize does not come a second time. Only
        // after midnight is there a new free turn.
        Open();
        Assert.Equal([won], _paid);
        Assert.Equal(disturbance == "midnight", Wheel.CanSpinFree);
        Assert.Empty(_room.Errors);
    }
}
