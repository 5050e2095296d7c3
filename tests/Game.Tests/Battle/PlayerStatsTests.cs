/*
 * Checks how the player's stats are calculated, trained, unlocked and priced. The tests work on
 * the service behind the static PlayerService: they set gold and levels directly, register effects
 * by source and call ReloadEffects to bring these into the formula. Then they read the stat in
 * rounded form, or the messages that Listen has collected in order.
 */
using static Effects.CalculationType;
using static Player.StatType;

namespace Battle;

public sealed class PlayerStatsTests : GameTest
{
    readonly List<string> _told = [];

    static PlayerStatsService Service => PlayerService.PlayerStatsService;

    static double Stat(StatType type) => Math.Round(Service.GetPlayerStat(type).GetValueInDouble(), 2);

    /// <summary>
    /// A stat_change joins the step of its source in the formula, while a base_stat_change alters
    /// the base value before all of these.
    /// </summary>
    static EffectData Effect(CalculationType calculation, float value, StatType stat, EffectType type = EffectType.stat_change) =>
        new(type, value, calculation, EffectTarget.hero, effectTargetId: (int)stat);

    /// <summary>
    /// Called after the starting level is set, so that the list holds the messages of the purchase
    /// alone.
    /// </summary>
    void Listen()
    {
        this.Sub<PlayerStatEnhanceMessage>(MessageId.player_stat_enhance_success, message => _told.Add($"{message.StatType}"));
        this.Sub(MessageId.player_stat_reach_max_level, () => _told.Add("top"));
        this.Sub<StatType>(MessageId.player_stat_reach_level_condition, opened => _told.Add($"opens {opened}"));
    }

    /// <summary>
    /// Enough gold that the price never limits the purchases of these tests.
    /// </summary>
    static void Rich() => PlayerService.MoneyService.SetMoney(MoneyType.gold, new BigNumber(UnitType.PP, 1));

    [Fact]
    public void Each_source_has_its_own_place_in_the_formula_of_the_attack()
    {
        Assert.Equal((20, 300), (Stat(attack), Stat(health)));
        Assert.Equal(3.05, Stat(health_regen));

        // Empties all sources first, so that only those registered below count.
        foreach (var source in Enum.GetValues<EffectSource>()) EffectSources.Add(source, () => []);
        EffectSources.Add(EffectSource.hero, () =>
        [
            Effect(multiply_add, 0.5f, attack, EffectType.base_stat_change),
            Effect(add, 0.5f, adv_atk, EffectType.base_stat_change),
            Effect(multiply_add, 1, attack),
        ]);
        EffectSources.Add(EffectSource.pet_items, () => [Effect(multiply_add, 0.1f, attack)]);
        EffectSources.Add(EffectSource.gear_items, () =>
            [Effect(add, 3, attack), Effect(multiply_add, 1, attack), Effect(multiply_add, 1, health)]);
        EffectSources.Add(EffectSource.skill_items, () => [Effect(multiply_add, 0.5f, attack)]);
        PlayerService.EffectService.ReloadEffects();
        // Base 20 x 1.5 = 30, pets x 1.1 = 33, gear (33 + 3) x 2 = 72, skills x 1.5 = 108, hero x 2 = 216. The stat adv_atk adds half of 108.
        Assert.Equal(270, Stat(attack));
        // The 54 that adv_atk adds are a quarter of 216, so the stat shows 0.25 and not the 0.5 of
        // the effect.
        Assert.Equal(0.25, Stat(adv_atk));
        Assert.Equal(600, Stat(health));
        // No effect names the regeneration; it rises because it depends in part on the health,
        // which gear doubled.
        Assert.Equal(3.09, Stat(health_regen));
    }

    [Fact]
    public void Training_buys_as_many_levels_as_the_gold_pays()
    {
        // 3.9 times the first price pays for three of the ten wanted levels, as each level costs
        // more than the last. Attack grows by 4 a level: 20 + 3 x 4 = 32.
        PlayerService.MoneyService.SetMoney(MoneyType.gold, Service.GetCostEnhance(attack).Amount * 3.9f);
        Assert.True(Service.OnStatEnhance(attack, 10, out int added));
        Assert.Equal((3, 4, 32), (added, Service.GetStatLevel(attack), Stat(attack)));
        Assert.False(Service.GetCostEnhance(attack).CanPay);
        // Without enough gold the call still returns true and adds 0, so callers must read the
        // number of levels and not the result alone.
        Assert.True(Service.OnStatEnhance(attack, 10, out added));
        Assert.Equal(0, added);
    }

    [Fact]
    public void An_older_save_with_too_many_levels_gets_the_highest_level()
    {
        Service.CheatStatLevel(health_regen, 500);
        double top = Stat(health_regen);
        // Level 5000 is cut to 500, and the value must match that of an honest 500.
        Service.CheatStatLevel(health_regen, 5000);
        Assert.Equal((500, top, true), (Service.GetStatLevel(health_regen), Stat(health_regen), Service.IsMaxLevel(health_regen)));
    }

    [Fact]
    public void Another_save_brings_its_own_training()
    {
        var trained = new PlayerStatsCollection();
        trained.AddStatLevel(attack, 3);
        Singleton.Of<PlayerSaveLoadService>().StatCollection.SaveData(trained);
        // The service takes up the saved levels on this message, so the collection must be stored
        // before. Three added levels on top of the first give level 4.
        this.Pub(MessageId.select_snapshot_finish, true);
        Assert.Equal((4, 32), (Service.GetStatLevel(attack), Stat(attack)));
    }

