/*
 * Exercises the trait rules through the player's services: the price of a change, locked slots,
 * rarity odds, the effect on stats and automatic changes. A test puts known traits into slots with
 * the cheat call, sets the token count in the wallet, acts, and then compares slots, tokens or a
 * player stat with their earlier values. Slots count from 1. The state lives in the services
 * behind PlayerService, so tokens and traits have to be set before the step that depends on them.
 */
using Traits;

namespace Heroes;

public sealed class TraitServiceTests : GameTest
{
    /// <summary>
    /// Pays for 90,000 changes at 10 tokens each, so the automatic run ends with a rare trait and
    /// not for lack of tokens.
    /// </summary>
    static readonly BigNumber s_many = BigNumber.Normal(900000);

    static TraitService Traits => PlayerService.TraitService;
    static MoneyService Wallet => PlayerService.MoneyService;
    static int Tokens => Wallet.GetMoney(MoneyType.trait_key).GetValueInInteger();
    static double Attack => PlayerService.PlayerStatsService.GetPlayerStat(StatType.attack).GetValueInDouble();

    static PlayerTrait?[] All => [.. TraitService.Slots.Select(Traits.GetTraitInSlot)];

    /// <summary>
    /// Fills one slot for each given family, starting at slot 1. Two families fill slots 1 and 2
    /// and leave the later ones as they were.
    /// </summary>
    static void Fill(TraitRarity rarity, int trait = 1, params ReadOnlySpan<TraitSynergy> families)
    {
        for (int i = 0; i < families.Length; i++) Traits.CheatTrait(i + 1, trait, rarity, families[i]);
    }

    /// <summary>
    /// The rows fit a price of 5 tokens plus 5 for each locked slot: no lock costs 5, four cost 25,
    /// five cost 30. With five locks and 29 tokens the missing token is reported first; with 30 the
    /// change is still refused, because nothing is left to replace.
    /// </summary>
    [Theory]
    [InlineData(0, 4, LogicCode.NOT_ENOUGH_RESOURCES, 5)]
    [InlineData(0, 5, LogicCode.SUCCESS, 5)]
    [InlineData(4, 24, LogicCode.NOT_ENOUGH_RESOURCES, 25)]
    [InlineData(4, 25, LogicCode.SUCCESS, 25)]
    [InlineData(5, 29, LogicCode.NOT_ENOUGH_RESOURCES, 30)]
    [InlineData(5, 30, LogicCode.TRAIT_IS_LOCK_ALL, 30)]
    public void A_change_costs_the_shown_price_and_replaces_only_unlocked_traits(int locked, int tokens, int expected, int cost)
    {
        Fill(TraitRarity.A, 1, TraitSynergy.Elf, TraitSynergy.Elf, TraitSynergy.Elf, TraitSynergy.Elf, TraitSynergy.Elf);
        for (int slot = 1; slot <= locked; slot++) Traits.ChangeLockTraitStatus(slot);
        Wallet.SetMoney(MoneyType.trait_key, BigNumber.Normal(tokens));
        // All builds a new array on each read, so this one keeps what the slots held before the
        // change.
        var before = All;
        Assert.Equal(new Price(MoneyType.trait_key, cost), Traits.GetTraitCost());

        Assert.Equal(expected, Traits.ChangeTrait().LogicCode);
        bool isChanged = expected == LogicCode.SUCCESS;
        Assert.Equal(isChanged ? tokens - cost : tokens, Tokens);
        // Compares slot by slot. After a success with 4 locks exactly 4 slots may match, so the
        // fifth must have changed; after a refusal all 5 match.
        Assert.Equal(isChanged ? locked : 5, before.Zip(All).Count(trait => trait.First == trait.Second));
    }

    [Fact]
    public void The_first_change_fills_all_places()
    {
        // The slot is still empty, so the lock must not take hold: 5 tokens, the price without
        // locks, are enough below, and the lock count ends at 0.
        Traits.ChangeLockTraitStatus(1);
        Assert.All(All, Assert.Null);
        Wallet.SetMoney(MoneyType.trait_key, BigNumber.Normal(5));
        Traits.ChangeTrait();
        Assert.All(All, Assert.NotNull);
        Assert.Equal((0, 0), (Tokens, Traits.GetTraitLocked()));
    }

