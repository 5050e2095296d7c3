/*
 * Tests the rules of ZodiacService without its screens: what a look costs and gives, how high
 * stars can rise, which stats they add, which pets can be pinned to them and how tickets come
 * back. The tests share the static PlayerService, reached through Sky and Tickets, with the game
 * that GameTest sets up. Pets are first earned as copies and then turned into levels with
 * SpendAll, because a star checks the level of its item. Game.Reopen restarts the game to check
 * saved state or to move on by a day.
 */
using Zodiac;

namespace Companions;

public sealed class ZodiacTests : GameTest
{
    const int Bellwether = 1, Woolgather = 2, Pup = 101;

    static ZodiacService Sky => PlayerService.ZodiacService;
    static int Tickets => PlayerService.MoneyService.GetMoney(MoneyType.zodiac_ticket).GetValueInInteger();

    /// <summary>
    /// Replaces the balance instead of adding to it, so a test does not depend on the tickets a new
    /// player starts with.
    /// </summary>
    static void SetTickets(int number) => PlayerService.MoneyService.SetMoney(MoneyType.zodiac_ticket, BigNumber.Normal(number));

    /// <summary>Share by which the night sky raises a stat of the hero.</summary>
    static double Gain(StatType stat) => PlayerService.PlayerStatsService.GetPlayerStat(stat).GetValueInDouble() / (stat == StatType.attack ? 20 : 300) - 1;

    /// <summary>
    /// Gives every star of the sign the same number of levels, which completes the sign and so
    /// brings its bonus into force.
    /// </summary>
    static void FindSign(ZodiacType sign, int level = 1)
    {
        foreach (var star in Sky.Config.Signs[sign]) Sky.OnReceiveZodiacStar(star.id, level);
    }

    [Fact]
    public void Each_look_costs_a_ticket_and_gives_experience_and_the_first_finds_the_first_star()
    {
        Assert.Equal(4, Tickets);
        Assert.True(Sky.OnRollZodiac(1, out var first).IsSuccess);
        Assert.Equal([new ResourceItem(ResourceType.zodiac_star, Bellwether, 1)], first);
        // One look gives 15 experience, half of the 30 that the first level takes, so the level is
        // still 0.
        Assert.Equal((3, 0, (15, 30)), (Tickets, Sky.GetZodiacLevel(), Sky.GetZodiacCurrentExpByMaxExp()));

        // With 3 tickets left, a request for 20 looks is refused as a whole: no items, no tickets
        // spent, and the result names the missing currency.
        var refused = Sky.OnRollZodiac(20, out var nothing);
        Assert.Equal((LogicCode.NOT_ENOUGH_RESOURCES, MoneyType.zodiac_ticket), (refused.LogicCode, refused.Missing));
        Assert.Empty(nothing);
        Assert.Equal(3, Tickets);

        // The 21 looks give 315 experience. The first six levels take 30, 38, 46 ..., together 300.
        SetTickets(20);
        Assert.True(Sky.OnRollZodiac(20, out var many).IsSuccess);
        Assert.Equal(20, many.Count);
        // 315 - 300 leaves 15 experience towards the seventh level, which takes 78, since each
        // level takes 8 more than the one before.
        Assert.Equal((0, 6, (15, 78)), (Tickets, Sky.GetZodiacLevel(), Sky.GetZodiacCurrentExpByMaxExp()));
        // Each star item among the finds is worth one level. The 1 added is the star from the
        // first look, and stars never found count as 0.
        Assert.Equal(many.Count(item => item.ResourceType == ResourceType.zodiac_star) + 1,
            Sky.Config.zodiacStarConfigMap.Keys.Sum(star => Sky.GetPlayerStar(star)?.Level ?? 0));
    }

    [Fact]
    public void No_look_finds_a_star_that_has_its_highest_level()
    {
        // Woolgather has two levels to go and every other star none. Five rare stars are asked for
        // but only two come back, so the draw must count what it has already picked within the
        // same call.
        foreach (int star in Sky.Config.zodiacStarConfigMap.Keys) Sky.OnReceiveZodiacStar(star, star == Woolgather ? 98 : 100);
        Assert.Equal([Woolgather, Woolgather], Sky.RandomStar(RarityEnum.rare, 5).Select(star => star.ResourceId));
        Assert.Empty(Sky.RandomStar(RarityEnum.epic, 5));
    }

    [Fact]
    public void Many_looks_at_once_raise_no_star_above_its_highest_level()
    {
        // Every star is one level short of 100, and 50 rounds of 20 looks use up exactly the 1000
        // tickets. A batch that checked levels only at its start could find a star twice and reach
        // 101.
        foreach (int star in Sky.Config.zodiacStarConfigMap.Keys) Sky.OnReceiveZodiacStar(star, 99);
        SetTickets(1000);
        for (int i = 0; i < 50; i++) Sky.OnRollZodiac(20, out _);
        Assert.All(Sky.Config.zodiacStarConfigMap.Keys, star => Assert.Equal(100, Sky.GetPlayerStar(star)!.Level));
    }

