/*
 * Checks the trunk of stages that are claimed strictly in order, some of them for real money and
 * one with a reward of the player's choice. The tests call EndlessTreasureService directly,
 * without views, and use the Game inherited from GameTest to close, kill and restart. Claim
 * reports the last claimed stage, so a refused claim shows as an unchanged number. CheatOpen(n)
 * skips ahead until stage n is the next one.
 */
using Boot;
using EndlessTreasure;
using IAP;

namespace Shop;

[Collection("Game")]
public sealed class TrunkTests : GameTest
{
    const int Free = 1, WithChoice = 12;

    readonly List<ResourceItem> _paid = [];

    static EndlessTreasureService Trunk => PlayerService.EndlessTreasureService;

    int Claim(int stage)
    {
        Trunk.ClaimStageReward(stage, _paid.AddRange);
        // Lets a moment pass before the result is read, so that a purchase can be completed.
        Accounts.Installation.Pass(0.1);
        return Trunk.StageClaimed;
    }

    static void Choose(ResourceType type) =>
        Trunk.SetSelectedReward(WithChoice, 0, ResourceService.GetCustomizeRewards(3).Find(reward => reward.ResourceType == type)!);

    [Fact]
    public void The_trunk_opens_once_with_its_feature_and_never_again()
    {
        Assert.False(Trunk.IsOpen || Trunk.HasNews);
        Gates.OpenAll();
        Assert.True(Trunk.IsOpen && Trunk.HasNews);
        Assert.True(Trunk.TryTakeAutoOpen());
        Assert.False(Trunk.TryTakeAutoOpen());
        Game.Reopen(TimeSpan.FromDays(1));
        // One day after opening two are left, so the trunk lives for three. The next jump makes
        // 3.1 days, and opening the gates again must not restart it.
        Assert.Equal(2, Trunk.TimeRemaining.TotalDays, 1);
        Game.Reopen(TimeSpan.FromDays(2.1));
        Gates.OpenAll();
        Assert.False(Trunk.IsOpen || Trunk.HasNews);
    }

    [Fact]
    public void Layers_are_emptied_one_after_the_other_whatever_they_cost()
    {
        Gates.OpenAll();
        Assert.Equal(0, Claim(2));
        Assert.Equal(1, Claim(Free));
        Assert.Equal(1, Claim(Free));
        Assert.False(Trunk.HasNews);
        Assert.Equal(2, Claim(2));
        int gems = PlayerService.MoneyService.GetMoney(MoneyType.gem).GetValueInInteger();
        Assert.Equal(3, Claim(3));
        Assert.Equal(gems + 600, PlayerService.MoneyService.GetMoney(MoneyType.gem).GetValueInInteger());
        // Five claims were made and three accepted, but the callback received just two rewards of
        // 100. The 600 gems of stage 3 did not pass through it.
        Assert.Equal([100, 100], _paid.Select(reward => reward.Count));

        Trunk.CheatOpen(Trunk.Stages.Count);
        Assert.True(Trunk.IsOpen);
        Assert.Equal(14, Claim(14));
        // Claiming the last stage closes the trunk, whatever time is left.
        Assert.False(Trunk.IsOpen);
        Assert.Equal(14, Claim(15));
    }

    [Fact]
    public void The_reward_that_was_chosen_last_arrives()
    {
        Trunk.CheatOpen(WithChoice);
        Assert.Equal(WithChoice - 1, Claim(WithChoice));
        Choose(ResourceType.skill);
        Trunk.ClearSelectedRewards();
        // Without a choice the claim is refused, so clearing must really have removed the skill.
        Assert.Equal(WithChoice - 1, Claim(WithChoice));
        Choose(ResourceType.skill);
        Choose(ResourceType.pet);
        Assert.Equal(WithChoice, Claim(WithChoice));
        Assert.True(PlayerService.PetService.Pets.IsOwned(115));
        Assert.False(PlayerService.SkillService.Skills.IsOwned(115));
        Trunk.ClearSelectedRewards();
        // Stages counts from 0, so stage 12 has index 11. Once claimed, the stage goes on showing
        // the pet although the choice was cleared.
        Assert.Equal([ResourceType.pet, ResourceType.money], Trunk.GetRewards(Trunk.Stages[WithChoice - 1]).Select(reward => reward.ResourceType));
    }

    [Fact]
    public void A_choice_survives_a_purchase_that_is_cut_off()
    {
        // Makes delivery fail after the payment. This handler no longer applies after Game.Start,
        // so ProcessUnfinished can deliver.
        StoreProducts.Deliver(IAPProductType.endless_treasure, _ => throw new InvalidOperationException("The power fails."));
        Trunk.CheatOpen(WithChoice);
        Choose(ResourceType.pet);
        Claim(WithChoice);
        Game.Kill();
        Game.Start();
        Assert.False(PlayerService.PetService.Pets.IsOwned(115));
        // The paid purchase must stay unfinished in the store, as it is the only way left to the
        // reward.
        Assert.Single(Host.Outside.Store.Unfinished);
        PlayerService.IAPService.ProcessUnfinished();
        Assert.True(PlayerService.PetService.Pets.IsOwned(115));
        Assert.Equal(WithChoice, Trunk.StageClaimed);
    }
}
