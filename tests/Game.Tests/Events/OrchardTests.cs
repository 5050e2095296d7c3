/*
 * Tests the orchard, where the summons of a day ripen fruit and the summons of a season open
 * further gifts. The first class works on the orchard of event_summon without views: it moves the
 * clock to a date, publishes summons and picks slots. The second uses the orchard of
 * event_new_year in a Room, with modals, falling fruit and time that passes. The count of the day
 * starts again at midnight while the total lasts for the season, so the order of moving the clock
 * and summoning decides the result.
 */
using Accounts;
using Gacha;
using Orchards;
using Views;

namespace Events;

public sealed class OrchardTests : GameTest
{
    static Orchard Orchard => PlayerService.EventSummonService.Orchard;

    static int Gems => (int)PlayerService.MoneyService.GetMoney(MoneyType.gem).GetValueInDouble();

    /// <summary>
    /// Publishes the message of a successful summon instead of calling the orchard, so the tests
    /// also show that the orchard listens to it.
    /// </summary>
    void Summon(int times) => this.Pub(MessageId.on_gacha_success, new GachaMessage(GachaType.pet, times));

    /// <summary>
    /// Shifts the clock by the distance to the date, read as UTC because of the Z. The short pass
    /// afterwards lets the game notice the new day.
    /// </summary>
    void GoTo(string date)
    {
        Game.Clock.Shift += DateTimeOffset.Parse(date + "Z") - Game.Clock.GetUtcNow();
        Installation.Pass(2);
    }

    /// <summary>
    /// True only if the exchange succeeds and also brings at least one gift.
    /// </summary>
    static bool Pick(int slot) => Orchard.ExchangeSummonToFruit(slot, out var rewards).IsSuccess && rewards.Count > 0;

    [Fact]
    public void Fruit_ripen_with_the_summons_of_the_day_and_hold_different_gifts()
    {
        GoTo("2027-06-30");
        Summon(500);
        GoTo("2027-07-03");
        Assert.True(Orchard.HasNews);
        // The 500 summons came before the season began and must not count.
        Assert.Equal(0, Orchard.TotalSummon);

        Summon(10);
        // The required number is the day's total for the next fruit, not what is missing: 11 after
        // 10 summons, and 70 once two fruit are picked.
        Assert.Equal((PickFruitStage.NotEnoughSummon, 11), (Orchard.CanGetFruit(), Orchard.NumberSummonRequired));
        Assert.False(Pick(3));
        Summon(30);
        Assert.Equal(2, Orchard.NumberRipe);
        // Forty summons ripen two fruit, and the player may choose any slot. Slot 3 works once,
        // slot 10 uses up the second, and slot 1 finds nothing ripe.
        Assert.Equal([true, false, true, false], new[] { 3, 3, 10, 1 }.Select(Pick));
        Assert.Equal((PickFruitStage.NotEnoughSummon, 70), (Orchard.CanGetFruit(), Orchard.NumberSummonRequired));

        Summon(310);
        // The copy is needed because each pick changes the slots that are left.
        foreach (int slot in Orchard.SlotsLeft.ToArray()) Assert.True(Pick(slot));
        Assert.Equal(PickFruitStage.PickAll, Orchard.CanGetFruit());
        var drawn = Singleton.Of<PlayerSaveLoadService>().Of<PlayerEventSummonCollection>().GetSnapshot()!.FruitClaimIds;
        // Ten fruit gave the ten different ids, so no gift was drawn twice.
        Assert.Equal(Enumerable.Range(1, 10), drawn.Order());

        GoTo("2027-07-04");
        // A new day brings back all ten fruit and sets the day's count to 0, while 40 + 310
        // summons stay in the season's total.
        Assert.Equal((10, 0, 350), (Orchard.SlotsLeft.Count(), Orchard.NumberSummonInDay, Orchard.TotalSummon));
    }

    [Fact]
    public void A_finished_season_stays_closed_and_its_remaining_gifts_are_paid()
    {
        GoTo("2027-07-14 23:00");
        Summon(220);
        int gems = Gems;
        Assert.NotEmpty(Orchard.Gifts.Take(35));
        Assert.Equal(gems + 50, Gems);

        GoTo("2027-07-15 00:01");
        // These come a minute after the end. If they counted, more gifts would be paid below.
        Summon(500);
        Assert.Equal((false, LogicCode.EVENT_NOT_ACTIVE), (Orchard.HasNews, Orchard.ExchangeSummonToFruit(1, out _).LogicCode));
        GoTo("2028-07-01");
        // The second check must not pay again. Of the 200 gems, 50 were taken by hand before the
        // end, so the settlement adds 150.
        for (int i = 0; i < 2; i++) Assert.Equal(LogicCode.SUCCESS, Orchard.Check().LogicCode);
        Assert.Equal((gems + 200, 0), (Gems, Orchard.TotalSummon));
        Assert.False(Orchard.Gifts.HasNews);
        Summon(35);
        // The same gift can be taken again, as the new season counts from nothing.
        Assert.NotEmpty(Orchard.Gifts.Take(35));
    }

