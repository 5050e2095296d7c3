/*
 * Checks the path of a reward: chests are opened, equal items merged, the result granted to its
 * service and reported to analytics. The constructor registers handlers that write pets and one
 * kind of money to _granted instead of giving them to the player, while gold and gems still reach
 * the real balance. The tests then compare the text of items, the balances and the recorded
 * events.
 */
using System.Text.Json;

namespace Core;

public sealed class RewardTests : GameTest
{
    readonly List<string> _granted = [];
    double _removeAdsLeft;

    public RewardTests()
    {
        ResourceRegistry.Grant(ResourceType.pet, Remember);
        // The third argument narrows the handler to one id, so other money keeps its usual
        // handler.
        ResourceRegistry.Grant(ResourceType.money, Remember, (int)MoneyType.zodiac_exp);
        // The lambda reads the field when it is called, so a test can still set the value after
        // the constructor has run.
        ResourceRegistry.Remain(ResourceType.remove_ads, _ => _removeAdsLeft);
    }

    void Remember(ResourceItem item) => _granted.Add(Text(item));

    static string Text(ResourceItem item) => $"{item.GetKeyCheckSame()} x{item.ResourceBigNumber}";

    static string Balance(MoneyType type) => PlayerService.MoneyService.GetMoney(type).ToString();

    static ResourceItem Gold(int amount) => new(ResourceType.money, (int)MoneyType.gold, amount);

    static ResourceItem Item(ResourceType type, int id, int amount) => new(type, id, amount);

    [Fact]
    public void A_list_of_rewards_is_opened_merged_granted_and_reported_once()
    {
        // The chest of count 2 turns into 2 pets and 100 gold, and that gold has to merge with the
        // gold already in the list.
        ResourceRegistry.Open(ResourceType.gacha_chest, chest => [Item(ResourceType.pet, 103, chest.Count), Gold(100)]);
        List<ResourceItem> rewards = [Gold(900), Item(ResourceType.money, 1, 5), Gold(500), Item(ResourceType.gacha_chest, 1, 2)];

        var paid = ResourceService.AddAll(rewards, EarnSource.campaign, "10101", ResourceFromType.normal);

        // 900 + 500 + 100 gold make 1500, written 1.5A. The merged item keeps the place of the
        // first gold.
        Assert.Equal(["money_0 x1.5A", "money_1 x5", "pet_103 x2"], paid.Select(Text));
        Assert.Equal(["pet_103 x2"], _granted);
        Assert.Equal(("1.5A", "5"), (Balance(MoneyType.gold), Balance(MoneyType.gem)));
        // Merging must not add to the caller's own items.
        Assert.Equal(900, rewards[0].Count);
        var (name, parameters) = Assert.Single(Game.Analytics.Events);
        Assert.Equal("earn_resource", name);
        // The three lists run in parallel: the third entries together say that pet 103 was gained
        // twice.
        Assert.Equal(
            [("source", "campaign"), ("source_id", "10101"), ("item_category_1", $"0,0,{(int)ResourceType.pet}"), ("item_id_1", "0,1,103"), ("value_1", "1.5A,5,2")],
            parameters);
    }

    [Fact]
    public void A_single_item_can_belong_to_another_service_than_its_type()
    {
        // Id 21 is the money for which the constructor registered its own handler, so the balance
        // stays at 0.
        ResourceService.Add(Item(ResourceType.money, 21, 300), EarnSource.mail, null, ResourceFromType.normal);
        Assert.Equal(["money_21 x300"], _granted);
        Assert.Equal("0", Balance(MoneyType.zodiac_exp));
    }

    /// <summary>
    /// -1 stands for unlimited and wins over a number. Plain addition would turn -1 and 7 into 6,
    /// and two times -1 into -2.
    /// </summary>
    [Theory]
    [InlineData(-1, 7, -1)]
    [InlineData(7, -1, -1)]
    [InlineData(-1, -1, -1)]
    [InlineData(7, 3, 10)]
    public void An_unlimited_amount_stays_unlimited(int first, int second, int merged)
    {
        ResourceItem[] perks = [Item(ResourceType.remove_ads, 0, first), Item(ResourceType.remove_ads, 0, second)];
        Assert.Equal(merged, Assert.Single(ResourceService.CombineResources(perks)).Count);
    }

    [Theory]
    [InlineData(ResourceFromType.normal, 0, "earn_resource")]
    [InlineData(ResourceFromType.iap, 0, "buy_resource")]
    [InlineData(ResourceFromType.ads, 0, "earn_resource")]
    [InlineData(ResourceFromType.ads, -1, "buy_resource")]
    [InlineData(ResourceFromType.cheat, 0, null)]
    public void The_report_says_whether_a_gain_was_bought_or_earned(ResourceFromType from, double removeAdsLeft, string? reported)
    {
        _removeAdsLeft = removeAdsLeft;
        ResourceService.Add(Gold(1), EarnSource.shop, "pack", from);
        // Without an event SingleOrDefault gives a default value whose name is null; with two
        // events it throws.
        Assert.Equal(reported, Game.Analytics.Events.SingleOrDefault().Name);
        Assert.Equal("1", Balance(MoneyType.gold));
    }

