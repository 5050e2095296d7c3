/*
 * Tests two events that follow the same rules: letters make words, complete words are exchanged
 * for tickets, and tickets draw prizes from a limited pool. Both services are used through
 * ILetterService, so a theory over Feasts checks each rule for both. Start begins the event and
 * returns its service, and Give hands out letters and tickets as ordinary resources. Later tests
 * move the clock past the season's end to see what is paid, what is removed and what the next
 * season starts with.
 */
using EventLetter;

namespace Events;

public sealed class LetterTests : GameTest
{
    /// <summary>
    /// Holds types and not services, because xunit reads theory data before it creates the test
    /// class.
    /// </summary>
    public static TheoryData<EventType> Feasts => [EventType.event_letter, EventType.event_thanksgiving];

    public LetterTests() => Gates.OpenAll();

    static ILetterService[] Services => [PlayerService.ThanksgivingService, PlayerService.EventLetterService];

    /// <summary>
    /// The event begins before the service is handed out, so that letters given next belong to a
    /// running season.
    /// </summary>
    static ILetterService Start(EventType type)
    {
        Gates.Begin(type);
        return Services.Single(service => service.Feast.Type == type);
    }

    /// <summary>
    /// For a letter, the id is its place in the word, counted from 1. The event may put it at
    /// another place with the same letter.
    /// </summary>
    static void Give(ResourceType type, int id, int amount) =>
        ResourceService.Add(new ResourceItem(type, id, amount), EarnSource.mail, null, ResourceFromType.normal);

    static void GiveWords(ILetterService feast, int words)
    {
        for (int id = 1; id <= feast.Word.Length; id++) Give(feast.Feast.Letter, id, words);
    }

    [Theory]
    [MemberData(nameof(Feasts))]
    public void Each_complete_word_gives_a_ticket(EventType type)
    {
        var feast = Start(type);
        GiveWords(feast, 2);
        Give(feast.Feast.Letter, 1, 3);
        feast.FirstShowEvent();
        // The scarcest letter decides: there are five of the first and two of each other, so two
        // words are complete.
        Assert.Equal((2, ShowNotificationType.dot), (feast.GetNumberCanExchange(), feast.GetNotificationType()));

        Assert.Equal(LogicCode.SUCCESS, feast.ExchangeTicket().LogicCode);
        // One exchange turns all complete words into tickets. The first letter falls from 5 to 3
        // and the fourth from 2 to 0, so only one place still holds letters.
        Assert.Equal((2, 3, 0, 1), (feast.GetTicket(), feast.GetLetterQuantity(1), feast.GetLetterQuantity(4), feast.GetNumberFound()));
        Assert.Equal((LogicCode.NOT_ENOUGH_RESOURCES, ShowNotificationType.none), (feast.ExchangeTicket().LogicCode, feast.GetNotificationType()));
    }

    [Theory]
    [InlineData(EventType.event_letter, 'A', 9)]
    [InlineData(EventType.event_thanksgiving, 'T', 6)]
    public void Equal_letters_are_spread_over_their_places_in_the_word(EventType type, char letter, int found)
    {
        var feast = Start(type);
        // All nine letters are given for one place. They must end up as 5 and 4, with the odd one
        // at the earlier place.
        for (int i = 0; i < 3; i++) Give(feast.Feast.Letter, found, 3);
        int[] places = [.. Enumerable.Range(1, feast.Word.Length).Where(id => feast.Word[id - 1] == letter)];
        Assert.Equal([5, 4], places.Select(feast.GetLetterQuantity));
        // Both places count as new, though letters were given for only one of them.
        Assert.Equal(places, feast.TakeNewLetters());
    }

    [Fact]
    public void Equal_letters_of_an_older_record_are_spread_too()
    {
        var feast = Start(EventType.event_letter);
        Give(feast.Feast.Letter, 9, 9);
        Give(feast.Feast.Letter, 1, 2);
        // Writing 9 and 0 straight into the record bypasses the spreading. The message about the
        // chosen snapshot then makes the event even them out, and the first letter, which has no
        // double, keeps its two.
        var record = Singleton.Of<PlayerSaveLoadService>().Of<PlayerEventLetterCollection>().GetOrCreate(() => new());
        int[] places = [.. Enumerable.Range(1, feast.Word.Length).Where(id => feast.Word[id - 1] == 'A')];
        (record.Letters[places[0]].Quantity, record.Letters[places[1]].Quantity) = (9, 0);
        this.Pub(MessageId.select_snapshot_finish, true);
        Assert.Equal([5, 4], places.Select(feast.GetLetterQuantity));
        Assert.Equal(2, feast.GetLetterQuantity(1));
    }

    [Theory]
    [MemberData(nameof(Feasts))]
    public void The_booth_gives_each_prize_as_often_as_it_is_in_the_pool(EventType type)
    {
        var feast = Start(type);
        int all = feast.Prizes.Sum(prize => prize.NumberInPool);
        Assert.Equal(LogicCode.NOT_ENOUGH_RESOURCES, feast.GetItemGacha().LogicCode);
        // One ticket more than there are prizes, so the last draw fails because the pool is empty,
        // and its ticket must remain.
        Give(feast.Feast.Ticket, 0, all + 1);

        // ToList makes the draws happen once. Without it, each check below would run the query
        // again and draw again.
        var drawn = Enumerable.Range(0, all).Select(_ => feast.GetItemGacha()).ToList();
        Assert.All(drawn, draw => Assert.NotEmpty(draw.Paid!));
        Assert.All(feast.Prizes, prize => Assert.Equal(prize.NumberInPool, drawn.Count(draw => draw.Prize == prize)));
        Assert.Equal((LogicCode.THANKSGIVING_GET_ALL_ITEM_GACHA, 1), (feast.GetItemGacha().LogicCode, feast.GetTicket()));
    }

