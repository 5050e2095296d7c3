/*
 * Checks that a template key can be registered once, and that a test's own grant replaces the
 * game's until the next start.
 */
namespace Core;

public sealed class RegistryTests : GameTest
{
    static void EarnGold() => ResourceService.AddMoney(MoneyType.gold, BigNumber.Normal(5), EarnSource.mail, null, ResourceFromType.normal);

    [Fact]
    public void Two_wings_cannot_take_the_same_key()
    {
        StaticState.Reset();
        Templates.Add("kettle", () => new SceneObject("first"));
        var error = Assert.Throws<InvalidOperationException>(() => Templates.Add("kettle", () => new SceneObject("second")));
        Assert.Contains("template kettle", error.Message);
        Game.Boot();
    }

    [Fact]
    public void A_test_can_replace_what_a_wing_has_registered_until_the_test_ends()
    {
        int taken = 0;
        ResourceRegistry.Grant(ResourceType.money, item => taken += item.Count);
        EarnGold();
        // The first 5 gold went to the test's handler; after this start the second 5 reach the
        // balance, so both totals are 5.
        Game.Start();
        EarnGold();
        Assert.Equal((5, "5"), (taken, $"{PlayerService.MoneyService.GetMoney(MoneyType.gold)}"));
    }
}