    [Fact]
    public void Chests_and_random_items_become_their_contents()
    {
        ResourceRegistry.Open(ResourceType.gacha_chest, chest => [Item(ResourceType.pet, chest.ResourceId, chest.Count)]);
        // All kinds get the same ids, since chance decides the kind.
        foreach (var kind in new[] { ResourceType.pet, ResourceType.gear_weapon, ResourceType.gear_armor, ResourceType.skill })
            ResourceRegistry.Draw(kind, () => new() { [RarityEnum.rare] = [7], [RarityEnum.epic] = [9] });
        var gold = Gold(10);

        // The first result comes from the chest and the last is the untouched gold; those between
        // were drawn at random.
        var converted = ResourceService.GetRewardConverted(
            [Item(ResourceType.gacha_chest, 3, 2), Item(ResourceType.item_random, (int)RarityEnum.rare, 4), Item(ResourceType.item_random, (int)RarityEnum.common, 1), gold]);

        Assert.Equal("pet_3 x2", Text(converted[0]));
        // Four rare items may be spread over several kinds, so their counts are summed by id. No
        // ids are registered for common, and that one item is expected as the epic id 9.
        var drawn = converted[1..^1].GroupBy(item => item.ResourceId).Select(items => (items.Key, items.Sum(item => item.Count)));
        Assert.Equal([(7, 4), (9, 1)], drawn.Order());
        Assert.Same(gold, converted[^1]);
        // The count comes from the second argument and not from the item, which has 1.
        var one = ResourceService.VerifyOneRandomItem(Item(ResourceType.item_random, (int)RarityEnum.rare, 1), 5)!;
        Assert.Equal((7, 5), (one.ResourceId, one.Count));
    }

    [Fact]
    public void Rewards_of_tables_become_items_of_the_player()
    {
        ResourceRegistry.StandIn(ResourceType.select_hero_in_shop, item => new ResourceItem(ResourceType.hero, 104, item.ResourceBigNumber));
        ResourceItem[] rows = [Item(ResourceType.select_hero_in_shop, 0, 1), Gold(5)];
        var rewards = ResourceService.FromTable(rows);
        Assert.Equal(["hero_104 x1", "money_0 x5"], rewards.Select(Text));
        // The player gets a copy, so that a later change of the reward leaves the table row as it
        // was.
        Assert.NotSame(rows[1], rewards[1]);

        Assert.Equal(["pet_113 x2", "skill_113 x2", "gear_weapon_117 x2", "gear_armor_117 x2"], ResourceService.GetCustomizeRewards(1).Select(Text));
        // An unknown id gives an empty list and no error.
        Assert.Empty(ResourceService.GetCustomizeRewards(99));
    }

    [Fact]
    public void Long_lists_are_reported_in_several_parts_without_loss()
    {
        var items = Enumerable.Range(0, 60).Select(id => Item(ResourceType.pet, id, 1)).ToList();
        ResourceService.AddAll(items, EarnSource.gacha, null, ResourceFromType.normal);

        var parameters = Game.Analytics.Events[0].Parameters.ToDictionary(parameter => parameter.Name, parameter => parameter.Value as string);
        // The 60 one-digit categories need 119 characters with their commas. The first part holds
        // 51 of them (51 + 50 commas = 101) and the second 9 (9 + 8 = 17); the comma between the
        // parts is dropped.
        Assert.Equal((101, 17), (parameters["item_category_1"]!.Length, parameters["item_category_2"]!.Length));
        var ids = parameters.Where(parameter => parameter.Key.StartsWith("item_id_")).Select(parameter => parameter.Value);
        // Joined again, the parts must give 0 to 59, so a lost, doubled or cut id is noticed.
        Assert.Equal(string.Join(',', Enumerable.Range(0, 60)), string.Join(',', ids));
    }

    [Fact]
    public void A_failing_report_does_not_stop_the_grant()
    {
        var log = new List<string>();
        void Remember(LogLevel level, string text) => log.Add(text);
        LogHelper.Written += Remember;
        // The failure is placed in the description of a user property, which is evaluated while
        // the gain is reported.
        Analytics.Describe(FirebaseUserProperty.MAX_QUEST, _ => throw new InvalidOperationException("no campaign"));

        ResourceService.Add(Gold(1), EarnSource.shop, null, ResourceFromType.normal);

        // The event is static, so a handler left behind would go on listening in later tests.
        LogHelper.Written -= Remember;
        Assert.Equal("1", Balance(MoneyType.gold));
        Assert.Contains("no campaign", Assert.Single(log));
    }

    [Fact]
    public void Items_survive_a_save_file()
    {
        var item = new ResourceItem(ResourceType.money, 0, new BigNumber([new Unit(UnitType.normal, 0.5f), new Unit(UnitType.ZZ, 1200)]), 4);
        var copy = JsonSerializer.Deserialize<ResourceItem>(JsonSerializer.Serialize(item))!;
        // The data and the units are compared apart, so the test does not depend on what the
        // equality of items covers.
        Assert.Equal((item, 4), (copy, copy.ResourceData));
        Assert.Equal(item.ResourceBigNumber.ToUnits(), copy.ResourceBigNumber.ToUnits());
    }
}
