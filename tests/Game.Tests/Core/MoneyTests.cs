/*
 * Tests the wallet in MoneyService: the messages and analytics that go with each change, how
 * amounts are shown, and how balances are stored. The constructor subscribes to the change, earn
 * and use messages and writes them to _heard, so a test can compare the exact sequence. The change
 * handler reads the balance while it is being told, which shows that the wallet is updated before
 * it announces anything.
 */
using Accounts;

namespace Core;

public sealed class MoneyTests : GameTest
{
    readonly List<string> _heard = [];

    public MoneyTests()
    {
        this.Sub<MoneyType>(MessageId.money_change, type => _heard.Add($"{type} is {Wallet.GetMoney(type)}"));
        this.Sub<MoneyMessage>(MessageId.money_earn, message => _heard.Add($"earned {message.value}"));
        this.Sub<MoneyMessage>(MessageId.money_use, message => _heard.Add($"used {message.value}"));
    }

    static MoneyService Wallet => PlayerService.MoneyService;

    [Fact]
    public void Changes_are_announced_after_they_are_made()
    {
        Wallet.AddMoney(MoneyType.gold, 1500);
        Wallet.SetMoney(MoneyType.gem, BigNumber.Normal(7));
        Wallet.SubMoney(MoneyType.gem, BigNumber.Normal(10), SpendSource.rename, "rename");
        Wallet.SubMoney(MoneyType.gold, BigNumber.Normal(500), SpendSource.none, null);

        // Setting a balance announces a change but no earning. Spending 10 of 7 gems stops at 0,
        // while the message still reports the 10 asked for.
        Assert.Equal(["gold is 1.5A", "earned 1.5A", "gem is 7", "gem is 0", "used 10", "gold is 1A", "used 500"], _heard);
        // Only the gem purchase is reported, because the gold was spent with the source none. For
        // the same reason remaining_coin still shows 1500.00 although 1000 is left.
        var (name, parameters) = Assert.Single(Game.Analytics.Events);
        Assert.Equal("spend_resource", name);
        Assert.Equal(
            [("source", "rename"), ("source_id", "rename"), ("item_category_1", "0"), ("item_id_1", "1"), ("value_1", "10")], parameters);
        Assert.Equal(("1500.00", "0.00"), (Game.Analytics.UserProperties["remaining_coin"], Game.Analytics.UserProperties["remaining_gem"]));
    }

    [Fact]
    public void A_currency_that_was_never_earned_is_zero()
    {
        Assert.True(Wallet.IsHaveEnoughMoney(MoneyType.ore, 0));
        Assert.False(Wallet.IsHaveEnoughMoney(MoneyType.ore, 1));
        Wallet.SubMoney(MoneyType.ore, BigNumber.One, SpendSource.tower, null);
        // The result is a stored zero digit, not a number without digits; the two differ under ==.
        Assert.Equal([new Unit(UnitType.normal, 0)], Wallet.GetMoney(MoneyType.ore).ToUnits());
    }

    /// <summary>
    /// A price must never look cheaper than it is, nor a purse fuller: 58.3 shows as 59 and 58.
    /// Amounts that already fit, such as 1030, must not be pushed up by float error, and 57.9999
    /// counts as 58 even in a purse.
    /// </summary>
    [Theory]
    [InlineData(58.3f, "59", "58")]
    [InlineData(57.9999f, "58", "58")]
    [InlineData(999.5f, "1A", "999")]
    [InlineData(1234, "1.24A", "1.23A")]
    [InlineData(1030, "1.03A", "1.03A")]
    [InlineData(999_999, "1B", "999.99A")]
    [InlineData(264_130_000, "264.13B", "264.13B")]
    public void Prices_are_rounded_up_and_purses_down(float amount, string price, string purse) => Assert.Equal((price, purse),
        ($"{new Price(MoneyType.gold, BigNumber.Normal(amount))}", Price.TextOf(MoneyType.gold, BigNumber.Normal(amount))));

    [Fact]
    public void One_reward_adds_keys_for_all_dungeons()
    {
        // Sorted, because the reward announces the keys in the order of their enum values.
        MoneyType[] keys = [.. Dungeons.Dungeon.All.Select(dungeon => dungeon.Key).Order()];
        foreach (var key in keys) Wallet.SetMoney(key, BigNumber.One);
        // Setting the starting balances has already been announced, and those lines would spoil
        // the exact comparison. That comparison also shows that no earn message is sent here.
        _heard.Clear();
        ResourceService.Add(new ResourceItem(ResourceType.all_dungeon_key, 0, 3), EarnSource.mail, null, ResourceFromType.normal);
        Assert.Equal(keys.Select(key => $"{key} is 4"), _heard);
    }

    [Fact]
    public void Nothing_is_reported_in_cheat_mode()
    {
        PlayerService.IsCheating = true;
        Wallet.AddMoney(MoneyType.gem, 5);
        Wallet.SubMoney(MoneyType.gem, BigNumber.One, SpendSource.tower, null);
        Assert.Empty(Game.Analytics.Events);
        Assert.Empty(Game.Analytics.UserProperties);
    }

    [Fact]
    public void The_wallet_comes_back_after_a_restart_and_from_the_cloud()
    {
        // Linked before anything is earned, so that the balances also reach the cloud.
        Installation.Link();
        Wallet.AddMoney(MoneyType.gold, new BigNumber(UnitType.C, 1.234567));
        Wallet.AddMoney(MoneyType.gem, 12);
        var before = Amounts();
        Game.Reopen();
        Assert.Equal(before, Amounts());

        // The game is closed before its saves are deleted. After that, the balances can only come
        // from the cloud.
        Installation.Quit();
        Directory.Delete(Game.Saves, recursive: true);
        Game.Start();
        Assert.Equal(before, Amounts());

        // Gold is compared digit by digit, since its display text would hide a loss in the lower
        // units.
        static (string, string) Amounts() => (
            string.Join(' ', Wallet.GetMoney(MoneyType.gold).ToUnits()), Wallet.GetMoney(MoneyType.gem).ToString());
    }
}