    /// <summary>
    /// The rows show three rules. Purchases stop at the highest level: from 195, ten wanted levels
    /// of attack_speed become five. A stat that depends on the bought one is told too, as
    /// health_regen after health. And triple_shot opens adv_atk at level 350 without the message
    /// for a highest level.
    /// </summary>
    [Theory]
    [InlineData(attack_speed, 195, 10, 5, "attack_speed, top")]
    [InlineData(attack_speed, 200, 1, 0, "")]
    [InlineData(health_regen, 495, 10, 5, "health_regen, top, health_regen")]
    [InlineData(health, 1, 1, 1, "health, health_regen")]
    [InlineData(triple_shot, 349, 1, 1, "triple_shot, opens adv_atk")]
    [InlineData(adv_atk, 149, 1, 1, "adv_atk, opens damage_bonus_enemy, attack")]
    public void A_stat_has_a_highest_level_which_unlocks_the_next_stat(StatType stat, int from, int wanted, int bought, string told)
    {
        Rich();
        Service.CheatStatLevel(stat, from);
        Listen();
        // At the highest level the call returns false, unlike a lack of gold.
        Assert.Equal(bought > 0, Service.OnStatEnhance(stat, wanted, out int added));
        Assert.Equal((bought, told), (added, string.Join(", ", _told)));
        Assert.Equal(from + bought, Service.GetStatLevel(stat));
        // A purchase updates the stat as a full calculation would.
        double stepwise = Stat(stat);
        Service.InitializePlayerStats();
        Assert.Equal(stepwise, Stat(stat));
    }

    [Fact]
    public void Many_small_purchases_cause_no_rounding_error()
    {
        Rich();
        // 481 single purchases of 1 % each on top of 150 % make 631 %. An error in each small
        // addition would pile up and change the text.
        for (int level = 1; level < 482; level++) Service.OnStatEnhance(critical_damage, 1, out _);
        Assert.Equal("631%", Service.GetValueText(critical_damage));
    }

    [Theory]
    [InlineData(attack)]
    [InlineData(health)]
    [InlineData(health_regen)]
    [InlineData(attack_speed)]
    [InlineData(critical_damage)]
    public void The_next_level_gives_the_promised_gain(StatType stat)
    {
        Rich();
        EffectSources.Add(EffectSource.gear_items, () =>
            [Effect(add, 3, attack), Effect(multiply_add, 1, attack), Effect(multiply_add, 1, health)]);
        EffectSources.Add(EffectSource.hero, () => [Effect(add, 0.5f, adv_atk, EffectType.base_stat_change)]);
        PlayerService.EffectService.ReloadEffects();
        // Only very high health visibly raises the regeneration.
        Service.CheatStatLevel(health, 2000);
        // The gain must be read before the purchase, as it describes the next level. It has to
        // pass through the whole formula: gear alone turns 4 more attack into 8.
        double before = Stat(stat), promised = Service.GetGain(stat).GetValueInDouble();
        Service.OnStatEnhance(stat, 1, out _);
        // Both stat values are rounded to two decimals, hence the tolerance.
        Assert.Equal(before + promised, Stat(stat), 0.02);
    }

    [Fact]
    public void The_shown_gain_of_a_strong_hero_does_not_flicker_from_level_to_level()
    {
        EffectSources.Add(EffectSource.gear_items, () => [Effect(multiply_add, 153.7f, attack)]);
        EffectSources.Add(EffectSource.pet_items, () => [Effect(multiply_add, 13.7f, attack)]);
        PlayerService.EffectService.ReloadEffects();
        // A level adds 4 x 154.7 x 14.7, about 9096, at each of the twenty levels, so one text
        // must remain. The query is lazy, but each step sets its level and reads its gain
        // together.
        var read = Enumerable.Range(15_000, 20).Select(level =>
        {
            Service.CheatStatLevel(attack, level);
            return Player.Stats.TextOfGain(attack, Service.GetGain(attack));
        });
        Assert.Equal(["9.1A"], read.Distinct());
    }

    [Fact]
    public void A_stat_with_its_highest_level_moves_to_the_last_row()
    {
        Assert.False(Service.IsUnlockStat(double_shot));
        // Level 200 is the highest for attack_speed. It opens double_shot and also sends
        // attack_speed from its place to the end of the list.
        Service.CheatStatLevel(attack_speed, 200);
        Assert.True(Service.IsUnlockStat(double_shot));
        Assert.Equal(
            [attack, health, health_regen, critical_chance, critical_damage, double_shot, triple_shot, adv_atk,
                damage_bonus_enemy, attack_speed],
            Service.GetSortedStatTypes());
    }

    [Fact]
    public void Prices_go_on_from_the_last_listed_one()
    {
        float[] listed = [100, 150, 220];
        // The delegate knows levels 1 to 3 only and would leave the array beyond that. Later
        // prices must come from the factor: 220 x 1.1 = 242, then 242 x 1.1 = 266.2.
        var prices = new HeroStatEnhanceCostCsv(attack, 1.1f, listed.Length, level => BigNumber.Normal(listed[level - 1]));
        Assert.Equal([100, 150, 220, 242, 266.2],
            new[] { 1, 2, 3, 4, 5 }.Select(level => Math.Round(prices.GetCost(level).GetValueInDouble(), 1)));
    }
}