    [Fact]
    public void A_summon_counts_while_the_network_is_gone()
    {
        GoTo("2027-07-03");
        var device = (Outside.LocalDevice)Boot.Host.Outside.Device;
        device.IsOnline = false;
        Summon(11);
        // Without a network the check is refused, yet the 11 summons are kept and ripen a fruit
        // once the device is online.
        Assert.Equal(LogicCode.NEED_CONNECT_INTERNET, Orchard.Check().LogicCode);
        device.IsOnline = true;
        Assert.True(Pick(1));
    }
}

[Collection("Game")]
public sealed class OrchardScreenTests
{
    /// <summary>
    /// The check comes before the summons, so that they are counted for the season that has just
    /// begun.
    /// </summary>
    static Orchard Begin(int summons)
    {
        Gates.Begin(EventType.event_new_year);
        var orchard = PlayerService.EventNewYearService.Orchard;
        Assert.True(orchard.Check().IsSuccess);
        orchard.OnSummon(summons);
        return orchard;
    }

    static void Open()
    {
        UIService.CloseAllModals();
        Room.Run(1);
        UIService.OpenModalAsync(ModalType.modal_event_new_year).Forget();
        Room.Run(1);
    }

    [Fact]
    public void Ripe_fruit_is_picked_and_gifts_left_at_the_end_are_paid()
    {
        using var room = new Room(prepare: Gates.OpenAll);
        var orchard = Begin(summons: 40);
        Open();
        // The second fruit is picked before the first has fallen.
        foreach (string name in new[] { "fruit_3", "pick" }) room.Tap(Room.Named(Room.Modals.Current!, name));
        Room.Run(3);
        Assert.Equal(2, orchard.CurrentNumberGetFruit);
        Assert.DoesNotContain(3, orchard.SlotsLeft);

        Open();
        // The season ends while its modal is open. The modal must give way by itself, and the
        // gifts not taken must be paid.
        room.Clock.Shift += TimeSpan.FromDays(14);
        Room.Run(8);
        Assert.IsNotType<ModalEventNewYear>(Room.Modals.Current);
        Assert.False(orchard.Gifts.HasNews);
        Assert.Empty(room.Errors);
    }

    [Fact]
    public void Gifts_left_at_the_end_wait_until_the_player_knows_the_orchard()
    {
        // No gates are opened here, so the orchard is still locked for the player and its gifts
        // have to wait.
        using var room = new Room();
        var orchard = Begin(summons: 40);
        room.Clock.Shift += TimeSpan.FromDays(14);
        SeeAllNews();
        Assert.True(orchard.Gifts.HasNews);
        Gates.OpenAll();
        SeeAllNews();
        Assert.False(orchard.Gifts.HasNews);

        static void SeeAllNews()
        {
            // Closes what has appeared after every four seconds, so that news waiting behind other
            // news gets its turn.
            for (int i = 0; i < 4; i++, Room.CloseAll()) Room.Run(4);
        }
    }

    [Fact]
    public void A_fruit_that_falls_at_midnight_is_back_at_once()
    {
        using var room = new Room(prepare: Gates.OpenAll);
        var orchard = Begin(summons: 11);
        Open();
        // Kept in a variable, because the check at the end is about this same fruit and not about
        // one from a modal opened anew.
        var fruit = (OrchardFruit)Room.Named(Room.Modals.Current!, "fruit_3");
        room.Tap(fruit);
        Assert.True(fruit.IsFalling);
        room.Clock.Shift += TimeSpan.FromDays(1);
        Room.Run(3);
        Assert.Equal((10, true), (orchard.SlotsLeft.Count(), fruit.Interactable));
    }

    [Fact]
    public async Task A_broken_table_removes_only_the_orchard()
    {
        // The table is broken before the room starts, so the failure is met wherever the game
        // first asks for it.
        using var room = new Room(prepare: () =>
        {
            Gates.OpenAll();
            Tables.Add<OrchardConfigData>(() => throw new InvalidDataException("Worms."));
        });
        Gates.Begin(EventType.event_summon);
        Assert.DoesNotContain(await PlayerService.EventService.GetActiveEvents(), feast => feast.Type == EventType.event_summon);
        Assert.Equal(ShowNotificationType.none, PlayerService.NotificationService.CheckCanShowNotification(NotificationType.event_summon));
        // Both the list of events and the notification ask for the event, but the error may be
        // logged only once.
        Assert.Single(room.Errors, error => error.Contains("Worms."));
    }
}