    [Fact]
    public void Rarities_come_as_often_as_their_rates_say()
    {
        const int Draws = 1_000_000;
        var table = Traits.TraitConfigData;
        int[] counts = new int[table.traitRarityRateList.Length];
        for (int i = 0; i < Draws; i++) counts[(int)table.GetRandomTraitRarity()]++;
        Assert.All(Enum.GetValues<TraitRarity>(), rarity =>
        {
            // The standard deviation of a binomial count. At a rate of 0.01 it is about 99.5
            // around 10,000, so counts from roughly 9,503 to 10,497 pass. Five deviations make a
            // failure by chance very rare.
            double rate = table.GetRate(rarity), deviation = Math.Sqrt(Draws * rate * (1 - rate));
            Assert.InRange(counts[(int)rarity], Draws * rate - 5 * deviation, Draws * rate + 5 * deviation);
        });
    }

    /// <summary>
    /// The factor rises at two and at four traits of a family; three count like two, and five like
    /// four.
    /// </summary>
    [Theory]
    [InlineData(1, 1)]
    [InlineData(2, 1.025)]
    [InlineData(3, 1.025)]
    [InlineData(4, 1.06)]
    [InlineData(5, 1.06)]
    public void A_family_helps_more_with_more_of_its_traits(int stokers, double factor)
    {
        // Trait 2 does not change the attack, so only the family does.
        double before = Attack;
        Fill(TraitRarity.F, 2, [.. Enumerable.Repeat(TraitSynergy.Dragon, stokers)]);
        Assert.Equal(before * factor, Attack, 3);
    }

    [Theory]
    [InlineData(1, StatType.attack, TraitRarity.SS, 1.24)]
    [InlineData(1, StatType.attack, TraitRarity.F, 1.015)]
    [InlineData(2, StatType.health, TraitRarity.SS, 1.24)]
    public void A_trait_multiplies_its_stat_by_rarity_until_another_save_is_chosen(
        int id, StatType stat, TraitRarity rarity, double factor)
    {
        EffectSources.Add(EffectSource.research, () => [Curves.Effect("attack", 8), Curves.Effect("health", 8)]);
        PlayerService.EffectService.ReloadEffects();
        double before = Read();
        Fill(rarity, id, TraitSynergy.Elf);
        Assert.Equal(before * factor, Read(), 2);
        // An empty collection replaces the saved one, and the message announces the other save.
        // The stat must fall back to its earlier value, so no effect of the old trait may linger.
        Singleton.Of<PlayerSaveLoadService>().Of<PlayerTraitCollection>().SaveData(new PlayerTraitCollection());
        this.Pub(MessageId.select_snapshot_finish, true);
        Assert.Equal(before, Read(), 2);

        double Read() => PlayerService.PlayerStatsService.GetPlayerStat(stat).GetValueInDouble();
    }

    [Fact]
    public void Automatic_changes_stop_at_a_rare_trait_or_when_the_tokens_run_out()
    {
        // The SS trait is locked at once, because an unlocked one would already count as the rare
        // find that ends the run.
        Fill(TraitRarity.SS, 1, TraitSynergy.Elf);
        Traits.ChangeLockTraitStatus(1);
        Wallet.SetMoney(MoneyType.trait_key, s_many);
        Traits.StartAutoChange();
        while (Traits.AutoChange)
        {
            Assert.False(Traits.HasTraitTierSUnlocked());
            Traits.AutoChangeTrait();
        }
        Assert.True(Traits.HasTraitTierSUnlocked());

        // With one lock a change costs 10. From 19 tokens one change leaves 9, too few for
        // another, so automatic mode must be off after a single call.
        Wallet.SetMoney(MoneyType.trait_key, BigNumber.Normal(19));
        Traits.StartAutoChange();
        Traits.AutoChangeTrait();
        Assert.Equal((false, 9), (Traits.AutoChange, Tokens));
    }
}