    [Fact]
    public void Zodiac_levels_signs_and_pinned_items_raise_the_promised_stats()
    {
        // Exactly the experience for two levels, and each level adds 3% to both stats.
        Sky.OnReceiveZodiacExp(30 + 38);
        Assert.Equal((0.06, 0.06), (Gain(StatType.attack), Gain(StatType.health)), Near);

        // Aries gives attack. Its first star, here at level 2, gives health once something is pinned to it.
        FindSign(ZodiacType.aries, level: 2);
        // The sign's 10% is added to the 6% from levels. Multiplying them would give 1.06 * 1.10 -
        // 1 = 0.166, which Near would reject.
        Assert.Equal((0.16, 0.06), (Gain(StatType.attack), Gain(StatType.health)), Near);
        PlayerService.PetService.Pets.Earn(Pup, 1000);
        PlayerService.PetService.Pets.SpendAll();
        // Measured after the pet has its levels, so that anything the pet itself does for health
        // is not counted as an effect of pinning it.
        double before = Gain(StatType.health);
        Assert.True(Sky.OnEquipItemToStar(Bellwether, Pup).IsSuccess);
        Assert.Equal(0.04 * 1.15, Gain(StatType.health) - before, 0.01);
        Sky.OnUnEquipItemFromStar(Bellwether);
        Assert.Equal(before, Gain(StatType.health), 4);
    }

    /// <summary>
    /// Tuples compare their doubles exactly, so rounding in the stats would fail the test without
    /// this comparison, which allows less than 0.001 on each side.
    /// </summary>
    static bool Near((double, double) one, (double, double) other) =>
        Math.Abs(one.Item1 - other.Item1) < 0.001 && Math.Abs(one.Item2 - other.Item2) < 0.001;

    /// <summary>
    /// Each refusal breaks one condition: the star is not found, the pet is not among its items,
    /// the pet is not owned, or one copy gives too low a level. Only the last row meets them all.
    /// </summary>
    [Theory]
    [InlineData(false, Pup, 100, LogicCode.ZODIAC_STAR_NOT_OWNED)]
    [InlineData(true, 120, 100, LogicCode.ZODIAC_NOT_HAVE_STAR_DATA)]
    [InlineData(true, Pup, 0, LogicCode.ZODIAC_ITEM_EQUIP_NOT_OWNED)]
    [InlineData(true, Pup, 1, LogicCode.ZODIAC_ITEM_EQUIP_NOT_ENOUGH_LEVEL)]
    [InlineData(true, Pup, 100, LogicCode.SUCCESS)]
    public void A_star_accepts_only_the_item_that_it_asks_for(bool isFound, int pet, int copies, int code)
    {
        if (isFound) Sky.OnReceiveZodiacStar(Bellwether, 1);
        if (copies > 0) PlayerService.PetService.Pets.Earn(pet, copies);
        PlayerService.PetService.Pets.SpendAll();
        // The notification shows only while something can be pinned, so it is on before the
        // successful case and off again afterwards.
        Assert.Equal(code == LogicCode.SUCCESS, Sky.CanNotificationInZodiacFunction());
        Assert.Equal(code, Sky.OnEquipItemToStar(Bellwether, pet).LogicCode);
        Assert.False(Sky.CanNotificationInZodiacFunction());
        // After the restart the pin has to come from the save, not from memory.
        Game.Reopen();
        Assert.Equal(code == LogicCode.SUCCESS, Sky.GetPlayerStar(Bellwether)?.HasItem == true);
    }

    [Fact]
    public void The_item_suggested_for_a_star_is_the_one_with_the_highest_level()
    {
        Sky.OnReceiveZodiacStar(Bellwether, 1);
        Assert.Null(Sky.GetBestItem(Bellwether));
        int copies = 100;
        // The copies grow to 200, 300 and so on, so each pet earned overtakes those before it and
        // must become the new suggestion at once.
        foreach (int pet in Sky.Config.GetItems(Sky.Config.zodiacStarConfigMap[Bellwether]).Reverse())
        {
            PlayerService.PetService.Pets.Earn(pet, copies += 100);
            PlayerService.PetService.Pets.SpendAll();
            Assert.Equal(pet, Sky.GetBestItem(Bellwether));
        }
    }

    /// <summary>
    /// The refill raises the balance to a floor of 4, or 6 with the almanac. It does not add to
    /// what is left, and a balance of 9 stays as it is.
    /// </summary>
    [Theory]
    [InlineData(1, false, 4)]
    [InlineData(1, true, 6)]
    [InlineData(9, false, 9)]
    public void Tickets_are_refilled_every_day(int left, bool hasAlmanac, int tickets)
    {
        if (hasAlmanac) Sky.OnPurchasePackBuff();
        SetTickets(left);
        Game.Reopen(TimeSpan.FromDays(1));
        Assert.Equal(tickets, Tickets);
    }

    [Fact]
    public void Two_films_a_day_each_bring_a_ticket_to_a_player_who_has_none()
    {
        // A new player holds 4 tickets, so no film is offered yet. Each round below empties the
        // purse first to bring the offer back.
        Assert.False(Sky.CanWatchAdGetTicket);
        for (int film = 0; film < 2; film++)
        {
            SetTickets(0);
            Assert.True(Sky.CanWatchAdGetTicket);
            Sky.TicketFilms.CountOne();
        }
        Assert.False(Sky.CanWatchAdGetTicket);
    }
}