    [Theory]
    [MemberData(nameof(Feasts))]
    public void The_end_of_a_season_removes_its_letters_but_none_of_the_next_season(EventType type)
    {
        var feast = Start(type);
        GiveWords(feast, 1);
        Give(feast.Feast.Ticket, 0, 1);
        Game.Clock.Shift += TimeSpan.FromDays(14);
        // After fourteen days the season is over, and neither letters nor tickets can be used
        // until the next one begins.
        Assert.Equal((LogicCode.EVENT_NOT_ACTIVE, LogicCode.EVENT_NOT_ACTIVE), (feast.ExchangeTicket().LogicCode, feast.GetItemGacha().LogicCode));
        Assert.Equal(ShowNotificationType.none, feast.GetNotificationType());

        // The first letter arrives before any check for a new season.
        Gates.Begin(type);
        Give(feast.Feast.Letter, 2, 1);
        Assert.Equal(ShowNotificationType.dot, feast.GetNotificationType());
        // The old season gave one of each letter and a ticket. If anything had been left, the
        // second letter would stand at 2, or more places would be filled.
        Assert.Equal((1, 1, 0), (feast.GetNumberFound(), feast.GetLetterQuantity(2), feast.GetTicket()));
    }

    [Theory]
    [MemberData(nameof(Feasts))]
    public void Words_and_tickets_left_at_the_end_draw_the_remaining_prizes(EventType type)
    {
        var feast = Start(type);
        GiveWords(feast, 2);
        // With the two words, one more than there are prizes.
        Give(feast.Feast.Ticket, 0, feast.Prizes.Sum(prize => prize.NumberInPool) - 1);
        var before = PlayerService.MoneyService.GetMoney(MoneyType.mini_game_torch);
        Game.Clock.Shift += TimeSpan.FromDays(14);
        Gates.Begin(type);
        // This call is the first to meet the new season, so the old one is settled here. The
        // tickets left over do not pass into the new season, so the draw itself finds none.
        Assert.Equal(LogicCode.NOT_ENOUGH_RESOURCES, feast.GetItemGacha().LogicCode);
        // The whole pool brings 160 of this money. A word or ticket that was not used at the end
        // would leave some of it unpaid.
        Assert.Equal(before + BigNumber.Normal(20 * 8), PlayerService.MoneyService.GetMoney(MoneyType.mini_game_torch));
    }

    [Fact]
    public void Dungeons_bring_letters_of_the_events_that_are_running()
    {
        // A new start locks the events again, but letters come even so.
        Game.Reopen();
        Assert.Empty(Sweep());
        Start(EventType.event_letter);
        // Letters come even without a network.
        var device = (Outside.LocalDevice)Boot.Host.Outside.Device;
        device.IsOnline = false;
        Assert.All(Sweep(), letter => Assert.Equal(ResourceType.event_letter_letter, letter.ResourceType));
        device.IsOnline = true;
        Start(EventType.event_thanksgiving);
        var letters = Sweep();
        // With both events running, one sweep brings letters for each, those of Thanksgiving
        // first.
        Assert.Equal([ResourceType.thanksgiving_letter, ResourceType.event_letter_letter], letters.Select(letter => letter.ResourceType).Distinct());
        Assert.All(Services, feast => Assert.True(feast.GetNumberFound() > 0));

        static List<ResourceItem> Sweep()
        {
            // Exactly the keys for the four sweeps, so that the helper can be called again and
            // again.
            PlayerService.MoneyService.SetMoney(MoneyType.dungeon_gold_key, BigNumber.Normal(4));
            var paid = Accounts.Installation.Run(PlayerService.DungeonService.OnDungeonSweep(GameplayMode.gold_dungeon, 4));
            var letters = paid.FindAll(item => item.ResourceType != ResourceType.money);
            // Four sweeps bring 4 to 8 letters per event. Without a running event there are no
            // groups, and the empty list is returned.
            foreach (var feast in letters.GroupBy(letter => letter.ResourceType)) Assert.InRange(feast.Sum(letter => letter.Count), 4, 8);
            return letters;
        }
    }

    [Fact]
    public void An_event_without_its_table_is_left_out()
    {
        // Both events depend on this table, so its failure must close both without an exception
        // reaching the caller.
        Tables.Add<EventLetterConfigData>(() => throw new InvalidDataException("A letter is missing."));
        foreach (var feast in Services)
        {
            Gates.Begin(feast.Feast.Type);
            Assert.Equal((false, false), (PlayerService.EventService.IsEventOpen(feast.Feast.Type), feast.IsRunning));
            Assert.Empty(feast.GetDropLetters());
        }
        Assert.DoesNotContain(Accounts.Installation.Run(PlayerService.EventService.GetActiveEvents()), feast => feast.Mark is NotificationType.event_letter);
    }
}
